#include "game/ui/popup/RoredorPopup.h"

#include "engine/ShellApi.h"
#include "engine/managers/LayoutManager.h"
#include "engine/util/PlatformUtils.h"
#include "game/dialog/Dialog.h"
#include "game/dialog/TalkingEntityUtils.h"

namespace game {

RoredorPopup::RoredorPopup(std::string art)
    : Popup({.art = std::move(art), .darken = 0.75, .slide = !PlatformUtils::onTouchDevice()}) {
    closeDelay = 0.25;
}

void RoredorPopup::preparePopup() {
    Popup::preparePopup();
    if (fitScreen) {
        const Point design = resolution.value_or(content->size());
        content->setScale(std::min(shellApi->viewportWidth / design.x, shellApi->viewportHeight / design.y));
    }
    layout->centerUI(content);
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

Done RoredorPopup::ask(const Character& speaker, std::string_view line) const {
    const auto speech = make<Speech>();
    speech->stands = true;
    if (const Ref<Dialog> dialog = speaker ? speaker->get<Dialog>() : nullptr)
        dialog->say(line.empty() ? dialog->current : dialog->getDialog(line), speech);
    return speech->done;
}

void RoredorPopup::destroy() {
    mainSpeaker_ = {};
    dialogContainer = nullptr;
    Popup::destroy();
}

} // namespace game
