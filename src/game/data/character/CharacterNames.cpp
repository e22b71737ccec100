/*
 * Makes a random two-word name by drawing one word from each of two fixed lists. The draws are
 * independent and no result is remembered, so the same name can come up again. The lists hold
 * views of string literals, which live as long as the program, so no view can dangle. Both lists
 * are filled during static initialisation, so code that runs in another file's static initialiser
 * must not count on them being ready.
 */
#include "game/data/character/CharacterNames.h"

#include "engine/util/ArrayUtils.h"
#include "game/gameNamespace.h"

namespace game::CharacterNames {

// clang-format off
const std::vector<std::string_view> firstNames = {
    "Red", "Blue", "White", "Green", "Orange", "Invisible", "Spotted", "Fast", "Speedy", "Happy", "Sneaky", "Short",
    "Scary", "Shiny", "Muddy", "Slippery", "Cool", "Curious", "Sleepy", "Hungry", "Quick", "Speedy", "Jumpy",
    "Nervous", "Grumpy", "Big", "Young", "Noisy", "Brave", "Skinny", "Shifty", "Crazy", "Serious", "Angry", "Calm",
    "Creepy", "Bony", "Busy", "Happy", "Hyper", "Moody", "Silly", "Thirsty", "Purple", "Maroon", "Yellow", "Grey",
    "Golden", "Silver", "Striped", "Shaky", "Shy", "Quiet", "Beefy", "Giant", "Shoeless", "Bendy", "Sporty",
    "Barefoot", "Bronze", "Chilly", "Dangerous", "Fierce", "Fearless", "Friendly", "Funny", "Little", "Lone", "Loud",
    "Lucky", "Mad", "Magic", "Mighty", "Messy", "Perfect", "Small", "Smart", "Super", "Tall", "Tough", "Trusty",
    "Wild", "Prickly", "Squeezy", "Zippy", "Bashful", "Cheerful", "Clean", "Comical", "Cuddly", "Dizzy", "Friendly",
    "Gentle", "Greedy", "Icy", "Incredible", "Lazy", "Massive", "Neat", "Nice", "Popular", "Rough", "Shaggy",
    "Sticky", "Strange", "Zany"};

// Words may repeat: "Bird" and "Dragon" stand here twice, as "Speedy", "Happy" and "Friendly" do
// above, and each copy is a separate element to draw. The header's `extern` declaration makes
// these const lists visible to other files; without it they would be local to this one.
const std::vector<std::string_view> lastNames = {
    "Lizard", "Whale", "Penguin", "Hawk", "Shark", "Ghost", "Bird", "Eagle", "Bear", "Skunk", "Leopard", "Eel",
    "Wolf", "Hippo", "Hammer", "Octopus", "Sneeze", "Tooth", "Eye", "Fang", "Leaf", "Dragon", "Belly", "Bean", "Bee",
    "Spider", "Fish", "Foot", "Coyote", "Bird", "Pelican", "Tiger", "Lion", "Crumb", "Peanut", "Cheetah", "Speck",
    "Bite", "Ant", "Bug", "Feather", "Glove", "Boot", "Hero", "Onion", "Pear", "Grape", "Crown", "Sun", "Moon",
    "Star", "Starfish", "Raptor", "Claw", "Dragon", "Monster", "Club", "Rock", "Melon", "Thunder", "Lightning",
    "Cloud", "Sky", "Paw", "Mosquito", "Storm", "Tornado", "Clown", "Wing", "Shadow", "Noodle", "Typhoon", "Snowball",
    "Icicle", "Ice", "Catfish", "Ring", "Socks", "Toes", "Skull", "Bones", "Scorpion", "Beetle", "Tomato", "Carrot",
    "Sword", "Axe", "Heart", "Brain", "Lobster", "Crab", "Cactus", "Horse", "Kid", "Seal", "Panda", "Seagull",
    "Dolphin", "Goose", "Turtle", "Fire", "Flame", "Owl", "Fox", "Boa", "Burger", "Sponge", "Bubbles", "Chicken",
    "Comet", "Fly", "Berry", "Plug", "Crush", "Shell", "Hamburger", "Knuckle", "Tummy", "Biker", "Drummer", "Flipper",
    "Flyer", "Gamer", "Hopper", "Joker", "Jumper", "Popper", "Rider", "Runner", "Singer", "Sinker", "Spinner",
    "Stomper", "Walker"};
// clang-format on

std::string randomName() {
    // Drawing the first word in its own statement fixes the order of the two draws, which would be
    // unspecified within one expression. "Red" and "Lizard" give "Red Lizard".
    const std::string first(ArrayUtils::getRandomElement(firstNames));
    return first + ' ' + std::string(ArrayUtils::getRandomElement(lastNames));
}

} // namespace game::CharacterNames
