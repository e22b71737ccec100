/*
 * Turns a text into single words that can be tapped, and runs the search for its mistakes. build()
 * makes the words, places them and starts correct(), which takes one tap after another and looks
 * the word up in the table of corrections. A corrected word gets new text, so all of them are laid
 * out again. The popup closes when no mistake remains or after three wrong taps, and complete
 * tells which it was.
 */
#include "game/scenes/future/artsInt/ZaravasBio.h"

#include "engine/ShellApi.h"
#include "engine/components/Interaction.h"
#include "engine/util/StringUtil.h"
#include "game/scene/tapping.h"
#include "game/scenes/future/FutureEvents.h"
#include "game/util/InteractionCreator.h"
#include "platform/display/Shape.h"
#include "platform/display/TextField.h"

#include <algorithm>

namespace game::future {

namespace {

// Words stand between single spaces, and so does each line break.
constexpr char bio[] =
    "When I were five, I wanted to be a film star. I used to act for my cat, but she is always asleep. \n "
    "\"You will never passed the test!\" said my first teacher. He was wrong, and I was in my first film at ten. \n "
    "Soon the whole world see my films. I make a lot of money, but people followed me everywhere, even into the bath. "
    "It is terrible! \n "
    "One day I hear a saxophone in the park. The music making me so happy that I danced with a very surprised "
    "policeman. "
    "Since then, I have played jazz every day. I have never felt so free! \n "
    "Last year I decide to write this story. I hoped that you will like it. If it becomes a film, my cat can play me. "
    "\n "
    "\n \n Zarava Zori";

struct Correction {
    std::string_view wrong, right;
};
// Compared with whole words, punctuation included, so a mistake in the text must stand without a
// comma or full stop. No right form is also a wrong one, hence no word can be corrected twice.
constexpr Correction corrections[] = {{"is", "was"},     {"passed", "pass"},    {"see", "saw"},
                                      {"were", "was"},   {"make", "made"},      {"making", "made"},
                                      {"hear", "heard"}, {"decide", "decided"}, {"hoped", "hope"}};
// Must match the text: "is" stands there twice and the other eight wrong words once, which makes
// 10. With a higher number the search could never be completed.
constexpr int issues = 10;

constexpr double spacingX = 5, spacingY = 20;
constexpr Color ink = 0x4B2E39, corrected = 0x2B7F5C, marker = 0x73A2D0;

std::string americanised(std::string text) {
    // Ends because "movie" does not contain "film". "films" becomes "movies" in the same way.
    for (size_t at; (at = text.find("film")) != text.npos;) text.replace(at, 4, "movie");
    return text;
}

} // namespace

ZaravasBio::ZaravasBio() : RoredorPopup("scenes/future/artsInt/bio") { addSpeaker({"pc", {72, 350}}); }

void ZaravasBio::build() {
    createWords();
    layOut();
    correct();
}

Story ZaravasBio::correct() {
    constexpr int fatalMistake = 3;
    std::vector<Thing> things;
    // In the order of words_, so that the winner of the race is also the index of the word.
    for (const Word& word : words_) things.push_back(word.thing);
    Done praise = Done::already();
    int remaining = issues, mistakes = 0;
    while (remaining > 0 && mistakes < fatalMistake) {
        const Story request = askAfter(praise);
        const Race tapped = anyTapped(things);
        await(tapped);
        request.cancel();
        const Ref<TextField> field = words_[tapped.winner()].field;
        field->setBackground(false);
        const auto correction = std::ranges::find(corrections, field->text(), &Correction::wrong);
        if (correction != std::end(corrections)) {
            // Stored with the last tap, before the praise and the closing.
            if (--remaining == 0) store(FutureNames::CORRECTED_ZARAVAS_BIO);
            // Child 0 is the margin only for words that addMargin has treated. It used the same
            // table, so every word found here has one. Left in place, it would keep the old width
            // and still cover the neighbours.
            field->parent()->childAt(0)->removeFromParent(); // Its margin.
            field->setText(correction->right);
            field->changeFormat([](TextFormat& format) { format.color = corrected; });
            layOut();
            // Not awaited, so the next word can be tapped during the praise. Wrong taps cost
            // nothing until it is over.
            praise = mainSpeaker().say(CORRECT);
        } else if (praise.isOver()) { // Otherwise a quick finger has met the last word again.
            const auto blocked = blockInput();
            await(mainSpeaker().say(WRONG));
            ++mistakes;
        }
    }
    // Set before close(), since ArtsInt reads it as soon as the popup is removed.
    complete = remaining == 0;
    await(complete ? praise : mainSpeaker().say("closing down"));
    close();
}

// Whoever has seen the next mistake already need not wait.
Story ZaravasBio::askAfter(Done praise) {
    await(praise);
    await(ask("click mistakes"));
}

// --- The text

void ZaravasBio::createWords() {
    const std::string text = shellApi->preferredLanguage() == "en" ? americanised(bio) : bio;
    int lineBreaks = 0;
    for (const std::string_view token : StringUtil::split(text, ' ')) {
        // Breaks are counted up and handed to the next word, then start from 0 again. The name at
        // the end gets 3.
        if (token == "\n") ++lineBreaks;
        else words_.push_back(createWord(token, std::exchange(lineBreaks, 0)));
    }
    // Needs all words to exist: one created later would lie above a margin that had already been
    // brought to the front.
    for (const Word& word : words_)
        if (std::ranges::find(corrections, word.field->text(), &Correction::wrong) != std::end(corrections))
            addMargin(word);
}

// A finger is wider than a word. One that touches a mistake and its neighbour means the mistake.
void ZaravasBio::addMargin(const Word& word) {
    constexpr double beside = 8, above = 6;
    Drawing margin;
    // A word 30 wide gets a field of 46 by 32.
    const double width = word.field->textWidth() + 2 * beside, height = spacingY + 2 * above;
    // Drawn with alpha 0: it is not seen, but widens the area that the pointer can meet.
    margin.beginFill(marker, 0).rectangle(-beside, -above, width, height).endFill();
    word.field->parent()->addAt(make<Shape>(margin.art()), 0);
    word.thing.toFront();
}

ZaravasBio::Word ZaravasBio::createWord(std::string_view text, int lineBreaks) {
    const Ref<Container> holder = content->add(make<Container>());
    holder->setPointerChildren(false);
    const Ref<TextField> field = holder->add(make<TextField>());
    field->setFormat({.font = "CreativeBlock BB", .size = 16, .color = ink});
    field->setAutoSize(AutoSize::Left);
    field->setSelectable(false);
    field->setText(text);

    const Thing word = addArt(holder);
    const Ref<Interaction> pointer =
        InteractionCreator::addToEntity(word, {InputKind::Click, InputKind::Over, InputKind::Out});
    pointer->over.add(this, &ZaravasBio::highlight, field, true);
    pointer->out.add(this, &ZaravasBio::highlight, field, false);
    return {word, field, lineBreaks};
}

// The pointer enters a word before it has left the last one.
void ZaravasBio::highlight(Entity&, const Ref<TextField>& field, bool on) {
    if (on)
        for (const Word& word : words_) word.field->setBackground(false);
    // A late "out" of the last word clears only that word's own background, not the new one.
    field->setBackground(on, marker);
}

void ZaravasBio::layOut() const {
    const Rectangle area = content->child<DisplayObject>("textArea")->bounds(content);
    Point cursor{area.left(), area.top()};
    for (const Word& word : words_) {
        const double width = word.field->textWidth();
        // In an area that ends at 400, a word 30 wide at 380 would reach 410 and starts a new
        // line, 20 lower. Three line breaks before a word move it down by 60.
        if (word.lineBreaks > 0 || cursor.x + width > area.right())
            cursor = {area.left(), cursor.y + std::max(word.lineBreaks, 1) * spacingY};
        word.thing.put(cursor);
        cursor.x += width + spacingX;
    }
}

} // namespace game::future
