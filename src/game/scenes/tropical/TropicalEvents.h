#pragma once
#include "game/data/island/IslandEvents.h"

namespace game::tropical {

// The events and items of the tropical island. Profiles store these texts, so their spelling must never change.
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
    static constexpr char PLAYED_INTRO[] = "played_intro";
    static constexpr char MEET_EMILY_IN_CASTLE[] = "meet_emily_in_castle";
    static constexpr char FIND_PIPE[] = "find_pipe";
    static constexpr char RETURNED_PIPE[] = "returned_pipe";
    static constexpr char CORRECT_ROPE[] = "correct_rope_"; // The number of its row follows.
    static constexpr char FIND_SHIELDS[] = "find_shields";
    static constexpr char WORD_SEARCH[] = "word_search";
    static constexpr char CAPTURED[] = "captured_"; // The helper's id follows.
    static constexpr char ENTERED_CAVE[] = "entered_cave";
    static constexpr char SEEN_GUARDIANS[] = "seen_guardians";
    static constexpr char PASSED_CHALLENGE[] = "passed_challenge_"; // A number follows, from 1 to 4.
    static constexpr char FIXED_BUS[] = "fixed_bus";
    static constexpr char FIND_ANIMALS[] = "find_animals";
    static constexpr char FOUND_ANIMAL[] = "found_animal_"; // A number follows, from 1 to 9.
    static constexpr char FOUND_ALL_ANIMALS[] = "found_all_animals";
    static constexpr char FOUND_FARMER[] = "found_farmer";
    static constexpr char START_SHOPPING[] = "start_shopping";
    static constexpr char FINISHED_SHOPPING[] = "finished_shopping";
    static constexpr char TAKE_ORDERS[] = "take_orders";
    static constexpr char DRESSED_ALL_ACTORS[] = "dressed_all_actors";
    static constexpr char DISGUSED[] = "disgused";
    static constexpr char INSIDE_HIDEOUT[] = "inside_hideout";
    static constexpr char BLOCK0_LIFTED[] = "block0_lifted";
    static constexpr char BLOCK1_LIFTED[] = "block1_lifted";
    static constexpr char BLOCK2_LIFTED[] = "block2_lifted";
    static constexpr char ALERT[] = "alert";
    static constexpr char CHIEF_OUT[] = "chief_out";
    static constexpr char PLAYING_OUTRO[] = "playing_outro";
    static constexpr char STOPPED_BOB_A_JOB[] = "stopped_bob_a_job";

    // --- Items.
    static constexpr char PICTURE_DICTIONARY[] = "picture_dictionary";
    static constexpr char RAINBOW_KEY[] = "rainbow_key";
    static constexpr char PIPE[] = "pipe";
    static constexpr char JIGSAW_FRAME[] = "jigsaw_frame";
    static constexpr char KITE[] = "kite";
    static constexpr char KNIGHT_COSTUME[] = "knight_costume";
    static constexpr char BINOCULARS[] = "binoculars";
    static constexpr char HAT[] = "hat";
    static constexpr char BLACK_COAT[] = "black_coat";
    static constexpr char BLACK_T_SHIRT[] = "black_t_shirt";
    static constexpr char BLUE_SHIRT[] = "blue_shirt";
    static constexpr char COAT[] = "coat";
    static constexpr char WHITE_T_SHIRT[] = "white_t_shirt";
    static constexpr char WHITE_HAT[] = "white_hat";
    static constexpr char YELLOW_SCARF[] = "yellow_scarf";

    // --- Events and items that belong to the island, though its story does without them.
    static constexpr char WHERE_ARE_CRONIES[] = "where_are_cronies";
    static constexpr char FIND_DOCTOR[] = "find_doctor";
    static constexpr char TALKED_TO_DISGUISO[] = "talked_to_disguiso";
    static constexpr char HELP_PRISON_GOVERNOR[] = "help_prison_governor";
    static constexpr char SORTED_CLOTHES[] = "sorted_clothes";
    static constexpr char SHIELD1[] = "shield1";
    static constexpr char SHIELD2[] = "shield2";
};

// The island where it always rains, until the player stops Bob-a-Job's weather machine.
class TropicalEvents : public IslandEvents, public TropicalNames {
public:
    TropicalEvents();
};

} // namespace game::tropical
