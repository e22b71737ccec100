/*
 * Checks a character's look on its way between four forms: XML, LookData as a map from aspect to
 * value, the PlayerLook that is saved, and the comma-separated string of the legacy game. Much
 * turns on the difference between an aspect that is not set and one set to the word empty, which
 * conversions have to keep apart. The last two cases also use files, for the parts that exist and
 * for a follower that a look string brings along.
 */
#include "game/data/character/LookConverter.h"
#include "game/data/character/LookParser.h"
#include "game/data/character/PartKeyLibrary.h"
#include "support/device.h"
#include "support/wait.h"

#include <doctest/doctest.h>

#include <filesystem>

using namespace game;

namespace {
LookData look(const char* children) { return LookData(Xml::read("<look id='3'>" + std::string(children) + "</look>")); }
} // namespace

TEST_CASE("a look ignores invalid values") {
    LookData own = look("<skinColor>0xfde6c6</skinColor><hairColor>pink</hairColor><hair>  </hair><shirt>12</shirt>");
    CHECK(own.id == "3");
    CHECK(own.lookAspects().size() == 2);
    CHECK(own.getValue("skinColor") == Value(16639686));
    for (const Value& nothing : {Value(), Value(""), Value("null"), Value("undefined"), Value(notGiven), Value(true)})
        own.setValue("shirt", nothing);
    CHECK(own.getValue("shirt") == Value("12"));
    // The filled 2 waits behind the worn 12. Removing with 7 does nothing, as it is not the value
    // worn; the number 12 matches the text, and then the 2 comes through.
    own.fillValue("shirt", "2");
    CHECK_FALSE(own.removeLookAspect("shirt", "7"));
    CHECK(own.removeLookAspect("shirt", 12));
    CHECK(own.getValue("shirt") == Value("2"));
    own.variant = "mannequin";
    CHECK(own.duplicate().variant == "mannequin");
    CHECK(own.duplicate().id.empty());
}

TEST_CASE("looks are merged, filled and subtracted") {
    LookData costume = look("<shirt>pirate</shirt><item>sword</item>");
    const LookData body = look("<gender>female</gender><hair>4</hair><shirt>1</shirt><item>hat</item><marks>m</marks>");
    // Fills in what the costume does not set, so pirate stays; marks are not taken over from the
    // body.
    costume.applyBaseLook(body);
    CHECK(costume.getValue("gender") == Value("female"));
    CHECK(costume.getValue("hair") == Value("4"));
    CHECK(costume.getValue("shirt") == Value("pirate"));
    CHECK(costume.getValue("marks").none());
    // Taking away an item leaves it set to empty, while the pack, which was not set, stays unset.
    costume.remove(look("<item>hat</item><pack>p</pack>"));
    CHECK(costume.getValue("item") == Value("empty"));
    CHECK(costume.getValue("pack").none());
    // Merging, unlike a base look, overrides: the shirt becomes 1. Aspects still open are then set
    // to empty, which makes 15 in all.
    costume.merge(body).fillWithEmpty();
    CHECK(costume.getValue("shirt") == Value("1"));
    CHECK(costume.lookAspects().size() == 15);
}

TEST_CASE("a character's skin element names other bodies' parts, too") {
    const auto parse = [](const char* children) {
        return LookParser::parseChar(Xml::read("<skin>" + std::string(children) + "</skin>"));
    };
    // The hands element stands for both hand1 and hand2 and wins over the hand1 beside it; foot2
    // alone leaves foot1 unset.
    const LookData creature = parse("<hands>creature</hands><hand1>hand</hand1><foot2>paw</foot2><head>h</head>");
    CHECK(creature.getValue("hand1") == Value("creature"));
    CHECK(creature.getValue("hand2") == Value("creature"));
    CHECK(creature.getValue("foot1").none());
    CHECK(creature.getValue("foot2") == Value("paw"));
    CHECK(creature.getValue("head") == Value("h"));
}

TEST_CASE("a look is the same after it was saved") {
    const LookData worn = look("<gender>male</gender><skinColor>0</skinColor><hairColor>5</hairColor>"
                               "<eyeState>open</eyeState><hair>empty</hair><item2>rod</item2>");
    const auto saved = LookConverter::playerLookFromLookData(worn);
    CHECK(saved->gender == PlayerLook::MALE);
    CHECK(saved->hair == "empty");
    CHECK_FALSE(saved->shirt);
    CHECK(LookConverter::lookDataFromPlayerLook(*saved).lookAspects() == worn.lookAspects());
    CHECK(LookConverter::playerLookFromLookData({})->skinColor == 0);
}

