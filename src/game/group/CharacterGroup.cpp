/*
 * Creates a scene's player, NPCs and dummies, and tells callers when they have loaded. setup must
 * come first, since it records the owner and container that the create methods use, and adds the
 * systems. Those methods turn a profile, options or XML into character data and pass it to the
 * creators. addLoadCheck counts the characters that are still loading, characterLoaded counts them
 * down, and the results of whenLoaded finish when none is left. Dummies stay out of that count.
 */
#include "game/group/CharacterGroup.h"

#include "engine/ShellApi.h"
#include "engine/components/Camera.h"
#include "engine/components/Interaction.h"
#include "engine/systems/CameraSystem.h"
#include "game/components/character/BitmapCharacter.h"
#include "game/components/character/Npc.h"
#include "game/components/character/Player.h"
#include "game/components/character/Profile.h"
#include "game/components/character/RigCharacter.h"
#include "game/data/character/LookConverter.h"
#include "game/data/character/NpcParser.h"
#include "game/data/character/PartDefaults.h"
#include "game/data/profile/ProfileData.h"
#include "game/data/scene/SceneData.h"
#include "game/group/character/BitmapCharacterCreator.h"
#include "game/group/character/CharacterCreator.h"
#include "game/group/character/CharacterUpdateSystem.h"
#include "game/managers/ProfileManager.h"
#include "game/systems/animation/AnimationLoaderSystem.h"
#include "game/systems/character/CharacterDepthSystem.h"
#include "game/util/IHud.h"
#include "game/util/InteractionCreator.h"
#include "game/util/SkinUtils.h"
#include "game/util/TribeUtils.h"
#include "platform/base/Loop.h"
#include "platform/base/trace.h"
#include "platform/display/Container.h"

