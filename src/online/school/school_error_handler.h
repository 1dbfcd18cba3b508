#pragma once

#include <cstdint>

#include "framework/core/managed_behaviour.h"
#include "online/school/api/rows.h"

namespace Tovrik::Wrenfold::School {

/// Turns each failed request to the school's service into a screen, or into one of its two events.
class SchoolErrorHandler : public Vantor::ManagedBehaviour {
  public:
    struct ServiceErrorObject {
        std::int64_t code = 0;
        std::string message, field, validation;

        template <class Type>
        static void Describe(Type& type) {
            type.Field("code", &ServiceErrorObject::code)
                .Field("message", &ServiceErrorObject::message)
                .Field("field", &ServiceErrorObject::field)
                .Field("validation", &ServiceErrorObject::validation);
        }
    };
    /// What the service sends with a refusal; it has no envelope.
    struct ServiceErrorData {
        int status = 0;
        /// Each makes a screen that the next one removes.
        Rows<ServiceErrorObject, 10, KeptRows::Last> errors;

        template <class Type>
        static void Describe(Type& type) {
            type.Field("status", &ServiceErrorData::status).Field("errors", &ServiceErrorData::errors);
        }
    };

    /// The licence was refused, with the service's words. No screen is shown for that.
    Engine::CallbackList<void(const std::string&)> OnAuthorizationFailure;
    Engine::CallbackList<void(const std::string&)> OnNoInternetAccess;

    void OnSchoolDownloadError(const std::string& url, std::int64_t status, const std::string& message);
    void HandleServiceErrorData(const ServiceErrorObject& error);

    template <class Type>
    static void Describe(Type& type) {
        ManagedBehaviour::Describe(type);
        type.Field("OnAuthorizationFailure", &SchoolErrorHandler::OnAuthorizationFailure)
            .Field("OnNoInternetAccess", &SchoolErrorHandler::OnNoInternetAccess);
    }

  protected:
    void OnStart() override;
};

}  // namespace Tovrik::Wrenfold::School
