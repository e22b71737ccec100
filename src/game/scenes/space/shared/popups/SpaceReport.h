#pragma once
#include "game/scenes/space/SpaceEvents.h"
#include "game/ui/popup/RoredorPopup.h"

namespace game::space {

// The mission log, with a page for each topic. The player leafs through the reports that he has given. Opened with a
// topic, it shows that page and closes itself.
class SpaceReport : public RoredorPopup, SpaceNames {
public:
    explicit SpaceReport(std::string initialReport = "");

private:
    void build() override;
    Story showNewReport(int page);
    void turnPage(int step) { showPage(page_ + step); }
    void showPage(int page);

    std::string initialReport_;
    int page_ = 0, lastPage_ = 0;
};

} // namespace game::space
