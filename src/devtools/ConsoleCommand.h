/*
 * Gives the console's command words one constant each, so that code compares a typed word with a
 * name the compiler checks and not with a repeated literal.
 */
#pragma once
#include <string_view>

// The words that the console knows. What they do stands in CommandTable.h, how they are used in `help`.
namespace devtools::ConsoleCommand {

// Comparing string views is exact, so `loadscene` doesn't equal LOAD_SCENE. The views point at
// literals, which last as long as the program, and being constexpr they need no definition in a
// source file, however many files include them.
constexpr std::string_view HELP = "help", HIDE = "hide", FPS = "fps", CLEAR_HISTORY = "clearHistory",
                           UNRECOGNIZED_COMMAND = "Unrecognized", SHELL = "shell", SHELL_GET = "shellGet",
                           SCENE = "scene", LOAD_SCENE = "loadScene", LOAD_POPUP = "loadPopup",
                           SAVE_SCENE = "saveScene", SHOW_ALL_SCENES = "showAllScenes",
                           COMPLETE_EVENT = "completeEvent", TRIGGER_EVENT = "triggerEvent",
                           REMOVE_EVENT = "removeEvent", SHOW_EVENTS = "showEvents", SHOW_ALL_EVENTS = "showAllEvents",
                           CLEAR_EVENTS = "clearEvents", GET_ITEM = "getItem", REMOVE_ITEM = "removeItem",
                           SHOW_ITEMS = "showItems", SHOW_ALL_ITEMS = "showAllItems", CLEAR_ITEMS = "clearItems",
                           CLEAR_PROFILE = "clearProfile", SHOW_PROFILE_LOOKS = "showProfileLooks",
                           SET_PART = "setPart", SET_LANGUAGE = "setLanguage", SET_GUEST = "setGuest",
                           SET_QUALITY_LEVEL = "setQualityLevel", SHOW_PATH = "showPath",
                           SHOW_ENTITY_COUNT = "showEntityCount", FREE_CAMERA = "freeCamera", NO_CLIP = "noClip",
                           SHOW_MOBILE_ADS = "showMobileAds", SHARE_SCENE = "shareScene", ANT_FARM = "antFarm";

} // namespace devtools::ConsoleCommand
