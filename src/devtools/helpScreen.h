#pragma once
#include <string_view>

namespace devtools {

// What `help` answers.
constexpr std::string_view helpScreen = R"(*** Console Commands ***

 Enter a command with parameters seperated by spaces.  Use up/down arrows or buttons to cycle through the command history.
 Examples : 
 		shell getItem box1
 		loadScene StandaloneMotion examples

 'help'  : Brings up this help screen.
 'hide'  : Hides the console.
 'completeEvent EVENT [ISLAND]'  : Complete an event, optionally specify an island.
 'triggerEvent EVENT [SAVE] [ISLAND]'  : Trigger an event, optionally save it as completed and optionally specify an island.
 'removeEvent EVENT [ISLAND]'  : Remove an event, optionally specify an island.
 'getItem ITEM [ISLAND/STORE]'  : Get an item, optionally specify an island or store.
 'removeItem [ITEM ISLAND/STORED]'  : Remove an item, optionally specify an island or store.
 'fps'  : Opens/closes the performance monitor.
 'setPart TYPE ID '  : Assign part to player (ex. setPart hair 2). Valid types: skinColor,hairColor,eyeState,eyes,marks,mouth,facial,hair,pants,shirt,overpants,overshirt,item,pack
 'showItems'  : Show the items currently in the inventory.
 'showEvents'  : Show all completed events.
 'showAllItems'  : Show all obtainable items in this island.
 'showAllEvents'  : Show all events that can be completed and saved to the server on this island.
 'showAllScenes'  : Show all scenes that can be loaded on this island.
 'loadScene SCENE [ISLAND]'  : Loads into a scene's default location, island optional. Can also use full path (ex : game.scenes.examples.standaloneMotion.StandaloneMotion)
 'loadPopup POPUP'  : Loads a popup. Must use the full path (ex : game.scenes.examples.basicPopup.ExamplePopup).
       If the POPUP is in the current scene package, then you can use just the popup name (ex : 'loadPopup ExamplePopup').
 'saveScene : Forces a save of the current scene.
 'shareScene [debug/silent]'  : Shares the current scene through the room server.  With 'debug', marks the positions that it reports; with 'silent', sends it no updates.
 'antFarm'  : Makes this client a load-test bot of the room server, if its test mode is on.
 'clearHistory'  : Clear the history of commands from memory.
 'clearItems [island]'  : Clear the list of collected items from the active profile.  Leaving out the island param clears from all islands.
 'clearEvents [island]'  : Clear the list of completed events from the active profile.  Leaving out the island param clears from all islands.
 'shell METHOD'  : Call any public ShellApi methods.  Seperate 'shell' and the method with a space.
 'showPath'  : Toggles debugging for navigation, displaying path points and when they have been reached.  When toggled off the path display is lost
 'showEntityCount'  : Toggles display of total entities in Vessa.
 'setQualityLevel [level]'  : A number between 0 - 100 which determines graphics quality.
 'noClip [rate]'  :  Toggles free camera movement and player positioning.  Optionally specify a movement rate, default is .1
 'freeCamera [rate]'  :  Toggles free camera movement.  Optionally specify a movement rate, default is .1
 'showProfileLooks' : Shows a list of logins, avatar names, and PlayerLooks for all ProfileDatas. Useful for debugging invalid looks.
 'setGuest' : Toggles the guest status of the current player.)";

} // namespace devtools
