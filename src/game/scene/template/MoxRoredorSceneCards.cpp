// The burst of stars with which a card shows a newly earned piece.

#include "engine/ShellApi.h"
#include "game/cards/CardView.h"
#include "game/effects/StarSparkleExplosion.h"
#include "game/scene/template/MoxRoredorScene.h"
#include "game/util/AudioUtils.h"
#include "game/util/EmitterCreator.h"
#include "game/util/SceneUtil.h"

namespace game {

// Two events steer the piece: one with its own name says that it is earned, and the same name with
// "_shown" says that its burst has been seen. A piece named "lion" thus checks "lion" and
// "lion_shown", and bursts only while the first is set and the second is not.
void MoxRoredorScene::createStarExplosion(DisplayGroup& view, Ref<DisplayObject> piece, Ref<CardItem> card,
                                          std::optional<double> delay, bool hide) {
    ShellApi& shell = *view.shellApi.get();
    const std::string event(piece->name()), shownEvent = event + "_shown";
    const bool shown = shell.checkEvent(shownEvent);
    // This stands before the return, so that a piece that is not earned yet is hidden as well.
    if (hide) piece->setVisible(shown);
    if (shown || !shell.checkEvent(event)) return;

    if (card->cardData) card->cardData->dontBitmap = true;
    if (delay) {
        const auto again = [&view](Ref<DisplayObject>& piece, Ref<CardItem>& card, bool hide) {
            createStarExplosion(view, piece, card, {}, hide);
        };
        // The repeated call passes no delay and so goes on to the burst. It checks both events
        // again, so a burst shown in the meantime is not repeated.
        SceneUtil::delay(&view, *delay, {&view, again, piece, card, hide});
        return;
    }
    AudioUtils::play(&view, "effects/ping01.mp3");
    piece->setVisible(true);
    shell.triggerEvent(shownEvent, true);
    EmitterCreator::create(&view, view.groupContainer, preset<StarSparkleExplosion>(), {.offset = piece->position()});
}

} // namespace game
