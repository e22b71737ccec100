/*
 * Reads a list of commands from a file and plays them one after another against the running shell.
 * The constructor loads the lines and subscribes to the shell, whose completion starts play().
 * Each line goes to run(), which picks a command of its own or asks otherCommands, and returns a
 * Done that play() awaits before the next line. Faults from the file, the shell, the file manager
 * and the commands meet in one flag, which ends the loop.
 */
#include "devtools/Script.h"

#include "app/AppConfig.h"
#include "engine/managers/FileManager.h"
#include "platform/base/Loop.h"
#include "platform/base/trace.h"
#include "platform/paint/png.h"

#include <fstream>
#include <sstream>

namespace devtools {

// The count of failed turns is noted here, so failed() reacts only to errors that come after the
// script was made.
Script::Script(const std::string& file, Shell* shell)
    : shell_(shell), pointer_(*shell->stage, Pointer::Touch), keys_(*shell->stage), errorsBefore_(failedTurns()) {
    std::ifstream stream(file);
    fault_ = !stream;
    if (fault_) trace("Script {} can't be read", file);
    for (std::string line; std::getline(stream, line);) lines_.push_back(line);
    shell->stepFailed.add(this, &Script::fault);
    shell->shellApi->managerAdded.add(this, &Script::watchFiles);
    shell->complete.add(this, &Script::play);
}

bool Script::failed() const { return fault_ || failedTurns() > errorsBefore_; }

// Runs at each added manager, because the file manager may not exist yet when the script is made;
// until it does, nothing is subscribed.
void Script::watchFiles() {
    if (const auto files = shell_->shellApi->fileManager()) files->ioError.add(this, &Script::fault);
}

// A fault is noticed between lines: the command under way is awaited first. played_ is also set
// after a fault, so ask failed() for the outcome.
Story Script::play() {
    for (size_t i = 0; i < lines_.size() && !failed(); ++i) {
        trace("> {}", lines_[i]);
        await(run(lines_[i]));
    }
    played_ = true;
}

Done Script::run(const std::string& line) {
    std::istringstream words(line);
    std::string command;
    // A blank line or a comment is over at once and is no fault.
    if (!(words >> command) || command.starts_with('#')) return Done::already();
    using Play = Done (Script::*)(std::istream&);
    for (const auto& [name, play] : {std::pair<const char*, Play>{"wait", &Script::wait},
                                     {"tap", &Script::tap},
                                     {"key", &Script::key},
                                     {"picture", &Script::picture}}) {
        if (command != name) continue;
        const Done done = (this->*play)(words);
        // The commands report missing or malformed arguments by leaving the stream failed. It is
        // checked after the call, so a command has already begun by then.
        if (words.fail()) {
            trace("Script :: '{}' is not understood", line);
            fault();
        }
        return done;
    }
    // With no listener, or none that sets known, the line counts as a fault.
    Done over = Done::already();
    bool known = false;
    otherCommands(line, over, known);
    if (!known) fault();
    return over;
}

// --- the commands

Done Script::wait(std::istream& words) {
    double seconds = 0;
    words >> seconds;
    Done over;
    after(seconds, over.finisher());
    return over;
}

Done Script::tap(std::istream& words) {
    Point place;
    words >> place.x >> place.y;
    double seconds = 0.1; // some frames, as fingers do
    // Reading the last number of `tap 300 200` reaches the end of the line, so 0.1 stays. In `tap
    // 300 200 3` a space follows the 200, and the 3 is read.
    if (!words.eof()) words >> seconds;
    // The script gives units of the viewport: with a scale of 2, 300 200 is pressed at 600 400.
    pointer_.press(place * shell_->shellApi->viewportScale);
    Done over;
    const auto release = [this](const Done& over) {
        pointer_.release();
        over.finish();
    };
    after(seconds, {this, release, over});
    return over;
}

Done Script::key(std::istream& words) {
    std::string name;
    words >> name;
    uint32_t code = 0;
    for (const auto& [known, its] : {std::pair<const char*, uint32_t>{"Enter", Key::Enter},
                                     {"Escape", Key::Escape},
                                     {"Space", Key::Space},
                                     {"Tab", Key::Tab},
                                     {"Backspace", Key::Backspace},
                                     {"Left", Key::Left},
                                     {"Right", Key::Right},
                                     {"Up", Key::Up},
                                     {"Down", Key::Down},
                                     {"`", Key::GraveAccent}})
        if (name == known) code = its;
    // A single character that isn't in the table, so digits count too, and the grave accent
    // doesn't. For `key a` the code is that of 'A', 65, while type() gets the "a" as written.
    const bool letter = name.size() == 1 && !code;
    if (letter) code = static_cast<uint32_t>(std::toupper(name[0]));
    if (!code) {
        // An unknown or missing name is passed to run() as a failed read, which makes it a fault.
        words.setstate(std::ios::failbit);
        return Done::already();
    }
    keys_.press(code);
    if (letter) keys_.type(name);
    Done over;
    const auto release = [this](uint32_t code, const Done& over) {
        keys_.release(code);
        over.finish();
    };
    after(0.1, {this, release, code, over});
    return over;
}

Done Script::picture(std::istream& words) {
    std::string file;
    words >> file;
    Pixels pixels(toInt(shell_->shellApi->viewportWidth), toInt(shell_->shellApi->viewportHeight));
    shell_->stage->paint(pixels);
    if (!writePng(file, pixels)) fault();
    return Done::already();
}

} // namespace devtools
