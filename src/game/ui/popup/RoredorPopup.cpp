/*
 * Scales and centres the content of a learning popup, then lays a layer with its speakers over it.
 * All this happens in preparePopup(), before the subclass's build(), which can therefore use
 * mainSpeaker() already. Creating the speakers uses up the list that addSpeaker() has filled.
 */
#include "game/ui/popup/RoredorPopup.h"

#include "engine/ShellApi.h"
#include "engine/util/PlatformUtils.h"
#include "game/dialog/TalkingEntityUtils.h"
#include "game/scene/tapping.h"

namespace game {

RoredorPopup::RoredorPopup(std::string art)
    : Popup({.art = std::move(art), .darken = 0.75, .slide = !PlatformUtils::onTouchDevice()}) {
    closeDelay = 0.25;
}

void RoredorPopup::preparePopup() {
    Popup::preparePopup();
    const Point view = shellApi->viewport(), design = resolution.value_or(content->size());
    // The smaller ratio keeps the whole design in view: 960 by 640 in a viewport of 1440 by 800
    // gives min(1.5, 1.25) = 1.25, and the next line puts the content at (120, 0).
    if (fitScreen) content->setScale(std::min(view.x / design.x, view.y / design.y));
    content->setPosition((view - design * content->scaleX()) * 0.5);
    createDialogEntities();
    if (addCloseButton) loadCloseButton();
}

void RoredorPopup::createDialogEntities() {
    dialogContainer = groupContainer->add(make<Container>());
    dialogContainer->setPosition(content->position());
    for (const SpeakerData& speaker : std::exchange(speakers_, {})) {
        const Ref<Entity> entity =
            TalkingEntityUtils::createTalkingEntity(*this, dialogContainer, speaker.position, speaker.id);
        if (!mainSpeaker_) mainSpeaker_ = Character(entity);
    }
}

Done RoredorPopup::ask(const Character& speaker, std::string_view line) const { return game::ask(speaker, line); }

void RoredorPopup::destroy() {
    mainSpeaker_ = {};
    dialogContainer = nullptr;
    Popup::destroy();
}

} // namespace game
