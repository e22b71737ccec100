#pragma once

// The names of analytics events that several places report.
namespace game::TrackingEvents {

inline constexpr char GOT_ITEM[] = "GotItem", COMPLETE_EVENT[] = "CompleteEvent", SCENE_LOADED[] = "SceneLoaded";

} // namespace game::TrackingEvents
