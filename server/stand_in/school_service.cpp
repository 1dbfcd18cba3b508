// Knows the wire format by itself: nothing here comes from the game's records.

#include <mutex>
#include <regex>

#include "server/stand_in/database.h"
#include "server/stand_in/services.h"
#include "server/stand_in/stand_in.h"

namespace Server {
namespace {

using httplib::Request;

// Runs at each start, so every statement must bear repetition: what exists is left alone, and the
// fixed ids keep the first rows from being added twice. With synchronous off, SQLite does not wait
// for the disk, so a power cut can damage the file. The two views build their JSON in one place
// for several routes.
constexpr const char* SetUp = R"(
    PRAGMA synchronous = OFF;
    CREATE TABLE IF NOT EXISTS licences(code TEXT PRIMARY KEY);
    CREATE TABLE IF NOT EXISTS logins(token TEXT PRIMARY KEY, licence TEXT, device TEXT);
    CREATE TABLE IF NOT EXISTS schools(id INTEGER PRIMARY KEY, name TEXT);
    CREATE TABLE IF NOT EXISTS classes(id INTEGER PRIMARY KEY, name TEXT, school INTEGER);
    CREATE TABLE IF NOT EXISTS comments(id INTEGER PRIMARY KEY, title TEXT, question TEXT);
    CREATE TABLE IF NOT EXISTS answers(id INTEGER PRIMARY KEY, message TEXT, author TEXT, comment INTEGER,
        class INTEGER, device TEXT, time TEXT DEFAULT (strftime('%Y-%m-%dT%H:%M:%fZ')));
    CREATE TABLE IF NOT EXISTS chat(id INTEGER PRIMARY KEY, message TEXT, author TEXT, class INTEGER,
        time TEXT DEFAULT (strftime('%Y-%m-%dT%H:%M:%fZ')));
    CREATE TABLE IF NOT EXISTS statistics(chapter INTEGER, class INTEGER, choices TEXT);
    CREATE VIEW IF NOT EXISTS class_records AS
        SELECT school, json_object('id', id, 'name', name, 'supergroupId', school) AS record FROM classes;
    CREATE VIEW IF NOT EXISTS chat_records AS SELECT id, class, json_object('id', id, 'message', message,
        'createdBy', author, 'groupID', class, 'createdAt', time) AS record FROM chat;

    INSERT OR IGNORE INTO schools VALUES (1, 'Hollinby School'), (2, 'Lakeside School');
    INSERT OR IGNORE INTO classes VALUES (1, 'Wrens', 1), (2, 'Robins', 1), (3, 'Herons', 2), (4, 'Otters', 2);
    INSERT OR IGNORE INTO comments VALUES
        (1, 'Chapter 1', 'Why do you think the bag stayed packed for so long?'),
        (2, 'Chapter 2', 'What can a grown-up promise a child, and what not?'),
        (40, 'Before you begin', 'What makes a house a home?');
    INSERT OR IGNORE INTO chat(id, message, author, class) VALUES
        (1, 'Welcome, Wrens! Tell us here how your story goes.', 'Ms Alder', 1);
)";

/// Ends a request. The message has no quotation marks.
struct Refusal {
    // `Status` becomes the HTTP status and `Code` goes into the body's error. `Answer` puts the
    // message between quotation marks without escaping it.
    int Status, Code;
    std::string Message;
};

// Any breach of the request's form ends as status 400 with code 20000.
void Require(bool isSo, const std::string& what) {
    if (!isSo) throw Refusal{400, 20000, "The request needs " + what};
}

/// The query as it was sent; gives what the pattern's brackets took.
std::smatch Query(const Request& request, const std::string& pattern) {
    // The match must cover the whole target, so the parameters have to come in the pattern's order
    // with nothing added. The parts point into `request.target`, so the request must outlive them.
    std::smatch parts;
    Require(std::regex_match(request.target, parts, std::regex(R"([^?]*\?)" + pattern)), "another query");
    return parts;
}

/// Each route gives the payload of its reply, or throws a `Refusal`.
class School {
  public:
    using Route = std::string (School::*)(const Request&);

    // The code is added to those already in the file, and one that is known is ignored.
    School(const std::filesystem::path& file, const std::string& licence) : _data(file, SetUp) {
        _data.Ask("INSERT OR IGNORE INTO licences VALUES (?1)", {licence});
    }

