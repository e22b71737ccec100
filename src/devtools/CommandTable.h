#pragma once
// What a developer can tell the running game, in the console or from a script.
//
//     commands.run({"loadScene", "StandaloneMotion", "examples"})
//
// A command that can't do its work answers with the reason.

#include "devtools/devtoolsNamespace.h"
#include "platform/base/Done.h"

#include <string>
#include <vector>

namespace engine {
class ShellApi;
}
namespace game {
class GameScene;
class Scene;
} // namespace game
namespace vessa {
class Entity;
}
namespace devtools {

struct Answer {
    std::string text = {};       // "": the console goes on showing what it shows
    bool known = true;           // there is such a command
    bool failed = false;         // the text says what is wrong
    Done over = Done::already(); // what the command began
};

class CommandTable : public Object {
public:
    using Words = std::vector<std::string>; // the command and what follows it
    explicit CommandTable(ShellApi*);
    Answer run(const Words&);

private:
    using Command = Answer (CommandTable::*)(const Words&);
    static Command named(std::string_view word);

    Answer help(const Words&);
    Answer accept(const Words&); // others do the work, once they hear of it
    Answer unrecognized(const Words&);
    Answer clearHistory(const Words&);

    Answer shell(const Words&);
    Answer shellNamed(const Words&); // the command itself names the operation
    Answer shellGet(const Words&);
    Answer scene(const Words&);

    Answer loadScene(const Words&);
    Answer loadPopup(const Words&);
    Answer loadAd(const std::string& popup);
    Answer saveScene(const Words&);
    Answer shareScene(const Words&);
    Answer antFarm(const Words&);
    Answer showAllScenes(const Words&);

    Answer showEvents(const Words&);
    Answer showAllEvents(const Words&);
    Answer clearEvents(const Words&);
    Answer showItems(const Words&);
    Answer showAllItems(const Words&);
    Answer clearItems(const Words&);

    Answer clearProfile(const Words&);
    Answer showProfileLooks(const Words&);
    Answer setPart(const Words&);
    Answer setLanguage(const Words&);
    Answer setGuest(const Words&);

    Answer setQualityLevel(const Words&);
    Answer showPath(const Words&);
    Answer showEntityCount(const Words&);
    Answer freeCamera(const Words&);
    Answer noClip(const Words&);
    void toggleFreeCamera(const Words&, bool movePlayer);

    Answer list(std::string_view heading, const Words& entries, std::string_view none) const;
    const Ref<Scene>& currentScene() const; // These throw if there is none, and run() answers with the reason.
    const Ref<Entity>& player() const;
    Ref<GameScene> prepareMultiplayer(); // Registers the manager if need be, and returns the scene to share.

    ShellApi* shellApi_; // lives as long as the program
};

} // namespace devtools
