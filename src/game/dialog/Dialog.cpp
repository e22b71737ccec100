/*
 * Keeps what an entity can say, which entry is current, and the next request to speak. Game events
 * move `current` and may make a request; takeRequest hands requests over one at a time, and
 * lineBegan and lineEnded keep `speaking` in step with the lines under way.
 */
#include "game/dialog/Dialog.h"

#include "engine/components/Spatial.h"
#include "platform/display/Container.h"

namespace game {

// Defined here because the header only declares Spatial and Container, whose full types the
// references need.
Dialog::Dialog() = default;
Dialog::~Dialog() = default;

Ref<DialogEntry> Dialog::getDialog(std::string_view key) const {
    return allDialog ? std::as_const(allDialog->entries)[key] : nullptr;
}

void Dialog::replaceKeyword(std::string_view keyword, std::string_view replacement) {
    if (!allDialog) return;
    for (const auto& [key, entry] : allDialog->entries)
        if (auto* line = dynamic_cast<DialogData*>(entry.get()))
            if (const size_t at = line->dialog.find(keyword); at != std::string::npos)
                line->dialog.replace(at, keyword.size(), replacement);
}

void Dialog::eventTriggered(const std::string& event, bool makeCurrent, bool init, const std::string& removedEvent) {
    const Ref<DialogEntry> entry = getDialog(event);
    if (!entry) return;
    const bool triggered = entry->triggeredByEvent == event;
    const bool removal = !removedEvent.empty();

    if (makeCurrent) {
        // After a removal all stored events are announced again. They count only if the current entry has lost its
        // event.
        const bool currentRemoved = current && removal && removedEvent == current->event;
        // Suppose the current entry belongs to "b", which is removed, and "a" and "c" are
        // announced again. "a" replaces it and "b" is remembered; "c" then counts as refreshing
        // and replaces "a", so the last one wins. This must be worked out before removedEvent_ is
        // set below.
        const bool refreshing = !removedEvent_.empty() && removedEvent_ != entry->event;
        if (currentRemoved) removedEvent_ = removedEvent;
        if ((!current || !removal || currentRemoved || refreshing) && !(init && triggered)) current = entry;
        if (!removal) removedEvent_.clear();
    }
    if (!triggered || removal || init) return;
    if (makeCurrent) sayCurrent();
    else say(entry);
}

void Dialog::say(std::string_view idOrText, const Ref<Speech>& speech) {
    if (const Ref<DialogEntry> entry = getDialog(idOrText)) return say(entry, speech);
    const auto line = make<DialogData>(idOrText, DialogData::STATEMENT);
    line->showDialog = true;
    say(line, speech);
}

Ref<Speech> Dialog::sayCurrent() {
    // Repeated calls before the next update share one Speech.
    if (!sayCurrent_) sayCurrent_ = make<Speech>(Speech::NOT_AWAITED);
    return sayCurrent_;
}

std::optional<Dialog::Request> Dialog::takeRequest() {
    // `current` is read only now, so a change since sayCurrent() still counts. A waiting say()
    // stays for the next call.
    if (sayCurrent_) return Request{current, std::exchange(sayCurrent_, nullptr)};
    if (manualSay_.entry) return std::exchange(manualSay_, {});
    return std::nullopt;
}

void Dialog::lineBegan() {
    ++linesUnderWay_;
    speaking = true;
    initiated = false;
}

void Dialog::lineEnded() {
    // Of two lines under way, the first to end leaves one, so `speaking` stays true. Surplus ends
    // stop at zero.
    linesUnderWay_ = std::max(0, linesUnderWay_ - 1);
    speaking = linesUnderWay_ > 0;
}

void Dialog::destroy() {
    start.removeAll();
    complete.removeAll();
    manualSay_ = {};
    sayCurrent_ = nullptr;
}

} // namespace game
