/*
 * Merges the progress that a device and the server hold for one island. of() takes it out of the
 * profile, joined() or updated() combines the two sides, and copyTo() writes the outcome back.
 * Both merges first compare restart counts, and the side with more restarts wins outright.
 * Otherwise they rely on an item's two events: "gotItem_" without the item itself means that it
 * was given away, while the absence of both means that it was never held.
 */
#include "game/proxy/IslandProgress.h"

#include "platform/data/digest.h"
#include "platform/data/json.h"

#include <algorithm>

namespace game {

namespace {

using Names = ProfileData::Names;

bool has(const Names& names, const std::string& name) { return std::ranges::find(names, name) != names.end(); }

// Skips entries that are not text and repeated names, keeping the first: ["a", 3, "a"] gives just
// "a".
Names namesIn(const Value& list) {
    Names names;
    for (const Value& name : list.list())
        if (name.kind() == Value::Kind::Text && !has(names, name.text())) names.push_back(name.text());
    return names;
}

const std::string heldItem = "hasItem_", onceHeldItem = "gotItem_"; // These begin an item's two events.

// Items are given away, so the event that says that one is held is no achievement.
bool includesEvents(const IslandProgress& later, const IslandProgress& earlier) {
    return std::ranges::all_of(earlier.events, [&](const std::string& event) {
        return event.starts_with(heldItem) || has(later.events, event);
    });
}

// Keeps an item and its "hasItem_" event together, and does nothing for an item already held, so
// neither is entered twice.
void hold(IslandProgress& player, const std::string& item) {
    if (has(player.items, item)) return;
    player.items.push_back(item);
    player.events.push_back(heldItem + item);
}

// If `here` holds "key" while `elsewhere` has "gotItem_key" but no "key", both "key" and
// "hasItem_key" go. Without "gotItem_key" elsewhere, the item stays.
void removeGivenAway(IslandProgress& here, const IslandProgress& elsewhere) {
    std::erase_if(here.items, [&](const std::string& item) {
        const bool gone = has(elsewhere.events, onceHeldItem + item) && !has(elsewhere.items, item);
        if (gone) std::erase(here.events, heldItem + item);
        return gone;
    });
}

// Adds what the player has done elsewhere. An item that was given away here does not come back.
void add(IslandProgress& here, const IslandProgress& elsewhere) {
    // Copied before the loop below brings in "gotItem_" events from elsewhere. Tested against the
    // updated list, every item first obtained elsewhere would look given away here and be left
    // out.
    const Names eventsHere = here.events;
    for (const std::string& event : elsewhere.events)
        if (!event.starts_with(heldItem) && !has(here.events, event)) here.events.push_back(event);
    for (const std::string& item : elsewhere.items)
        if (!has(eventsHere, onceHeldItem + item)) hold(here, item);
    // On a conflict the value already here stays.
    for (const auto& [field, value] : elsewhere.userFields)
        if (!here.userFields.has(field)) here.userFields[field] = value;
}

Names without(Names names, const Names& others) {
    std::erase_if(names, [&](const std::string& name) { return has(others, name); });
    return names;
}

} // namespace

IslandProgress IslandProgress::of(const ProfileData& player, const std::string& island) {
    return {player.events[island], player.items[island], player.userFields[island].map()};
}

IslandProgress IslandProgress::from(const ValueMap& document) {
    return {namesIn(document["events"]), namesIn(document["items"]), document["userFields"].map()};
}

void IslandProgress::copyTo(ProfileData& player, const std::string& island) const {
    player.events[island] = events;
    player.items[island] = items;
    // Empty fields are written only over an existing entry, which clears it; otherwise no entry is
    // created.
    if (!userFields.empty() || player.userFields.has(island)) player.userFields[island] = userFields;
}

ValueMap IslandProgress::document() const {
    return {{"events", toValue(events)}, {"items", toValue(items)}, {"userFields", userFields}};
}

double IslandProgress::restarts() const {
    // A missing or non-numeric count is taken as no restarts.
    const Value& count = userFields[RESTARTS];
    return count.kind() == Value::Kind::Number ? count.number() : 0;
}

// The lists are hashed in their order, so the same events in another order give another digest.
std::string IslandProgress::digest() const { return sha1(toJson(document())); }

IslandProgress joined(const IslandProgress& device, const IslandProgress& server, bool deviceHasUnsent) {
    if (device.restarts() != server.restarts()) return device.restarts() > server.restarts() ? device : server;
    const bool serverHasAll = includesEvents(server, device);
    // When both sides include each other's events, unsent changes decide for the device, and
    // otherwise the server holds. With device events {a, b} and server events {a}, the device
    // holds either way.
    if (includesEvents(device, server) && (deviceHasUnsent || !serverHasAll)) return device;
    if (serverHasAll) return server;
    IslandProgress both = device;
    removeGivenAway(both, server);
    add(both, server);
    return both;
}

IslandProgress updated(IslandProgress server, const IslandProgress& before, const IslandProgress& device) {
    if (device.restarts() != server.restarts()) return device.restarts() > server.restarts() ? device : server;
    // Takes away only what the device lost. With before {a, b}, device {b, c} and server {a, b,
    // d}, the loss is {a} and {b, d} remains; add() below then brings in c.
    server.events = without(server.events, without(before.events, device.events));
    server.items = without(server.items, without(before.items, device.items));
    // Only fields that changed since `before` overwrite the server's. A field that the device no
    // longer has is left as the server has it.
    for (const auto& [field, value] : device.userFields)
        if (!(before.userFields[field] == value)) server.userFields[field] = value;
    const Names gained = without(device.items, before.items);
    // Only new events are passed, so an item counts as given away here if the device both got it
    // and lost it since `before`. An old "gotItem_" event proves nothing, as another device may
    // hold the item again.
    removeGivenAway(server, {without(device.events, before.events), gained, {}});
    add(server, device); // Also what it had before: a device that could not read the server has sent only its own.
    // add() passes over such an item when the server already has its "gotItem_" event, so it has
    // to be restored separately.
    for (const std::string& item : gained) // One that this device had given away has come back.
        if (has(before.events, onceHeldItem + item)) hold(server, item);
    return server;
}

bool hasUnsentProgress(const ProfileData& player, const std::string& island) {
    // onServer keeps a digest for comparison, so no copy of the server's progress is needed.
    return IslandProgress::of(player, island).digest() != player.onServer[island];
}

} // namespace game