    // Checks the headers, then the login, and only then runs the route. A `Refusal` thrown
    // anywhere on that way becomes an error body. Other exceptions, such as those of `Database`,
    // pass on to the HTTP library.
    void Answer(Route route, const Request& request, httplib::Response& response) try {
        // Held for the whole request, so that the statements of one route are not mixed with those
        // of another on the shared connection.
        const std::scoped_lock lock(_mutex);
        Require(request.get_header_value("Accept") == "application/json" &&
                    request.get_header_value("Content-Type") == "application/json" &&
                    request.get_header_value("Accept-Language") == "en",
                "the three usual headers");
        // Called only for its refusal of an unknown token. `Login` is left out, since it is what
        // gives the token.
        if (route != &School::Login) DeviceOf(request);
        const std::string payload = (this->*route)(request);
        // An empty payload means that a route has nothing to tell, as with `AddStatistics`. An
        // empty list is "[]" and so still gets 200.
        response.status = payload.empty() ? 204 : request.method == "POST" ? 201 : 200;
        if (!payload.empty()) response.set_content(R"({"data":)" + payload + "}", "application/json");
    } catch (const Refusal& refusal) {
        response.status = refusal.Status;
        response.set_content(R"({"status":)" + std::to_string(refusal.Status) + R"(,"errors":[{"code":)" +
                                 std::to_string(refusal.Code) + R"(,"message":")" + refusal.Message + R"("}]})",
                             "application/json");
    }

    // The INSERT takes its row from `licences`, so an unknown code inserts nothing and returns
    // nothing, which is the sign for 401. Each login gets a new token of 20 random bytes, or 40
    // hex digits. Earlier tokens stay valid, as nothing deletes them.
    std::string Login(const Request& request) {
        Require(!request.has_header("Authorization"), "no Authorization");
        RequireBody(request, "userLicense:text deviceID:text");
        const std::string login = _data.Ask(
            "INSERT INTO logins SELECT hex(randomblob(20)), code, ?1->>'deviceID' FROM licences "
            "WHERE code = ?1->>'userLicense' RETURNING json_object('type', 'bearer', 'token', token)",
            {request.body});
        if (login.empty()) throw Refusal{401, 11100, "This licence code is not known."};
        return login;
    }

    std::string Schools(const Request& request) {
        if (Query(request, "withGroups=(true|false)")[1] == "false")
            return _data.Ask("SELECT json_group_array(json_object('id', id, 'name', name)) FROM schools");
        // `json()` makes each record go in as an object and not as a quoted string.
        return _data.Ask(
            "SELECT json_group_array(json_object('id', id, 'name', name, 'groups', "
            "(SELECT json_group_array(json(record)) FROM class_records WHERE school = schools.id))) FROM schools");
    }

    std::string Classes(const Request& request) {
        // A school that does not exist gives an empty list, not a refusal.
        return _data.Ask("SELECT json_group_array(json(record)) FROM class_records WHERE school = ?1",
                         {Query(request, R"(supergroupID=(-?\d+))")[1]});
    }

    std::string Comments(const Request& request) {
        // A question counts as answered for one device within one class. It goes by the device and
        // not the token, so it outlasts a new login. SQL truth is 1 or 0, so `json` is given the
        // words to make real JSON truth values.
        return _data.Ask(
            "SELECT json_group_array(json_object('id', id, 'title', title, 'question', question, 'answered', "
            "json(iif(id IN (SELECT comment FROM answers WHERE class = ?1 AND device = ?2), 'true', 'false')))) "
            "FROM comments",
            {Class(Query(request, R"(groupID=(-?\d+))")[1]), DeviceOf(request)});
    }

    std::string AddAnswer(const Request& request) {
        RequireMessage(request, "message:text createdBy:text commentID:integer groupID:integer");
        // The row is selected from `comments`, so an unknown question inserts nothing and the
        // reply is empty. Nothing limits a device to one answer: each call adds a row. The
        // returned id is that of the answer.
        const std::string answer = _data.Ask(
            "INSERT INTO answers(message, author, comment, class, device) "
            "SELECT ?1->>'message', ?1->>'createdBy', id, ?2, ?3 FROM comments WHERE id = ?1->>'commentID' RETURNING "
            "json_object('id', id, 'message', message, 'createdBy', author, 'commentID', comment, 'createdAt', time)",
            {request.body, ClassInBody(request), DeviceOf(request)});
        if (answer.empty()) throw Refusal{404, 22000, "There is no such question."};
        return answer;
    }

    /// A cursor is the id of the message that comes next in its direction.
    std::string Chat(const Request& request) {
        // Both cursors may be absent and then arrive in the SQL as empty text. The brackets of
        // "page[size]" must come unescaped, since the raw query is matched.
        const std::smatch query = Query(
            request, R"(page\[size\]=(\d{1,3})(?:&page\[after\]=(\d+))?(?:&page\[before\]=(\d+))?&order=(DESC|ASC))");
        // A place counts along the order that was asked for.
        return _data.Ask(R"(
            WITH ordered AS (SELECT id, record, id * ?5 AS place FROM chat_records WHERE class = ?1),
                page AS (SELECT * FROM (
                    SELECT * FROM ordered WHERE (?3 = '' OR place >= ?3 * ?5) AND (?4 = '' OR place <= ?4 * ?5)
                    ORDER BY iif(?3 = '' AND ?4 != '', -place, place) LIMIT ?2) ORDER BY place)
            SELECT json_object('page', json_object(
                    'after', (SELECT abs(min(place)) FROM ordered WHERE place > (SELECT max(place) FROM page)),
                    'before', (SELECT abs(max(place)) FROM ordered WHERE place < (SELECT min(place) FROM page)),
                    'size', ?2 + 0),
                'messages', (SELECT json_group_array(json(record)) FROM page)))",
                         {Class(request.matches[1]), query[1], query[2], query[3], query[4] == "ASC" ? "1" : "-1"});
    }

