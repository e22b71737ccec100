#pragma once
#include "game/data/animation/AnimationSequence.h"
#include "game/data/character/LookData.h"
#include "platform/base/geometry.h"
#include "platform/data/numbers.h"

#include <optional>

namespace game {

// The values of a character's `type`.
namespace CharacterType {
constexpr std::string_view PLAYER = "player";
constexpr std::string_view NPC = "npc";           // Can be tapped and talked to.
constexpr std::string_view DUMMY = "dummy";       // Only stands and animates.
constexpr std::string_view PORTRAIT = "portrait"; // A dummy that keeps still, without springs.
} // namespace CharacterType

// A variant is a folder of rig, skin and size files. These have a meaning in code.
namespace CharacterVariant {
constexpr std::string_view HUMAN = "human", CREATURE = "creature", APE = "ape", HEAD = "head", MANNEQUIN = "mannequin";
}

// Describes a character as it is after one game event.
class CharacterData : public Object {
public:
    std::string id;
    std::string event = "default";
    std::string type{CharacterType::NPC};
    std::string variant{CharacterVariant::HUMAN};
    std::string bitmap; // The file of a character that is one clip instead of a rig.

    LookData look;
    // Builds every part of the rig. Otherwise phones and tablets build only the optional parts that the first look has.
    bool dynamicParts = false;
    bool costumizable = true; // The player may copy its look.
    double scale = notGiven;  // Defaults to the variant's.

    std::optional<Point> position; // Of its feet.
    std::string direction;         // The art faces left; "right" mirrors it.
    std::optional<Point> range;    // How far it wanders.
    bool ignoreDepth = false;      // The player is never sorted in front of or behind it.
    double proximity = -1;
    Ref<AnimationSequence> animSequence; // What it plays by default.

    bool faceSpeaker = false;
    std::string talkMouth;
    bool addToolTip = false;

    // What the record itself leaves out. An event then leaves it as the scene has it; it counts when the character is
    // created.
    struct Omissions {
        bool position = false, direction = false, range = false, scale = false, animations = false;
    } omits;

    // Takes what this record leaves unset from the default record.
    void fillData(const CharacterData& defaults);
};

// All records of one character, by event.
class CharacterSceneData : public Object {
public:
    explicit CharacterSceneData(std::string charId = "") : charId(std::move(charId)) {}

    std::string charId;
    Map<Ref<CharacterData>> charDatasByEvent;
    bool addToolTip = false;

    void addCharData(const Ref<CharacterData>& data) { charDatasByEvent[data->event] = data; }
    [[nodiscard]] Ref<CharacterData> getCharData(std::string_view event) const { return charDatasByEvent[event]; }
    // Completes all other records from the one of this event, if there is one.
    void fillAllByEvent(std::string_view event);
    void setType(std::string_view type);
};

} // namespace game
