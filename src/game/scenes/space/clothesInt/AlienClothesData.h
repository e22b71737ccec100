#pragma once
#include "game/activity/hungryshark/letterData/LetterData.h"
#include "platform/base/Object.h"
#include "platform/display/Container.h"

#include <string>
#include <vector>

namespace game::space {

// An alien who wants to be dressed, with the list on which it says how many pieces of each word it still wants.
class AlienClothesData : public Object {
public:
    // The art has a text field for each word, which holds the number, and a mark "ok1", "ok2" … that puts the piece on.
    AlienClothesData(Container* clip, std::vector<std::string> clothes, bool done = false);

    Ref<Container> clip;
    std::vector<std::string> clothes;
    std::vector<Ref<LetterData>> data; // What the list says at first, word by word. It is empty once all is done.

    void showWanted(const std::string& word, int count);
    [[nodiscard]] bool isDressed() const;
    void reset();

private:
    void mark(size_t index, bool done) const;
};

} // namespace game::space
