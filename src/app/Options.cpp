/*
 * Turns command-line arguments into the fields of Options. The parser walks the list once and asks
 * the two name tables where an option is stored: flags are set on the spot, while other options
 * consume the next argument as their value. The first error ends the walk and travels back as
 * text, with the options before it already applied.
 */
#include "app/Options.h"

#include <charconv>
#include <filesystem>
#include <string_view>

namespace app {

namespace {
// Accepts the text only if the whole of it is a number: "12a" stops at the "a" and fails, as does
// an empty text. The number may have been overwritten even when the result is false.
template <class T> bool parseInteger(std::string_view text, T& number) {
    const auto [end, error] = std::from_chars(text.begin(), text.end(), number);
    return error == std::errc() && end == text.end();
}

// Splits at the first "x": "1138x640" gives 1138 and 640, while "800" fails for lack of a cross
// and "800x600x2" because "600x2" is no number. Each side must lie between 1 and 16384. The size
// is stored before that range check, so only the result tells whether it is valid.
bool parseSize(std::string_view text, platform::Point& size) {
    constexpr int largest = 16384;
    const size_t cross = text.find('x');
    int width = 0, height = 0;
    if (cross == text.npos || !parseInteger(text.substr(0, cross), width)) return false;
    if (!parseInteger(text.substr(cross + 1), height)) return false;
    size = {static_cast<double>(width), static_cast<double>(height)};
    return std::min(width, height) >= 1 && std::max(width, height) <= largest;
}
} // namespace

// Returns a pointer to the field so that the parser can both recognise a flag and set it; null
// means the name isn't a flag.
bool* Options::flagNamed(const std::string& name) {
    if (name == "--help" || name == "-h") return &help;
    if (name == "--list-scenes") return &listScenes;
    if (name == "--desktop") return &desktop;
    if (name == "--browser") return &browser;
    if (name == "--base-steps") return &baseSteps;
    if (name == "--fullscreen") return &fullScreen;
    if (name == "--real-time") return &realTime;
    return nullptr;
}

std::string* Options::pathNamed(const std::string& name) {
    if (name == "--content") return &content;
    if (name == "--storage") return &storage;
    if (name == "--deployment") return &deployment;
    if (name == "--run") return &script;
    if (name == "--pictures") return &pictures;
    return nullptr;
}

// Returns an empty string on success. The name must be one that the parser has already recognised,
// because the path lookup at the end is dereferenced without a test.
std::string Options::setValue(const std::string& name, const std::string& value) {
    if (name == "--size")
        return parseSize(value, size) ? "" : "--size needs a size such as 1138x640, not \"" + value + '"';
    if (name == "--seed") return parseInteger(value, seed) ? "" : "--seed needs a whole number, not \"" + value + '"';
    // With an error code, is_directory returns false instead of throwing when the path can't be
    // examined.
    std::error_code ignored;
    if (name == "--content" && !std::filesystem::is_directory(value, ignored))
        return "there is no content folder \"" + value + '"';
    *pathNamed(name) = value;
    return "";
}

std::string Options::parse(const std::vector<std::string>& arguments) {
    for (size_t i = 0; i < arguments.size(); ++i) {
        const std::string& name = arguments[i];
        // The index advances only for options that take a value, and the next argument is taken
        // whatever it looks like: "--run --seed" makes "--seed" the script's name. If an option is
        // repeated, the last one wins.
        if (bool* flag = flagNamed(name)) *flag = true;
        else if (!pathNamed(name) && name != "--size" && name != "--seed") return "unknown option \"" + name + '"';
        else if (++i == arguments.size()) return name + " needs a value";
        else if (std::string error = setValue(name, arguments[i]); !error.empty()) return error;
    }
    return "";
}

const char* Options::usage() {
    return "Usage: islands [OPTION]...\n"
           "  --desktop       runs as a desktop program with a mouse, instead of as on a phone or tablet\n"
           "  --fullscreen    fills the screen; Alt+F4 ends the game\n"
           "  --size WxH      sets the size of the window\n"
           "  --storage DIR   keeps the players' progress there\n"
           "  --content DIR   plays another game's art, texts and sounds\n"
           "  --list-scenes   prints the names of all scenes\n"
           "  --help          prints this text\n"
           "Servers (docs/servers.md):\n"
           "  --browser       lets players sign in, and keeps their progress on the server\n"
           "  --base-steps    starts with the base list of steps, which uses the remoting gateway\n"
           "  --deployment FILE  reads the servers' settings there, instead of in ~/.config/six-islands\n"
           "Scripts (docs/testing.md):\n"
           "  --run FILE      plays a script without a window, on a stepped clock and a temporary storage\n"
           "  --seed N        seeds the random numbers; the default is 1\n"
           "  --pictures DIR  saves its pictures there, instead of in \"pictures\" beside the program\n"
           "  --real-time     plays it in a window at normal speed, and reports frame times and memory\n";
}

} // namespace app
