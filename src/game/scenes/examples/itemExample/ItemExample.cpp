/*
 * Reads the file names in the folder of each part type into partIds_, and shows them in one list
 * per type. type_ and part_ are a cursor into that table: a list or a step button sets it and
 * tries one part on permanently, while the cycle moves it through the rest of the table. Both ways
 * end in tryOn(), which races the skin change against a timeout. Its timeouts and the errors of
 * the skin system gather in errors_. choose() cancels a running cycle first, so that the two do
 * not move the cursor at once.
 */
#include "game/scenes/examples/itemExample/ItemExample.h"

#include "engine/ShellApi.h"
#include "game/scenes/examples/itemExample/DropDownList.h"
#include "game/systems/skin/SkinSystem.h"
#include "game/util/SkinUtils.h"
#include "platform/base/Loop.h"
#include "platform/base/trace.h"
#include "platform/files/files.h"

#include <filesystem>
#include <fmt/core.h>

namespace game::examples {

void ItemExample::loaded() {
    getSystem<SkinSystem>()->errorSignal.add(this, &ItemExample::collectError);
    button("startCycleButton", "Start Cycle", &ItemExample::startCycle);
    button("stopCycleButton", "Stop Cycle", &ItemExample::stopCycle);
    button("checkAllButton", "Speed Check All", &ItemExample::checkAll);
    button("stepForwardBtn", "Step Forward", &ItemExample::step, 1);
    button("stepBackBtn", "Step Back", &ItemExample::step, -1);
    button("printButton", "Log Errors", &ItemExample::printErrors);
    button("toggleLookTargetButton", "Look Target", &ItemExample::toggleTarget);
    toggleTarget();
    addPartLists();
    giveItems();
    ExampleScene::loaded();
}

Story ItemExample::giveItems() {
    for (int frame = 0; frame < 2; ++frame) await(Done::nextFrame());
    for (const char* item : {"tribe_specific_card", "standard_card"}) shellApi->getItem(item, "", true);
}

void ItemExample::addPartLists() {
    for (size_t type = 0; type < partTypes.size(); ++type) {
        const std::string name = partTypes[type];
        for (const std::string& file : listFolder("app:/data/entity/character/parts/" + name).files)
            partIds_[type].push_back(std::filesystem::path(file).stem());
        // Three lists to a row: type 4 has column 1 and row 1, and so stands at (550, 550).
        const Point position{400. + type % 3 * 150, 500. + type / 3 * 50};
        addChildGroup(make<DropDownList>(*hitContainer(), position, name, partIds_[type]))
            ->chosen.add(this, &ItemExample::choose, type);
    }
}

// loaded() calls this once, so the scene begins with "dummyNpc" although the field starts as
// "player".
void ItemExample::toggleTarget() {
    targetId_ = targetId_ == "player" ? "dummyNpc" : "player";
    setText("lookTargetText", targetId_);
}

// --- Single parts

void ItemExample::choose(size_t part, size_t type) {
    stopCycle();
    type_ = type;
    part_ = part;
    tryOn(true);
}

void ItemExample::step(int direction) {
    // A finished cycle leaves type_ one past the last type, where partIds_ has no entry.
    if (type_ == partTypes.size() || partIds_[type_].empty()) return;
    const int last = static_cast<int>(partIds_[type_].size()) - 1;
    // The ends hold instead of wrapping: with 5 parts, a step forward from part 4 tries part 4
    // again.
    choose(std::clamp(static_cast<int>(part_) + direction, 0, last), type_);
}

Story ItemExample::tryOn(bool permanent) {
    // Copies, because the cursor may have moved on by the time the texts below are set.
    const std::string type = partTypes[type_], part = partIds_[type_][part_];
    const size_t errorsBefore = errors_.size();
    const Race race =
        any(SkinUtils::setSkinPart(character(targetId_), type, part, {.permanent = permanent}), realDelay(1.5));
    await(race);
    setText("textDisplay.tfType", type);
    setText("textDisplay.tfPart", part);
    if (race.winner() != 0) collectError(fmt::format("Timed Out on {} of type: {}", part, type));
    // An error has already put its own text in this field, so only an unchanged count may
    // overwrite it.
    if (errors_.size() == errorsBefore) setText("textDisplay.tfError", "No Error");
}

// --- The cycle through all parts

void ItemExample::startCycle() {
    stopCycle();
    if (type_ < partTypes.size()) cycle_ = cycle();
}

void ItemExample::checkAll() {
    errors_.clear();
    type_ = part_ = 0;
    pause_ = 0;
    startCycle();
}

Story ItemExample::cycle() {
    // The cursor itself is the loop variable, so a cycle starts at the current part, and one that
    // was stopped can go on from there.
    for (; type_ < partTypes.size(); ++type_, part_ = 0)
        for (; part_ < partIds_[type_].size(); ++part_) {
            await(tryOn(false));
            if (pause_ > 0) await(realDelay(pause_));
        }
    trace("Batch Complete: ");
    printErrors();
}

// --- Errors

void ItemExample::collectError(const std::string& error) {
    errors_.push_back(error);
    setText("textDisplay.tfError", error);
}

void ItemExample::printErrors() {
    trace("Part Errors:\n");
    if (errors_.empty()) trace("No Part Errors Found.");
    for (const std::string& error : errors_) warning("{}", error);
}

Done ItemExample::realDelay(double seconds) {
    const Done done;
    after(seconds, done.finisher());
    return done;
}

} // namespace game::examples
