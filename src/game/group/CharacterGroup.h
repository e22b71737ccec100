#pragma once
// Creates the characters of a scene, popup or view, and tells when they have all loaded.
//
//     const auto characters = make<CharacterGroup>();
//     await(characters->setupGroup(*this, container, {.npcXml = getData("npcs.xml")}));
//     characters->createDummy("model", look, {.scale = 1});

#include "engine/group/Group.h"
#include "game/data/character/CharacterData.h"
#include "game/fsm/FSMControl.h"
#include "vessa/Entity.h"

namespace platform {
class Container;
}

namespace game {

// What a CharacterGroup creates when it is set up.
struct CharacterSetup {
    Xml npcXml = {}; // The contents of an "npcs.xml".
    bool addPlayer = false;
};

// Receives a character once it has loaded.
using CharacterCallback = Callback<Entity&>;

struct NpcOptions {
    Point position = {}; // Of its feet.
    std::string_view direction = "right";
    std::string_view variant = CharacterVariant::HUMAN;
    bool dynamicParts = false; // It can later wear parts that its first look lacks.
    Ref<AnimationSequence> animSequence = nullptr;
};

struct DummyOptions {
    Point position = {}; // Of its feet.
    std::string_view direction = "right";
    std::string_view variant = CharacterVariant::HUMAN;
    std::string_view type = CharacterType::DUMMY; // Or PORTRAIT.
    double scale = notGiven;
    bool dynamicParts = false;      // It can later wear parts that its first look lacks.
    Container* container = nullptr; // Defaults to the container of the set-up.
    Group* group = nullptr;         // Defaults to the group of the set-up.
};

struct FSMOptions {
    bool stateDriven = true;                // Otherwise the machine starts switched off.
    std::vector<Ref<FSMState>> states = {}; // A rig character defaults to the set for its kind and the device.
    std::string_view startState = {};       // Defaults to "stand".
    bool withAudio = false;
};

class CharacterGroup : public Group {
public:
    static constexpr std::string_view GROUP_ID = "characterGroup";

    CharacterGroup();
    ~CharacterGroup() override;
    // Returns the character group that serves this group: its own, or else that of its nearest ancestor.
    [[nodiscard]] static Ref<CharacterGroup> of(const Group& group);

    // --- Set-up. Either call adds this group to the owner, to which the characters will belong. The result completes
    // when they have loaded, which is in the next turn if there are none.
    Done setupGroup(Group& owner, Container* container = nullptr, const CharacterSetup& setup = {});
    // Also adds the systems that move characters.
    Done setupScene(Group& scene, Container* container, const CharacterSetup& setup = {.addPlayer = true});
    void preloadAnimations(const std::vector<Anim>& animations, RigType type = RigType::Character);

    bool addToolTips = true; // Non-player characters get a tooltip.

    // --- Creating characters. The entity is an empty shell until it has loaded.
    // Also makes it the shell's player. Without data, it is built from the active profile.
    Ref<Entity> createPlayer(Ref<CharacterData> data = nullptr, CharacterCallback onLoaded = {});
    [[nodiscard]] Ref<CharacterData> createPlayerData() const;
    // Creates an npc, dummy or portrait that has the player's look. The position defaults to the player's last one.
    Ref<Entity> createNpcPlayer(std::string_view type = CharacterType::NPC, std::optional<Point> position = {},
                                const Ref<AnimationSequence>& animSequence = nullptr, CharacterCallback onLoaded = {});
    Ref<Entity> createNpc(const std::string& id, const LookData& look, const NpcOptions& options = {},
                          CharacterCallback onLoaded = {});
    Ref<Entity> createNpcFromData(const Ref<CharacterData>& data, CharacterCallback onLoaded = {});
    Done createNpcsFromData(const std::vector<Ref<CharacterData>>& list);
    void createNpcsFromXML(const Xml& npcXml);
    // The group does not wait for dummies and portraits.
    Ref<Entity> createDummy(const std::string& id, const LookData& look, const DummyOptions& options = {},
                            CharacterCallback onLoaded = {});
    Ref<Entity> createDummyFromData(const Ref<CharacterData>& data, Container* container = nullptr,
                                    Group* group = nullptr, CharacterCallback onLoaded = {});

    // Makes a click on the character open the costumizer, with its look on the model.
    void configureCostumizerMannequin(const Ref<Entity>& character);

    // --- Equipping a character to move. One that has a state machine already keeps its states.

    Ref<FSMControl> addFSM(Entity& character, const FSMOptions& options = {});
    // For a clip character, whose states derive from MovieclipState.
    Ref<FSMControl> addTimelineFSM(Entity& character, const FSMOptions& options, bool withColliders = true);
    static void removeFSM(Entity& character);
    // Lets it sound its steps, landings and splashes.
    static void addAudio(Entity& character);
    // Adds the colliders that it lacks, and the scene's bounds.
    void addColliders(Entity& character);
    static void removeColliders(Entity& character);
    // Loads the marker that shows where a tap makes the player jump.
    void addJumpTargetIndicator(Container* uiLayer);

    // --- Loading
    // Makes the group wait for a character that was created elsewhere.
    void addLoadCheck(const Ref<Entity>& character, CharacterCallback onLoaded = {});
    // Dispatched whenever the last awaited character has loaded or was removed, before that character's own callback.
    Signal<> charactersLoaded;
    // Completes when no character is awaited any more.
    Done whenLoaded();
    // Completes when every character that this event changes has loaded. Call it before the event is triggered.
    Done whenUpdatedByEvent(const std::string& event);

    // --- Queries. They list the rig characters of all groups.
    [[nodiscard]] std::vector<Ref<Entity>> getCharactersInScene(bool excludePlayer = true) const;
    [[nodiscard]] std::vector<Ref<Entity>> getCharactersInView(bool excludePlayer = true) const;

private:
    void setup(Group& owner, Container* container);
    Done populate(const CharacterSetup&);
    Ref<CharacterData> dataFromProfile(std::string_view type) const;
    static void addMovementSystems(Group& scene);
    void characterLoaded();
    void mannequinClicked(Entity& character);
    Story awaitEvent(std::vector<Ref<Entity>> characters, std::string event);

    Weak<Group> targetGroup_;
    Ref<Container> characterContainer_;
    int awaited_ = 0;
};

} // namespace game
