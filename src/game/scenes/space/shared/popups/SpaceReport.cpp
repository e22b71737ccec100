/*
 * Works in two ways, depending on the text that it was opened with. A known topic shows its page
 * without buttons for two seconds and then closes; otherwise the buttons leaf through the reports
 * given so far.
 */
#include "game/scenes/space/shared/popups/SpaceReport.h"

#include "platform/display/TextField.h"

#include <algorithm>

namespace game::space {

namespace {
constexpr std::string_view topics[] = {SpaceNames::NATURE,   SpaceNames::APPEARANCE, SpaceNames::ANIMALS,
                                       SpaceNames::MY_HOUSE, SpaceNames::CLOTHES,    SpaceNames::SPORTS,
                                       SpaceNames::FOOD};
} // namespace

SpaceReport::SpaceReport(std::string initialReport)
    : RoredorPopup("scenes/space/shared/spaceReport"), initialReport_(std::move(initialReport)) {}

void SpaceReport::build() {
    clip("screenStatic").play();
    const auto found = std::ranges::find(topics, initialReport_);
    if (found != std::end(topics)) {
        lastPage_ = static_cast<int>(found - topics);
        for (const char* name : {"btnL", "btnR"}) clip(name).hide();
        showNewReport(lastPage_);
        return;
    }
    const auto missing =
        std::ranges::find_if(topics, [this](std::string_view topic) { return !stored(gaveReportOn(topic)); });
    // The pages end before the first report that is missing. With three given it is number 3, so
    // the last page is 2; with none given, page 0 is shown all the same.
    lastPage_ = std::max(static_cast<int>(missing - topics) - 1, 0);
    button("btnL", &SpaceReport::turnPage, -1);
    button("btnR", &SpaceReport::turnPage, 1);
    showPage(0);
}

Story SpaceReport::showNewReport(int page) {
    showPage(page);
    await(wait(2));
    close();
}

void SpaceReport::showPage(int page) {
    // Keeps a step beyond either end on the page where it was.
    page_ = std::clamp(page, 0, lastPage_);
    field("count.txtFld")->setText(std::to_string(page_ + 1));
    clip("reports").stop(page_);
}

} // namespace game::space
