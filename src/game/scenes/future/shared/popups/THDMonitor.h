#pragma once
// The detector's monitor. It asks two questions about a friend, and then what the friend needs.

#include "game/activity/QuestionData.h"
#include "game/ui/popup/RoredorPopup.h"

namespace game::future {

class THDMonitor : public RoredorPopup {
public:
    explicit THDMonitor(std::string character);

    std::string selectedItem;  // What the player has chosen, right or wrong. Is empty if he has closed the monitor.
    bool awaitsAnswer = false; // The player can answer now.

private:
    void build() override;
    void closing() override;
    Story play();
    Story ask(std::string line, QuestionData question);
    void write(const std::string& question, const std::vector<std::string>& answers);
    Story offer(std::vector<std::string> items);

    std::string character_;
    std::vector<QuestionData> questions_;
    Story play_;
};

} // namespace game::future
