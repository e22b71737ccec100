#pragma once

// Events with a meaning of their own.
namespace game::GameEvent {

inline constexpr char DEFAULT[] = "default"; // how things are before anything has happened
inline constexpr char STARTED[] = "started";

// Before an item's id.
inline constexpr char GET_ITEM[] = "getItem_"; // it is being gained; never stored
inline constexpr char GOT_ITEM[] = "gotItem_"; // it was gained once
inline constexpr char HAS_ITEM[] = "hasItem_"; // it is held

} // namespace game::GameEvent
