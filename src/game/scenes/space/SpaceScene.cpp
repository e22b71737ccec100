/*
 * Runs what the island's scenes have in common: the player's gear, the robots at the gates, and
 * the professor with his request for a report. The shared clips are loaded before the scene
 * itself, so that `loaded` and what follows can use them at once. `reportOn` ties the report to
 * the catch: once `capture_` is over, `callForReport` lets the professor call until the report is
 * stored. `showReport` then waits for the running call, kept in `call_`, before it opens the
 * report.
 */
#include "game/scenes/space/SpaceScene.h"

#include "engine/ShellApi.h"
#include "engine/components/Display.h"
#include "engine/components/Edge.h"
#include "engine/util/DisplayUtils.h"
#include "game/components/character/BitmapCharacter.h"
#include "game/components/timeline/Timeline.h"
#include "game/data/game/GameEvent.h"
#include "game/data/scene/SceneData.h"
#include "game/scene/afterwards.h"
#include "game/scene/giving.h"
#include "game/scene/reminding.h"
#include "game/scene/staging.h"
#include "game/scenes/space/shared/freerSide.h"
#include "game/scenes/space/shared/popups/SpaceReport.h"
#include "game/util/CharUtils.h"
#include "game/util/EntityUtils.h"
#include "game/util/SkinUtils.h"

