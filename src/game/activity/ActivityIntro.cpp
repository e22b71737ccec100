/*
 * Fills the intro popup with the title, directions and picture it was given, and closes it when
 * the start button is pressed.
 */
#include "game/activity/ActivityIntro.h"

#include "engine/util/PlatformUtils.h"
#include "game/activity/FittedText.h"
#include "platform/display/Clip.h"
#include "platform/display/TextField.h"

namespace game {

ActivityIntro::ActivityIntro(Container* container, std::string title, std::string directions, std::string kind)
    : Popup({.art = art, .darken = 0.75, .layout = CENTER_ORIGIN}, container),
      title_(std::move(title)),
      directions_(std::move(directions)),
      kind_(std::move(kind)) {
    pauseParent = false;
}

std::string ActivityIntro::forTouchScreen(std::string directions) {
    // "clicking" needs its own row, or it would read "taping".
    constexpr std::pair<std::string_view, std::string_view> words[] = {{"clicking", "tapping"}, {"click", "tap"}};
    // Each pass searches from the beginning until no match is left. This ends because neither
    // "tapping" nor "tap" contains "click".
    for (const auto& [mouse, touch] : words)
        for (size_t at; (at = directions.find(mouse)) != std::string::npos;)
            directions.replace(at, mouse.size(), touch);
    return directions;
}

void ActivityIntro::build() {
    // A desktop app keeps the mouse wording even where isMobileOS is true.
    const bool touchScreen = PlatformUtils::isMobileOS() && !PlatformUtils::isDesktopApp();
    field("title")->setText(title_);
    fitText(*field("directions"), touchScreen ? forTouchScreen(directions_) : directions_);
    // The kind doubles as the frame label, so the picture clip needs a frame of that name for each
    // game.
    content->child<Clip>("picture")->gotoAndStop(kind_);
    button("start", &ActivityIntro::start);
}

void ActivityIntro::start() {
    playClick();
    close();
}

} // namespace game
