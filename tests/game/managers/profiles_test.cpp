/*
 * Follows players through saving, stopping and starting again, and checks what comes back from
 * disk. The main store and its backup lie in different folders, and several tests cut, replace or
 * remove them while the device is stopped, to see which source the next start uses. Managers and
 * players are fetched again after a restart, because the earlier references belong to the previous
 * run. One test needs no device and fills a bare profile from a server's values.
 */
#include "game/managers/ProfileManager.h"

#include "game/data/bundles/BundleData.h"
#include "platform/data/json.h"
#include "platform/data/records.h"
#include "support/device.h"

#include <doctest/doctest.h>

using namespace game;

namespace {
bool damaged(const std::filesystem::path& file) { return std::filesystem::exists(file.native() + ".damaged"); }
} // namespace

TEST_CASE("a player is the same after a restart") {
    Device device;
    CHECK(device.player()->login == "default1");
    auto player = device.shellApi->profileManager()->create("rita", true);
    player->events["family"] = {"met_oscar", "default"};
    player->items["games"] = {"quiz"};
    player->lastX = 12.5;
    // The list mixes kinds that are easily confused in storage: notGiven must come back as a
    // number, not as the empty Value next to it.
    player->setUserField("steps", Value::List{1, notGiven, Value(), "two"}, "family");
    player->setUserField("Tribe", 3);
    player->look = make<PlayerLook>();
    // An empty text differs from a part that was never set: after the restart hair is still "" and
    // pants is still absent.
    player->look->hair = "";
    player->closetLooks = {player->look, make<PlayerLook>()};
    // The escaped &lt; has to survive being written and parsed again.
    player->specialAbilityDatas = {Xml::read("<specialAbility id='a'><x>1 &lt; 2</x></specialAbility>")};
    player->tribeData = make<TribeData>(2, "squid", "Squids");
    device.shellApi->profileManager()->save();
    // Taken before the restart, so that the whole player can be compared with the one read from
    // disk.
    const std::string before = player->toString();

    device.restart();
    player = device.player();
    CHECK(player->toString() == before);
    CHECK(std::isnan(player->lastY));
    CHECK(player->getUserField("steps", "family").list()[1].kind() == Value::Kind::Number);
    CHECK(player->look->hair == "");
    CHECK_FALSE(player->look->pants);
    CHECK(player->tribeData->jersey == "zk_jersey_squid");
    // The two are "default1", which the device made at its first start, and "rita".
    CHECK(device.shellApi->profileManager()->profiles().size() == 2);
}

TEST_CASE("a damaged store is replaced by its backup; what can't be read is kept") {
    Device device;
    device.player()->coins = 7;
    // The global data is kept along with the players, so it must come back from the backup too.
    device.shellApi->profileManager()->globalData()->dlcFiles["map"] = make<DLCFileData>();
    device.shellApi->profileManager()->save();
    device.stop();
    const auto store = device.disk.user / "stores/quorventia", backup = device.disk.storage / "profiles";

    // Half a file still exists but can't be read, so the next start has to turn to the backup, set
    // the store aside as ".damaged" and leave the backup alone.
    std::filesystem::resize_file(store, std::filesystem::file_size(store) / 2);
    device.start();
    CHECK(device.player()->coins == 7);
    CHECK(device.shellApi->profileManager()->globalData()->dlcFiles.has("map"));
    CHECK(damaged(store));
    CHECK_FALSE(damaged(backup));
    device.restart();
    CHECK(device.player()->coins == 7);
    device.stop();

    // Now neither source can be read. An empty backup counts as damaged, not as absent, and the
    // game begins anew with 0 coins and reports the loss.
    Disk::put(store, "half a sto");
    Disk::put(backup, "");
    device.start();
    CHECK(device.player()->coins == 0);
    CHECK(device.shellApi->profileManager()->playersLost());
    // The name ".damaged" is still taken by the store from the first round, so the second gets a
    // number and neither is overwritten.
    CHECK(Disk::get(store.native() + ".damaged2") == "half a sto");
    CHECK(damaged(backup));
    device.restart();
    // The loss is reported only by the start that met it; the next one reads the new store
    // normally.
    CHECK_FALSE(device.shellApi->profileManager()->playersLost());
    CHECK(device.player()->login == "default1");
}

TEST_CASE("a child who began when only the family island existed goes on with everything") {
    Device device;
    device.stop();
    const std::string store = device.disk.user / "stores/quorventia";
    // The path is relative, so the tests must run from the folder that contains tests/. The device
    // has already written a store of its own, hence the overwriting.
    std::filesystem::copy_file("tests/game/managers/firstRelease.store", store,
                               std::filesystem::copy_options::overwrite_existing);
    device.start();
    const auto player = device.player();
    CHECK(player->gender == "female");
    // Exactly one: loading may neither lose an entry nor add it a second time.
    CHECK(std::ranges::count(player->events["family"], "got_gold_star_1") == 1);
    CHECK(std::ranges::count(player->items["family"], "animal_card_album") == 1);
    CHECK(player->events["film"].empty());
}