TEST_CASE("the look string") {
    using namespace LookConverter;
    // Fields count by position: the first is the gender, the eighth the pants, the eleventh the
    // hair, where bald is read as empty and written back as bald.
    const std::string line = "0,16764057,5382915,16764057,100,3,1,2,4,11,bald,1,1,1,1,1,1,none:";
    const LookData worn = lookDataFromLookString(line);
    CHECK(worn.getValue("hair") == Value("empty"));
    CHECK(worn.getValue("pants") == Value("2"));
    CHECK(worn.getValue("eyeState") == Value("open"));
    CHECK(getLookStringFromLookData(worn) == line);

    const std::string none = "1,null,null,null,100,1,null,null,4,null,null,null,null,null,null,null,null,none:";
    // An empty look is written with 1 for gender and eyes, so it comes back as male and squint;
    // the null fields stay unset.
    CHECK(getLookStringFromLookData({}) == none);
    CHECK(lookDataFromLookString(none).lookAspects() == Map<Value>{{"gender", "male"}, {"eyeState", "squint"}});
    CHECK(lookDataFromLookString("1,2,3").lookAspects().empty());
    // Sloppy fields are read one by one: 0xFFx gives 255, A becomes a, Closed the mouth 2, an
    // unknown eye state squint, and an unreadable hair colour is left out.
    CHECK(lookDataFromLookString("1,0xFFx,x,,,x,A,1,,,BALD,Closed,,,,,").lookAspects() ==
          Map<Value>{{"gender", "male"},
                     {"skinColor", 255},
                     {"eyeState", "squint"},
                     {"marks", "a"},
                     {"pants", "1"},
                     {"hair", "empty"},
                     {"mouth", "2"}});
}

TEST_CASE("every part that the game ships can travel in a look string") {
    using namespace LookConverter;
    // This path is relative, so the working directory has to be the one that holds content.
    const std::filesystem::path parts = "content/data/entity/character/parts";
    for (const char* aspect :
         {"facial", "hair", "item", "marks", "mouth", "overpants", "overshirt", "pack", "pants", "shirt"})
        for (const auto& file : std::filesystem::directory_iterator(parts / aspect)) {
            const std::string name = file.path().stem();
            if (name == "bald") continue; // It has no art, and so is the same as none.
            CAPTURE(file.path());
            LookData worn;
            worn.setValue(aspect, name);
            CHECK(lookDataFromLookString(getLookStringFromLookData(worn)).getValue(aspect).text() == name);
        }
}

TEST_CASE("a look of the legacy game brings its followers") {
    Device device;
    Disk::put(device.disk.content / "data/limited/followers/12.xml", "<specialAbility id='Follower'/>");
    const auto player = device.player();
    // The Mox Follower gives way to the one from the string, while the Balloon stays and moves to
    // the front.
    player->specialAbilityDatas = {Xml::read("<a id='Mox Follower'/>"), Xml::read("<a id='Balloon'/>")};
    PartKeyLibrary keys;
    // Frame 31 of the hair maps to Bald, so the 31 in the string becomes bald in lower case.
    keys.addKeySet("hair", Xml::read("<parts><part frame='31'>Bald</part><part frame='1'/></parts>"));
    const auto look = LookConverter::playerLookFromLookString(
        *device.shellApi, "1,5,6,0,100,3,1,2,4,11,31,closed,1,1,1,1,1,none:^followed:12^moxFollowed:fox", player,
        &keys);
    CHECK(look->hair == "bald");
    CHECK(look->mouth == "2");
    CHECK(look->marks == "empty");
    // Follower 12 is defined in the file written above and has to be loaded, so the test waits for
    // it, and it comes last.
    CHECK(waitUntil([&] { return player->specialAbilityDatas.size() == 3; }));
    CHECK(player->specialAbilityDatas[0].attribute("id") == "Balloon");
    CHECK(player->specialAbilityDatas[1].child("parameters").child("param").text() == "fox");
    CHECK(player->specialAbilityDatas[2].attribute("id") == "Follower");
}
