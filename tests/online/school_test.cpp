#include <gmock/gmock.h>

#include "engine/storage/key_store.h"
#include "engine/types/base64.h"
#include "engine/ui/controls/pull_to_refresh.h"
#include "framework/core/settings/app_settings.h"
#include "framework/rules/properties/global_properties.h"
#include "game/day/summary/chapter_summary_panel.h"
#include "game/day/time/chapter.h"
#include "online/online_settings.h"
#include "online/school/school_network_service.h"
#include "online/school/screens/scroll_lists.h"
#include "server/stand_in/database.h"
#include "tests/online/front_end.h"
#include "tests/online/test_server.h"

namespace {

using namespace testing;
using namespace Tovrik::Wrenfold::School;

class SchoolEdition : public Test {
  protected:
    SchoolEdition() {
        _server.Publish({});
        _server.UseSchoolEdition();
        Start();
    }

    void Start() {
        _game.reset();
        _game.emplace(ShippedGame::Folders{_server.Content(), _data.Path});
    }
    void Play(const std::string& lines) {
        if (const std::string failure = _game->Play(lines); !failure.empty())
            throw std::runtime_error(failure + "\n" + PrintToString(_game->Errors()));
    }
    void LogIn() { Play(std::string("tap Code\ntype ") + TestServer::Licence + "\ntap Enter\nuntil text Wrens"); }
    void JoinWrens() {
        LogIn();
        Play("tap Pupil\ntype Ada\ntap Sheet/Continue\nuntil shown Classroom");
    }
    std::string Ask(const std::string& sql) { return Server::Database(_server.SchoolData(), "").Ask(sql); }
    /// Each says "note" and its id.
    void AddToChat(int first, int last) {
        Ask(
            fmt::format("WITH n(i) AS (SELECT {} UNION SELECT i + 1 FROM n WHERE i < {}) "
                        "INSERT INTO chat(id, message, author, class) SELECT i, 'note ' || i, 'Bo', 1 FROM n",
                        first, last));
    }
    static std::size_t Rows() { return FrontEnd::Find<ScrollViewPopulater>("Reading/List")->SpawnedItems().size(); }
    void Pull(bool down) {
        Play(down ? "drag 256 700 256 400" : "drag 256 400 256 700");
        ASSERT_TRUE(FrontEnd::Find<Engine::PullToRefresh>("Reading/List")->IsRefreshing());
        Play("until not shown Fetching");
    }
    /// Plays the lines, and lets the reply to what they ask for come only when the promise is kept.
    std::promise<void> AskAndWait(const std::string& path, const std::string& reply, const std::string& lines) {
        std::promise<void> hold;
        _server.TakeRequests();
        _server.Misbehave(path, Late(hold.get_future().share(), Replies(200, reply)));
        Play(lines);
        bool hasAsked = false;
        EXPECT_TRUE(_game->RunUntil(
            [&] {
                for (const std::string& request : _server.TakeRequests()) hasAsked |= request.ends_with(path);
                return hasAsked;
            },
            300));
        _server.Misbehave();
        return hold;
    }
    bool DropsTheReply() {
        return _game->RunUntil(
            [&] {
                return std::ranges::any_of(_game->App.Log.Entries(), [](const Engine::LogEntry& entry) {
                    return entry.Text.find("Nobody waits for this reply") != std::string::npos;
                });
            },
            300);
    }
    static SchoolNetworkService& Service() { return *SchoolNetworkService::Instance(); }
    static std::string Stored() { return Vantor::AppSettings::GetPlayerPref("KTB_StoredSchoolData", std::string()); }