namespace game {

namespace {

// setup queues these before populate creates the first character.
const std::vector<Anim> movementAnimations = {
    Anim::Stand, Anim::Skid,      Anim::Walk, Anim::Run,      Anim::Jump,      Anim::JumpSpin, Anim::Fall,
    Anim::Land,  Anim::LandSpin,  Anim::Spin, Anim::DuckDown, Anim::DuckUp,    Anim::DuckSpin, Anim::DuckSpinUp,
    Anim::Climb, Anim::ClimbDown, Anim::Hurt, Anim::Swim,     Anim::SwimTread, Anim::SwimLand, Anim::SwimLandSpin};

// Returns the character's component if it is loading, whichever kind it is.
Ref<CharacterComponent> loadingComponent(const Entity& entity) {
    if (const auto rig = entity.get<RigCharacter>(); rig && rig->isLoading()) return rig;
    if (const auto clip = entity.get<BitmapCharacter>(); clip && clip->isLoading) return clip;
    return nullptr;
}

// Holds a callback, so that it can be bound to a listener.
struct PendingCharacterCallback : Object {
    explicit PendingCharacterCallback(CharacterCallback callback) : callback(std::move(callback)) {}
    CharacterCallback callback;
};

// The lambda captures nothing and gets its state as bound arguments, which is why the callback is
// wrapped in an object. The bound reference to the character is weak, so a waiting callback does
// not keep the character alive through it.
Callback<> bindCharacter(CharacterCallback callback, Entity* character) {
    return {character,
            [](const Ref<PendingCharacterCallback>& pending, const Weak<Entity>& entity) {
                pending->callback(*entity.get());
            },
            make<PendingCharacterCallback>(std::move(callback)), Weak<Entity>(character)};
}

// Serves NpcOptions and DummyOptions alike, which share the fields read here. An empty variant
// leaves the default of CharacterData in place.
template <class Options>
Ref<CharacterData> characterDataFrom(const std::string& id, const LookData& look, const Options& options) {
    auto data = make<CharacterData>();
    data->id = id;
    data->look = look;
    data->position = options.position;
    data->direction = options.direction;
    data->dynamicParts = options.dynamicParts;
    if (!options.variant.empty()) data->variant = options.variant;
    return data;
}

} // namespace

CharacterGroup::CharacterGroup() { id = GROUP_ID; }

CharacterGroup::~CharacterGroup() = default;

// Looks among the children of the group itself, then of each ancestor in turn, so the nearest
// CharacterGroup wins. The lookup by id is the last resort.
Ref<CharacterGroup> CharacterGroup::of(const Group& group) {
    for (const Group* ancestor = &group; ancestor; ancestor = ancestor->parent())
        for (const Ref<Group>& child : ancestor->children())
            if (auto* characters = dynamic_cast<CharacterGroup*>(child.get())) return characters;
    return group.getGroup<CharacterGroup>(GROUP_ID);
}

// --- Set-up

Done CharacterGroup::setupGroup(Group& owner, Container* container, const CharacterSetup& characters) {
    setup(owner, container);
    return populate(characters);
}

// Differs from setupGroup only in the movement systems, which are added before any character
// exists.
Done CharacterGroup::setupScene(Group& scene, Container* container, const CharacterSetup& characters) {
    setup(scene, container);
    addMovementSystems(scene);
    return populate(characters);
}

void CharacterGroup::setup(Group& owner, Container* container) {
    // Must be set before preloadAnimations below, which gives up without a target group.
    targetGroup_ = &owner;
    characterContainer_ = container;
    owner.addChildGroup(Ref(this));
    CharacterCreator::addSystems(owner);
    preloadAnimations(movementAnimations);
}

Done CharacterGroup::populate(const CharacterSetup& characters) {
    createNpcsFromXML(characters.npcXml);
    if (characters.addPlayer) createPlayer();
    // Asked for last, when the count already includes each character created above that is still
    // loading.
    return whenLoaded();
}

void CharacterGroup::preloadAnimations(const std::vector<Anim>& animations, RigType type) {
    if (!targetGroup_) return trace("Error :: CharacterGroup : A group muct be specified.");
    AnimationLibrary& library = targetGroup_->addSystem<AnimationLoaderSystem>()->animationLibrary();
    for (const Anim animation : animations) library.add(animation, type);
}

// --- Creating characters

Ref<CharacterData> CharacterGroup::dataFromProfile(std::string_view type) const {
    const ProfileData& profile = *shellApi->currentProfile();
    TribeUtils::getTribeOfPlayer(*shellApi.get()); // Restores the tribe from its user field.
    auto data = make<CharacterData>();
    // Copies that createNpcPlayer makes of the player carry this id too.
    data->id = "player";
    data->type = type;
    if (profile.look) data->look = LookConverter::lookDataFromPlayerLook(*profile.look);
    data->position = Point{profile.lastX, profile.lastY};
    data->direction = profile.lastDirection;
    return data;
}

Ref<CharacterData> CharacterGroup::createPlayerData() const {
    const Ref<CharacterData> data = dataFromProfile(CharacterType::PLAYER);
    data->dynamicParts = true;
    // An owner without scene data leaves the scale at its default.
    if (const Ref<SceneData> scene = ShellApi::dataOfScene(targetGroup_.get())) data->scale = scene->playerScale;
    return data;
}

Ref<Entity> CharacterGroup::createPlayer(Ref<CharacterData> data, CharacterCallback onLoaded) {
    // Data from the caller are used as they are, and the profile and scene are read only when
    // there are none.
    const Ref<Entity> player = CharacterCreator::createFromCharData(
        *targetGroup_.get(), data ? data : createPlayerData(), characterContainer_);
    addLoadCheck(player, std::move(onLoaded));
    Callback<> save{shellApi->profileManager().get(), &ProfileManager::save};
    player->add<Profile>(shellApi->currentProfile().get(), std::move(save))->save();
    targetGroup_->addSystem<CharacterDepthSystem>();
    shellApi->player = player;
    return player;
}

// Makes a character from the player's profile, placed where the player was last unless a position
// is given. An NPC counts towards whenLoaded, while a dummy or portrait does not. Any other type
// is logged and yields null.
Ref<Entity> CharacterGroup::createNpcPlayer(std::string_view type, std::optional<Point> position,
                                            const Ref<AnimationSequence>& animSequence, CharacterCallback onLoaded) {
    const Ref<CharacterData> data = dataFromProfile(type);
    data->animSequence = animSequence;
    if (position) data->position = position;
    if (type == CharacterType::NPC) return createNpcFromData(data, std::move(onLoaded));
    if (type == CharacterType::DUMMY || type == CharacterType::PORTRAIT)
        return createDummyFromData(data, nullptr, nullptr, std::move(onLoaded));
    trace("Error :: CharacterGroup :: createNpcPlayer : invalid type: {}", type);
    return nullptr;
}

Ref<Entity> CharacterGroup::createNpc(const std::string& npcId, const LookData& look, const NpcOptions& options,
                                      CharacterCallback onLoaded) {
    const Ref<CharacterData> data = characterDataFrom(npcId, look, options);
    // Replaces the position set above with whole coordinates, cutting towards zero: 10.9 becomes
    // 10, and -10.9 becomes -10.
    data->position = Point{std::trunc(options.position.x), std::trunc(options.position.y)};
    data->animSequence = options.animSequence;
    return createNpcFromData(data, std::move(onLoaded));
}

Ref<Entity> CharacterGroup::createNpcFromData(const Ref<CharacterData>& data, CharacterCallback onLoaded) {
    // The group's setting overrides whatever the data say.
    data->addToolTip = addToolTips;
    const Ref<Entity> npc = CharacterCreator::createFromCharData(*targetGroup_.get(), data, characterContainer_);
    addLoadCheck(npc, std::move(onLoaded));
    return npc;
}

Done CharacterGroup::createNpcsFromData(const std::vector<Ref<CharacterData>>& list) {
    for (const Ref<CharacterData>& data : list) createNpcFromData(data);
    // The count is shared by the whole group, so this also waits for characters that were loading
    // before the call.
    return whenLoaded();
}

void CharacterGroup::createNpcsFromXML(const Xml& npcXml) {
    for (const auto& [npcId, sceneData] : NpcParser::parse(npcXml, *PartDefaults::of(*shellApi.get()))) {
        sceneData->addToolTip = addToolTips;
        const Ref<CharacterData> defaults = sceneData->getCharData("default");
        // Only the default data decide the kind: a bitmap named there selects the bitmap creator,
        // and without default data the character is a rig.
        const auto create = defaults && !defaults->bitmap.empty() ? BitmapCharacterCreator::createFromCharSceneData
                                                                  : CharacterCreator::createFromCharSceneData;
        const Ref<Entity> npc = create(*targetGroup_.get(), sceneData, characterContainer_);
        addLoadCheck(npc);
        // A proximity of 0 still adds the component, whereas -1 means that there is none.
        if (defaults && defaults->proximity > -1) npc->add<CharacterProximity>(toInt(defaults->proximity));
    }
}

Ref<Entity> CharacterGroup::createDummy(const std::string& dummyId, const LookData& look, const DummyOptions& options,
                                        CharacterCallback onLoaded) {
    const Ref<CharacterData> data = characterDataFrom(dummyId, look, options);
    data->type = options.type;
    data->scale = options.scale;
    return createDummyFromData(data, options.container, options.group, std::move(onLoaded));
}

Ref<Entity> CharacterGroup::createDummyFromData(const Ref<CharacterData>& data, Container* container, Group* group,
                                                CharacterCallback onLoaded) {
    // A caller's own group and container take precedence, so a dummy can live outside the scene
    // that this group serves.
    const Ref<Entity> dummy = CharacterCreator::createFromCharData(*(group ? group : targetGroup_.operator->()), data,
                                                                   container ? container : characterContainer_.get());
    // Listens to the rig directly instead of going through addLoadCheck, so a slow dummy does not
    // hold up whenLoaded.
    if (onLoaded) dummy->get<RigCharacter>()->loadComplete.addOnce(bindCharacter(std::move(onLoaded), dummy));
    return dummy;
}

void CharacterGroup::configureCostumizerMannequin(const Ref<Entity>& character) {
    CharacterCreator::addClickArea(*character);
    InteractionCreator::addToEntity(character, {InputKind::Click})->click.add(this, &CharacterGroup::mannequinClicked);
}

// Does nothing if the character has no look to offer or no HUD is found.
void CharacterGroup::mannequinClicked(Entity& character) {
    std::optional<LookData> look = SkinUtils::getLook(&character);
    IHud* hud = IHud::find(*this);
    if (!look || !hud) return;
    // The look is a local copy, so filling in the variant leaves the character as it is.
    look->variant = character.get<RigCharacter>()->variant();
    hud->openCostumizer(&*look, false);
}

// --- Loading

void CharacterGroup::addLoadCheck(const Ref<Entity>& entity, CharacterCallback onLoaded) {
    const Ref<CharacterComponent> character = loadingComponent(*entity);
    // A character that is not loading must not be counted, since no load would follow to count it
    // down again.
    if (!character) return;
    // The scene does not wait for a friend's clip, and shows a friend itself.
    if (character->id == "npc_friend_bitmap") {
        if (onLoaded) later(bindCharacter(std::move(onLoaded), entity));
        return;
    }
    if (character->id == "npc_friend") entity->get<Display>()->visible = false;
    // Raised before the wait is registered, so that the matching characterLoaded always finds this
    // character in the count.
    ++awaited_;
    character->nextLoad().then(this, &CharacterGroup::characterLoaded);
    if (onLoaded) character->loadComplete.addOnce(bindCharacter(std::move(onLoaded), entity));
}

void CharacterGroup::characterLoaded() {
    // Only the last load sends the signal. If two are awaited, one loads and a third character is
    // created, the count goes 2, 1, 2, and the signal waits for both.
    if (--awaited_ == 0) charactersLoaded.dispatchInTurns();
}

Done CharacterGroup::whenLoaded() {
    const Done done;
    if (awaited_ > 0) done.finishOn(charactersLoaded);
    else later(done.finisher());
    return done;
}

Done CharacterGroup::whenUpdatedByEvent(const std::string& event) {
    std::vector<Ref<Entity>> changing = getCharactersInScene(false);
    // Characters without a dormant change for this event are dropped, so their other loads do not
    // delay the result.
    std::erase_if(changing,
                  [&](const Ref<Entity>& entity) { return !entity->get<RigCharacter>()->hasDormantEvent(event); });
    return awaitEvent(std::move(changing), event);
}

// Takes the list and the event name by value, because it goes on waiting after its caller has
// returned.
Story CharacterGroup::awaitEvent(std::vector<Ref<Entity>> characters, std::string event) {
    // Waiting in turn takes no longer than the slowest character, since one that has finished
    // meanwhile is passed at once.
    for (const Ref<Entity>& entity : characters) {
        // Fetches the component anew after each wait, so the loop also ends if the entity has lost
        // it. One load may not be enough: the loop goes on until the event is no longer dormant
        // and nothing is loading.
        while (const Ref<RigCharacter> character = entity->get<RigCharacter>()) {
            if (!character->hasDormantEvent(event) && !character->isLoading()) break;
            await(character->nextLoad());
        }
    }
}

// --- Queries

std::vector<Ref<Entity>> CharacterGroup::getCharactersInScene(bool excludePlayer) const {
    std::vector<Ref<Entity>> characters;
    for (const CharacterUpdateNode& node : systemManager->getNodeList<CharacterUpdateNode>())
        if (!excludePlayer || !node.entity->has<Player>()) characters.emplace_back(node.entity);
    return characters;
}

std::vector<Ref<Entity>> CharacterGroup::getCharactersInView(bool excludePlayer) const {
    std::vector<Ref<Entity>> characters = getCharactersInScene(excludePlayer);
    // Without a camera nothing is filtered out, and the whole scene counts as in view.
    if (const Camera* camera = shellApi->camera ? shellApi->camera->camera.get() : nullptr)
        std::erase_if(characters, [&](const Ref<Entity>& entity) {
            // Tests the position alone, so a character whose position lies just outside is left
            // out even if part of it shows.
            return !camera->viewport.contains(entity->get<Spatial>()->position());
        });
    return characters;
}

} // namespace game
