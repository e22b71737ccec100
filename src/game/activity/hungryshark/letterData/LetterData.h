#pragma once
#include "game/gameNamespace.h"
#include "platform/display/TextField.h"
#include "vessa/Entity.h"

namespace game {

// Pairs a text field with the letter, word or answer that it stands for.
class LetterData : public Component {
public:
    explicit LetterData(TextField* tf = nullptr, std::string letter = "") : tf(tf), letter(std::move(letter)) {}

    Ref<TextField> tf;
    std::string letter;
};

} // namespace game
