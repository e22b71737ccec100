/*
 * Builds an island with a random avatar and name on it, and buttons that roll them again. `build`
 * runs as a coroutine: it waits for the avatar to load before it adds the buttons and slides the
 * pieces in. The buttons then work on the shared `avatar_`, `firstName_` and `lastName_`, and
 * `done` sends their current state through `clicked`. Closing is left to whoever listens.
 */
#include "game/scenes/start/startScreen/groups/CustomizerGroup.h"

#include "engine/ShellApi.h"
#include "engine/components/Id.h"
#include "engine/components/Interaction.h"
#include "engine/components/Motion.h"
#include "engine/util/ArrayUtils.h"
#include "engine/util/Utils.h"
#include "game/data/character/CharacterNames.h"
#include "game/data/character/PartDefaults.h"
#include "game/group/CharacterGroup.h"
#include "game/scenes/start/startScreen/groups/panelParts.h"
#include "game/util/EntityUtils.h"
#include "game/util/SkinUtils.h"
#include "game/util/ToolTipCreator.h"
#include "platform/display/Clip.h"

namespace game::start {

CustomizerGroup::CustomizerGroup(Container* container, std::string gender)
    : SlidingPanel(container, "customizerGroup", {"island", "changeAll", "changeColors", "done"}),
      gender_(std::move(gender)) {
    slideOutTime = 1;
}

// --- Set-up

void CustomizerGroup::loaded() { build(); }

Story CustomizerGroup::build() {
    // The wait for the avatar below suspends this method, so the group stays hidden until its
    // pieces are ready.
    groupContainer->setVisible(false);
    const Thing island = setupIsland();
    await(createAvatar(*EntityUtils::getDisplayObject(island)));
    avatar_.put({notGiven, -150});
    EntityUtils::turnOffSleep(avatar_);

    // One spec serves both roll buttons. The second changes just the id, icon and phase, so both
    // stand at x -300, one at y -40 and one at 130.
    RoundButton roll = {
        .id = "changeAll", .scale = 1.25, .x = -300, .icon = "changeAll", .iconScale = 0.75, .labelY = 22};
    slideIn(addRoundButton(roll, {this, &CustomizerGroup::changeAll}), -40);
    roll.id = roll.icon = "changeColors";
    roll.phase = 0.6;
    slideIn(addRoundButton(roll, {this, &CustomizerGroup::changeColors}), 130);
    slideIn(island, 150);
    const RoundButton finish = {.id = "done", .green = true, .scale = 1.25, .x = 300, .phase = 1.2, .icon = "done"};
    slideIn(addRoundButton(finish, {this, &CustomizerGroup::done}), 40);

    groupContainer->setVisible(true);
    SlidingPanel::loaded();
}

Thing CustomizerGroup::setupIsland() {
    const Ref<Clip> island = groupContainer->add(art("island"));
    // Starts one viewport height below its resting place at y 150. `slideIn` notes this position
    // as the one to return to on closing.
    island->setPosition({0, 150 + shellApi->viewportHeight});

    for (const auto& [name, phase] : {std::pair{"rock1", 0.0}, {"rock2", 0.6}})
        if (const Thing rock = game::clip(this, island, name)) {
            bob(rock, {.property = "y", .magnitude = 5, .rate = 0.025, .radians = phase});
            bob(rock, {.property = "rotation",
                       .magnitude = 20,
                       .rate = Utils::randNumInRange(0.01, 0.025),
                       .radians = randomUnit()});
        }

    nameLabel_ = addLabel(*island, "");
    nameLabel_->setFormat({.font = "CreativeBlock BB", .size = 22, .color = 0xFFFFFF, .align = Align::Center});
    // Needs `nameLabel_` to be set, and comes before the label is centred because the width is
    // read from the text.
    randomName();
    nameLabel_->setPosition({-nameLabel_->width() / 2, -45});

    const Ref<Entity> plate = EntityUtils::createDisplayEntity(this, island->child<Clip>("island.nameText"));
    // The plate is not made by `addButton`, so `lockButtons` does not reach it. `done` finds it by
    // this id to lock it.
    plate->add<Id>("nameText");
    EntityUtils::onPress(plate, {this, &CustomizerGroup::randomName}, false);
    ToolTipCreator::addUIRollover(plate);
    return EntityUtils::createSpatialEntity(this, island);
}

// The avatar is made inside the island's container and so moves with it. `avatar_` is set before
// the returned wait is over, so the caller must await that before using the avatar.
Done CustomizerGroup::createAvatar(Container& island) {
    const auto characters = make<CharacterGroup>();
    characters->setupGroup(*this, &island);
    const LookData look = PartDefaults::of(*shellApi)->randomLookData(gender_);
    avatar_ = Character(characters->createDummy("newPlayer", look, {.scale = 0.72, .dynamicParts = true}));
    return avatar_.loaded();
}

// --- The buttons

void CustomizerGroup::randomName() {
    firstName_ = ArrayUtils::getRandomElement(CharacterNames::firstNames);
    lastName_ = ArrayUtils::getRandomElement(CharacterNames::lastNames);
    nameLabel_->setText(firstName_ + ' ' + lastName_);
}

void CustomizerGroup::changeAll() {
    shellApi->track("ChangeCharacterClicked");
    playEffect(*this, "roll_dice_01");
    SkinUtils::setRandomSkin(avatar_, gender_);
    avatar_.animate(Anim::Pop);
    randomName();
}

void CustomizerGroup::changeColors() {
    playEffect(*this, "change_colors_01");
    SkinUtils::setRandomSkinColors(avatar_);
    avatar_.animate(Anim::Pop);
}

Story CustomizerGroup::done() {
    if (isClosing()) co_return;
    // The panel stays open after the answer, so these locks, and not `isClosing`, keep a second
    // press from sending another one.
    lockButtons();
    thing("nameText")->get<Interaction>()->lock = true;
    playEffect(*this, "points_ping_02d");
    clicked.dispatch(SkinUtils::getLook(avatar_).value_or(LookData()), firstName_, lastName_);

    avatar_.animate(Anim::Jump);
    await(wait(0.2));
    // Y grows downwards, so the avatar shoots up and is pulled back: it rises for 600 / 1700,
    // about 0.35 seconds, and some 106 units, then falls.
    Motion* leap = avatar_->add<Motion>();
    leap->velocity.y = -600;
    leap->acceleration.y = 1700;
}

} // namespace game::start
