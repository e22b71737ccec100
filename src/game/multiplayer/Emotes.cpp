/*
 * Places an emote button over the scene and lets the player pick one of six animations from a ring
 * of icons around the middle of the viewport. Adding the view starts the loading of its art, and
 * loaded() then builds the tint, the button and the icons, with the ring folded. A tap on the
 * button spreads or folds the ring, and a tap on an icon hands its animation to the scene group
 * for sending. The HUD and the chat each hold a flag that hides the button while they are open.
 */
#include "game/multiplayer/Emotes.h"

#include "engine/ShellApi.h"
#include "engine/components/Spatial.h"
#include "engine/components/Tween.h"
#include "engine/util/TweenUtils.h"
#include "game/multiplayer/Chat.h"
#include "game/multiplayer/SFSceneGroup.h"
#include "game/multiplayer/protocol.h"
#include "game/multiplayer/viewParts.h"
#include "game/scene/template/GameScene.h"
#include "game/ui/hud/Hud.h"
#include "game/util/CharUtils.h"
#include "game/util/EntityUtils.h"
#include "platform/base/trace.h"
#include "platform/net/KeyedObject.h"

#include <algorithm>
#include <cmath>
#include <numbers>
#include <utility>

namespace game {

namespace {

struct EmoteIcon {
    std::string_view clip, animation;
};
// Clockwise, from the upper left.
constexpr EmoteIcon emoteIcons[] = {{"icon_laugh", "Laugh"}, {"icon_smile", "Proud"},
                                    {"icon_cry", "Cry"},     {"icon_tired", "SitSleepLoop"},
                                    {"icon_angry", "Angry"}, {"icon_crazy", "RobotDance"}};

} // namespace

Emotes::Emotes(SFSceneGroup& sceneGroup) : UIView(sceneGroup.scene()->overlayContainer), sceneGroup_(&sceneGroup) {
    id = GROUP_ID;
    groupPrefix = "scenes/home/arcade/emotes/";
    screenAsset = "emotes";
}

Emotes::~Emotes() = default;

// A null character gives false, so the avatar can be passed without a check.
bool Emotes::canEmote(const Ref<Entity>& character) {
    return character && std::ranges::count(validEmoteStates, CharUtils::getStateType(character)) > 0;
}

// --- Building

void Emotes::added() { load(); }

void Emotes::loaded() {
    setupScreen();
    if (!screen) return warning("no emote art {}", getFullUrl(screenAsset));

    tint_ = viewParts::createTint(*this, {this, &Emotes::cancel});
    button_ = button("button_emotes", &Emotes::onButtonTapped);
    // With a buffer of 80 and an offset of 10, x is the viewport's width less 50 and y is 120.
    button_->get<Spatial>()->setPosition(
        {shellApi->viewportWidth - (BUTTON_BUFFER / 2 + BUTTON_OFFSET), 1.5 * BUTTON_BUFFER});
    for (const EmoteIcon& icon : emoteIcons) icons_.push_back(button(icon.clip, &Emotes::onIconTapped, icon.animation));
    foldIcons();
    // Comes after the button has been made, because setCovered() is called at once and shows or
    // hides it.
    watchOtherViews();
    groupReady();
}

// A view that the scene lacks at this moment is not watched, and its flag stays false. For one
// that is open already no signal would come, so its state is also read directly.
void Emotes::watchOtherViews() {
    if (const Ref<Hud> hud = getGroup<Hud>(Hud::GROUP_ID)) {
        hud->openingHud.add(this, &Emotes::setCovered, &Emotes::hudOpen_);
        // The costumizer and the inventory can open without the menu, and lie below this view.
        hud->openingHudElement.add(this, [this] { setCovered(true, &Emotes::hudOpen_); });
        setCovered(hud->isOpen(), &Emotes::hudOpen_);
    }
    if (const Ref<Chat> chat = getGroup<Chat>(Chat::GROUP_ID)) {
        chat->chatOpen.add(this, &Emotes::setCovered, &Emotes::chatOpen_);
        setCovered(chat->isOpen(), &Emotes::chatOpen_);
    }
}

// The flag to set is passed as a member pointer. Two flags are needed so that closing one view
// does not bring the button back under the other: if both are open and the HUD closes, chatOpen_
// still hides it. Uncovering does not spread the ring again.
void Emotes::setCovered(bool covered, bool Emotes::*by) {
    this->*by = covered;
    viewParts::showButton(button_, !hudOpen_ && !chatOpen_);
    if (covered) foldIcons();
}

// --- The ring

void Emotes::onButtonTapped() {
    if (isSpread_) cancel();
    else spreadIcons();
}

void Emotes::onIconTapped(std::string_view animation) {
    // The state is checked at the tap, since the avatar may have changed it while the ring was
    // open. The ring folds whether or not the emote was sent.
    if (canEmote(shellApi->player)) runEmote(animation);
    playClick();
    foldIcons();
}

void Emotes::cancel() {
    playCancel();
    foldIcons();
}

// The icons are drawn at the size of the button, out of which they grow.
void Emotes::spreadIcons() {
    constexpr double radius = 150, scale = 1.2, seconds = 0.4, stagger = 0.05, pi = std::numbers::pi;
    // Six icons give a step of 60 degrees and a first angle of -120, so the first target lies 75
    // to the left of the middle and about 130 above it. The second, at -60 degrees, mirrors it on
    // the right.
    const double step = 2 * pi / static_cast<double>(icons_.size());
    double angle = -step / 2 - pi / 2, delay = 0;
    for (const Ref<Entity>& icon : icons_) {
        Spatial& spatial = *icon->get<Spatial>();
        // A ring that was folded halfway leaves its icons wherever their tweens stopped, so place
        // and scale are reset first.
        spatial.setPosition(button_->get<Spatial>()->position());
        spatial.scaleX = spatial.scaleY = 1;
        const Point target = shellApi->viewport() * 0.5 + Point{std::cos(angle), std::sin(angle)} * radius;
        TweenUtils::entityTo<Spatial>(
            icon, seconds, {{"x", target.x}, {"y", target.y}, {"scaleX", scale}, {"scaleY", scale}}, {.delay = delay});
        viewParts::showButton(icon, true);
        angle += step;
        // The sixth icon starts after 0.25 seconds and arrives after 0.65.
        delay += stagger;
    }
    isSpread_ = true;
    EntityUtils::visible(tint_, true, true);
}

void Emotes::foldIcons() {
    for (const Ref<Entity>& icon : icons_) {
        // A tween that is still running would go on moving the hidden icon and then compete with
        // the one of the next spread.
        if (const Ref<Tween> tween = icon->get<Tween>()) tween->killAll();
        viewParts::showButton(icon, false);
    }
    isSpread_ = false;
    // onThink() can be called before the art has loaded, when there is no tint and the list of
    // icons is empty.
    if (tint_) EntityUtils::visible(tint_, false, true);
}

// --- Actions

void Emotes::send(std::string_view type, std::string_view text, KeyedObject action) {
    action.putText(protocol::KEY_ACTION_TYPE, type).putText(protocol::KEY_MSG, text);
    // The group is held weakly, and an action that comes after its end is dropped.
    if (sceneGroup_) sceneGroup_->sendAction(std::move(action));
}

void Emotes::runEmote(std::string_view animation) { send(protocol::TYPE_PLAYER_EMOTE, animation, {}); }

void Emotes::runStatement(std::string_view text) { send(protocol::TYPE_PLAYER_STATEMENT, text, {}); }

void Emotes::onThink(Entity&, const std::string& thought) {
    send(protocol::TYPE_PLAYER_THINK, thought, {});
    foldIcons();
}

void Emotes::onGameIcon(Entity&, int userId, const std::string& game) {
    send(protocol::TYPE_PLAYER_GAME_INV, game, KeyedObject().putInt(protocol::KEY_TARGET_USER_ID, userId));
}

} // namespace game
