/*
 * Deals picture and word cards, and lets the player turn them over two at a time. MemoryTable
 * decides what may be turned and what matches, while this class plays the clips, sounds and waits
 * around it. A click goes through cardClicked() to the table; the second card of a try starts
 * settle(), which shows the result for a while before it unlocks the table. Cards, pairs and the
 * table's words share one index.
 */
#include "game/activity/matchcard/Matchcard.h"

#include "engine/ShellApi.h"
#include "engine/util/Utils.h"
#include "game/activity/FittedText.h"
#include "game/util/EntityUtils.h"
#include "game/util/ToolTipCreator.h"
#include "platform/display/Clip.h"
#include "platform/display/TextField.h"

#include <numeric>

namespace game {

Matchcard::Matchcard(Container* container, const std::string& lessonPrefix, const std::string& lessonSuffix)
    : Activity(kind, container, lessonPrefix, lessonSuffix) {
    clockDigits = 1;
}

void Matchcard::setupActivity() {
    layOut();
    deal();
    clockText = field("alarm.clock.time");
}

void Matchcard::layOut() {
    const Point view = shellApi->viewport();
    for (const char* background : {"bg", "art"}) {
        layer(background)->setWidth(view.x + 10);
        layer(background)->setHeight(view.y + 10);
    }
    const Ref<Container> alarm = layer("alarm"), cards = layer("cards");
    alarm->setPosition({view.x / 2, view.y});
    cards->setPosition({view.x / 2, std::max((view.y - alarm->height() - cards->height()) / 2, 10.0)});
}

// Each pair has two faces: an even one with its picture, and the next with its word.
void Matchcard::deal() {
    // With 4 pairs there are 8 faces, and with 9 pairs only the first 6 are used. Face 7 is the
    // word of pair 3, as 7 / 2 = 3 and the remainder is 1.
    std::vector<size_t> faces(std::min(NUM_CARDS, 2 * assetData.size()));
    std::iota(faces.begin(), faces.end(), 0);
    faces = Utils::shuffleArray(faces);

    std::vector<std::string> words;
    for (size_t i = 0; i < NUM_CARDS; ++i) {
        const std::string name = "cards.card" + std::to_string(i + 1);
        layer(name)->setVisible(i < faces.size());
        if (i >= faces.size()) continue;
        // pairs_, words and cards_ each grow by one per dealt card, which keeps their indices
        // equal. Skipped cards come only after the dealt ones.
        const PictionaryData& pair = pairs_.emplace_back(assetData[faces[i] / 2]);
        words.push_back(pair.text);
        if (faces[i] % 2 == 0) showPicture(pair, *layer(name + ".pict.content"));
        else fitText(*field(name + ".pict.word"), pair.text);
        cards_.push_back(clip(name));
    }
    table_ = MemoryTable(std::move(words));
}

Story Matchcard::startActivity() {
    startClock();
    for (size_t i = 0; i < cards_.size(); ++i) {
        cards_[i].onClick(this, &Matchcard::cardClicked, i);
        ToolTipCreator::addUIRollover(cards_[i]);
    }
    co_return;
}

void Matchcard::cardClicked(Entity&, size_t index) {
    if (isOver() || !table_.canTurn(index)) return;
    effect("flip");
    cards_[index].play("flip");
    // The first card of a try yields nothing here and just stays open.
    if (const auto attempt = table_.turn(index)) settle(*attempt);
}

// Takes the try by value, because the story runs on after cardClicked() has returned and its own
// copy is gone.
Story Matchcard::settle(MemoryTable::Try attempt) {
    if (attempt.isPair) {
        addPoints(1);
        sayWord(pairs_[attempt.first]);
    }
    await(wait(attempt.isPair ? 1 : 1.25));
    if (isOver()) co_return;
    // Comes after the wait, so that no third card can be turned while two are showing. It comes
    // before the cards slide away, so that the player can go on meanwhile.
    table_.settle();
    effect(attempt.isPair ? "right" : "flip");

    const Thing first = cards_[attempt.first], second = cards_[attempt.second];
    if (!attempt.isPair) {
        first.play("flipBack");
        second.play("flipBack");
        co_return;
    }
    // Noted before the slide, during which another pair may be cleared. Checking afterwards could
    // end the activity twice.
    const bool wasLast = table_.isCleared();
    await(all(sendOff(first), sendOff(second)));
    remove(first);
    remove(second);
    if (wasLast) endActivity();
}

Done Matchcard::sendOff(const Thing& card) {
    const Point view = shellApi->viewport();
    card.toFront();
    EntityUtils::removeInteraction(card); // It must not catch the taps on the cards that it slides over.
    return card.move(1, {.x = (view.x - card.width()) / 2, .y = view.y + card.height() / 2, .rotation = 25});
}

} // namespace game
