/*
 * Runs a trading puzzle on one list, film->costumes, which holds the player's costume at 0 and
 * those of the extras A to D at 1 to 4. loaded restores the list from what has been stored and
 * dresses everybody by it. begin gives the player his first costume, and each trade swaps two
 * entries and dresses everybody again. When the list equals `right`, the puzzle is finished, and
 * the designer's thanks lead to finish.
 */
#include "game/scenes/film/costumeInt/CostumeInt.h"

#include "game/data/character/LookData.h"
#include "game/dialog/Dialog.h"
#include "game/scene/afterwards.h"

#include <algorithm>

namespace game::film {

namespace {

using Names = FilmNames;
constexpr char BEGUN[] = "costumes_begun", GOT_CROWN[] = "got_crown", WEARS[] = "wears_";

// The player's costume, followed by those of the extras A to D.
const std::vector<std::string> mixedUp{Names::ASTRONAUT_COSTUME, Names::FIREFIGHTER_COSTUME, Names::DOCTOR_COSTUME,
                                       Names::FARMER_COSTUME, Names::POLICE_COSTUME};
// In the same order as mixedUp, but moved on by one: what the player has at first belongs to A,
// what A wears belongs to B, and so on, and D wears the player's. Trading with A, B, C and D in
// turn therefore solves it in four trades.
const std::vector<std::string> right{Names::POLICE_COSTUME, Names::ASTRONAUT_COSTUME, Names::FIREFIGHTER_COSTUME,
                                     Names::DOCTOR_COSTUME, Names::FARMER_COSTUME};

// What the extras say about it.
std::string lineAbout(const std::string& costume) { return costume.substr(0, costume.find("_costume")); }

LookData lookOf(std::string_view costume) {
    static const std::map<std::string_view, std::map<std::string_view, std::string_view>> parts{
        {Names::ASTRONAUT_COSTUME,
         {{"facial", "sponsorsbsuit"}, {"pack", "sponsorspace"}, {"overshirt", "sponsorsbsuit"}}},
        {Names::FIREFIGHTER_COSTUME,
         {{"marks", "firefighter"},
          {"facial", "firefighter"},
          {"pack", "scuba2"},
          {"item", "canister"},
          {"overshirt", "firefighter"},
          {"overpants", "camobelt"}}},
        {Names::DOCTOR_COSTUME, {{"facial", "headmirror"}, {"item", "doctor"}, {"overshirt", "labcoat"}}},
        {Names::FARMER_COSTUME, {{"marks", "farmer"}, {"pack", "sticks"}, {"overshirt", "farmer"}}},
        {Names::POLICE_COSTUME, {{"overshirt", "warden"}, {"overpants", "policeman"}}}};
    LookData look;
    for (const char* aspect : {"marks", "facial", "pack", "item", "overshirt", "overpants"})
        look.setValue(aspect, "empty"); // Nothing of the last costume stays.
    // at() throws for a costume that has no entry, so a new costume needs its parts in the table
    // above.
    for (const auto& [aspect, part] : parts.at(costume)) look.setValue(aspect, std::string(part));
    return look;
}

} // namespace

void CostumeInt::loaded() {
    FilmScene::loaded();
    // Comes first, because the lines below read costumes[0] and the list may still be empty.
    if (!stored(BEGUN) || film->costumes.empty()) mixCostumes();
    if (stored(BEGUN) && !stored(COSTUME_FINISHED)) {
        for (const std::string& costume : mixedUp)
            if (costume != film->costumes[0]) take(costume); // After a restart he may hold another one.
        if (!has(film->costumes[0])) give(film->costumes[0]);
    }
    // The finished order replaces whatever the list held, and must be set before everybody is
    // dressed.
    if (stored(COSTUME_FINISHED)) film->costumes = right;
    dressEverybody();

    character("extraE").setPresent(stored(COSTUME_FINISHED));
    on("begin_costume", &CostumeInt::begin);
    // The end of the event's name reaches trade as its letter.
    on("trade_costume_*", &CostumeInt::trade);
    on("thanks_costume_inside", &CostumeInt::finish);
    task(GOT_CROWN, "gotItem_crown", &CostumeInt::getCrown);
}

// Whoever has got his own costume keeps it.
void CostumeInt::mixCostumes() {
    film->costumes = mixedUp;
    // Starts at 1, since the player's own entry follows from the others. If A has already got his
    // astronaut costume, entries 1 and 0 are swapped, and the player holds the firefighter's, just
    // as after that trade. Swaps keep every costume in the list, so find succeeds, and an extra
    // who has been settled is not disturbed by a later swap.
    for (size_t extra = 1; extra < right.size(); ++extra)
        if (stored(WEARS + right[extra]))
            std::swap(film->costumes[extra], *std::ranges::find(film->costumes, right[extra]));
}

bool CostumeInt::everybodyIsRight() const { return film->costumes == right; }

// Each extra speaks about the costume that he wears.
void CostumeInt::dressEverybody() {
    const std::vector<Character> extras{character("extraA"), character("extraB"), character("extraC"),
                                        character("extraD")};
    // Entry 0 is the player's, so extra 0, who is A, wears entry 1.
    for (size_t extra = 0; extra < extras.size(); ++extra) {
        const std::string& costume = film->costumes[extra + 1];
        extras[extra].wear(lookOf(costume));
        if (stored(BEGUN)) extras[extra].setCurrent(lineAbout(costume));
    }
    if (stored(BEGUN) && !stored(COSTUME_FINISHED)) player().wear(lookOf(film->costumes[0]));
}

Story CostumeInt::begin() {
    if (stored(BEGUN)) co_return;
    // Must precede dressEverybody, which gives the extras their lines and the player his costume
    // only once this is stored.
    store(BEGUN);
    const Done shown = award(*this, film->costumes[0]);
    dressEverybody();
    await(shown);
}

// The tap that has ended an extra's line does not ask him again, or he would trade back.
void CostumeInt::forgetTapOn(const Character& extra) {
    const Ref<Dialog> lines = extra->get<Dialog>();
    if (lines->initiated) player().walkTo(player()); // Instead of to him.
    lines->takeRequest();
}

Story CostumeInt::trade(std::string letter) {
    // The extras trade only between the beginning and the end of the puzzle.
    if (!stored(BEGUN) || stored(COSTUME_FINISHED)) co_return;
    // The letter 'c' gives 2: the character "extraC", whose costume is entry 3.
    const int number = letter[0] - 'a';
    const Character extra = character(std::string("extra") + static_cast<char>('A' + number));
    {
        const auto locked = lockControls();
        forgetTapOn(extra);
        await(flyCard(film->costumes[0], extra));
        // The card is taken before the swap, while entry 0 still names what the player gives away.
        // Afterwards it names what he receives.
        take(film->costumes[0]);
        std::swap(film->costumes[0], film->costumes[number + 1]);
        const Done shown = give(film->costumes[0]);
        sound("effects/cloth_flap_02.mp3");
        // Must run before COSTUME_FINISHED is stored, or the player would not be dressed in the
        // last costume he gets.
        dressEverybody();
        // The last trade stores the end of the whole puzzle instead of this extra's own mark, as
        // loaded then takes the order from `right`.
        if (everybodyIsRight()) {
            store(COSTUME_FINISHED);
            winCharm();
        } else if (film->costumes[number + 1] == right[number + 1]) store(WEARS + right[number + 1]);
        await(shown);
    }
    // Stands outside the block, so the controls are free again when the designer calls.
    if (stored(COSTUME_FINISHED)) await(callOut(character("designer"), "thanks"));
}

// The designer has found the charm.
Story CostumeInt::finish() {
    // loaded has hidden this one until the puzzle is finished, and does not run again during this
    // visit.
    character("extraE").setPresent(true);
    await(showBracelet());
    await(callOut(character("designer"))); // Who has a star for the player.
}

Story CostumeInt::getCrown() { await(award(*this, CROWN)); }

} // namespace game::film