    TestServer _server;
    TemporaryFolder _data;
    std::optional<FrontEnd> _game;
};

TEST(HomeEdition, HasNothingOfTheSchool) {
    FrontEnd game;
    ASSERT_TRUE(game.Shows("Title/NewStory"));
    EXPECT_FALSE(FrontEnd::Find("ToSchool") || Engine::FindComponent<SchoolNetworkService>());
    EXPECT_THROW(SchoolNetworkService::Instance()->SubmitStatistics(1, {}), std::runtime_error);
}

TEST_F(SchoolEdition, TheLoginSurvivesARestartNowhereInTheClearAndNotALogout) {
    Play("tap Code\ntype wrong\nkey Return\nuntil text This licence code is not known.\nexpect not shown Error");
    Start();
    JoinWrens();
    const std::string token = Ask("SELECT token FROM logins");
    std::string readable = Engine::FromBase64(Stored()).value();
    for (const auto& line : _game->App.Log.Entries()) readable += line.Text;
    EXPECT_THAT(readable, AllOf(HasSubstr("Wrens"), Not(HasSubstr(token)), Not(HasSubstr(TestServer::Licence))));
    EXPECT_EQ(std::filesystem::status(_data.Path + "/secrets.key").permissions(), std::filesystem::perms(0600));

    Start();
    Play("until shown Classroom");
    EXPECT_EQ(Service().GetCachedCredentials(), "bearer " + token);
    EXPECT_TRUE(Service().HasCachedLicense());
    Play("tap Logout\nuntil shown Login");
    EXPECT_THROW(Service().RequestComments(), std::runtime_error);
    Start();
    Play("until shown Login");
}

TEST_F(SchoolEdition, ALostKeyOrADamagedRecordLeadsToTheLogin) {
    JoinWrens();
    const std::string whole = Engine::FromBase64(Stored()).value();
    for (std::size_t length = 0; length < whole.size(); ++length)
        EXPECT_FALSE(CachedSchoolNetworkHandlerData::Decode(Engine::ToBase64(whole.substr(0, length))));
    _data.Write("secrets.key", "short");
    Start();
    Play(std::string("tap Code\ntype ") + TestServer::Licence + "\ntap Enter\nuntil shown Classroom");
    Vantor::AppSettings::SetPlayerPref("KTB_StoredSchoolData", "?");
    Vantor::AppSettings::Save();
    Start();
    Play("until shown Login");
}

TEST_F(SchoolEdition, OfTwoSchoolsOfOneNameTheChosenOneIsJoinedAndOfferedAgain) {
    Ask("UPDATE schools SET name = 'Twin'");
    LogIn();
    Play(
        "tap Schools\nwait 0.2\nkey Down\nkey Return\nuntil text Herons\ntap Pupil\ntype Ada\ntap Sheet/Continue\n"
        "tap ChangeClass\nuntil text Herons");
    EXPECT_EQ(Service().GetCachedSupergroup(), 2);
    EXPECT_EQ(Service().GetCachedGroup(), 3);
}

TEST_F(SchoolEdition, TheChatLoadsOlderPagesAndFillsAGap) {
    AddToChat(2, 30);
    JoinWrens();
    Play("tap ToChat\nuntil text note 30");
    EXPECT_EQ(Rows(), 20u);
    AddToChat(31, 75);
    Pull(false);
    EXPECT_EQ(Rows(), 65u);

    const auto view = FrontEnd::Find<MyScrollView>("Reading/List");
    view->ScrollToTop();
    Pull(true);
    EXPECT_EQ(Rows(), 75u);
    Play("expect text note 11");
    view->ScrollToTop();
    _server.TakeRequests();
    Pull(true);
    EXPECT_THAT(_server.TakeRequests(), IsEmpty());
    EXPECT_THAT(_game->Errors(), IsEmpty());
}

TEST_F(SchoolEdition, AMessageThatFailedIsSentOnceAtTheNextTryAndItsMarkUpIsOnlyText) {
    JoinWrens();
    Play("tap ToChat\nuntil text Welcome\ntap Write\ntype <size=900>é \"hi\"");
    _server.Misbehave("chat", Replies(500));
    Play("tap Send\ntap Error/Sheet/Close");
    _server.Misbehave();
    Play("tap Send\nuntil text Ada");
    EXPECT_EQ(Ask("SELECT group_concat(message) FROM chat WHERE author = 'Ada'"), "<size=900>é \"hi\"");
    EXPECT_FALSE(FrontEnd::Find<Engine::Label>("Words")->RichText());
}

TEST_F(SchoolEdition, WhatOneClassHasWrittenNeverShowsInAnother) {
    JoinWrens();
    Ask("INSERT INTO chat(message, author, class) VALUES ('Hello, Robins', 'Ms Alder', 2)");
    const struct {
        const char *Menu, *Path, *Reply, *Usual;
    } pages[] = {{"ToChat", "chat", R"({"data":{"messages":[{"id":9,"message":"For Wrens"}]}})", "Hello, Robins"},
                 {"ToComments", "comments", R"({"data":[{"id":90,"question":"For Wrens"}]})", "Before you begin"}};
    for (const auto& page : pages) {
        Service().StoreUserOptions(1, "", 1, "Wrens", "");
        auto late = AskAndWait(page.Path, page.Reply, fmt::format("tap {}", page.Menu));
        Play("tap Back\nuntil shown Classroom");
        Service().StoreUserOptions(1, "", 2, "Robins", "");
        Play(fmt::format("tap {}\nuntil text {}", page.Menu, page.Usual));
        late.set_value();
        ASSERT_TRUE(DropsTheReply());
        Play(fmt::format("wait 2\nexpect not text For Wrens\nexpect text {}\ntap Back\nuntil shown Classroom",
                         page.Usual));
    }
}

TEST_F(SchoolEdition, ALateListOfClassesDoesNotUndoTheChoice) {
    JoinWrens();
    auto late = AskAndWait("supergroups", R"({"data":[]})", "tap ChangeClass");
    Play("tap Register/Sheet/Back\ntap ChangeClass\nuntil text Wrens");
    late.set_value();
    EXPECT_TRUE(DropsTheReply());
}

TEST_F(SchoolEdition, ALateLoginDoesNotUndoALogout) {
    auto late = AskAndWait("login", R"({"data":{"type":"bearer","token":"late"}})",
                           std::string("tap Code\ntype ") + TestServer::Licence + "\ntap Enter");
    Play("tap Enter\nuntil text Wrens\ntap Register/Sheet/Logout\nuntil shown Login");
    late.set_value();
    ASSERT_TRUE(DropsTheReply());
    EXPECT_FALSE(Service().HasCachedCredentials());
    EXPECT_EQ(Stored(), "");
}

TEST_F(SchoolEdition, WhatThePagesStillWaitForDoesNotLieOverTheStory) {
    JoinWrens();
    auto late = AskAndWait("chat", "unreadable", "tap ToChat");
    Play("tap Back\nuntil shown Classroom\ntap Play\nuntil not shown Classroom");
    late.set_value();
    EXPECT_TRUE(DropsTheReply());
}

TEST_F(SchoolEdition, AnEndedLoginLeadsToTheLoginWhichSaysWhy) {
    JoinWrens();
    Ask("INSERT INTO licences VALUES ('OTHER')");
    for (const auto& [licence, next] : {std::pair(TestServer::Licence, "Classroom"), {"OTHER", "Register"}}) {
        const std::string token = Service().GetCachedCredentials().substr(std::string("bearer ").size());
        _server.Misbehave("chat", Replies(401, R"({"errors":[{"code":11100,"message":"It is refused."},)"
                                               R"({"code":11200,"message":")" +
                                                   token + R"( has ended."}]})"));
        Play("tap ToChat\nuntil shown Login\nuntil text " + token + " has ended.");
        for (const auto& line : _game->App.Log.Entries()) EXPECT_THAT(line.Text, Not(HasSubstr(token)));
        _server.Misbehave();
        Start();
        Play(fmt::format("tap Code\ntype {}\ntap Enter\nuntil shown {}", licence, next));
    }
}

