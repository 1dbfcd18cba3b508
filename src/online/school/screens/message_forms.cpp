/*
 * Sends a chat message or an answer to a comment, one at a time, and locks the form until the
 * service replies. Both forms take the same path: they check `CanSubmit`, hand over the text,
 * listen for their own success event and call `WaitFor`, which locks the button and listens for
 * errors. Success leads to `CloseFor` and failure to `Release`, so each override of `Release` must
 * remove the listener that its post method added.
 */
#include "online/school/screens/message_forms.h"

#include "engine/ui/controls/button.h"
#include "engine/ui/controls/text_input.h"
#include "online/school/screens/display_school_comments.h"

using Tovrik::Wrenfold::School::MessageForm;
using Tovrik::Wrenfold::School::SchoolNetworkService;

// Sets the button anew each frame, so whatever `Release` sets holds only until the text is checked
// again.
void MessageForm::EngineFrame() { _submitButton->Interactable(CanSubmit()); }

void MessageForm::EngineDisabled() {
    // Only a form that waits has listeners to remove. `HasInstance` is asked first because
    // `Release` needs the service, which may be gone by then.
    if (_waitingForSubmitResponce && SchoolNetworkService::HasInstance()) Release();
}

bool MessageForm::CanSubmit() const {
    return !_waitingForSubmitResponce && SchoolNetworkService::HasValidMessage(_inputField->Text());
}

void MessageForm::WaitFor(SchoolNetworkService::RequestEndpoint endpoint) {
    const auto service = SchoolNetworkService::Instance();
    _waitingForSubmitResponce = true;
    _awaitedUrl = service->GetRequestURL(endpoint);
    // Locks the button at once instead of on the next `EngineFrame`.
    _submitButton->Interactable(false);
    service->OnDownloadDownloadError.Renew({this, &MessageForm::OnDownloadError});
}

void MessageForm::Release() {
    _waitingForSubmitResponce = false;
    _submitButton->Interactable(true);
    SchoolNetworkService::Instance()->OnDownloadDownloadError.Remove({this, &MessageForm::OnDownloadError});
}

void MessageForm::CloseFor(Engine::SceneObject& list) {
    // Released before it is made inactive, so that `EngineDisabled` finds no wait left to end.
    Release();
    GameObject()->Active(false);
    list.Active(true);
}

void MessageForm::OnDownloadError(const std::string& url, std::int64_t status, const std::string& message) {
    // The error event also tells of other requests, such as a failed download of the list; only
    // the awaited address may unlock the form.
    if (url != _awaitedUrl) return;
    // Status 0 is taken as no connection and has its own handler; a 500, say, goes straight to
    // `Release`. Either way the text stays.
    if (status == 0) OnNoInternetAccess(message);
    else Release();
}

void WriteChatReply::PostChatReply() {
    if (!CanSubmit()) return;
    const auto service = SchoolNetworkService::Instance();
    service->SubmitChat(_inputField->Text());
    service->OnChatMessageSubmitted.Renew({this, &WriteChatReply::OnChatMessageSubmitted});
    WaitFor(SchoolNetworkService::RequestEndpoint::Chat);
}

void WriteChatReply::ClearChatEntry() { _inputField->Text(""); }

void WriteChatReply::Release() {
    MessageForm::Release();
    SchoolNetworkService::Instance()->OnChatMessageSubmitted.Remove({this, &WriteChatReply::OnChatMessageSubmitted});
}

void WriteCommentAnswer::ReplyToComment(const Tovrik::Wrenfold::School::ApiCommentResponse& comment) {
    // Kept as a copy, since `PostCommentAnswer` needs the id long after this call has returned.
    _commentAnswering = comment;
    // Drops what was typed for an earlier comment, so that it cannot be sent as the answer to this
    // one.
    _inputField->Text("");
    _displayComment->AssignVaules(comment);
    _inputField->Select();
}

void WriteCommentAnswer::PostCommentAnswer() {
    if (!CanSubmit()) return;
    const auto service = SchoolNetworkService::Instance();
    service->SubmitCommentsMessage(_commentAnswering.id, _inputField->Text());
    service->OnCommentSubmitted.Renew({this, &WriteCommentAnswer::OnCommentSubmitted});
    WaitFor(SchoolNetworkService::RequestEndpoint::Message);
}

void WriteCommentAnswer::Release() {
    MessageForm::Release();
    SchoolNetworkService::Instance()->OnCommentSubmitted.Remove({this, &WriteCommentAnswer::OnCommentSubmitted});
}
