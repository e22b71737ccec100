/*
 * Works out which lines award a star and whether the player still lacks it. The event that a line
 * triggers is turned into the name under which a won star is stored, and the scene's store is
 * asked for that name. To offer a star is to make the awarding line a person's current one.
 */
#include "game/scene/stars.h"

#include "engine/ShellApi.h"
#include "game/data/MoxRoredorConstants.h"
#include "game/dialog/CharacterDialogSystem.h"
#include "game/managers/QVActivityManager.h"
#include "game/scene/Character.h"
#include "game/scene/Scene.h"

#include <fmt/core.h>

namespace game {

namespace {

using namespace MoxRoredorConstants;

// "got_gold_star_2" for a line that awards that star.
std::string starOf(const DialogEntry* entry) {
    const auto* line = dynamic_cast<const DialogData*>(entry);
    if (!line || !awardsStar(*line)) return "";
    std::string star = line->triggerEvent->args.front();
    return star.replace(0, std::string_view("get").size(), "got");
}

// An empty name stands for a line that awards nothing, and must not pass for a star not yet won.
bool isOwed(const Scene& scene, const std::string& star) { return !star.empty() && !scene.stored(star); }

// What he is about to say by himself must not be lost.
bool hasNews(const Dialog& person, const std::string& event) {
    const Ref<DialogEntry> news = person.getDialog(event);
    return news && news->triggeredByEvent != event;
}

void offerStar(const Scene& scene, Dialog& person) {
    if (!person.allDialog) return;
    // A line counts only once its own event has happened. If several stars are owed, the last one
    // in the order of the entries becomes the current line.
    for (const auto& [event, line] : person.allDialog->entries)
        if (isOwed(scene, starOf(line.get())) && scene.stored(event)) person.current = line;
}

} // namespace

bool awardsStar(const DialogData& line) {
    if (!line.triggerEvent || line.triggerEvent->args.empty()) return false;
    const std::string& event = line.triggerEvent->args.front();
    return event.starts_with(GET_GOLD_STAR) || event.starts_with(GET_SILVER_STAR);
}

bool hasStar(const Character& person) {
    const Ref<Scene> scene = sceneOf(person);
    const Ref<Dialog> dialog = scene ? person->get<Dialog>() : nullptr;
    return dialog && isOwed(*scene, starOf(dialog->current.get()));
}

void winStar(Scene& scene, bool gold, int number) {
    const std::string star = fmt::format("{}{}", gold ? GOT_GOLD_STAR : GOT_SILVER_STAR, number);
    // Leaves before the report as well, so that a star won twice is sent once.
    if (scene.stored(star)) return;
    scene.store(star);
    if (const auto activities = scene.shellApi->getManager<QVActivityManager>())
        activities->sendStar(gold ? "gold_star" : "silver_star");
}

void offerStars(Scene& scene, const std::string& event) {
    // An empty event skips the question of news and reaches everybody who has a dialog.
    for (const DialogNode& node : scene.systemManager->getNodeList<DialogNode>())
        if (event.empty() || hasNews(*node.dialog, event)) offerStar(scene, *node.dialog);
}

} // namespace game
