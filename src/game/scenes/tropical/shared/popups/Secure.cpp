/*
 * Writes the six words of one lock on its buttons, shows and speaks the clue if there is one, and
 * takes a single answer. The result stays in wasAnswered and wasCorrect, which the opener reads
 * once the popup is removed.
 */
#include "game/scenes/tropical/shared/popups/Secure.h"

#include "platform/display/TextField.h"

#include <fmt/core.h>

namespace game::tropical {

namespace {
struct WordLock {
    std::array<const char*, 6> words;
    int password;
};
// The password is an index from 0: "bike", "goat" and "salad" open the locks.
constexpr std::array<WordLock, 3> wordLocks = {{{{"ball", "doll", "kite", "bike", "train", "teddy bear"}, 3},
                                                {{"goat", "horse", "sheep", "cow", "hen", "duck"}, 0},
                                                {{"pizza", "chicken", "fish", "salad", "rice", "cheese"}, 3}}};
} // namespace

Secure::Secure(int gameNumber, Clue clue)
    : Popup({.art = "scenes/tropical/shared/popups/secure/secure", .darken = 0.75, .layout = FIT, .closeButton = true}),
      gameNumber(gameNumber),
      clue_(std::move(clue)) {}

void Secure::build() {
    // Buttons btn0 to btn5 follow the order of the words. A gameNumber outside 0 to 2 makes at()
    // throw.
    for (int word = 0; word < 6; ++word) {
        const std::string name = fmt::format("game.btn{}", word);
        field(name + ".word")->setText(wordLocks.at(gameNumber).words[word]);
        button(name, &Secure::pick, word);
    }
    field("game.password")->setText("");
    if (clue_.text.empty()) return clip("hint").hide();
    field("hint.clue")->setText(clue_.text);
    button("hint.again", &Secure::sayClue);
    sayClue();
}

Story Secure::pick(int word) {
    const auto locked = blockInput();
    const WordLock& lock = wordLocks.at(gameNumber);
    field("game.password")->setText(lock.words[word]);
    // Both results are set before closing. A popup closed without a pick leaves wasAnswered false,
    // which tells giving up from a wrong word.
    wasAnswered = true;
    wasCorrect = word == lock.password;
    sound(wasCorrect ? "effects/ping01.mp3" : "effects/buzzer_02.mp3");
    await(wait(1));
    await(close());
}

} // namespace game::tropical
