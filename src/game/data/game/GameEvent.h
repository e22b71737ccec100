#pragma once

// Event names that the game itself interprets.
namespace game::GameEvent {

inline constexpr char DEFAULT[] = "default"; // The state before any event.
inline constexpr char STARTED[] = "started";

// Prefixes for an item's id.
inline constexpr char GET_ITEM[] = "getItem_"; // Being gained; never stored.
inline constexpr char GOT_ITEM[] = "gotItem_"; // Was gained at some time.
inline constexpr char HAS_ITEM[] = "hasItem_"; // Is held now.

} // namespace game::GameEvent
