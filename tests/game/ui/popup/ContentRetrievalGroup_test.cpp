/*
 * Downloads island packages with prepared answers and compares the texts that the player reads and
 * the outcome. Retrieval adds the group to a manager and connects its two signals to Screen, which
 * gathers messages and result in one string. outcome() waits for the result and clears it, so that
 * several downloads can follow each other in one case. The last case gives the group a page, where
 * a ProgressBox takes the place of the gathered texts.
 */
#include "game/ui/popup/ContentRetrievalGroup.h"

#include "engine/device/NetworkMonitor.h"
#include "engine/managers/GroupManager.h"
#include "game/ui/popup/ProgressBox.h"
#include "support/islands.h"

using namespace game;

namespace {
struct Screen : Object { // notes what the player reads, and the outcome
    std::string told;
    bool done = false;
    ContentRetrievalGroup* group;

    // The signal carries nothing, so the message is read from the group, which must be set before
    // the first download. A line that equals the end of the text is dropped: signals that leave
    // title, text and cancel option as they were count once.
    void changed() {
        const auto& message = group->message();
        const std::string line = message.title + ": " + message.text + (message.cancellable ? " [Cancel]\n" : "\n");
        if (!told.ends_with(line)) told += line;
    }
    void complete(bool success, const std::string& id) {
        told += (success ? "got " : "no ") + id;
        done = true;
    }
};

struct Retrieval : Islands {
    Ref<ContentRetrievalGroup> group = make<ContentRetrievalGroup>();
    Ref<Screen> screen = make<Screen>();

    Retrieval() {
        shellApi->addManager(make<GroupManager>(make<Engine>()))->add(group);
        screen->group = group;
        group->messageChanged.add(screen.get(), &Screen::changed);
        group->processComplete.add(screen.get(), &Screen::complete);
    }
    void disconnect() { shellApi->networkMonitor = make<NetworkMonitor>(); } // It finds no network.

    std::string get(const std::string& id) {
        group->downloadContent(id, "Island");
        // This request comes right after the first and must leave no trace: the expected texts end
        // with one outcome, that of the id asked for.
        group->downloadContent("ice", "Island"); // one at a time
        return outcome();
    }
    std::string outcome() {
        CHECK(waitUntil([&] { return screen->done; }));
        // Both fields are reset, otherwise the next wait would end at once with the old result.
        screen->done = false;
        return std::exchange(screen->told, "");
    }
};
} // namespace

TEST_CASE("a package is fetched, and the player reads how it goes") {
    Retrieval screen;
    // The first download is announced by the island's name, the later ones by number. Cancelling
    // is offered while downloading but not while installing or loading.
    CHECK(screen.get("ice") == "Island Setup: Downloading Island... [Cancel]\n"
                               "Island Setup: Installing update 1 of 3\n"
                               "Island Setup: Downloading update 2 of 3 [Cancel]\n"
                               "Island Setup: Installing update 2 of 3\n"
                               "Island Setup: Downloading update 3 of 3 [Cancel]\n"
                               "Island Setup: Installing update 3 of 3\n"
                               "Island Setup: Loading Island...\ngot ice");
    CHECK(screen.group->message().progress == 1);
    screen.group->cancel(); // it is over
    CHECK(screen.screen->told.empty());

    screen.disconnect();
    // Without a network map still succeeds. ice was fetched above, but is made to need installing
    // again and fails with the connection message alone.
    CHECK(screen.get("map").ends_with("got map"));
    screen.packages->forceContentInstall("ice");
    CHECK(screen.get("ice") ==
          "No Connection: You must be connected to the internet to download the required update for "
          "this Island.\nno ice");
}

TEST_CASE("an unavailable package is reported once") {
    Retrieval screen;
    CHECK(
        screen.get("nowhere").ends_with("Sorry: Error downloading this Island.\rPlease try again later.\nno nowhere"));
    // The package is known this time and one of its files can't be had, which gives a different
    // text from that of the unknown package above.
    screen.answers["ice.b.zip"].status = 404;
    CHECK(screen.get("ice").ends_with("Sorry: Error retrieving this Island.\rPlease try again later.\nno ice"));

    screen.answers["ice.b.zip"].status = 200;
    // The delay keeps the answer outstanding, so that cancel() meets a running download.
    screen.answers["ice.b.zip"].delay = 200;
    screen.group->downloadContent("ice");
    screen.group->cancel();
    CHECK(screen.outcome().ends_with("no ice"));
    // Waits on after the cancelled outcome, because the late answer must not report a second one.
    CHECK_FALSE(waitUntil([&] { return screen.screen->done; }, 1));

    screen.packages->getDLCContentData("ice")->isValid = false;
    CHECK(screen.get("ice").starts_with("Error: Errors found, unable to load content."));
}

TEST_CASE("the progress box cancels a running download, and stays to show a failure") {
    Retrieval r;
    const Ref<DisplayGroup> page = make<DisplayGroup>(make<Container>());
    r.shellApi->groupManager()->add(page);
    r.group = make<ContentRetrievalGroup>();
    r.group->setupGroup(page, true);
    // Only the outcome is connected here: Screen::changed reads the group set by the constructor,
    // which is not this one.
    r.group->processComplete.add(r.screen.get(), &Screen::complete);
    // Looked up on each use, since the box comes and goes with the downloads and is null in
    // between.
    const auto box = [&] { return page->getGroup<ProgressBox>(ProgressBox::GROUP_ID); };

    r.group->downloadContent("ice", "Island");
    REQUIRE(box());
    CHECK(box()->state() == ProgressBox::STATE_LOADING);
    CHECK(box()->message() == "Downloading Island...");
    box()->close();
    CHECK(r.outcome() == "no ice");
    CHECK_FALSE(box());

    r.disconnect();
    // Called without an id, the group tries the last one again, as the outcome "no ice" shows. The
    // failure stays on view until closePopup().
    r.group->downloadContent();
    REQUIRE(box());
    CHECK(box()->state() == ProgressBox::STATE_NONE);
    r.group->closePopup();
    CHECK(r.outcome() == "no ice");
    CHECK_FALSE(box());
}