TEST_CASE("the players of an older edition move in, unless this one has been played") {
    Device device;
    device.stop();
    const auto stores = device.disk.user / "stores";
    const auto older = stores / "IosShell.swf/quorventia";
    // copy_file throws if the target exists, so the second call below works only because the first
    // older store has been moved in and is gone.
    const auto putOlder = [&] {
        std::filesystem::create_directories(older.parent_path());
        std::filesystem::copy_file("tests/game/managers/firstRelease.store", older);
    };
    putOlder();
    // A second older store, which can't be read. It must not stop the readable one from moving in,
    // and it stays as it was.
    Disk::put(stores / "Shell.swf/quorventia", "half a sto");
    device.start();
    CHECK(device.player()->login == "default1"); // Also whoever has only opened the game has played.
    device.stop();

    // The store and the backup both have to go before the device counts as unplayed; with either
    // of them left, the older players stay out.
    std::filesystem::remove(stores / "quorventia");
    std::filesystem::remove_all(device.disk.storage);
    device.start();
    CHECK(device.player()->gender == "female");
    CHECK_FALSE(std::filesystem::exists(older));
    CHECK(Disk::get(stores / "Shell.swf/quorventia") == "half a sto");
    device.player()->coins = 7;
    device.shellApi->profileManager()->save();
    device.stop();

    putOlder();
    // Ten bytes are too few to read, so three sources compete: the cut store, its backup with 7
    // coins and the older store.
    std::filesystem::resize_file(stores / "quorventia", 10);
    device.start();
    CHECK(device.player()->coins == 7); // The backup is later than any older store.
    CHECK(std::filesystem::exists(older));
}

TEST_CASE("who plays") {
    // doctest runs the test from the top for each subcase, so each begins with a new device and
    // the players default1, rita and oscar.
    Device device;
    auto profiles = device.shellApi->profileManager();
    profiles->create("rita");
    const Ref<ProfileData> oscar = profiles->create("oscar", true);

    SUBCASE("the last player comes back, or else the last of all") {
        profiles->setActiveLogin("rita");
        device.restart();
        CHECK(device.player()->login == "rita");
        const std::string guid = device.player()->guid;
        // The usual text form of a GUID: 32 hexadecimal digits and 4 hyphens.
        CHECK(guid.size() == 36);
        // Removing the active player leaves nobody playing. Only the next start picks one, the
        // last of those that remain.
        device.shellApi->profileManager()->remove(device.player());
        CHECK_FALSE(device.player());
        device.restart();
        CHECK(device.player()->login == "oscar");
        CHECK(device.player()->guid != guid);
    }
    SUBCASE("a login cannot replace another profile") {
        // The new login is taken, so nothing changes. With a free login the same object moves to
        // the new name, and the old name is no longer found.
        profiles->updateLogin("oscar", "rita");
        CHECK(profiles->getProfile("oscar") == oscar);
        CHECK(profiles->getProfile("rita") != oscar);
        profiles->updateLogin("oscar", "neil");
        CHECK(profiles->getProfile("neil") == oscar);
        CHECK_FALSE(profiles->checkForProfile("oscar"));
        device.restart();
        CHECK(device.player()->login == "neil");
    }
    SUBCASE("a profile that is made anew is the one that plays") {
        const Ref<ProfileData> fresh = profiles->create("oscar");
        CHECK(profiles->active() == fresh);
    }
    SUBCASE("cleared") {
        oscar->coins = 3;
        // Clearing one login keeps its place in the list, so there are still three profiles.
        // Clearing without a login leaves just a new default1 after the restart, but the global
        // data stays.
        profiles->clear("rita");
        CHECK(profiles->profiles().size() == 3);
        profiles->globalData()->dlcFiles["map"] = make<DLCFileData>();
        profiles->clear();
        device.restart();
        CHECK(device.shellApi->profileManager()->profiles().size() == 1);
        CHECK(device.player()->login == "default1");
        CHECK(device.shellApi->profileManager()->globalData()->dlcFiles.has("map"));
    }
}

TEST_CASE("older profiles are upgraded when their player is chosen") {
    Device device;
    auto profiles = device.shellApi->profileManager();
    auto old = profiles->create("old");
    // An empty version marks the profile as older than the current "1.2".
    old->profileVersion = "";
    old->setUserField("damage", 5);
    old->setUserField("Tribe", 1);
    const auto bundle = make<BundleData>();
    bundle->id = "b1";
    old->bundlesOwned = {bundle, "b2"};
    device.restart();
    profiles = device.shellApi->profileManager();
    // Choosing the player starts the upgrade. It moves "damage" from the general fields to those
    // of germPatrol, but leaves "Tribe" where it was.
    profiles->setActiveLogin("old");
    old = device.player();
    CHECK(old->profileVersion == "1.2");
    CHECK(old->getUserField("damage").none());
    CHECK(old->getUserField("damage", "germPatrol") == Value(5));
    CHECK(old->getUserField("Tribe") == Value(1));
    // An owned bundle kept as an object is replaced by its id, and one that is already an id
    // stays.
    CHECK(old->bundlesOwned == Value::List{"b1", "b2"});
}

