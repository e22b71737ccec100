/*
 * Drives a window with synthetic SDL events and checks what the stage and its listeners make of
 * them. The helpers only put events on SDL's queue; the stage hears of them in takeInput(), so the
 * checks follow such a call. The long case is one continuous story: sizes and pressed state carry
 * over from step to step, so reordering the steps changes their results.
 */
#include "platform/input/Window.h"
#include "platform/input/device.h"

#include <SDL.h>
#include <doctest/doctest.h>

using namespace platform;

namespace {
struct Player : Object {
    int presses = 0, away = 0, back = 0, resized = 0;
    Point place;
    uint32_t key = 0;
    void press(const InputEvent& event) { ++presses, place = event.position; }
    void type(const InputEvent& event) { key = event.key; }
    void leave() { ++away; }
    void comeBack() { ++back; }
    void resize() { ++resized; }
};

void happens(SDL_Event event) { SDL_PushEvent(&event); }
// Window 1 is the test's own, the same id with which it is resized below.
void happens(SDL_WindowEventID kind) {
    SDL_Event event{};
    event.window = {.type = SDL_WINDOWEVENT, .windowID = 1, .event = uint8_t(kind)};
    happens(event);
}
void button(uint32_t kind, int x, int y) {
    SDL_Event event{};
    event.button = {.type = kind, .button = SDL_BUTTON_LEFT, .x = x, .y = y};
    happens(event);
}
} // namespace

TEST_CASE("a window feeds the stage: letterboxed coordinates, keys, hiding and showing") {
    // Has to be set before SDL starts its video, so that the test needs no display.
    setenv("SDL_VIDEODRIVER", "dummy", 1);
    Turn turn;
    auto stage = make<Stage>(960, 640);
    auto player = make<Player>();
    Player* self = player;
    auto* ground = stage->add(make<Container>());
    ground->drawing().beginFill(0x336699).rectangle(0, 0, 960, 640).endFill();
    ground->input(InputKind::Down).add(self, &Player::press);
    ground->input(InputKind::KeyDown).add(self, &Player::type);
    stage->deactivated.add(self, &Player::leave);
    stage->activated.add(self, &Player::comeBack);
    stage->resized.add(self, &Player::resize);
    Window window(*stage, "Test");
    REQUIRE(window.open());

    SDL_SetWindowSize(SDL_GetWindowFromID(1), 1200, 640); // bars of 120 on both sides
    window.takeInput();
    CHECK(player->resized == 1);
    CHECK(stage->windowSize == Point{1200, 640});
    // Stage and window are equally high, so the scale stays 1 and only the bar is taken off: 600 -
    // 120 = 480.
    button(SDL_MOUSEBUTTONDOWN, 120 + 480, 320);
    window.takeInput();
    CHECK(player->place == Point{480, 320});
    CHECK(stage->pressed());

    stage->systemPointer.show(false); // The game draws its own, which can't be seen over the bars.
    // At 60 the pointer is over the left bar, which ends at 120, so the system pointer must show
    // in spite of show(false).
    for (const int x : {60, 600}) {
        happens(SDL_Event{.motion = {.type = SDL_MOUSEMOTION, .x = x, .y = 320}});
        window.takeInput();
        CHECK(SDL_ShowCursor(SDL_QUERY) == (x == 60 ? SDL_ENABLE : SDL_DISABLE));
    }

    // Stage and window are now equally wide and the bars vanish, so window x 120 is stage x 120.
    stage->setSize(1200, 640); // the game has found out how large it can be
    window.takeInput();
    button(SDL_MOUSEBUTTONDOWN, 120, 320);
    window.takeInput();
    CHECK(player->place == Point{120, 320});

    happens(SDL_WINDOWEVENT_MINIMIZED); // the press ends with it
    // Minimizing and hiding both arrive, yet the stage is deactivated once.
    happens(SDL_WINDOWEVENT_HIDDEN);
    window.takeInput();
    CHECK_FALSE(stage->pressed());
    CHECK(player->away == 1);
    happens(SDL_WINDOWEVENT_RESTORED);
    happens(SDL_WINDOWEVENT_FOCUS_LOST); // neither
    window.takeInput();
    CHECK(player->back == 1);
    CHECK(player->away == 1);

    // SDLK_q is the code of the small letter; the stage gets the capital.
    SDL_Event key{};
    key.key = {.type = SDL_KEYDOWN, .keysym = {.sym = SDLK_q}};
    happens(key);
    window.takeInput();
    CHECK(player->key == 'Q');

    window.paint();
    CHECK(window.picture().width == 1200);
    CHECK(window.picture().row(300)[500] == 0xFF336699);
    happens(SDL_Event{.type = SDL_QUIT});
    window.takeInput();
    CHECK_FALSE(window.open());
}

TEST_CASE("only http and https URLs are opened") {
    setenv("PATH", "/nowhere", 1); // no browser is started
    for (const char* address : {"file:///etc/passwd", "--help", "", "javascript:alert(1)", "https://a b", "http:/x"})
        CHECK_FALSE(openInBrowser(address));
    CHECK(memoryUse().own > 1'000'000);
}
