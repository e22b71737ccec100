/*
 * Chooses what a returning player is told next, and has it said once he has been idle for a
 * moment. remind waits, asks nextStep for a Reminder, and plays it with say. nextStep tries
 * whoever has a star, then the guide, then the island's memory, and passes over lines that would
 * start something. After a line that gives a star the whole round begins again; after another line
 * it ends. hostOf stands apart and picks the guide from a table before remind is called.
 */
#include "game/scene/reminding.h"

#include "engine/ShellApi.h"
#include "engine/components/Display.h"
#include "engine/components/Sleep.h"
#include "engine/managers/ScreenManager.h"
#include "engine/util/entityLookup.h"
#include "game/components/input/Input.h"
#include "game/data/ProxyUtils.h"
#include "game/data/profile/ProfileData.h"
#include "game/dialog/CharacterDialogGroup.h"
#include "game/dialog/CharacterDialogSystem.h"
#include "game/dialog/TalkingEntityUtils.h"
#include "game/managers/SceneManager.h"
#include "game/scene/afterwards.h"
#include "game/scene/stars.h"
#include "game/scene/template/MoxRoredorScene.h"
#include "game/util/SceneUtil.h"
#include "platform/data/classes.h"
#include "platform/display/Stage.h"

#include <algorithm>

namespace game {

namespace {

constexpr char MEMORY[] = "memory";

// A Reminder without a line means that there is nothing to say, and its speaker must not be used
// then.
struct Reminder {
    Character speaker;
    Ref<DialogEntry> line;
};

// --- when

bool isBusy(const MoxRoredorScene& scene) {
    const Ref<Input> input = SceneUtil::getInput(&scene);
    // A scene without input counts as busy, so the idle time doesn't begin to run.
    return !input || input->lockInput || input->scopedLocks > 0 || scene.shellApi->screenManager()->stage()->pressed();
}

bool isToldSomething(const MoxRoredorScene& scene) {
    return TalkingEntityUtils::somebodySpeaks(scene) || TalkingEntityUtils::somebodyIsApproached(scene);
}

// --- what

// Whether a line, with all that follows it, starts nothing but a star.
bool onlySpeaks(const Reminder& reminder) {
    // The limit ends the search when lines link to each other in a circle. Such a talk, like one
    // of more than ten lines, counts as one that does more than speak.
    constexpr int longestTalk = 10;
    Ref<DialogEntry> entry = reminder.line;
    for (int i = 0; i < longestTalk; ++i) {
        const auto* line = dynamic_cast<const DialogData*>(entry.get());
        // A null entry fails the cast, so an empty Reminder gives false before its speaker is
        // touched.
        if (!line || !line->linkEntityId.empty() || (line->triggerEvent && !awardsStar(*line))) return false;
        if (line->link.empty()) return true;
        entry = reminder.speaker->get<Dialog>()->getDialog(line->link);
    }
    return false;
}

Ref<DialogEntry> wordsOf(const Ref<DialogEntry>& entry) {
    const Ref<DialogData> line = dynamic_cast<DialogData*>(entry.get());
    if (!line) return entry;
    // The copy carries neither the event nor the link, so saying it starts nothing. The
    // character's own line is left as it is for when the player talks to him.
    const auto words = make<DialogData>(line->dialog, DialogData::STATEMENT);
    words->audioUrl = line->audioUrl;
    words->style = line->style;
    words->textStyleData = line->textStyleData;
    return words;
}

Reminder byGuide(const MoxRoredorScene& scene, const std::string& guide, const std::string& line) {
    const Ref<Entity> entity = scene.getEntityById(guide);
    const Ref<Dialog> dialog = entity ? entity->get<Dialog>() : nullptr;
    if (!dialog) return {};
    return {Character(Thing(entity)), line.empty() ? dialog->current : dialog->getDialog(line)};
}

bool isAbsent(const Entity& speaker) {
    const Ref<Sleep> sleep = speaker.get<Sleep>();
    return sleep && sleep->absent;
}

bool hasSaid(const Dialog& dialog, const std::string& recording) {
    if (!dialog.allDialog) return false;
    for (const auto& [id, entry] : dialog.allDialog->entries)
        if (const auto* line = dynamic_cast<DialogData*>(entry.get()); line && line->audioUrl == recording) return true;
    return false;
}

// A recording is named after its speaker, as "family/myHouseExt/rita_house.mp3" is. She may stand in other scenes, too.
bool isHeardFrom(Entity& speaker, std::string_view recording) {
    const Ref<Display> display = speaker.get<Display>();
    const bool inView = display && display->visible && !speaker.isSleeping();
    // Without a slash rfind gives npos, and adding one wraps to 0, so the whole name is compared.
    // The underscore keeps "rit" from matching "rita_house.mp3".
    return inView && recording.substr(recording.rfind('/') + 1).starts_with(getIdName(&speaker) + '_');
}

// Goes through all speakers twice, as a dialog that contains the very recording is better proof
// than a matching file name. If neither pass finds anybody, a voice without a body speaks.
Character whoSaid(MoxRoredorScene& scene, const std::string& recording) {
    const auto& speakers = scene.systemManager->getNodeList<DialogNode>();
    for (const DialogNode& node : speakers)
        if (!isAbsent(*node.entity) && hasSaid(*node.dialog, recording)) return Character(Thing(node.entity));
    for (const DialogNode& node : speakers)
        if (isHeardFrom(*node.entity, recording)) return Character(Thing(node.entity));
    return voiceFromAbove(scene, MEMORY);
}

// Some events are forgotten when the story has gone on: "found_shields or returned_shields".
bool isOver(const MoxRoredorScene& scene, const std::string& events) {
    constexpr std::string_view either = " or ";
    const size_t end = events.find(either);
    if (end == events.npos) return scene.stored(events);
    // In "found_shields or returned_shields" the separator is found at 13, so the second event
    // begins at 17. Only the first separator is split, which makes two events the limit.
    return scene.stored(events.substr(0, end)) || scene.stored(events.substr(end + either.size()));
}

// An id with neither prefix never applies, so such an entry is never chosen.
bool applies(const MoxRoredorScene& scene, const std::string& id) {
    constexpr std::string_view until = "until ", during = "while ";
    if (id.starts_with(during)) return scene.stored(id.substr(during.size()));
    return id.starts_with(until) && !isOver(scene, id.substr(until.size()));
}

Reminder byMemory(MoxRoredorScene& scene) {
    const Ref<CharacterDialogGroup> dialogs = CharacterDialogGroup::serving(scene);
    const Ref<DialogEntries>* steps = dialogs ? dialogs->allDialogData.find(MEMORY) : nullptr;
    if (!steps) return {};
    // The first entry that applies and is a DialogData wins, so the order of the entries decides.
    for (const auto& [id, entry] : (*steps)->entries)
        if (applies(scene, id))
            if (const auto* line = dynamic_cast<DialogData*>(entry.get()))
                return {whoSaid(scene, line->audioUrl), entry};
    return {};
}

bool offersStar(const Reminder& reminder) {
    const auto* line = dynamic_cast<const DialogData*>(reminder.line.get());
    return line && awardsStar(*line);
}

Reminder byWhoeverHasStar(const MoxRoredorScene& scene) {
    for (const DialogNode& node : scene.systemManager->getNodeList<DialogNode>()) {
        const Ref<Display> display = node.entity->get<Display>();
        if (const Character person(Thing(node.entity)); display && display->visible && hasStar(person))
            return {person, node.dialog->current};
    }
    return {};
}

Reminder nextStep(MoxRoredorScene& scene, const std::string& guide, const std::string& line) {
    if (const Reminder star = byWhoeverHasStar(scene); onlySpeaks(star)) return star;
    const Reminder told = byGuide(scene, guide, line);
    if (onlySpeaks(told)) return told;
    const Reminder remembered = byMemory(scene);
    // The line is tested first, because without one there is no speaker to ask for a name.
    const bool isHere = remembered.line && remembered.speaker.name() != MEMORY;
    // Here the guide's own line would start something or is missing. A memory told by somebody in
    // the scene comes first, then the guide's bare words, and the voice from above only if there
    // is no guide's line.
    return isHere || !told.line ? remembered : Reminder{told.speaker, wordsOf(told.line)};
}

// The speech is over when nobody holds it any more.
Done say(const Reminder& reminder) {
    const auto speech = make<Speech>();
    speech->keepAwake(*reminder.speaker.operator->());
    reminder.speaker->get<Dialog>()->say(reminder.line, speech);
    return speech->done;
}

} // namespace

bool comesBack(const Scene& scene) {
    const ShellApi& shellApi = *scene.shellApi;
    const Ref<ProfileData> profile = shellApi.currentProfile();
    // The first event tells only that the player has come here.
    if (!profile || profile->events[shellApi.island].size() < 2) return false;
    const std::string& before = shellApi.sceneManager()->previousScene; // The map is none.
    // Only a different scene of the same island gives false here, as the player is then just
    // walking about.
    return before.empty() || before == qualifiedName(scene.exactClass()) ||
           ProxyUtils::getIslandFromScene(before) != shellApi.island;
}

// The strings are taken by value, because the coroutine goes on after the caller's temporaries are
// gone.
Story remind(MoxRoredorScene& scene, std::string guide, std::string line) {
    if (!scene.player() || !comesBack(scene)) co_return;
    constexpr double pause = 2, interval = 0.25, patience = 60;
    // One limit for all rounds together. It is looked at only while waiting, so it doesn't cut a
    // speech short.
    const Done tooLate = scene.wait(patience);
    for (bool isNextUntold = true; isNextUntold;) {
        // Needs eight quiet intervals of 0.25 seconds in a row; a busy moment sets the count back
        // to 0. If somebody else speaks meanwhile, the reminder is dropped for good.
        for (double idle = 0; idle < pause; idle = isBusy(scene) ? 0 : idle + interval) {
            await(scene.wait(interval));
            if (isToldSomething(scene) || tooLate.isOver()) co_return;
        }
        const Reminder next = nextStep(scene, guide, line);
        if (!next.line) co_return;
        isNextUntold = offersStar(next);
        // The locks start empty and stay so for the voice from above, which leaves the player free
        // to move.
        ScopedLock held, view;
        if (next.speaker.name() != MEMORY) {
            held = scene.lockControls();
            view = scene.lockCamera(next.speaker);
        }
        const Done said = say(next);
        const auto* line = dynamic_cast<const DialogData*>(next.line.get());
        await(line && line->link.empty() ? spoken(scene, next.speaker) : said);
        letPlayerGo(scene, held, view); // It may have sent the player to somebody in view.
        // The speech must be over before the next round, or the loop would take it for somebody
        // else speaking and stop.
        await(said);
    }
}

Host hostOf(const MoxRoredorScene& scene, std::span<const Host> hosts) {
    // A host's time runs from the event `since`, or from the beginning if that is empty, up to the
    // event `until`. Where times overlap, the earlier host in the list wins.
    const auto knows = [&](const Host& host) {
        const bool hasBegun = host.since.empty() || scene.stored(std::string(host.since));
        return host.folder == scene.groupPrefix && hasBegun && !scene.stored(std::string(host.until));
    };
    const auto host = std::ranges::find_if(hosts, knows);
    return host == hosts.end() ? Host() : *host;
}

} // namespace game