TEST_CASE("a profile is filled from a server's response") {
    auto player = make<ProfileData>("a");
    // The values arrive as texts, so "12" becomes the number 12. The full name is split after its
    // first word, which leaves "Red Fox" as the last name.
    player->extractUserInfo({{"username", "rita"}, {"fullname", "Brave Red Fox"}, {"gender", "BOY"}, {"coins", "12"}});
    CHECK(player->login == "rita");
    CHECK(player->avatarName() == "Brave Red Fox");
    CHECK(player->avatarLastName == "Red Fox");
    CHECK(player->coins == 12);
    // A text that is no number, or an empty one, must not become 0: the volume is then 0.5 and the
    // quality 60.
    player->extractPlayerPrefs({{"musicVolume", "0.2"}, {"effectsVolume", "loud"}, {"qualityLevel", ""}});
    CHECK(player->musicVolume == 0.2);
    CHECK(player->effectsVolume == 0.5);
    CHECK(player->qualityOverride == 60);
    // Each part gets its own type, whatever the server sent: the colour text becomes a number, the
    // mouth 2 a text and "male" a 1. The etag is no part of a look and is dropped.
    player->extractPlayerLook({{"gender", "male"}, {"skinColor", "16764057"}, {"mouth", 2}, {"etag", "v1"}});
    CHECK(player->look->toJSONString() == R"({"gender":1,"skinColor":16764057,"mouth":"2"})");
    CHECK(player->profileComplete);

    CHECK(player->getJSONForIsland("family") == "{}");
    player->events["family"] = {"a"};
    // An empty list is still an entry, so "items" appears in the JSON below, while "userFields" is
    // missing until a field has been set.
    player->items["family"] = {};
    CHECK(player->getJSONForIsland("family") == R"({"events":["a"],"items":[]})");
    player->setUserField("x", 1, "family");
    player->resetUserFieldsForIsland("family");
    // Resetting an island without fields must not create an entry for it, whereas family keeps an
    // empty "userFields".
    player->resetUserFieldsForIsland("ice");
    CHECK(player->getJSONForIsland("family") == R"({"events":["a"],"items":[],"userFields":{}})");
    CHECK(player->getJSONForIsland("ice") == "{}");
}

TEST_CASE("the device remembers values under dotted keys, and the developer's commands") {
    Device device;
    auto memory = device.shellApi->longTermMemoryManager();
    memory->save("a.b.c", 1);
    // This key has five parts and is not kept: even its first part gives nothing below, while the
    // three parts of "a.b.c" work.
    memory->save("1.2.3.4.5", 1);
    memory->setDevConsoleUnlocked(true);
    // A command repeated at once is kept once, but it is added again after another one: fps, fps,
    // hide, fps gives fps, hide, fps.
    for (const char* command : {"fps", "fps", "hide", "fps"}) memory->addDevCommand(command);
    memory = nullptr;
    device.restart();
    memory = device.shellApi->longTermMemoryManager();
    CHECK(memory->data("a.b.c") == Value(1));
    CHECK(memory->data("a.x.c").none());
    CHECK(memory->data("1").none());
    CHECK(memory->devCommandHistory() == Value::List{"fps", "hide", "fps"});
    CHECK(memory->devConsoleUnlocked());
    memory->clear("a");
    CHECK(memory->data("a.b").none());
    memory->clear();
    CHECK_FALSE(memory->devConsoleUnlocked());
}

TEST_CASE("a store with a valid checksum but the wrong shape counts as damaged") {
    // Writes through the same store() function as the game's data, so the checksum is right and
    // only the shape can be at fault.
    const auto serialised = [](const Value& value) {
        Bytes bytes;
        store(value, bytes);
        return bytes;
    };
    // The shapes are a list in place of a map, a player without data and a map without players.
    // Each must lead to the backup with its 7 coins.
    for (const Value& profiles : {Value(Value::List{1}), Value(ValueMap{{"rita", Value()}}), Value(ValueMap())}) {
        Device device;
        device.player()->coins = 7;
        device.shellApi->profileManager()->save();
        device.stop();
        const std::string path = device.disk.user / "stores/quorventia";
        // The profiles are serialised on their own and then put as bytes into the outer map, which
        // is serialised again.
        writeNativeFile(path, serialised(ValueMap{{"profiles", serialised(profiles)}}), Flush::No);
        device.start();
        CHECK(device.player()->coins == 7);
        CHECK(std::filesystem::exists(path + ".damaged"));
    }
}
