/*
 * Lets the player mark words with a pen and remembers which are found. build() reads the words
 * from the art and strikes those found earlier. From then on each lifted stroke goes to
 * checkWords(), which compares its two ends with the first and last letters of every word. The pen
 * sits on the shell's input entity and not on one of the popup's own, so destroy() has to take it
 * off again.
 */
#include "game/ui/popup/WordSearch.h"

#include "engine/ShellApi.h"
#include "engine/util/ColorUtil.h"
#include "game/systems/drawSystem/Draw.h"
#include "game/systems/drawSystem/DrawSystem.h"
#include "game/util/EntityUtils.h"

namespace game {

static std::string foundEvent(const WordSearchWord& word) { return "found_word_" + word.clip.name(); }

void WordSearch::build() {
    readWords();
    constexpr Color orange = 0xFF7A2F;
    constexpr double thickness = 22;
    Draw* marker = shellApi->inputEntity->add<Draw>(content.get(), orange, thickness, true);
    marker->alpha = 0.45;
    marker->penUp.add(this, &WordSearch::checkWords);
    addSystem<DrawSystem>();
    // strike() copies the marker's thickness, colour and alpha, so this runs after they are set,
    // and old lines look like new ones.
    for (const WordSearchWord& word : words)
        if (word.found) strike(word, *marker);
}

// Draws the line by which the player has found it on an earlier visit.
void WordSearch::strike(const WordSearchWord& word, const Draw& marker) {
    const Ref<Container> line = content->add(make<Container>());
    line->setPointerEnabled(false);
    const Point from = word.start.center(), to = word.end.center();
    line->drawing().lineStyle(marker.thickness, marker.color, marker.alpha).moveTo(from.x, from.y).lineTo(to.x, to.y);
}

void WordSearch::readWords() {
    const auto letter = [this](const std::string& name) {
        const Ref<DisplayObject> mark = content->getChildByName(name);
        if (!mark) return Rectangle{};
        mark->setPointerEnabled(false);
        return mark->bounds(content);
    };
    for (const Ref<DisplayObject>& child : content->children()) {
        const std::string name = child->name();
        if (!name.starts_with('w')) continue;
        words.push_back({clip(name), letter('s' + name), letter('e' + name)});
        // Hiding comes first, because showFound() on the next line shows a stored word again.
        if (foundWord_ == FoundWord::Appears) words.back().clip.hide();
        if (stored(foundEvent(words.back()))) showFound(words.back());
    }
}

// A line that joins the ends of no word is taken back.
void WordSearch::checkWords() {
    const Ref<Draw> pen = shellApi->inputEntity->get<Draw>();
    const Point from = pen->origin().value_or(Point{}), to = content->pointer();
    bool hit = false;
    // The loop goes on after a hit, so one stroke can find several words. A word that was found
    // before counts as a hit too, and its new line stays.
    for (WordSearchWord& word : words) {
        const bool joined = (word.start.contains(from) && word.end.contains(to)) ||
                            (word.start.contains(to) && word.end.contains(from));
        if (joined) find(word);
        hit |= joined;
    }
    if (std::ranges::all_of(words, &WordSearchWord::found)) {
        complete = true;
        close();
    } else if (!hit) pen->undo();
}

void WordSearch::find(WordSearchWord& word) {
    sound("effects/ping01.mp3");
    // Must come before the test below, which counts this word as found: of three words, the first
    // two are stored and the third is not.
    showFound(word);
    // The last one completes the search instead.
    if (!std::ranges::all_of(words, &WordSearchWord::found)) store(foundEvent(word));
}

void WordSearch::showFound(WordSearchWord& word) {
    word.found = true;
    if (foundWord_ == FoundWord::Appears) word.clip.show();
    else EntityUtils::getDisplayObject(word.clip)->setFilters({ColorUtil::grayScaleMatrixFilter(0.33)});
}

void WordSearch::destroy() {
    if (const Ref<Entity> input = shellApi->inputEntity) input->remove<Draw>();
    RoredorPopup::destroy();
}

} // namespace game
