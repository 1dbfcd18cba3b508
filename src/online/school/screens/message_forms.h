#pragma once

#include "online/school/school_network_service.h"

namespace Engine {
class Button;
class TextInput;
}  // namespace Engine

namespace Tovrik::Wrenfold::School {

class UISchoolComment;

/// A text and a button that sends it, once at a time. After a failure of any kind the text is there for another try.
class MessageForm : public Engine::Component {
  public:
    void OnNoInternetAccess(const std::string& /*message*/) { Release(); }
    void EngineFrame() override;
    /// Whoever leaves it waits no longer.
    void EngineDisabled() override;

    template <class Type>
    static void Describe(Type& type) {
        type.Field("_inputField", &MessageForm::_inputField).Field("_submitButton", &MessageForm::_submitButton);
    }

  protected:
    bool CanSubmit() const;
    /// Until `Release`, or until a request to that endpoint fails.
    void WaitFor(SchoolNetworkService::RequestEndpoint endpoint);
    /// An override stops listening for its reply.
    virtual void Release();
    /// The message was accepted: the list takes the place of the form.
    void CloseFor(Engine::SceneObject& list);

    Engine::Ref<Engine::TextInput> _inputField;

  private:
    void OnDownloadError(const std::string& url, std::int64_t status, const std::string& message);

    Engine::Ref<Engine::Button> _submitButton;
    bool _waitingForSubmitResponce = false;
    std::string _awaitedUrl;
};

}  // namespace Tovrik::Wrenfold::School

class WriteChatReply : public Tovrik::Wrenfold::School::MessageForm {
  public:
    void PostChatReply();
    void OnChatMessageSubmitted(const Tovrik::Wrenfold::School::ChatMessage&) { CloseFor(*_scrollChat); }
    void ClearChatEntry();

    template <class Type>
    static void Describe(Type& type) {
        MessageForm::Describe(type);
        type.Field("_scrollChat", &WriteChatReply::_scrollChat)
            .Operation("PostChatReply", &WriteChatReply::PostChatReply)
            .Operation("ClearChatEntry", &WriteChatReply::ClearChatEntry);
    }

  private:
    void Release() override;

    Engine::Ref<Engine::SceneObject> _scrollChat;
};

class WriteCommentAnswer : public Tovrik::Wrenfold::School::MessageForm {
  public:
    void ReplyToComment(const Tovrik::Wrenfold::School::ApiCommentResponse& comment);
    void PostCommentAnswer();
    void OnCommentSubmitted(const Tovrik::Wrenfold::School::ApiCommentSubmitResponce&) { CloseFor(*_scrollComments); }

    template <class Type>
    static void Describe(Type& type) {
        MessageForm::Describe(type);
        type.Field("_displayComment", &WriteCommentAnswer::_displayComment)
            .Field("_scrollComments", &WriteCommentAnswer::_scrollComments)
            .Operation("PostCommentAnswer", &WriteCommentAnswer::PostCommentAnswer);
    }

  private:
    void Release() override;

    Tovrik::Wrenfold::School::ApiCommentResponse _commentAnswering;
    Engine::Ref<Tovrik::Wrenfold::School::UISchoolComment> _displayComment;
    Engine::Ref<Engine::SceneObject> _scrollComments;
};