TEST_F(SchoolEdition, NothingThatTheStorySendsOrThatCameTooLateBreaksIntoIt) {
    const auto ended = Replies(401, R"({"errors":[{"code":11100,"message":"It has ended."}]})");
    JoinWrens();
    Play("tap ToChat\nuntil text Welcome\ntap Write\ntype Hello");
    std::promise<void> hold;
    _server.Misbehave("chat", Late(hold.get_future().share(), ended));
    Play("tap Send\ntap Cancel\ntap Back\ntap Play\nuntil not shown Classroom");
    ASSERT_TRUE(_game->NewQuietGame());
    hold.set_value();
    const auto chapter = Tovrik::Wrenfold::Model::Chapter::OfDay(1);
    for (std::size_t failures = 2; const TestServer::Answer& answer : {ended, Replies(500), BreaksOff(false)}) {
        ASSERT_TRUE(_game->RunUntil([&] { return _game->Errors().size() >= failures; }, 300));
        Play("wait 1\nexpect not shown Login\nexpect not shown Error\nexpect not shown NoInternet");
        _server.Misbehave("statistics", answer);
        ChapterSummaryPanel::DispatchUserChoices(*chapter);
        failures = _game->Errors().size() + 2;
    }
    _server.Misbehave("chat", ended);
    Play("tap GameMenu/Cog\ntap Sheet/ToSchool\ntap ToChat\nuntil shown Login\nuntil text It has ended.");
}

