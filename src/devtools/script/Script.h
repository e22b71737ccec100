#pragma once
// Plays the game from a text file, as a finger or a mouse would (docs/testing.md):
//
//     loadScene Map map
//     tap family
//     until popup IslandPopup
//     picture page.png
//
// Commands are ordinary blocking functions (vocabulary.h) that call frame(), wait() and until() to let the game run.

#include "app/Shell.h"
#include "devtools/script/Arguments.h"
#include "devtools/script/FrameDriver.h"
#include "devtools/script/ScriptFile.h"
#include "platform/base/trace.h"
#include "platform/input/Keys.h"
#include "platform/input/Pointer.h"

#include <functional>

namespace devtools {

struct ScriptSettings {
    std::string path;          // The script's file, for messages and the name of the failure picture.
    std::string pictureFolder; // Relative picture names are resolved against this folder.
    Pointer::Device device = Pointer::Touch;
    uint64_t seed = 1;
};

class Script : public Object {
public:
    static constexpr double defaultTimeout = 30; // In seconds of game time.

    Script(Shell* shell, FrameDriver& driver, ScriptSettings settings);
    ~Script() override;

    // Starts the shell, waits for the first scene and plays the lines. Returns an empty string on success, and
    // otherwise a report with the line, the reason, the waiting stories and the path of a picture.
    [[nodiscard]] std::string play(const ScriptFile::Session& lines);

    // --- for commands. These throw a ScriptFailure as soon as the game reports an error or a warning.
    void frame();
    void wait(double seconds);
    // Runs frames until the condition holds. On timeout it fails with the given reason.
    void until(const std::function<bool()>& condition, const std::string& reason, double timeout = defaultTimeout);
    void run(const std::string& line); // Runs another command.
    void untilSceneReady();
    std::string takePicture(const std::string& name); // Saves the viewport as a PNG file and returns its path.

    double seconds() const;  // Returns the game time.
    bool sceneReady() const; // Returns whether a scene is running, rather than loading or leaving.
    bool inputLocked() const;
    bool playerIsFree() const;                    // Returns whether both the input and the avatar obey the player.
    bool reported(const std::string& text) const; // Returns whether an allowed warning has contained the text.
    std::vector<std::string> waitingStories() const;

    const Ref<Stage> stage;
    const Ref<ShellApi> shellApi;
    const ScriptSettings settings;
    Pointer pointer;
    Keys keys;
    double pressedAt = -1;            // The game time of the latest press.
    std::function<void()> afterFrame; // If set, it is called after every frame.

private:
    static void problemReported(std::string_view text);
    void watchFiles();
    void readAllowances(const ScriptFile::Session& lines);
    void runInConsole(const std::string& line);
    void checkProblems() const;
    std::string describeScene() const;
    std::string describeFailure(const ScriptFile::Line& line, const std::string& reason);

    Ref<Shell> shell_;
    FrameDriver& driver_;
    LogSink previousSink_;
    std::vector<std::string> allowed_, tolerated_, problems_;
};

} // namespace devtools
