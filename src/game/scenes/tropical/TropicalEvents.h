#pragma once
#include "game/data/island/IslandEvents.h"

namespace game::tropical {

// The events and items that several files name. Profiles store these texts, so their spelling must never change.
struct TropicalNames {
    // --- The seven tasks, in the order of the Rainbow Key's segments.
    static constexpr char RETURNED_SHIELDS[] = "returned_shields";
    static constexpr char CAPTURED_CRONIES[] = "captured_cronies";
    static constexpr char EXPLORED_RUINES[] = "explored_ruines";
    static constexpr char IDENTIFIED_CRONIES[] = "identified_cronies";
    static constexpr char CLEANED_ANIMALS[] = "cleaned_animals";
    static constexpr char DELIVERED_PIZZAS[] = "delivered_pizzas";
    static constexpr char ORGANIZED_ACTORS[] = "organized_actors";

    // --- The food cards. Each id is also the event that is stored when the card is gained.
    static constexpr char CHOCOLATE_CARD[] = "chocolate_card";
    static constexpr char BREAD_CARD[] = "bread_card";
    static constexpr char APPLE_CARD[] = "apple_card";
    static constexpr char NUTS_CARD[] = "nuts_card";
    static constexpr char CHICKEN_CARD[] = "chicken_card";
    static constexpr char PIZZA_CARD[] = "pizza_card";
    static constexpr char TOAST_CARD[] = "toast_card";
    static constexpr char CAKE_CARD[] = "cake_card";
    static constexpr char SUNFLOWER_SEEDS_CARD[] = "sunflower_seeds_card";
    static constexpr char TOMATO_SAUCE_CARD[] = "tomato_sauce_card";
    static constexpr char JUICE1_CARD[] = "juice_jigsaw_piece_1";
    static constexpr char JUICE2_CARD[] = "juice_jigsaw_piece_2";
    static constexpr char ICE_CREAM1_CARD[] = "ice_cream_jigsaw_piece_1";
    static constexpr char ICE_CREAM2_CARD[] = "ice_cream_jigsaw_piece_2";
    static constexpr char BURGER1_CARD[] = "burger_jigsaw_piece_1";
    static constexpr char BURGER2_CARD[] = "burger_jigsaw_piece_2";

    // --- The story.
    static constexpr char DISGUSED[] = "disgused";
    static constexpr char CHIEF_OUT[] = "chief_out";
    static constexpr char INSIDE_HIDEOUT[] = "inside_hideout";
    static constexpr char PLAYING_OUTRO[] = "playing_outro";
    static constexpr char STOPPED_BOB_A_JOB[] = "stopped_bob_a_job";

    // --- Items.
    static constexpr char RAINBOW_KEY[] = "rainbow_key";
    static constexpr char JIGSAW_FRAME[] = "jigsaw_frame";
};

// The island where it always rains, until the player stops Bob-a-Job's weather machine.
class TropicalEvents : public IslandEvents, public TropicalNames {
public:
    TropicalEvents();
};

} // namespace game::tropical
