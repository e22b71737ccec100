#pragma once
#include "game/activity/Activity.h"
#include "game/activity/matchcard/MemoryTable.h"

namespace game {

// Match Card, a memory game: each word lies on the table twice, as a picture and in writing.
class Matchcard : public Activity {
public:
    static constexpr char kind[] = "matchcard";
    explicit Matchcard(Container* container = nullptr, const std::string& lessonPrefix = "",
                       const std::string& lessonSuffix = "");

    static constexpr size_t NUM_CARDS = 12;
    const MemoryTable& table() const { return table_; } // Its card 0 is the clip "card1".

private:
    void setupActivity() override;
    Story startActivity() override;
    void layOut();
    void deal();
    void cardClicked(Entity& card, size_t index);
    Story settle(MemoryTable::Try attempt);
    Done sendOff(const Thing& card);

    MemoryTable table_;
    std::vector<Thing> cards_;
    std::vector<PictionaryData> pairs_; // The pair of each card.
};

} // namespace game
