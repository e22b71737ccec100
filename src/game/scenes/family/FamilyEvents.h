/*
 * Holds the texts by which the island remembers what has happened and what the player owns.
 * FamilyEvents inherits them, so they can be used without a qualifier there, and other code
 * reaches them through FamilyNames. Several texts differ from their constant's name or from a
 * neighbour by a letter or two, so use the constant and don't type the text again.
 */
#pragma once
#include "game/data/island/IslandEvents.h"

namespace game::family {

// The events and items of the family island. Profiles store these texts, so their spelling must never change.
struct FamilyNames {
    // --- The nine children. A child's character id is its event without "found_".
    static constexpr char FOUND_OSCAR[] = "found_oscar";
    static constexpr char FOUND_NEIL[] = "found_neil";
    static constexpr char FOUND_RITA[] = "found_rita";
    static constexpr char FOUND_MILLIE[] = "found_millie";
    static constexpr char FOUND_AMBER[] = "found_amber";
    static constexpr char FOUND_ROB[] = "found_rob";
    // FamilyScene::sendOn() never sends the player to Zak or Oscar, as its list holds the other
    // seven children.
    static constexpr char FOUND_ZAK[] = "found_zak";
    static constexpr char FOUND_PENNY[] = "found_penny";
    // Once this is stored, FamilyScene no longer greets the player with what is waiting or what is
    // next.
    static constexpr char FOUND_TRACY[] = "found_tracy";

    // --- The animal cards. Each id is also the event that is stored when the card is gained.
    static constexpr char BUZZY_THE_BEE[] = "buzzy_the_bee_card";
    // Some card ids end in "_card" and others, like this one, don't. An id can't be built from the
    // animal's name, so take it from here.
    static constexpr char CHARLIE_THE_CHEETAH[] = "charlie_the_cheetah";
    static constexpr char DANNY_THE_DOG[] = "danny_the_dog_card";
    static constexpr char GABY_THE_GORILLA[] = "gaby_the_gorilla_card";
    static constexpr char HARRY_THE_HIPPO[] = "harry_the_hippo_card";
    static constexpr char JONNY_THE_JELLYFISH[] = "jonny_the_jellyfish";
    static constexpr char LUCY_THE_LAMB[] = "lucy_the_lamb_card";
    static constexpr char POLLY_THE_PANDA[] = "polly_the_panda";
    static constexpr char RICKY_THE_RABBIT[] = "ricky_the_rabbit_card";
    static constexpr char SALLY_THE_SEAL[] = "sally_the_seal_card";
    static constexpr char SHARON_THE_SHARK[] = "sharon_the_shark";
    static constexpr char TINA_THE_TORTOISE[] = "tina_the_tortoise_card";
    static constexpr char VICTOR_THE_VULTURE[] = "victor_the_vulture";
    static constexpr char WENDY_THE_WALRUS[] = "wendy_the_walrus";
    static constexpr char YASMIN_THE_YAK[] = "yasmin_the_yak_card";
    static constexpr char ZIPPY_THE_ZEBRA[] = "zippy_the_zebra_card";

