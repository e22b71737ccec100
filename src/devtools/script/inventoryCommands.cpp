// The script commands for the inventory.

#include "devtools/script/gestures.h"
#include "devtools/script/vocabulary.h"
#include "engine/components/Display.h"
#include "game/cards/CardItem.h"

namespace devtools {
namespace {

// Returns the inventory's card of that item if a finger can reach it now.
std::optional<Locator> reachableCard(const Script& script, const std::string& item) {
    for (int view = 0;; ++view) {
        const auto entities = findEntities(script, "inventory_card_" + std::to_string(view));
        if (entities.empty()) return std::nullopt;
        const auto card = entities.front()->get<game::CardItem>();
        const Locator locator = Locator::of(entities.front()->get<Display>()->displayObject);
        if (card && card->itemId == item && locator.aim(script).point) return locator;
    }
}

// Taps the scroll bar at that fraction of its length.
void scrollInventory(Script& script, double fraction) {
    const auto bars = Locator::named("sliderContainer.bar").find(script);
    if (bars.empty()) return;
    const Rectangle bar = bars.front()->bounds(script.stage);
    press(script, {bar.x + bar.width * fraction, bar.y + bar.height / 2});
    release(script);
    script.wait(0.5);
}

// Opens the inventory, enlarges an item's card and presses the button with that label.
void useCard(Script& script, Arguments& arguments) {
    const std::string item = arguments.word(), label = arguments.word();
    arguments.expectEnd();
    if (!Locator::named("Inventory_button").aim(script).point) {
        script.run("tap Hud_button");
        script.run("until tappable Inventory_button"); // It slides in from beyond the screen.
    }
    script.wait(1); // A button that is still asleep would be taken for a thing to walk to.
    script.run("tap Inventory_button");
    script.run("until popup MoxRoredorInventory");
    script.wait(1);

    constexpr int stops = 12;
    for (int stop = 0; stop < stops && !reachableCard(script, item); ++stop)
        scrollInventory(script, (stop + 0.5) / stops);
    const std::optional<Locator> card = reachableCard(script, item);
    if (!card) throw ScriptFailure("the inventory shows no card \"" + item + '"');
    tap(script, *card);
    script.wait(0.5);
    script.run("tap \"" + label + '"');
}

const ScriptCommands inventoryCommands{{"useCard", useCard}};

} // namespace
} // namespace devtools
