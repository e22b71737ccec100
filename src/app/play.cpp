/*
 * Starts the game in a window for a player, or runs the sessions of a script against it. Each way
 * first claims the folders and the lock on the storage, then creates the stage, and then the game
 * on that stage. A script plays either in real time through a window or stepped without one, and
 * in both cases a text describing the failure, empty on success, becomes the exit code. Sessions
 * of one script share nothing but the storage folder, so all but the last run in forked children.
 */
#include "app/play.h"

#include "app/MobileApp.h"
#include "app/Options.h"
#include "app/icon.h"
#include "devtools/script/RealTimeDriver.h"
#include "devtools/script/Script.h"
#include "platform/base/Clock.h"
#include "platform/base/Loop.h"
#include "platform/base/random.h"
#include "platform/display/Clip.h"
#include "platform/files/files.h"
#include "platform/files/places.h"
#include "platform/input/Window.h"
#include "platform/input/device.h"
#include "platform/text/fonts.h"

#include <csignal>
#include <cstring>
#include <filesystem>
#include <sys/prctl.h>
#include <sys/wait.h>
#include <unistd.h>

namespace app {

namespace {

// Using servers implies the mouse even without the desktop option. The folder check, the window,
// the edition and the script settings all rely on this one answer.
Pointer::Device deviceOf(const Options& options) {
    return options.desktop || options.usesServers() ? Pointer::Mouse : Pointer::Touch;
}

// Sets the content folder before looking for fonts or "app:/" files, and the storage folder before
// locking it. On false the reason has been printed and the caller must not start the game.
bool claimFolders(const Options& options) {
    if (!options.content.empty()) setContentFolder(options.content);
    const std::string fonts = contentFolder() + "/fonts";
    std::error_code ignored;
    // Without its content the game still tells what is missing.
    setFontFolder(std::filesystem::exists(fonts, ignored) ? fonts : systemFontFolder);
    if (!options.storage.empty()) setUserFolder(options.storage);
    // Detects a packed copy by its zip file being there while the unpacked scene file is not. Only
    // the mouse editions are refused, so touch play goes on with the zips.
    if (deviceOf(options) == Pointer::Mouse && fileExists("app:/start.misc.zip") &&
        !fileExists("app:/data/scenes/start/island.xml")) {
        fmt::print(stderr, "This copy of the game is packed for phones and tablets. Start it without --desktop, "
                           "--browser and --base-steps.\n");
        return false;
    }
    if (lockUserFolder()) return true;
    fmt::print(stderr, "The game is already running with the storage folder {}\n", userFolder());
    return false;
}

// Returns null, after logging the reason, if there is no display.
std::unique_ptr<Window> openWindow(Stage& stage, const Options& options) {
    prefaultHeap();
    stage.fullScreen = options.fullScreen;
    auto window = std::make_unique<Window>(stage, "Six Islands", deviceOf(options));
    window->setIcon(drawIcon());
    return window->open() ? std::move(window) : nullptr;
}

// The browser option wins over the desktop one. Options that use servers but do not ask for the
// browser give the desktop edition, since deviceOf answers Mouse for them.
Ref<MobileApp> createGame(Stage* stage, const Options& options) {
    const Edition edition = options.browser                       ? Edition::Browser
                            : deviceOf(options) == Pointer::Mouse ? Edition::Desktop
                                                                  : Edition::Touch;
    return make<MobileApp>(stage, edition, options.baseSteps);
}

int playLines(const ScriptFile::Session& lines, Shell* shell, FrameDriver& driver, const Options& options) {
    const ScriptSettings settings{
        .path = options.script, .pictureFolder = options.pictures, .device = deviceOf(options), .seed = options.seed};
    const std::string failure = make<Script>(shell, driver, settings)->play(lines);
    std::fputs(failure.c_str(), stderr);
    return failure.empty() ? EXIT_SUCCESS : EXIT_FAILURE;
}

int playInRealTime(const ScriptFile::Session& lines, const Options& options) {
    // The order of these locals matters: they are destroyed in reverse, so the driver goes before
    // the game and window it works with, and the stage goes last.
    const auto stage = make<Stage>(options.size.x, options.size.y);
    const std::unique_ptr<Window> window = openWindow(*stage, options);
    if (!window) return EXIT_FAILURE;
    const Ref<MobileApp> game = createGame(stage, options);
    RealTimeDriver driver(*window, game->shell()->shellApi);
    const int result = playLines(lines, game->shell(), driver, options);
    // The report is printed for a failed script too.
    std::fputs(driver.report().c_str(), stdout);
    return result;
}

int playStepped(const ScriptFile::Session& lines, size_t session, const Options& options) {
    constexpr int64_t firstDate = 1'735'732'800'000, day = 86'400'000; // Noon on 1 January 2025.
    // Both variables must be set before the stage and the game exist, so that SDL finds them when
    // it starts. They replace values already in the environment.
    setenv("SDL_AUDIODRIVER", "dummy", true);
    setenv("SDL_NO_SIGNAL_HANDLERS", "1", true); // Without a window nothing would read SDL's quit event.
    SteppedDriver driver;
    // Each session starts a day after the one before, whatever the real date: session 0 on 1
    // January at noon UTC, session 2 on 3 January.
    Clock::setDate(firstDate + static_cast<int64_t>(session) * day);
    const auto stage = make<Stage>(options.size.x, options.size.y);
    // The game is a temporary that lives until the end of this statement, and so throughout
    // playLines. Splitting the line without keeping the reference would destroy it too early.
    return playLines(lines, createGame(stage, options)->shell(), driver, options);
}

int playSession(const ScriptFile& script, size_t session, const Options& options) {
    if (!claimFolders(options)) return EXIT_FAILURE;
    // Sessions get different but repeatable random numbers: with seed 7, session 0 uses 7 and
    // session 1 uses 8.
    seedRandom(options.seed + session);
    const ScriptFile::Session& lines = script.sessions[session];
    return options.realTime ? playInRealTime(lines, options) : playStepped(lines, session, options);
}

// A process of its own guarantees that nothing but the storage survives a restart.
int playSessionInChild(const ScriptFile& script, size_t session, const Options& options) {
    const pid_t child = fork();
    if (child == 0) {
        // Has the kernel kill the child when its parent dies, so an interrupted script leaves no
        // session running on its own.
        prctl(PR_SET_PDEATHSIG, SIGKILL);
        // The child must never return into the loop of playScript, or it would go on to play the
        // later sessions as well.
        std::exit(playSession(script, session, options));
    }
    int status = 0;
    // A failed fork or wait, a normal exit and a death by signal are told apart here. Only a
    // normal exit passes on the child's own code; the others print a message and count as failure.
    if (child < 0 || waitpid(child, &status, 0) < 0) std::perror("Cannot start the game");
    else if (WIFEXITED(status)) return WEXITSTATUS(status);
    else fmt::print(stderr, "{}: FAILED: {}\n", script.path, strsignal(WTERMSIG(status)));
    return EXIT_FAILURE;
}

} // namespace

int playInWindow(const Options& options) {
    if (!claimFolders(options)) return EXIT_FAILURE;
    const auto stage = make<Stage>(options.size.x, options.size.y);
    const std::unique_ptr<Window> window = openWindow(*stage, options);
    if (!window) return EXIT_FAILURE;
    const Ref<MobileApp> game = createGame(stage, options);
    game->shell()->construct();
    // One turn is one frame: input is taken first so that the same frame's logic sees it, painting
    // follows the logic and the clips, and the wait ends the turn. Closing the window ends the
    // loop.
    while (window->open()) {
        window->takeInput();
        Loop::pass();
        Clip::playAll();
        window->paint();
        window->wait();
    }
    return EXIT_SUCCESS;
}

// Takes the options by value because it fills in the picture and storage folders for the sessions.
// The script must have at least one session, as the index of the last one is the size minus 1.
int playScript(const ScriptFile& script, Options options) {
    namespace fs = std::filesystem;
    // Without a given folder, pictures go beside the executable, not into the current directory.
    if (options.pictures.empty()) options.pictures = fs::read_symlink("/proc/self/exe").parent_path() / "pictures";
    const bool temporary = options.storage.empty();
    if (temporary) {
        options.storage = fs::temp_directory_path() / "islands-script-XXXXXX";
        // mkdtemp overwrites the six X's in place, so options.storage then holds the real name
        // that the sessions and the clean-up use.
        if (!mkdtemp(options.storage.data())) {
            std::perror("Cannot create a temporary storage");
            return EXIT_FAILURE;
        }
    }

    int result = EXIT_SUCCESS;
    const size_t last = script.sessions.size() - 1;
    // With three sessions, 0 and 1 run in children and 2 runs in this process. The first failure
    // ends the loop, and its code becomes the result.
    for (size_t session = 0; session <= last && result == EXIT_SUCCESS; ++session)
        result = (session < last ? playSessionInChild : playSession)(script, session, options);

    std::error_code ignored;
    // Deletes only a folder created above. A storage folder named in the options is kept.
    if (temporary) fs::remove_all(options.storage, ignored);
    return result;
}

} // namespace app
