#pragma once
#include "game/scene/Thing.h"
#include "platform/data/Value.h"

#include <array>
#include <functional>

namespace engine {
class DisplayGroup;
}

namespace game {

// The costumizer's row of buttons, each of which shows one part of the model on a small mannequin.
class PartTray : public Object {
public:
    static constexpr char PART_BTN_ASSET[] = "part_btn"; // The group must have loaded it.
    static constexpr double PART_BTN_BUFFER = 10, SLOT_WIDTH = 108, MANNEQUIN_SCALE = 0.5;

    struct PartKind {
        std::string_view id;
        Point mannequin; // Where the mannequin stands, so that this part is in view.
    };
    // The kinds of parts that can be taken, in the order of the tray.
    static constexpr std::array<PartKind, 10> COSTUME_PARTS{{{"pack", {10, 50}},
                                                             {"hair", {-10, 130}},
                                                             {"item", {25, 55}},
                                                             {"shirt", {5, 50}},
                                                             {"overshirt", {5, 50}},
                                                             {"pants", {5, 25}},
                                                             {"overpants", {5, 25}},
                                                             {"marks", {-10, 95}},
                                                             {"facial", {-10, 125}},
                                                             {"mouth", {-10, 95}}}};

    PartTray(DisplayGroup& group, Container* row);

    // Dispatched with a slot's button and its kind of part.
    Signal<Entity&, std::string_view> clicked;

    // Shows the parts for which the function returns a value, packed from the left.
    void fill(const std::function<Value(std::string_view kind)>& offered);
    // Marks the slots whose part the character wears.
    void markWornBy(const Ref<Entity>& character);

private:
    struct Slot {
        Thing button, mannequin;
        Value part; // None while the slot is not in use.
    };
    void showPart(size_t index);
    void slotClicked(Entity& button, size_t index) { clicked.dispatch(button, COSTUME_PARTS[index].id); }

    DisplayGroup& group_;
    Ref<Container> row_;
    std::array<Slot, COSTUME_PARTS.size()> slots_;
};

} // namespace game
