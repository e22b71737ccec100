/*
 * Writes up to two small chat files, lets ChatData load and merge them, and reads the result back
 * through data and getObject. Loading goes on after the constructor has returned, so a test calls
 * finishLoading before it looks at the subjects. The tests then check the order of the merged
 * subjects, the new ids that merging gives out, and lookups by subject index, id and type.
 */
#include "game/multiplayer/ChatData.h"

#include "support/scenes.h"

#include <climits>
#include <doctest/doctest.h>
#include <set>

using namespace game;

namespace {

// Chat data that has read these subjects from a scene's file and from the general one. "" leaves a file out.
struct ChatFiles : SceneGame {
    struct Counter : Object {
        void count() { ++loads; }
        int loads = 0;
    };

    ChatFiles(const std::string& own, const std::string& general) {
        // The root tag differs from that of the general file because its name does not matter; the
        // subjects inside are what is read.
        if (!own.empty()) put(content / "data/scenes/test/level/chat.xml", "<any>" + own + "</any>");
        if (!general.empty()) put(content / "data/multiplayer/chat.xml", "<chat>" + general + "</chat>");
        // The counter is attached before loading starts, so that it cannot miss a signal.
        chat->loaded.add(counter.get(), &Counter::count);
        chat->loadData(*scene, ChatData::getFullUrl(*scene, "chat.xml", "scenes/test/level/"));
    }
    void finishLoading() {
        // The signal comes once for each of the two files, also for one that is missing or broken.
        // After the first alone the merge may be half done.
        REQUIRE(until([&] { return counter->loads == 2; }));
    }
    std::string subjects() {
        std::string all;
        for (const ChatSubject& subject : chat->data()) all += subject.subject;
        return all;
    }

    // These members are ready before the constructor's body runs, although they are declared below
    // it.
    const Ref<DisplayGroup> scene = shell->groupManager()->create<DisplayGroup>();
    const Ref<ChatData> chat = make<ChatData>();
    const Ref<Counter> counter = make<Counter>();
};

constexpr int aMessage = ChatData::CHAT_OPTION_TYPE_MSG, aReply = ChatData::CHAT_OPTION_TYPE_REPLY;

} // namespace

TEST_CASE("chat data: the scene's subjects come first, and either file may be missing or broken") {
    // In the first case A is in both files, appears once and keeps the place that the scene gave
    // it. In the second X is left out, as it is not a subject. The third has a tag that is cut
    // off, which costs the scene's subjects but not the general ones.
    const struct {
        const char *own, *general, *subjects;
    } cases[] = {{"<subject id='A'/><subject id='B'/>", "<subject id='C'/><subject id='A'/>", "ABC"},
                 {"", "<subject id='D'/><other id='X'/><subject id='C'/>", "DC"},
                 {"<subject id='A'", "<subject id='C'/>", "C"},
                 {"<subject id='A'/>", "", "A"}};
    for (const auto& c : cases) {
        ChatFiles files(c.own, c.general);
        files.finishLoading();
        CHECK(files.subjects() == c.subjects);
    }
}

TEST_CASE("chat data: only the general file is reported when it is missing") {
    ChatFiles files("", "");
    struct Errors : Object {
        void add(const std::string& path) { paths += path.ends_with("chat.xml") ? path : ""; }
        std::string paths;
    };
    const auto errors = make<Errors>();
    // The constructor has already called loadData, so this relies on the error being reported in a
    // later pass.
    files.shell->fileManager()->ioError.add(errors.get(), &Errors::add);
    files.finishLoading();
    CHECK(errors->paths == "data/multiplayer/chat.xml");
}

TEST_CASE("chat data: a merged reply still answers its own message") {
    ChatFiles files("<subject id='A'><msg id='7'>seven</msg><msg id='2'>two</msg><reply id='9' replyId='2'>to "
                    "two</reply></subject>",
                    "<subject id='A'><msg id='1'>one</msg><reply replyId='1'>to one</reply></subject>");
    files.finishLoading();
    const ChatData& chat = *files.chat;
    CHECK(chat.getObject(0, 7, aMessage).msg == "seven");
    // The general message had id 1 and gets 8, the number after the highest id of the scene's
    // messages, 7. The reply to it has to follow, from replyId 1 to 8.
    CHECK(chat.getObject(0, 8, aMessage).msg == "one");
    // Replies are found by their place in the merged list: the one written with id 9 is number 1.
    CHECK(chat.getObject(0, 1, aReply).replyId == 2);
    CHECK(chat.getObject(0, 2, aReply).msg == "to one");
    CHECK(chat.getObject(0, 2, aReply).replyId == 8);
    CHECK(chat.getObject(0, 2, ChatData::CHAT_OPTION_TYPE_SUBJECT).msg == "to one");
}

TEST_CASE("chat data: numbers from other players that name nothing give an empty record") {
    ChatFiles files("", "<subject id='A'><msg id='1' handler='wave'>one</msg></subject>");
    files.finishLoading();
    CHECK_FALSE(files.chat->getObject(0, 1, aMessage).button); // A handler needs a button.
    // Each row is a subject index, an id and a type, with one of them changed so that it names
    // nothing. The extreme values would expose arithmetic on the index.
    const int cases[][3] = {{1, 1, 1}, {-1, 1, 1}, {INT_MAX, 1, 1}, {INT_MIN, 1, 1}, {0, 2, 1}, {0, 1, 2}, {0, 1, -5}};
    for (const auto& [subject, id, type] : cases) CHECK(files.chat->getObject(subject, id, type).msg.empty());
}

TEST_CASE("chat data: every message gets to be first, and keeps its id") {
    ChatFiles files(
        "", "<subject id='A'><msg id='1'>1</msg><msg id='2'>2</msg><msg id='3'>3</msg><msg id='4'>4</msg></subject>");
    files.finishLoading();
    seedRandom(1);
    std::set<int> firsts;
    // The order is drawn anew at each call of data(), so the call has to stay inside the loop. The
    // fixed seed makes the draws repeatable.
    for (int i = 0; i < 100; ++i) firsts.insert(files.chat->data()[0].msgs[0].id);
    CHECK(firsts.size() == 4);
    CHECK(files.chat->getObject(0, 3, aMessage).msg == "3");
}
