/*
 * Runs the SDL window: turns its events into pointer and key input, fits the stage's frame into it
 * and paces the main loop. Each pass first handles the queued input and then applies the stage's
 * settings to the window, so what the handlers changed takes effect before the next frame. The
 * stage is painted into a frame in memory, which the canvas then shows in a centred box; mouse
 * positions are mapped back through the same box.
 */
#include "platform/input/Window.h"

#include "platform/base/Error.h"
#include "platform/base/Loop.h"
#include "platform/base/owned.h"
#include "platform/base/trace.h"
#include "platform/display/TextField.h"
#include "platform/input/Canvas.h"
#include "platform/paint/pixelMath.h"

#include <SDL.h>
#include <chrono>
#include <csignal>

namespace platform {

using Time = std::chrono::steady_clock;

namespace {
// Larger windows upscale the frame, because rendering more pixels than this would drop frames.
constexpr double maxPixels = 1920 * 1200;

// Letters get the code of their capital, so the A key gives 65 with or without Shift. A result of
// 0 means that the key has no code, and takeInput drops it.
uint32_t codeOf(SDL_Keycode key) {
    if (key >= 'a' && key <= 'z') return uint32_t(key) - 'a' + 'A';
    if (key >= SDLK_F1 && key <= SDLK_F12) return uint32_t(key - SDLK_F1) + Key::F1;
    switch (key) {
    case SDLK_KP_ENTER: return Key::Enter;
    case SDLK_LEFT: return Key::Left;
    case SDLK_UP: return Key::Up;
    case SDLK_RIGHT: return Key::Right;
    case SDLK_DOWN: return Key::Down;
    case SDLK_HOME: return Key::Home;
    case SDLK_END: return Key::End;
    case SDLK_PAGEUP: return Key::PageUp;
    case SDLK_PAGEDOWN: return Key::PageDown;
    case SDLK_INSERT: return Key::Insert;
    case SDLK_DELETE: return Key::Delete;
    case SDLK_LSHIFT:
    case SDLK_RSHIFT: return Key::Shift;
    case SDLK_LCTRL:
    case SDLK_RCTRL: return Key::Control;
    case SDLK_LALT:
    case SDLK_RALT: return Key::Alternate;
    case SDLK_BACKQUOTE: return Key::GraveAccent;
    default: return key < 128 ? uint32_t(key) : 0; // Backspace, Tab, Enter, Escape, space, digits, signs
    }
}
} // namespace

// The members are destroyed in reverse order, so the cursor and the canvas go before the window.
// Keep the window first.
struct Window::System {
    Owned<SDL_Window, SDL_DestroyWindow> window;
    std::unique_ptr<Canvas> canvas;
    Owned<SDL_Cursor, SDL_FreeCursor> cursor;
    PixelBox shown;            // The frame's area in the window.
    Point stageSize;           // The stage size for which `shown` was computed.
    std::optional<Point> move; // The latest mouse move, not yet dispatched.
    Time::time_point due = Time::now();
    bool fullScreen = false;
    uint32_t pointerVersion = 0;
    size_t pointerFrame = 0;
    bool pointerShown = true;
};

Window::Window(Stage& stage, const std::string& title, Pointer::Device device)
    : stage_(&stage), pointer_(stage, device), keys_(stage), system_(std::make_unique<System>()) {
    // Input, painting and waiting use the canvas, which exists only after a successful start, so
    // check open() before calling them.
    open_ = start(title);
    if (!open_) trace("No window: {}", SDL_GetError());
}

bool Window::start(const std::string& title) {
    if (SDL_InitSubSystem(SDL_INIT_VIDEO)) return false;
    // Without a display SDL falls back to a driver that shows nothing, which is of use only if it was asked for.
    const std::string_view driver = SDL_GetCurrentVideoDriver();
    if ((driver == "offscreen" || driver == "dummy") && !SDL_GetHint(SDL_HINT_VIDEODRIVER)) {
        SDL_SetError("there is no display");
        return false;
    }
    // SDL turns SIGTERM into a quit event. A closed terminal gets the same orderly exit, except under nohup.
    if (std::signal(SIGHUP, [](int) { std::raise(SIGTERM); }) == SIG_IGN) std::signal(SIGHUP, SIG_IGN);
    SDL_Rect size{0, 0, int(stage_->width()), int(stage_->height())};
    if (stage_->fullScreen) SDL_GetDisplayBounds(0, &size); // A kiosk has no window manager to enlarge the window.
    system_->window.reset(SDL_CreateWindow(title.c_str(), SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED, size.w,
                                           size.h, SDL_WINDOW_RESIZABLE | SDL_WINDOW_ALLOW_HIGHDPI));
    if (!system_->window) return false;

    SDL_DisplayMode mode{};
    SDL_GetDesktopDisplayMode(SDL_GetWindowDisplayIndex(system_->window.get()), &mode);
    stage_->screenSize = {double(mode.w), double(mode.h)};
    // SDL returns 0 on success. If it doesn't know the density, the stage keeps the value it had.
    float dotsPerInch;
    if (!SDL_GetDisplayDPI(SDL_GetWindowDisplayIndex(system_->window.get()), &dotsPerInch, nullptr, nullptr))
        stage_->dotsPerInch = dotsPerInch;
    system_->canvas = Canvas::of(system_->window.get());
    if (!system_->canvas) return false;
    // SDL can switch text input on by itself. It stays off until a text field has the focus, which
    // syncWithStage checks on each pass.
    SDL_StopTextInput();
    SDL_FlushEvent(SDL_WINDOWEVENT); // Creating the canvas may have hidden and shown the window.
    layOut();
    return true;
}

void Window::setIcon(Pixels icon) {
    if (!system_->window) return;
    // The surface borrows the icon's pixels, so it must not outlive them. They are passed on
    // without converting their alpha, which is why the icon has to be opaque.
    const Owned<SDL_Surface, SDL_FreeSurface> surface(SDL_CreateRGBSurfaceWithFormatFrom(
        icon.data.data(), icon.width, icon.height, 32, icon.width * 4, SDL_PIXELFORMAT_ARGB8888));
    SDL_SetWindowIcon(system_->window.get(), surface.get());
}

Window::~Window() {
    // The window, canvas and cursor must be gone before the video subsystem that they depend on is
    // shut down.
    const bool started = SDL_WasInit(SDL_INIT_VIDEO);
    system_.reset();
    if (started) SDL_QuitSubSystem(SDL_INIT_VIDEO);
}

// --- size

// Letterboxes the frame in the window.
void Window::layOut() {
    const PixelBox window = system_->canvas->box();
    // The smaller ratio makes the whole stage fit. A stage of 800 x 600 in a window of 3840 x 2160
    // pixels gets a scale of 3.6, so the box is 2880 x 2160 with bars of 480 at the left and
    // right.
    const double scale = std::min(window.width() / stage_->width(), window.height() / stage_->height());
    const int width = std::max(1, int(std::lround(stage_->width() * scale)));
    const int height = std::max(1, int(std::lround(stage_->height() * scale)));
    system_->shown = PixelBox{0, 0, width, height}.moved((window.width() - width) / 2, (window.height() - height) / 2);
    // The root spreads the reduction over both sides. For a box of 2880 x 2160 it is about 0.609,
    // which gives a frame of 1752 x 1314; a box within the limit keeps its size.
    const double reduction = std::min(1.0, std::sqrt(maxPixels / (double(width) * height)));
    frame_ = RetainedFrame(std::max(1, int(width * reduction)), std::max(1, int(height * reduction)));
    // The window's size is given in the frame's pixels and includes the bars.
    stage_->windowSize = {std::floor(window.width() * reduction), std::floor(window.height() * reduction)};
    system_->stageSize = {stage_->width(), stage_->height()};
}

// Converts window units to canvas pixels, then takes off the bar and the scale. With 960 units
// over 1920 pixels and a box 1600 wide starting at 160, x = 480 becomes pixel 960 and then 400 on
// a stage 800 wide. Places over the bars give coordinates outside the stage.
Point Window::onStage(int x, int y) const {
    int width = 1;
    SDL_GetWindowSize(system_->window.get(), &width, nullptr); // Mouse events use these units.
    const double density = double(system_->canvas->box().width()) / std::max(1, width);
    const PixelBox& shown = system_->shown;
    return {(x * density - shown.left) * stage_->width() / shown.width(),
            (y * density - shown.top) * stage_->height() / shown.height()};
}

// --- input

void Window::takeInput() {
    SDL_Event event;
    while (SDL_PollEvent(&event)) {
        // Of several moves in a row only the last is dispatched, which saves a hit test and a
        // round of events for each of the others.
        if (event.type == SDL_MOUSEMOTION) {
            system_->move = onStage(event.motion.x, event.motion.y);
            continue;
        }
        // A waiting move must go out before any other event, or a press would overtake the move
        // that led up to it.
        flushMove();
        switch (event.type) {
        case SDL_QUIT: close(); break;
        case SDL_MOUSEBUTTONDOWN:
            if (event.button.button == SDL_BUTTON_LEFT) pointer_.press(onStage(event.button.x, event.button.y));
            break;
        case SDL_MOUSEBUTTONUP:
            if (event.button.button == SDL_BUTTON_LEFT) pointer_.release();
            break;
        case SDL_KEYDOWN:
            if (const uint32_t code = codeOf(event.key.keysym.sym)) keys_.press(code);
            break;
        case SDL_KEYUP:
            if (const uint32_t code = codeOf(event.key.keysym.sym)) keys_.release(code);
            break;
        case SDL_TEXTINPUT: keys_.type(event.text.text); break;
        case SDL_APP_DIDENTERBACKGROUND: setHidden(true); break;
        case SDL_APP_WILLENTERFOREGROUND: setHidden(false); break;
        case SDL_WINDOWEVENT:
            switch (event.window.event) {
            case SDL_WINDOWEVENT_SIZE_CHANGED:
                // The layout comes first, so that the listeners find the new window size on the
                // stage.
                layOut();
                runTurn([&] { stage_->resized.dispatch(); });
                break;
            case SDL_WINDOWEVENT_MINIMIZED:
            case SDL_WINDOWEVENT_HIDDEN: setHidden(true); break;
            case SDL_WINDOWEVENT_RESTORED:
            case SDL_WINDOWEVENT_SHOWN: setHidden(false); break;
            // The button may be released over another window, so the press ends here without a
            // click.
            case SDL_WINDOWEVENT_FOCUS_LOST: pointer_.cancel(); break;
            case SDL_WINDOWEVENT_LEAVE: pointer_.leave(); break;
            }
        }
    }
    flushMove();
    syncWithStage();
}

void Window::flushMove() {
    // The move is cleared before it is dispatched, so it goes out only once.
    if (system_->move) pointer_.move(*std::exchange(system_->move, {}));
}

void Window::setHidden(bool hidden) {
    // Minimizing can bring more than one event. This check keeps deactivated and activated
    // strictly alternating.
    if (hidden == hidden_) return;
    hidden_ = hidden;
    // The press ends before the listeners hear of the deactivation.
    if (hidden) pointer_.cancel();
    runTurn([&] { (hidden ? stage_->deactivated : stage_->activated).dispatch(); });
}

// --- stage settings

void Window::syncWithStage() {
    // Handlers may have resized the stage itself, which brings no window event.
    if (system_->stageSize != Point{stage_->width(), stage_->height()}) layOut();
    // The recorded state starts as false, so a stage that begins in full screen is switched on the
    // first pass.
    if (stage_->fullScreen != system_->fullScreen) {
        system_->fullScreen = stage_->fullScreen;
        SDL_SetWindowFullscreen(system_->window.get(), stage_->fullScreen ? SDL_WINDOW_FULLSCREEN_DESKTOP : 0);
    }
    if (bool(stage_->focus()) != bool(SDL_IsTextInputActive())) {
        if (stage_->focus()) SDL_StartTextInput(); // This shows the on-screen keyboard.
        else SDL_StopTextInput();
    }
    syncCursor();
}

void Window::syncCursor() {
    const SystemPointer& pointer = stage_->systemPointer;
    const SystemPointer::Cursor* look = pointer.cursor();
    // Picks the animation frame from the running time: after 1250 ms at 10 frames per second, 12
    // steps have passed, which in a cursor of 5 frames means frame 2. A cursor needs at least one
    // frame, or the remainder would divide by zero.
    const size_t frame = look ? size_t(SDL_GetTicks64() * look->frameRate / 1000) % look->frames.size() : 0;
    // Instead of a hidden cursor the stage draws its own, which can't be seen over the black bars.
    const std::optional<Point>& place = stage_->pointerPosition();
    const bool shown = pointer.shown() || !place || !Rectangle{0, 0, stage_->width(), stage_->height()}.contains(*place);
    if (std::exchange(system_->pointerShown, shown) != shown) SDL_ShowCursor(shown);
    // The SDL cursor is built anew only when the stage's cursor or its animation frame has
    // changed.
    if (pointer.version() == system_->pointerVersion && frame == system_->pointerFrame) return;
    system_->pointerVersion = pointer.version();
    system_->pointerFrame = frame;
    Owned<SDL_Cursor, SDL_FreeCursor> cursor;
    if (look) {
        Pixels picture = *look->frames[frame];
        // SDL expects colours that are not multiplied by their alpha.
        for (uint32_t& pixel : picture.data) pixel = straight(pixel);
        Owned<SDL_Surface, SDL_FreeSurface> surface(SDL_CreateRGBSurfaceWithFormatFrom(
            picture.data.data(), picture.width, picture.height, 32, picture.width * 4, SDL_PIXELFORMAT_ARGB8888));
        cursor.reset(SDL_CreateColorCursor(surface.get(), int(look->hotSpot.x), int(look->hotSpot.y)));
    }
    // The new cursor is set before the assignment below frees the old one, which SDL may be using
    // until then. Without a look, or if creation fails, the system's default appears.
    SDL_SetCursor(cursor ? cursor.get() : SDL_GetDefaultCursor());
    system_->cursor = std::move(cursor);
}

// --- frames

void Window::paint() {
    render();
    present();
}

void Window::render() {
    // Hiding the window stops only the painting; the loop keeps running.
    if (!hidden_) runTurn([&] { stage_->paint(frame_); });
}

void Window::present() {
    if (!hidden_) system_->canvas->show(frame_.pixels(), system_->shown);
}

// With vsync at the right rate, a second timer would only cause jitter.
void Window::wait() {
    const double rate = std::max(1.0, std::min(60.0, stage_->frameRate)); // NaN gives 60.
    const int display = system_->canvas->waitsFor();
    // Here present() has already waited for the display. A 60 Hz display serves a stage at 60
    // frames per second, but at 144 Hz the timer below is needed.
    if (!hidden_ && display > 0 && std::abs(display - rate) < 2) return;
    Time::time_point& due = system_->due;
    // The deadline advances from the previous one and not from the current time, so small delays
    // don't add up. At 60 frames per second a frame that took 5 ms waits only about 11.7 ms more.
    due += std::chrono::duration_cast<Time::duration>(std::chrono::duration<double>(1 / rate));
    const auto left = [&due] { return std::chrono::duration<double, std::milli>(due - Time::now()).count(); };
    constexpr double nap = 20; // In milliseconds. A hidden window sleeps in slices, so that it wakes promptly.
    while (hidden_ && left() > nap) {
        Loop::idle(nap);
        SDL_PumpEvents();
        // Any queued event ends the sleep by making the frame due now. The event stays in the
        // queue for takeInput.
        if (SDL_HasEvents(SDL_FIRSTEVENT, SDL_LASTEVENT)) due = Time::now();
    }
    if (left() > 0) Loop::idle(left());
    else due = Time::now(); // Missed frames are skipped.
}

} // namespace platform
