#pragma once

#include "engine/types/json.h"
#include "engine/web/web_request.h"
#include "online/school/school_network_service.h"

namespace Tovrik::Wrenfold::School {

/// Builds the requests to the school's service. All but the login throw while nobody is logged in.
class WebRequestCreator {
  public:
    using Endpoint = SchoolNetworkService::RequestEndpoint;
    /// In seconds.
    static constexpr int TIMEOUT = 5;

    static Engine::WebCall CreateApiGetParamsRequest(Endpoint endpoint, const IGetParamsConvertible& query);
    /// Without headers. A text is sent as it is, a record as JSON.
    static Engine::WebCall CreateApiRequest(std::string url, Engine::WebMethod method, std::string body);
    template <Engine::Describable Record>
    static Engine::WebCall CreateApiRequest(std::string url, Engine::WebMethod method, const Record& body) {
        return CreateApiRequest(std::move(url), method, Engine::ToJson(body));
    }
    static Engine::WebCall CreateApiPostRequest(Endpoint endpoint, const auto& body) {
        return Authorized(CreateApiRequest(UrlOf(endpoint), Engine::WebMethod::Post, body));
    }
    static Engine::WebCall CreateApiGetRequest(Endpoint endpoint, const auto& body) {
        return Authorized(CreateApiRequest(UrlOf(endpoint), Engine::WebMethod::Get, body));
    }
    static Engine::WebCall CreateApiLoginRequest(const ApiLoginRequest& body);

    static void ApplyDefaultHeaders(Engine::WebCall& request);
    static void ApplyAuthorizationHeader(Engine::WebCall& request);

  private:
    static std::string UrlOf(Endpoint endpoint) { return SchoolNetworkService::Instance()->GetRequestURL(endpoint); }
    static Engine::WebCall Authorized(Engine::WebCall request);
};

}  // namespace Tovrik::Wrenfold::School