namespace game::space {

// The digit is the star's number, from which `getStar` forms the id again.
static constexpr const char* GATES[] = {"gate1", "gate2", "gate3", "gate4", "gate5", "gate6", "gate7", "gate8"};

void SpaceScene::load() {
    // A member pointer to the base's virtual `load` would lead back to this override, so
    // `loadPlace` makes the qualified call.
    loadFiles({DETECTOR_URL, BUBBLE_URL, HOLOGRAM_URL}, Url::Absolute).then(this, &SpaceScene::loadPlace);
}

void SpaceScene::loaded() {
    // Read before the base's `loaded`, so that nothing stored there can change the answer.
    firstVisit = !stored("visited_" + shellApi->island + '_' + sceneData->actId);
    MoxRoredorScene::loaded();
    // The saved look stays as it is, so that nobody leaves with the island's gear, or without his own.
    player().wear(SkinUtils::FACIAL, SPACE_GLASSES);
    SkinUtils::emptySkinPart(player(), SkinUtils::PACK, false);
    // `useCard` is virtual, so these handlers reach a scene's own override.
    for (const char* button : {"use_*", DETECTOR}) on(button, &SpaceScene::useCard);
    for (const char* id : GATES)
        if (const Ref<Entity> robot = getEntityById(id)) openGate(Character(robot));
}

// Its second record says when the gate opens, and where it then stands.
Story SpaceScene::openGate(Character robot) {
    for (const auto& [opening, record] : robot->get<BitmapCharacter>()->sceneData->charDatasByEvent) {
        // Skips the default record, openings that have already happened and records without a
        // position. Only the first one left is followed.
        if (opening == GameEvent::DEFAULT || stored(opening) || !record->position) continue;
        // Copied before the wait, so that the move no longer depends on the record.
        const Point aside = *record->position;
        await(event(opening));
        await(robot.move(1.5, {.x = aside.x, .y = aside.y, .ease = Ease::QuadInOut}));
        co_return;
    }
}

// The robot that gave it then says what is behind the gate. One that is far away does so in `remind`, which shows it.
Story SpaceScene::getStar(bool gold, int number) {
    await(MoxRoredorScene::getStar(gold, number));
    constexpr double earshot = 600;
    const Character robot = character("gate" + std::to_string(number));
    // At a distance of 500 the robot speaks, at 700 it does not.
    if (gold || !robot || std::abs(robot.x() - player().x()) > earshot) co_return;
    // Taken before the wait for silence: if the robot finishes a line meanwhile, it is not made to
    // speak again.
    const Done said = robot.lineEnds();
    await(silence(*this));
    if (!said.isOver()) robot.sayCurrent();
}

Story SpaceScene::useCard(std::string /*card*/) { return nobodyWantsIt(*this); }

Race SpaceScene::judge(const Done& comment) {
    // The position in this list is the winner's index: 0 for "next", 1 for "repeat", 2 for a
    // comment that ended without either. The bare comment must come last, because its end
    // completes the other pairs too.
    return any(all(event("next"), comment), all(event("repeat"), comment), comment);
}

// --- The professor

void SpaceScene::setupProfessor(const std::string& id) {
    professor = character(id);
    // A scene without this character leaves `professor` empty.
    if (!professor) return;
    EntityUtils::removeInteraction(professor);
    professor.stayAwake();
    professor.setAlpha(0);
    // In deep colors he can be seen although he is so pale. The opacity is set here as well, because a card may pause
    // the scene before it is drawn.
    constexpr ColorTransform deep{.redFactor = .3F, .greenFactor = .62F, .blueFactor = .75F, .alphaFactor = 0};
    professor.art()->setColorTransform(deep);
    const Ref<Clip> light = getAsset(HOLOGRAM_URL, Url::Absolute).clip();
    light->setAlpha(0);
    light_ = addArt(light);
    light->setPointerEnabled(false);
}

// Does nothing if the player wears no facial part or if that part has no timeline.
void SpaceScene::playGlasses(const std::string& label) {
    const Ref<Entity> glasses = SkinUtils::getSkinPartEntity(player(), SkinUtils::FACIAL);
    if (const Ref<Timeline> lights = glasses ? glasses->get<Timeline>() : nullptr) lights->gotoAndPlay(label);
}

Story SpaceScene::fadeProfessor(bool on) {
    const auto locked = blockInput();
    // The player may have changed his look, and the lights can only play on glasses that are
    // there.
    if (!SkinUtils::hasSkinValue(player(), SkinUtils::FACIAL, SPACE_GLASSES))
        await(player().wear(SkinUtils::FACIAL, SPACE_GLASSES));
    playGlasses(on ? "turnOn" : "turnOff");
    light_.put(professor);
    professor.toFront();
    // He has just been brought to the front, so the light has to follow, directly beneath him.
    DisplayUtils::moveToOverUnder(light_.art(), professor.art(), false);
    // Not awaited, so the light fades along with him. Both take half a second, but he stops at an
    // opacity of 0.25.
    light_.move(0.5, {.alpha = on ? 1.0 : 0.0});
    await(professor.move(0.5, {.alpha = on ? 0.25 : 0}));
}

void SpaceScene::placeProfessor() {
    constexpr double distance = 80;
    // A negative scale means that the player faces right, so "ahead" is then towards larger x.
    const double ahead = player()->get<Spatial>()->scaleX < 0 ? 1 : -1;
    // With the player at 500 he appears at 580 or 420, depending on the side that is chosen.
    const double x = player().x() + distance * freerSide(*this, Place(player()), distance, ahead);
    // The lower end of the player's edge puts both on the same ground.
    professor.standAt({x, player().y() + player()->get<Edge>()->rectangle.bottom()});
    professor.toFront();
    professor.face(player());
    player().face(professor);
}

Story SpaceScene::professorIncomingMessage(std::string line) {
    const auto held = lockAvatar() + blockApproaches();
    ScopedLock input = blockInput();
    // He is placed relative to the player, so the cards and the player must have come to rest
    // first.
    await(cardsLanded());
    await(comesToRest(player()));
    placeProfessor();
    await(fadeProfessor());
    const Done talk = professor.say(line);
    // The input comes back after the first line, or with the end of the talk if that is sooner.
    // The avatar stays locked until he has faded out.
    await(any(professor.lineEnds(), talk));
    input.release(); // He may have asked something.
    await(talk);
    await(fadeProfessor(false));
}

// --- The report

void SpaceScene::reportOn(const std::string& topic, std::string line) {
    // The event of the catch is formed from this id, so the trickster must be set up first.
    assert(!tricksterId_.empty());
    reportId_ = topic;
    reportLine_ = std::move(line);
    if (!professor) setupProfessor();
    on(gaveReportOn(topic), &SpaceScene::showReport);
    task(caught(tricksterId_), gaveReportOn(topic), &SpaceScene::callForReport);
}

// Before the report the guide gives the reminder; after it the professor does, until the star is
// stored. It reads `reportId_`, so `reportOn` must come first.
void SpaceScene::remindIndoors(const std::string& guide, const std::string& star) {
    if (!stored(gaveReportOn(reportId_))) remind(*this, guide);
    else if (!stored(star) && comesBack(*this)) professorIncomingMessage("gate");
}

Story SpaceScene::callForReport() {
    // The trickster counts as caught from the beginning of this story, so the call has to wait for
    // its end.
    await(capture_);
    while (!stored(gaveReportOn(reportId_))) {
        call_ = professorIncomingMessage(reportLine_);
        await(call_);
        await(wait(5)); // Whoever has walked off is called again.
    }
}

Story SpaceScene::showReport(std::string /*event*/, std::string removedEvent) {
    // Goes on only if the event was added, not if it replaced or removed another.
    if (!removedEvent.empty()) co_return;
    // True only when the log is newly received, so its card is shown with the first report alone.
    const bool isFirst = shellApi->getItem(MISSION_LOG);
    // The event may be stored in the middle of his talk, which must end before the popup opens.
    await(call_);
    const auto locked = lockControls();
    if (isFirst) await(showCard(MISSION_LOG));
    await(open<SpaceReport>(reportId_)->removed);
}

} // namespace game::space
