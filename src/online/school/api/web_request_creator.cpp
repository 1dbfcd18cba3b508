/*
 * Builds the calls that the loader sends. `CreateApiRequest` sets what they share, and the other
 * methods add address and headers. A login gets the default headers alone, since it is what
 * obtains the credentials; a query also goes through `Authorized`.
 */
#include "online/school/api/web_request_creator.h"

#include "engine/core/log.h"
#include "online/online_settings.h"

namespace Tovrik::Wrenfold::School {

Engine::WebCall WebRequestCreator::CreateApiGetParamsRequest(Endpoint endpoint, const IGetParamsConvertible& query) {
    const std::string url = UrlOf(endpoint) + query.ToParamURLString();
    // Logs the whole address, so a query must not hold secrets; the credentials travel in a
    // header.
    Engine::LogInformation("Request url is set to " + url);
    return Authorized(CreateApiRequest(url, Engine::WebMethod::Get, std::string()));
}

Engine::WebCall WebRequestCreator::CreateApiRequest(std::string url, Engine::WebMethod method, std::string body) {
    // The lines below overwrite method, body and timeout of the call that the settings give.
    Engine::WebCall request = OnlineSettings::Current().Call(std::move(url));
    request.Method = method;
    request.Body = std::move(body);
    request.TimeoutSeconds = TIMEOUT;
    return request;
}

Engine::WebCall WebRequestCreator::CreateApiLoginRequest(const ApiLoginRequest& body) {
    Engine::WebCall request = CreateApiRequest(UrlOf(Endpoint::Login), Engine::WebMethod::Post, body);
    ApplyDefaultHeaders(request);
    return request;
}

// Appends without looking for existing entries, so call it once per request.
void WebRequestCreator::ApplyDefaultHeaders(Engine::WebCall& request) {
    request.Headers.emplace_back("Accept", "application/json");
    request.Headers.emplace_back("Content-Type", "application/json");
    request.Headers.emplace_back("Accept-Language", "en");
}

void WebRequestCreator::ApplyAuthorizationHeader(Engine::WebCall& request) {
    const auto service = SchoolNetworkService::Instance();
    // Throws before anything is sent.
    if (!service->HasCachedCredentials()) throw std::runtime_error("Nobody is logged in to the school's service");
    request.Headers.emplace_back("Authorization", service->GetCachedCredentials());
}

Engine::WebCall WebRequestCreator::Authorized(Engine::WebCall request) {
    ApplyDefaultHeaders(request);
    ApplyAuthorizationHeader(request);
    return request;
}

}  // namespace Tovrik::Wrenfold::School
