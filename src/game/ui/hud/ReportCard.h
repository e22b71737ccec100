#pragma once
#include "game/ui/popup/Popup.h"

namespace game {

// Shows the avatar, its name, and the gold and silver stars that it has earned on the current island.
class ReportCard : public Popup {
public:
    static constexpr int STAR_COUNT = 8;
    explicit ReportCard(Container* container = nullptr);

private:
    void build() override;
    void write(std::string_view fieldName, const std::string& font, const std::string& text);
    void addAvatar();
};

} // namespace game