    // --- The story.
    static constexpr char INTRO_SHOWN[] = "intro_shown";
    static constexpr char PAINTING_BY_COLOR[] = "painting_by_color";
    // Spelled with "stationary", while the item "missing_stationery_list" has "stationery".
    static constexpr char STATIONARY_INVENTORY[] = "stationary_inventory";
    static constexpr char MET_FAMILY[] = "met_family";
    static constexpr char LOST_PHOTOS[] = "lost_photos";
    // Begins with "found_" like the children's events but names no child, so the prefix alone
    // doesn't tell that a child was found.
    static constexpr char FOUND_PHOTOS[] = "found_photos";
    // Has "colour" in its text, while "painting_by_color" has "color".
    static constexpr char WON_COLOUR_GAME[] = "won_colour_game";
    static constexpr char SORTED_TOYS[] = "sorted_toys";
    static constexpr char WON_CONVEYOR_GAME[] = "won_conveyor_game";
    static constexpr char PETS_POSTER[] = "pets_poster";
    // Two letters set this apart from "matched_pets", which is a separate event.
    static constexpr char MATCH_PETS[] = "match_pets";
    static constexpr char MATCHED_PETS[] = "matched_pets";
    static constexpr char HOUSE_TRUE_FALSE[] = "house_true_false";
    static constexpr char HOUSE_LOCATIONS[] = "house_locations";
    static constexpr char FIND_MR_VOOM[] = "find_mr_voom";
    static constexpr char GAVE_STICKER_BOOK[] = "gave_sticker_book";
    // A prefix and no complete event: stall 2 would give "stall_complete_2".
    static constexpr char STALL_COMPLETE[] = "stall_complete_"; // The stall's number follows.
    static constexpr char ALL_STALLS_COMPLETE[] = "all_stalls_complete";
    static constexpr char ALL_KIDS_LIKE_LUNCH[] = "all_kids_like_lunch";
    static constexpr char ALL_KIDS_ARE_HAPPY[] = "all_kids_are_happy";
    static constexpr char HELP_CHILDREN[] = "help_children";
    static constexpr char LOOK_IN_BINOCULARS[] = "look_in_binoculars";
    // FamilyScene uses this for the guard outside the cave and for the player's own reminder
    // inside it.
    static constexpr char CAVE_DOOR_OPEN[] = "cave_door_open";
    // One letter sets this apart from "rode_gondola", which is a separate event.
    static constexpr char RIDE_GONDOLA[] = "ride_gondola";
    static constexpr char RODE_GONDOLA[] = "rode_gondola";
    static constexpr char WATCHED_FIREWORKS[] = "watched_fireworks";
    static constexpr char FINISHED_ISLAND[] = "finished_island";
    static constexpr char GAVE_TRAIN_TICKET[] = "gave_train_ticket";
    static constexpr char BUS_TRANSPORTATION[] = "bus_transportation";

    // --- Items.
    static constexpr char TRAIN_TICKET[] = "train_ticket";
    static constexpr char ANIMAL_ALBUM[] = "animal_card_album";
    static constexpr char PICTURE_DICTIONARY[] = "picture_dictionary";
    // The text is just "token", so the event for getting it is "gotItem_token", as FamilyScene
    // spells it for the painter.
    static constexpr char BALLOON_TOKEN[] = "token";
    // Spelled with one "l". FamilyScene's table of hosts has the same spelling in
    // "gotItem_baloon", and the two must stay alike.
    static constexpr char BALLOON[] = "baloon";
    static constexpr char MISSING_LIST[] = "missing_stationery_list";
    // The item has an underscore, but the character's part in removeIslandParts is "icecream". The
    // rabbit ears differ in the same way.
    static constexpr char ICE_CREAM[] = "ice_cream";
    static constexpr char SPIKY_HAIR_MOUSSE[] = "spiky_hair_mousse";
    // The text has "colour", although the constant has COLOR.
    static constexpr char COLOR_CHANGE_PAINT[] = "colour_change_paint";
    static constexpr char GLOW_STICK[] = "glow_stick";
    static constexpr char RABBIT_EARS[] = "rabbit_ears";
    static constexpr char STICKER_BOOK[] = "sticker_book";
    static constexpr char FOOD_LABELS[] = "food_labels";
    static constexpr char JUICE[] = "juice";
    static constexpr char YOGHURT[] = "yoghurt";
    static constexpr char BANANAS[] = "bananas";
    static constexpr char SALAD[] = "salad";
    // The text lacks the second "o" of "chocolate".
    static constexpr char CHOCOLATE_CAKE[] = "choclate_cake";
};

// The island on which nine children play hide-and-seek with the player.
class FamilyEvents : public IslandEvents, public FamilyNames {
public:
    FamilyEvents();
};

} // namespace game::family
