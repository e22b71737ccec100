/*
 * Shows the logo while a scene loads. Once the art has arrived, mobile devices get it as a still
 * picture, while elsewhere `transitionIn` turns its letters into entities that
 * LoadingScreenLetterSystem moves. `transitionOut` sends the letters off the top and completes
 * after a delay, or at once if they were never set up.
 */
#include "game/ui/transitions/LogoLoadingScreen.h"

#include "engine/ShellApi.h"
#include "engine/components/Id.h"
#include "engine/util/PlatformUtils.h"
#include "game/ui/transitions/LoadingScreenLetterSystem.h"
#include "game/util/EntityUtils.h"
#include "game/util/SceneUtil.h"
#include "platform/data/classes.h"
#include "platform/display/Clip.h"

namespace game {

void describe(ClassOf<LogoLoadingScreen>& c) { c.named("game.ui.transitions.LogoLoadingScreen").kind(Kind::View); }

void LogoLoadingScreen::initialise() {
    groupPrefix = "ui/transitions/";
    ITransition::initialise();
    load();
}

void LogoLoadingScreen::load() { loadFile("logoLoadingScreen.swf", {this, &LogoLoadingScreen::artLoaded}); }

namespace {
// Half of the extra viewport size keeps the art centred: 200 units of extra width move it by 100.
Point moreThanDesign(const ShellApi& shell) { return Point{shell.viewportDeltaX, shell.viewportDeltaY} * 0.5; }
} // namespace

void LogoLoadingScreen::artLoaded(const Ref<Clip>& art) {
    if (!art) return;
    logo_ = groupContainer->add(art);
    if (PlatformUtils::isMobileOS()) logo_->setPosition(logo_->position() + moreThanDesign(*shellApi));
    else {
        // Hidden until `show`, or the letters would be seen at their places in the art before they
        // drop in.
        logo_->setVisible(false);
        if (const Ref<DisplayObject> progress = logo_->getChildByName("simpleProgress")) progress->removeFromParent();
        addSystem<LoadingScreenLetterSystem>();
    }
    logo_->setPointerEnabled(false);
    // The letters are still repelled, as their system reads the pointer from the input entity.
    logo_->setPointerChildren(false);
    shellApi->setDefaultCursor("arrow");
    groupReady();
}

// --- Transition in

void LogoLoadingScreen::transitionIn() {
    if (PlatformUtils::isMobileOS()) return;
    setupQuorventiaLogo();
    systemManager->updateComplete.addOnce(this, &LogoLoadingScreen::show); // By then the letters are positioned.
    shown_ = true;
}

void LogoLoadingScreen::setupQuorventiaLogo() {
    for (int i = 1; i <= letters; ++i) {
        auto* art = logo_->child<Clip>("l" + std::to_string(i)).get();
        if (!art) continue;
        const Ref<Entity> letter = EntityUtils::createSpatialEntity(this, art);
        letter->add<Id>("letter" + std::to_string(i));
        Spatial& spatial = *letter->get<Spatial>();
        spatial.setPosition(spatial.position() + moreThanDesign(*shellApi));
        // The component copies the rest position, so it must be added before the next line lifts
        // the letter out of view.
        letter->add<LoadingScreenLetterComponent>(spatial, i);
        // Each letter starts higher than the one before, so they land in turn: without extra
        // height, letter 1 starts at -100 and letter 16 at -850.
        spatial.y = -50 - i * (50 + moreThanDesign(*shellApi).y);
    }
}

void LogoLoadingScreen::show() { logo_->setVisible(true); }

// --- Transition out

Done LogoLoadingScreen::transitionOut() {
    if (!shown_) {
        finish();
        return out_;
    }
    // Letters that wave derive `base` from `start` at each update; the others keep their `base`.
    // Setting both sends all of them up.
    for (auto& letter : systemManager->getNodeList<LoadingScreenLetterNode>())
        letter.movingLetterComponent->start.y = letter.movingLetterComponent->base.y = -100;
    SceneUtil::delay(this, 0.75, {this, &LogoLoadingScreen::finish});
    return out_;
}

void LogoLoadingScreen::finish() {
    out_.finish();
    remove();
}

} // namespace game
