/*
 * Keeps track of which clothes an alien still wants, through one text field per piece and an ok
 * mark that shows when it is found.
 */
#include "game/scenes/space/clothesInt/AlienClothesData.h"

#include "game/util/TextUtils.h"
#include "platform/base/trace.h"

#include <algorithm>

namespace game::space {

AlienClothesData::AlienClothesData(Container* clip, std::vector<std::string> clothes, bool done)
    : clip(clip), clothes(std::move(clothes)) {
    // data runs parallel to clothes, so one index serves both and the mark. When done, data stays
    // empty: isDressed is then true and reset changes nothing.
    for (size_t index = 0; index < this->clothes.size(); ++index) {
        const Ref<TextField> field =
            TextUtils::refreshText(clip->child<TextField>(this->clothes[index]), "Franklin Gothic Medium");
        if (done) field->removeFromParent();
        else data.push_back(make<LetterData>(field, field->text().substr(0, 1)));
        mark(index, done);
    }
}

void AlienClothesData::showWanted(const std::string& word, int count) {
    // An unknown word gives clothes.size(), which the check catches, as it does every word when
    // data is empty.
    const size_t index = std::ranges::find(clothes, word) - clothes.begin();
    if (index >= data.size()) return warning("an alien wants no \"{}\"", word);
    data[index]->tf->setText(count > 0 ? std::to_string(count) : "");
    if (count <= 0) mark(index, true);
}

bool AlienClothesData::isDressed() const {
    return std::ranges::all_of(data, [](const Ref<LetterData>& wanted) { return wanted->tf->text().empty(); });
}

void AlienClothesData::reset() {
    for (size_t index = 0; index < data.size(); ++index) {
        data[index]->tf->setText(data[index]->letter);
        mark(index, false);
    }
}

void AlienClothesData::mark(size_t index, bool done) const {
    // The marks count from one: index 0 is "ok1".
    if (const auto piece = clip->child<DisplayObject>("ok" + std::to_string(index + 1))) piece->setVisible(done);
}

} // namespace game::space