TEST_F(SchoolEdition, OnlyWhoHasAClassCanLeaveTheChoiceOfOne) {
    LogIn();
    Play("expect not shown Register/Sheet/Back\ntap Pupil\ntype Ada\ntap Sheet/Continue\nuntil shown Classroom");
    _server.Misbehave("groups", BreaksOff(false));
    Play("tap ChangeClass\ntap NoInternet/Sheet/Close\nkey Escape\nuntil shown Classroom");
    EXPECT_TRUE(Service().HasCachedUserDetails());
}

TEST_F(SchoolEdition, ANewVersionGivesTheKeyboardBack) {
    std::promise<void> hold;
    _server.Misbehave("settings", Late(hold.get_future().share(), Replies(200, R"({"GameVersionAndroid": "99.0"})")));
    Start();
    Play("tap Code\ntype OPEN-");
    hold.set_value();
    Play("until shown NewVersion\nkey Return\nuntil not shown NewVersion\ntype SESAME\nkey Return\nuntil text Wrens");
}

TEST_F(SchoolEdition, ReturnClosesAnErrorAndGivesTheKeyboardBack) {
    // The second takes the place of the first.
    _server.Misbehave("login", Replies(400, R"({"errors":[{"code":5,"message":"It failed."},)"
                                            R"({"code":5,"message":"open\u002dsesame is in use elsewhere."}]})"));
    Play(std::string("tap Code\ntype ") + TestServer::Licence + "\nkey Return\nuntil text open-sesame is in use");
    _server.TakeRequests();
    Play("key Return\nuntil not shown Error\nwait 1");
    EXPECT_THAT(_server.TakeRequests(), Not(Contains(HasSubstr("login"))));
    Play("key Return\nuntil shown Error");
    for (const auto& line : _game->App.Log.Entries()) EXPECT_THAT(line.Text, Not(ContainsRegex("[sS][eE][sS]")));
    // It was typed with blanks around it.
    Service().RequestAuthentication(fmt::format(" {} ", TestServer::Licence));
    EXPECT_EQ(Service().ForLog("Open-Sesame?"), "***?");
}

