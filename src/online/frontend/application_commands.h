/*
 * Components that offer engine calls as named operations: quitting the game and opening addresses.
 * Describe publishes the methods and the address fields under the strings given there. The
 * components keep no state besides those addresses, and each operation passes straight on to the
 * engine.
 */
#pragma once

#include "engine/core/application.h"
#include "engine/platform/platform.h"
#include "framework/core/managed_behaviour.h"

class ExitGame : public Engine::Component {
  public:
    void Run() { Engine::Application::Current().Quit(); }

    template <class Type>
    static void Describe(Type& type) {
        // The published name is a string of its own: renaming the method leaves it as it is, and
        // whatever refers to the operation depends on the string.
        type.Operation("Run", &ExitGame::Run);
    }
};

class QuitApplication : public Engine::Component {
  public:
    void QuitGame() { Engine::Application::Current().Quit(); }

    template <class Type>
    static void Describe(Type& type) {
        type.Operation("QuitGame", &QuitApplication::QuitGame);
    }
};

/// A link to a web page.
class OpenURL : public Engine::Component {
  public:
    void OpenTheURL() { Engine::OpenUrl(_urlToOpen); }

    template <class Type>
    static void Describe(Type& type) {
        type.Field("_urlToOpen", &OpenURL::_urlToOpen).Operation("OpenTheURL", &OpenURL::OpenTheURL);
    }

  private:
    std::string _urlToOpen;
};

// A type of its own with nothing added: the address, the operation and Describe are all inherited
// from OpenURL.
class OpenURLWithOverrides : public OpenURL {};

/// Links to the store pages of the game's other editions.
class OpenApp : public Vantor::ManagedBehaviour {
  public:
    void OpenLiteEdition() { Engine::OpenUrl(_liteEditionURL); }
    // Opens the full edition. Within OpenApp this name hides the class OpenURL above.
    void OpenURL() { Engine::OpenUrl(_fullEditionURL); }
    void OpenSchoolEdition() { Engine::OpenUrl(_schoolEditionURL); }

    template <class Type>
    static void Describe(Type& type) {
        ManagedBehaviour::Describe(type);
        type.Field("_liteEditionURL", &OpenApp::_liteEditionURL)
            .Field("_fullEditionURL", &OpenApp::_fullEditionURL)
            .Field("_schoolEditionURL", &OpenApp::_schoolEditionURL)
            .Operation("OpenLiteEdition", &OpenApp::OpenLiteEdition)
            .Operation("OpenURL", &OpenApp::OpenURL)
            .Operation("OpenSchoolEdition", &OpenApp::OpenSchoolEdition);
    }

  private:
    // Android opens market addresses in the store app. These three are defaults, which the
    // described fields can replace.
    std::string _liteEditionURL = "market://details?id=example.wrenfold.lite";
    std::string _fullEditionURL = "market://details?id=example.wrenfold";
    std::string _schoolEditionURL = "market://details?id=example.wrenfold.school";
};
