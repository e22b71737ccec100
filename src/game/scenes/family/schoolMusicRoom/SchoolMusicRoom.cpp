#include "game/scenes/family/schoolMusicRoom/SchoolMusicRoom.h"

#include "engine/components/Motion.h"
#include "game/components/motion/CharacterMotionControl.h"
#include "game/components/motion/MotionTarget.h"
#include "game/dialog/Dialog.h"
#include "game/group/CharacterGroup.h"
#include "game/scene/afterwards.h"
#include "game/scene/staging.h"
#include "game/scene/tapping.h"
#include "game/scene/taskSteps.h"

namespace game::family {

namespace {
// In the order in which they are asked for. Each is the id of a pupil, of a line of the teacher, and of a sound.
constexpr const char* instruments[] = {"drum", "guitar", "piano", "violin"};
constexpr char PLAYED_IN_BAND[] = "played_in_band", HEARD_INSTRUMENT[] = "heard_instrument";
constexpr Point podium{445, 330}, wholeBand{540, 320}, besidePiano{600, 480}, leapTarget{750, 200},
    musicRoomExit{0, 480};
} // namespace

void SchoolMusicRoom::loaded() {
    FamilyScene::loaded();
    // His question stands above the pictures of the instruments.
    if (const Character teacher = character("robin")) teacher->get<Dialog>()->dialogPositionPercents = Point{0, 1.2};
    on("play_music", &SchoolMusicRoom::playMusic);
    setPlaying(false);
    if (stored(PLAYED_IN_BAND) && !stored(FOUND_RITA)) findRita(); // The player has quit too early to see her.
}

Story SchoolMusicRoom::playMusic() {
    const auto held = lockAvatar();
    setPlaying(true);
    ScopedLock locked = blockInput();
    await(player().walkTo(podium, {.minTargetDelta = Point{20, 50}}));
    player().toBack();
    await(silence(*this, character("robin"))); // He explains the game.
    locked.release();
    {
        const auto view = lockCamera(wholeBand);
        for (int question = stepsDone(*this, HEARD_INSTRUMENT); question < std::ssize(instruments); ++question)
            await(askFor(question));
    }

    locked = blockInput();
    setPlaying(false);
    player().walkTo(besidePiano, {.face = Facing::Right, .dropThrough = true});
    await(character("robin").say("correct"));
    player().toFront();
    if (!stored(FOUND_RITA)) await(findRita());
}

Story SchoolMusicRoom::askFor(int question) {
    const Character teacher = character("robin");
    std::vector<Thing> choices; // A tap on an instrument counts for its pupil.
    for (const std::string instrument : instruments) {
        choices.push_back(character(instrument));
        choices.push_back(clip(instrument + "Picture"));
    }
    choices.push_back(teacher);

    ScopedLock locked = blockInput();
    while (true) {
        ask(teacher, instruments[question]);
        await(spoken(*this, teacher));
        locked.release();
        const Race answer = anyTapped(choices);
        await(answer);
        locked = blockInput();
        if (answer.winner() / 2 == question) break;
        await(teacher.say("incorrect"));
    }
    if (question + 1 == std::ssize(instruments)) store(PLAYED_IN_BAND);
    else store(HEARD_INSTRUMENT + std::to_string(question + 1));
    await(perform(character(instruments[question])));
}

Story SchoolMusicRoom::perform(Character pupil) {
    if (pupil.name() == "guitar") pupil.animate(Anim::Guitar);
    if (pupil.name() == "piano") pupil.animate(Anim::KeyboardTyping);
    await(sound("effects/" + pupil.name() + ".mp3"));
    pupil.animate(Anim::Stand);
}

Story SchoolMusicRoom::findRita() {
    const auto locked = blockInput();
    const Character rita = character("rita");
    removeHint(rita);
    await(leapOut(rita));
    rita.face(Facing::Left);
    await(rita.sayCurrent()); // The teacher answers with "completed".
    await(sendOn(rita));
    store(FOUND_RITA);

    rita.toFront();
    player().toFront();
    rita->get<CharacterMotionControl>()->jumpVelocity = -200; // She runs past the podium instead of jumping onto it.
    await(walkOff(rita, musicRoomExit, {.minTargetDelta = Point{60, 100}}));
    await(character("robin").sayCurrent());
}

Story SchoolMusicRoom::leapOut(Character rita) {
    const Thing cover = clip("rightPiano");
    rita.stayAwake();
    rita.toBack();
    rita.put(cover);
    const Ref<FSMControl> machine = CharacterGroup::of(*this)->addFSM(*rita.operator->());
    await(Done::nextFrame());
    rita->get<MotionTarget>()->setTarget(leapTarget);
    machine->setState("jump");
    do { await(Done::nextFrame()); } while (rita->get<Motion>()->velocity.y < 1 && machine->stateType() == "jump");
    remove(cover);
    while (machine->stateType() != "stand") await(machine->stateChange);
}

// During the game a tap on the teacher or a pupil is an answer, and the avatar does not walk over to talk.
void SchoolMusicRoom::setPlaying(bool playing) {
    setApproachable(character("robin"), !playing);
    for (const std::string instrument : instruments) {
        setApproachable(character(instrument), !playing);
        setTappable(clip(instrument + "Picture"), playing);
        if (!playing) continue;
        removeHint(character(instrument));
        removeHint(clip(instrument + "Picture"));
    }
}

} // namespace game::family
