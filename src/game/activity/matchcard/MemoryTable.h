#pragma once
#include <optional>
#include <string>
#include <vector>

namespace game {

// The rules of Match Card: which cards are in play, and what turning one over leads to.
class MemoryTable {
public:
    struct Try {
        size_t first, second;
        bool isPair;
    };

    // Takes the word of each card. Two cards match if their words are equal.
    explicit MemoryTable(std::vector<std::string> words = {})
        : words_(std::move(words)), inPlay_(words_.size(), true) {}

    const std::vector<std::string>& words() const { return words_; }
    bool canTurn(size_t card) const { return inPlay_[card] && card != openCard_ && !unsettled_; }
    bool isCleared() const { return inPlay_ == std::vector<bool>(inPlay_.size(), false); }

    // Turns a card face up. The second one makes a try, which locks the table until it is settled.
    std::optional<Try> turn(size_t card) {
        if (openCard_) unsettled_ = Try{*openCard_, card, words_[*openCard_] == words_[card]};
        else openCard_ = card;
        return unsettled_;
    }

    // Takes a pair off the table, or turns two other cards back.
    void settle() {
        if (unsettled_->isPair) inPlay_[unsettled_->first] = inPlay_[unsettled_->second] = false;
        unsettled_.reset();
        openCard_.reset();
    }

private:
    std::vector<std::string> words_;
    std::vector<bool> inPlay_;
    std::optional<size_t> openCard_;
    std::optional<Try> unsettled_;
};

} // namespace game
