/*
 * Tries the texts first on their own, fed from XML in memory, then inside a running device whose
 * content folder the tests fill with language files. On a device the texts arrive some time after
 * a start or a change of language, so checks for a new text poll with waitUntil. Once such a wait
 * has passed, the other keys are read directly.
 */
#include "game/managers/LanguageManager.h"

#include "game/data/character/LookData.h"
#include "game/data/item/CardSet.h"
#include "support/device.h"
#include "support/wait.h"

#include <doctest/doctest.h>

using namespace game;

namespace {
// The file argument is a folder below data/languages: "en/shared" is written to
// data/languages/en/shared/language.xml.
void put(const Device& device, const std::string& file, std::string_view texts) {
    Disk::put(device.disk.content / "data/languages" / file / "language.xml", texts);
}
} // namespace

TEST_CASE("texts by key") {
    auto texts = make<LanguageManager>();
    // The root element is no part of a key. White space around a text is dropped, while markup
    // inside CDATA stays as it is.
    texts->addXML(Xml::read("<language><shared><settings><music> Music </music><sound/>"
                            "<title><![CDATA[<b>Loud</b>]]></title></settings></shared><map>World</map></language>"));
    CHECK(texts->get("shared.settings.music", "-") == "Music");
    CHECK(texts->get("shared.settings.title") == "<b>Loud</b>");
    // The four are music, sound, title and map: an empty text is counted, although get() treats it
    // as missing.
    CHECK(texts->numStrings() == 4);
    // In turn: an empty key, a branch, an empty text, a step below a text, an empty step and an
    // unknown name. Each must give the caller's default.
    for (const char* missing : {"", "shared", "shared.settings.sound", "shared.settings.music.loud", "shared..x", "no"})
        CHECK(texts->get(missing, "other") == "other");
    CHECK(texts->find("shared.settings").map().size() == 3);

    CHECK_FALSE(texts->remove("shared.settings.sound"));
    // The path runs through the text "World", which a failed removal must leave in place.
    CHECK_FALSE(texts->remove("map.x"));
    CHECK(texts->get("map") == "World");
    texts->add("map.ice", "Ice"); // a text gives way to a branch
    CHECK(texts->get("map.ice") == "Ice");
    // Only the shape of the XML matters here: the element names give the key map.ice, and no text
    // is needed.
    texts->removeXML(Xml::read("<language><map><ice/></map></language>"));
    CHECK(texts->get("map.ice").empty());
    CHECK(texts->remove("shared"));
    CHECK(texts->get("shared.settings.music").empty());
}

TEST_CASE("the shared texts follow the player's language") {
    Device device;
    put(device, "en/shared", "<language><shared><hello>Hello</hello><bye>Bye</bye></shared></language>");
    put(device, "br/shared", "<language><shared><hello>Good day</hello></shared></language>");
    put(device, "en/islands/family", "<language><island><door>Door</door></island></language>");
    // The device was already running when the files were written, so it has to start again to read
    // them.
    device.restart();
    // The default "none" is unlike the texts in the files, so waiting for "none" means waiting
    // until the key is gone.
    const auto hello = [&](std::string_view text) {
        return waitUntil([&] { return device.shellApi->languageManager()->get("shared.hello", "none") == text; });
    };
    CHECK(hello("Hello"));
    // The load is still under way when the call returns, which is why the next check waits.
    CHECK(device.shellApi->languageManager()->loadAndAddXML("islands/family").isOver() == false);
    CHECK(waitUntil([&] { return device.shellApi->languageManager()->get("island.door") == "Door"; }));

    // An unknown code is refused and "en" stays, whereas "fr" below is accepted although it has no
    // file either.
    device.shellApi->setPreferredLanguage("xx");
    CHECK(device.shellApi->preferredLanguage() == "en");
    device.shellApi->setPreferredLanguage("br");
    CHECK(hello("Good day"));
    // The English "Bye" must not shine through: a key that the new language lacks gives the
    // caller's default.
    CHECK(device.shellApi->languageManager()->get("shared.bye", "Ciao") == "Ciao"); // half-translated
    CHECK(device.shellApi->languageManager()->get("island.door") == "Door");
    device.shellApi->setPreferredLanguage("fr"); // without a file
    CHECK(hello("none"));
    // There is no wait between the two changes, so the texts of "br" must not end up over those of
    // "en", whichever load finishes first.
    device.shellApi->setPreferredLanguage("br");
    device.shellApi->setPreferredLanguage("en"); // the last one counts
    CHECK(hello("Hello"));
}

TEST_CASE("two children share a device: each has an own way, look and language, whoever played before") {
    Device device;
    put(device, "en/shared", "<language><shared><hello>Hello</hello></shared></language>");
    put(device, "br/shared", "<language><shared><hello>Good day</hello></shared></language>");
    struct Child {
        const char *login, *language, *hello;
    };
    const Child children[] = {{"rita", "en", "Hello"}, {"oscar", "br", "Good day"}};
    for (const Child& child : children) {
        device.shellApi->profileManager()->create(child.login, true);
        device.shellApi->setPreferredLanguage(child.language);
        device.shellApi->saveGame();
    }
    // Rita plays on the even days and Oscar on the odd ones. On day 4 Rita has played days 0 and
    // 2, so she finds 6 events, 2 looks in the closet and the hair "rita2".
    for (int day = 0; day < 6; ++day) {
        const Child &child = children[day % 2], &other = children[1 - day % 2];
        device.shellApi->profileManager()->setActiveLogin(child.login);
        // Days 0 and 3 change the player on the running device, the others go through a restart as
        // well. Nothing in this loop calls saveGame(), so the progress must last without it.
        if (day % 3) device.restart();
        ShellApi* shellApi = device.shellApi;
        REQUIRE(device.player()->login == child.login);
        CHECK(waitUntil([&] { return shellApi->languageManager()->get("shared.hello") == child.hello; }));

        const std::string login = child.login, today = login + std::to_string(day);
        const auto events = shellApi->getEvents();
        CHECK(events.size() == static_cast<size_t>(day / 2 * 3)); // one, and two of an item, for each day
        for (const std::string& event : events) CHECK(event.find(login) != event.npos);
        for (const std::string& item : shellApi->getCardSet().cardIds) CHECK(item.starts_with(login));
        CHECK(shellApi->getCardSet("games").cardIds.size() == 5);
        // This is what the other child got the day before. On day 0 it asks for "oscar-1", which
        // nobody has.
        CHECK_FALSE(shellApi->checkHasItem(other.login + std::to_string(day - 1)));
        CHECK(device.player()->closetLooks.size() == static_cast<size_t>(day / 2));
        // Each child's last look is two days old, so days 0 and 1 have none to compare.
        if (day > 1) CHECK(device.player()->look->hair == login + std::to_string(day - 2));

        shellApi->completeEvent(today);
        shellApi->getItem(today);
        LookData look;
        look.setValue("hair", today);
        shellApi->saveLook(look);
        CHECK(shellApi->saveLookToCloset(look));
    }
}
