#pragma once
// The base of the ice island's scenes. Al, the mentor, calls on a device that flies out of the player:
//
//     Story Harbour::rescue() {
//         await(character("jenny").say("thanks"));
//         announce(PDA_GOOD_WORK); // Al praises the player, and shows the training card.
//     }
//
//     task("gotItem_fish", RESCUE_SKILLS, &Harbour::praise); // Likewise, also for whoever quit before Al called.
//
//     await(usePda({.endingDialogId = "well done"})); // He says what is due, up to that line.
//     await(usePda({.startingDialogId = "hi", .endingDialogId = "talk", .dialogInitiator = "player"}));
//
// His lines stand in the scene's "dialog.xml", under "al". "scenes/ice/shared/dialog.xml" has those that are the same
// everywhere, and each "scene.xml" lists it. "good_work" also stores the scene's badge:
//
//     <npc id="al">
//       <statement id="good_work" triggerEvent="triggerEvent" triggerEventArgs="rescue_skills,true">…</statement>
//     </npc>
//
// Mr. South, the penguin beside the way on, has no code either. He gives the act's silver star, and then goes on by
// himself:
//
//     <npc id="south">
//       <statement>…</statement>                                          <!-- where the task is -->
//       <statement event="rescue_skills" triggerEvent="triggerEvent" triggerEventArgs="get_silver_star_5">…</statement>
//       <statement event="got_silver_star_5">…</statement>                <!-- the next place -->
//     </npc>

#include "game/scene/template/MoxRoredorScene.h"
#include "game/scenes/ice/IceEvents.h"
#include "game/scenes/ice/shared/popups/PdaTalk.h"

namespace game::ice {

class PDA;

class IceScene : public MoxRoredorScene, protected IceNames {
public:
    void loaded() override; // An override calls this first.

protected:
    IceScene() = default;

    // Opens the device when nobody speaks any more. From the call on the player stands still, and taps on people and
    // doors are ignored: a line that calls Al does so with its first word. Completes when the device has gone and the
    // controls are back. Until then, a second call does nothing.
    virtual Story usePda(PdaTalk talk = {});
    bool usingPDA = false;
    virtual void closedPda(const PDA&) {} // Called when the device has gone.

    Story allSaid(); // Completes when nobody speaks any more, and what he has given has been shown.
    Story praise();  // Al praises the player, and shows the training card with his new badge.

    // Called when the player uses the card of one of the major's tools. Nobody wants it outside his camp.
    virtual Story useTool(std::string item);

    // Whoever has the star for a learning game gives it at once, if he stands near it.
    void finishedActivity(const ActivityResult& result) override;

    // Waits until the device has gone. Several stars appear one after the other.
    Story getStar(bool gold = false, int number = 1) override;

private:
    Story welcomeBack();
    void whoGaveItGoesOn();

    Done pdaGone_ = Done::already(), lastStar_ = Done::already();
};

} // namespace game::ice