    std::string AddToChat(const Request& request) {
        RequireMessage(request, "message:text createdBy:text");
        const std::string id = _data.Ask(
            "INSERT INTO chat(message, author, class) VALUES (?1->>'message', ?1->>'createdBy', ?2) RETURNING id",
            {request.body, Class(request.matches[1])});
        // Read back through the view, so that the reply has the same form as in `Chat` and holds
        // the time that the table filled in.
        return _data.Ask("SELECT record FROM chat_records WHERE id = ?1", {id});
    }

    std::string AddStatistics(const Request& request) {
        RequireBody(request, "chapter:integer groupID:integer statistics:object");
        // The query finds a member that is neither true nor false, so an empty result is the good
        // case. An empty object passes.
        Require(
            _data.Ask("SELECT 1 FROM json_each(?1, '$.statistics') WHERE type NOT IN ('true', 'false')", {request.body})
                .empty(),
            "truth values");
        // Without RETURNING the result is empty, which `Answer` turns into 204. Each call adds a
        // row, also for the same chapter and class.
        return _data.Ask("INSERT INTO statistics VALUES (?1->>'chapter', ?2, ?1->'statistics')",
                         {request.body, ClassInBody(request)});
    }

  private:
    std::string DeviceOf(const Request& request) const {
        // The whole header is compared, with "bearer " in small letters as `Login` names the type.
        const std::string device = _data.Ask("SELECT device FROM logins WHERE 'bearer ' || token = ?1",
                                             {request.get_header_value("Authorization")});
        if (device.empty()) throw Refusal{401, 10000, "Please log out, and in again."};
        return device;
    }

    // Gives the id back unchanged, so that a check can stand right where the value is used.
    std::string Class(const std::string& id) const {
        if (_data.Ask("SELECT 1 FROM classes WHERE id = ?1", {id}).empty())
            throw Refusal{404, 21000, "This class does not exist. Please choose another."};
        return id;
    }
    std::string ClassInBody(const Request& request) const {
        // Needs a body that `RequireBody` has accepted with a groupID, because the JSON is not
        // checked again here.
        return Class(_data.Ask("SELECT ?1->>'groupID'", {request.body}));
    }

    /// Compact JSON with exactly these members, in this order.
    void RequireBody(const Request& request, const std::string& members) const {
        // Lists each member as key:type and compares that text with `members`.
        // {"userLicense":"A","deviceID":"B"} gives "userLicense:text deviceID:text". With a space
        // after a colon the body differs from its compact form, no member is listed, and the NULL
        // reads as "". `json_valid` comes first because `json_each` fails on broken JSON, which
        // would end as a database error and not as a refusal.
        const char* sql =
            "SELECT CASE WHEN json_valid(?1) THEN (SELECT group_concat(key || ':' || type, ' ') "
            "FROM json_each(?1) WHERE json(?1) = ?1) END";
        Require(_data.Ask(sql, {request.body}) == members, "the members " + members);
    }
    void RequireMessage(const Request& request, const std::string& members) const {
        RequireBody(request, members);
        // SQLite's `length` counts characters of text, not bytes. `RequireBody` has made sure that
        // both members are text.
        const char* sql =
            "SELECT length(?1->>'message') BETWEEN 1 AND 255 AND length(?1->>'createdBy') BETWEEN 1 AND 100";
        Require(_data.Ask(sql, {request.body}) == "1", "a message of 1 to 255 characters and a name of 1 to 100");
    }

    std::mutex _mutex;
    Database _data;
};

}  // namespace

// Opens the database at once, so a bad file throws before the server starts. Each handler holds a
// share of the one `School`, which therefore lives as long as the routes.
void AddSchoolService(StandIn& server, const std::filesystem::path& database, const std::string& licence) {
    const auto school = std::make_shared<School>(database, licence);
    auto answer = [&](School::Route route) -> httplib::Server::Handler {
        return [=](const Request& request, httplib::Response& response) { school->Answer(route, request, response); };
    };
    // The base ends with two slashes, and the routes match only paths that have both, such as
    // "/school/app/v1//login". The brackets in `chat` hand the class id to `Chat` and `AddToChat`
    // as `matches[1]`.
    const std::string base = "/school/app/v1//", chat = base + R"(groups/(-?\d+)/chat)";
    server.Routes()
        .Post(base + "login", answer(&School::Login))
        .Get(base + "supergroups", answer(&School::Schools))
        .Get(base + "groups", answer(&School::Classes))
        .Get(base + "comments", answer(&School::Comments))
        .Post(base + "comments/message", answer(&School::AddAnswer))
        .Get(chat, answer(&School::Chat))
        .Post(chat, answer(&School::AddToChat))
        .Post(base + "statistics", answer(&School::AddStatistics));
    server.Settings["SchoolServer"] = server.Address() + "/school";
}

}  // namespace Server