TEST_F(SchoolEdition, AFloodIsCutToWhatCanBeShown) {
    std::string messages, errors;
    for (int i = 1; i <= 1000; ++i) {
        messages += fmt::format(R"({{"id":{},"message":"{}"}},)", 1001 - i, std::string(i == 1 ? 100'000 : 1, 'x'));
        errors += fmt::format(R"({{"code":5,"message":"Problem {}"}},)", i);
    }
    messages.pop_back();
    errors.pop_back();
    const auto chat = ApiChatResponse::ParseData(R"({"data":{"messages":[)" + messages + "]}}").messages;
    EXPECT_EQ(chat.size(), 300u);
    EXPECT_EQ(std::ranges::min(chat, {}, &ChatMessage::id).id, 701);
    EXPECT_EQ(std::ranges::max(chat, {}, &ChatMessage::id).message.size(), 255u);
    Service().DownloadError("", 400, R"({"errors":[)" + errors + "]}");
    Play("expect text Problem 1000");
    EXPECT_LT(_game->Errors().size(), 20u);
}

TEST_F(SchoolEdition, EachBadReplyHasItsScreenAndTheChatGoesOn) {
    AddToChat(2, 30);
    JoinWrens();
    Play("tap ToChat\nuntil text note 30");
    const std::pair<TestServer::Answer, std::string> cases[] = {
        {BreaksOff(false), "shown NoInternet"},
        {[](const httplib::Request& asked, httplib::Response& reply) { reply.set_redirect(asked.path); },
         "shown NoInternet"},
        {Replies(200, std::string(5 << 20, ' ')), "shown NoInternet"},
        {Replies(500), "text Unhandled error occurred (500, HTTP 500)"},
        {Replies(404, "null"), "text Unhandled error occurred (404, null)"},
        {Replies(401, R"({"Status":401,"errors":[{"code":10000,"message":"Too old"}]})"), "text Too old"},
        {Replies(200), "text could not be read"},
        {Replies(200, R"({"data":{"messages":[{"id":)"), "text could not be read"},
        {Replies(200, R"({"data":[]})"), "text could not be read"},
        {Replies(200, R"({"data":{"messages":[{"id":9,"createdAt":"soon"}]}})"), "text could not be read"}};
    for (const auto& [answer, screen] : cases) {
        _server.Misbehave("chat", answer);
        FrontEnd::Find<MyScrollView>("Reading/List")->ScrollToTop();
        Play("drag 256 700 256 400 0.2");
        Play("until " + screen + "\ntap Sheet/Close\nuntil not shown Fetching");
        EXPECT_EQ(Rows(), 20u);
    }
    _server.Misbehave("chat", Replies(200, R"({"data":{"page":{"after":7},"messages":[]}})"));
    Play("tap Reload\nwait 3");
    _server.Misbehave();
    AddToChat(31, 31);
    Play("tap Reload\nuntil text note 31");
}

TEST_F(SchoolEdition, TheLicenceGoesToNoAddressWithoutHttps) {
    Tovrik::Wrenfold::OnlineSettings::Current().SchoolServer = "file:///nowhere";
    Play("tap Code\ntype x\ntap Enter\nuntil text no HTTPS address\ntap Sheet/Close\nuntil shown Login");
}

TEST(AWrongCertificate, GetsNoRequestAndEndsOnAScreenThatSaysSo) {
    TestServer server(true);
    server.UseSchoolEdition();
    FrontEnd game({server.Content()});
    EXPECT_EQ(game.Play("tap Code\ntype x\ntap Enter\nuntil text certificate\ntap NoInternet/Sheet/Close\n"
                        "tap Login/Sheet/Language\ntap Content/Arabic\ntap Done/Download\nuntil text certificate\n"
                        "tap NoLanguage/Sheet/Close\ntap Content/English\ntap Done\nuntil shown Login"),
              "");
    EXPECT_THAT(server.TakeRequests(), IsEmpty());
}

TEST_F(SchoolEdition, QuestionsFollowTheChaptersAndAChapterSendsItsChoices) {
    JoinWrens();
    Play(
        "tap ToComments\nuntil text Before you begin\nexpect not text About chapter 1\n"
        "tap Respond\ntype Little.\ntap Send\nuntil shown Reading");
    EXPECT_EQ(Rows(), 1u);
    EXPECT_EQ(Ask("SELECT author || comment || message FROM answers"), "Ada2Little.");
    Play(
        "tap Answered\nuntil text About chapter 2\ntap Back\ntap Play\ntap Title/ToSchool\ntap Play\nuntil not shown "
        "Classroom");

    ASSERT_TRUE(_game->NewQuietGame());
    const auto chapter = Tovrik::Wrenfold::Model::Chapter::OfDay(1);
    Vantor::GlobalProperties::Set(chapter->UserChoices()[1], true);
    ChapterSummaryPanel::DispatchUserChoices(*chapter);
    Service().CreateDummyChapterSaves();
    Play(
        "tap GameMenu/Cog\ntap Sheet/ToSchool\ntap ToComments\nuntil text About chapter 1\ntap Back\ntap Play\n"
        "until not shown Classroom\nexpect not shown Sheet/ToSchool");
    EXPECT_EQ(Ask("SELECT chapter || ':' || group_concat(value) FROM statistics, json_each(choices)"), "1:0,1,0");
    EXPECT_THAT(_game->Errors(), IsEmpty());
}

TEST(SchoolTexts, AreMeasuredInCharactersAndTimesKnowTheirZone) {
    std::string accents;
    for (int i = 0; i < 255; ++i) accents += "é";
    EXPECT_TRUE(SchoolNetworkService::HasValidMessage(accents));
    EXPECT_FALSE(SchoolNetworkService::HasValidMessage(accents + "e") || SchoolNetworkService::HasValidMessage(""));
    EXPECT_EQ(ApiTime::Parse("1970-01-01T02:01:00.500+02:00")->Seconds, 60);
    EXPECT_EQ(ApiTime::Parse("2024-03-09T14:05:00")->ToShortText("en-US"), "3/9/2024 2:05 PM");
}

}  // namespace
