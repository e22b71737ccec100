/*
 * Plays a word-guessing round in which wrong letters send the player's avatar along a plank above
 * the sea. setupActivity builds the characters, the sea and the letter buttons, and startActivity
 * then runs a loop over the words. The loop and the buttons meet in `guessed_`: the loop renews it
 * and waits, while clickLetter judges the letter, stores the verdict in `guessWasRight_` and
 * finishes it. A lost word ends the round with a fall; a completed one brings both characters back
 * to their starts before the next.
 */
#include "game/activity/hungryshark/Hungryshark.h"

#include "engine/components/Id.h"
#include "game/activity/hungryshark/scrollingAssetsSystem/ScrollingAsset.h"
#include "game/data/animation/Anim.h"
#include "game/group/CharacterGroup.h"
#include "game/util/EntityUtils.h"
#include "game/util/SkinUtils.h"
#include "platform/display/Clip.h"
#include "platform/display/TextField.h"

namespace game {

namespace {

constexpr char pirateFile[] = "npcs/npcs.xml";
} // namespace

Hungryshark::Hungryshark(Container* container, const std::string& lessonPrefix, const std::string& lessonSuffix)
    : Activity(kind, container, lessonPrefix, lessonSuffix) {
    imageScale = 0.45;
    files = {"check", "wrong", "letterButton", pirateFile};
}

void Hungryshark::parse(const Xml& set) {
    // The number goes unchanged into the PlankWord of each new word, so steps taken for one word
    // don't carry over to the next.
    lives_ = lessonNumber(set, "lives", lives_);
    Activity::parse(set);
}

void Hungryshark::setupActivity() {
    fitBoard({640, 480});
    // `imageContainer` and `clockText` must be set here, before the round, because nextWord and
    // startClock use them.
    imageContainer = layer("imageContainer");
    clockText = field("clock.time");
    setUpNpcs();
    setUpSea();
    setUpLetters();
    correct_ = EntityUtils::createMovingTimelineEntity(this, newArt("check"), layer("feedBack"));
    wrong_ = EntityUtils::createMovingTimelineEntity(this, newArt("wrong"), layer("feedBack"));
}

void Hungryshark::setUpNpcs() {
    const auto characters = make<CharacterGroup>();
    characters->addToolTips = false;
    layer("npcs")->setPointerChildren(false);
    const Done pirateLoaded = characters->setupGroup(*this, layer("npcs"), {.npcXml = getData(pirateFile)});
    pirate_ = character("pirate");
    avatar_ = createAvatar(*characters, {avatarStartX, plankY}, 0.46);
    // The board is ready before its characters are. The round waits for this before it draws the
    // first word, since it animates both of them.
    charactersLoaded_ = all(pirateLoaded, avatar_.loaded());
    pirateLoaded.then(this, [this] {
        if (!pirate_) return;
        EntityUtils::turnOffSleep(pirate_); // Sleep goes by the camera of the scene behind.
        SkinUtils::setRandomSkinColors(pirate_);
    });
}

void Hungryshark::setUpSea() {
    splash_ = clip("splash");
    for (const char* name : {"shark1", "shark2", "shark3", "shark4"}) {
        const Ref<Entity> shark = EntityUtils::createMovingEntity(this, layer(name));
        scroll(shark, {100, 0, 440, 480}, {200, 0}, ScrollingAsset::REVERSE)->turnAround = true;
    }
    // The clouds' area runs from -100 to 740, which is 100 beyond either side of the 640 wide
    // board.
    for (const char* name : {"cloud1", "cloud2"})
        scroll(EntityUtils::createMovingEntity(this, layer(name)), {-100, 0, 840, 480}, {-25, 0});
}

void Hungryshark::setUpLetters() {
    const Ref<Container> grid = layer("letterContainer");
    // Measured before the buttons are added, as they would change the bounds.
    const Rectangle letterRect = grid->localBounds().box();
    for (size_t i = 0; i < ALPHABET.size(); ++i) {
        const Ref<Clip> art = newArt("letterButton");
        // Fills the grid row by row: "a" (0) goes to column 0, row 0, and "z" (25) to column 1,
        // row 6. The 26 letters leave two of the 28 cells empty.
        const int column = static_cast<int>(i) % COLS, row = static_cast<int>(i) / COLS;
        grid->add(art)->setPosition(
            {letterRect.x + column * letterRect.width / COLS, letterRect.y + row * letterRect.height / ROWS});
        fieldIn(*art, "letter")->setText(ALPHABET.substr(i, 1));
        // Pushed in the order of ALPHABET, so that the index handed to clickLetter fits both.
        guesses_.push_back(clipIn(*art, "guess"));
        ButtonCreator::createButtonEntity(art, this, {this, &Hungryshark::clickLetter, i})
            ->add<Id>("letter" + std::to_string(i));
    }
}

Story Hungryshark::startActivity() {
    startClock();
    await(charactersLoaded_);
    // When no word is left, nextWord itself ends the round, so nothing has to follow the loop.
    while (nextWord()) {
        word_ = PlankWord(currentPicData()->text, lives_);
        positionLetters();
        while (!word_.isComplete()) {
            // A fresh Done opens the buttons for one letter. Until the loop gets back here,
            // awaitsLetter is false and taps during the stomp and the walk are ignored.
            guessed_ = Done();
            await(guessed_);
            if (guessWasRight_) continue;
            await(pirate_.animate(Anim::Stomp));
            effect("creak");
            await(walk(plankLength * word_.progress(), 0.5, Facing::Right));
            if (!word_.isLost()) continue;
            await(fall());
            // The round ends only after the fall, because ending it cancels this story.
            co_return endActivity();
        }
        // The finished word stays long enough to be read and heard, even if nobody has to walk back.
        sayWord(*currentPicData());
        // The way back takes half a second per step. After four steps that is 2 seconds, which
        // outlasts the wait; after one step the wait of 1 second decides.
        await(all(wait(1), word_.steps() > 0 ? Done(walk(0, 0.5 * word_.steps(), Facing::Left)) : Done::already()));
    }
}

// --- The letters

// Lays out an empty tile for each character of the new word. A long word is shrunk to fit the board.
void Hungryshark::positionLetters() {
    constexpr double spacing = 50, widestRow = 620;
    for (const Ref<Clip>& guess : guesses_) guess->gotoAndStop("open");
    const Ref<Container> row = layer("answer");
    const double length = static_cast<double>(word_.word().size());
    row->removeAll();
    // Twelve characters take 600 and keep their full size; thirteen would take 650 and are scaled
    // to about 0.95.
    row->setScale(std::min(1.0, widestRow / (length * spacing)));
    answerLetters_.clear();
    for (const char letter : word_.word()) {
        const Ref<Clip> tile = newArt("letterButton");
        // The number of tiles so far is the index of this one, and the row is centred on 0: three
        // letters stand at -50, 0 and 50.
        row->add(tile)->setX((static_cast<double>(answerLetters_.size()) - (length - 1) / 2) * spacing);
        tile->gotoAndStop("tile");
        // A space keeps its hidden tile, so tiles and characters share their indices in
        // fillOutLetters.
        tile->setVisible(letter != ' ');
        fieldIn(*tile, "letter")->changeFormat([](TextFormat& format) { format.color = 0x4B2E39; });
        answerLetters_.push_back(tile);
    }
    // Shows at once whatever the word counts as found before the first guess.
    fillOutLetters();
}

void Hungryshark::fillOutLetters() {
    for (size_t i = 0; i < answerLetters_.size(); ++i)
        if (word_.isFound(word_.word()[i])) fieldIn(*answerLetters_[i], "letter")->setText(word_.word().substr(i, 1));
}

void Hungryshark::clickLetter(Entity&, size_t index) {
    if (!awaitsLetter()) return;
    guessWasRight_ = word_.guess(ALPHABET[index]);
    guesses_[index]->gotoAndStop(guessWasRight_ ? "right" : "wrong");
    correct_.show(guessWasRight_);
    wrong_.show(!guessWasRight_);
    (guessWasRight_ ? correct_ : wrong_).play("show");
    effect(guessWasRight_ ? "right" : "wrong");
    fillOutLetters();
    // Comes last, because the waiting story reads `guessWasRight_` and the state of the word once
    // this is finished.
    guessed_.finish();
}

// --- The plank

// Walks both characters to that distance from their starts.
Story Hungryshark::walk(double distance, double seconds, Facing facing) {
    for (const Character& walker : {pirate_, avatar_}) {
        walker.face(facing);
        walker.animate(Anim::Walk);
    }
    // Not awaited: the pirate's move takes as long as the avatar's, which is. Both cover the same
    // distance from their starts, 50 and 125, so they stay 75 apart.
    pirate_.move(seconds, {.x = pirateStartX + distance, .ease = Ease::Linear});
    await(avatar_.move(seconds, {.x = avatarStartX + distance, .ease = Ease::Linear}));
    for (const Character& walker : {pirate_, avatar_}) {
        walker.face(Facing::Right);
        walker.animate(Anim::Stand);
    }
}

Story Hungryshark::fall() {
    constexpr double belowTheBoard = 640, surface = 260; // The y at which its feet touch the water.
    avatar_.animate(Anim::Fall);
    const Done sunk = avatar_.move(2, {.y = belowTheBoard, .ease = Ease::QuadOut});
    // Waiting for `sunk` as well keeps the story from hanging if the crossing of the surface is
    // never reported.
    await(any(avatar_.passes({.below = surface}), sunk));
    effect("splash");
    splash_.put({avatar_.x(), notGiven});
    splash_.play("show");
    // The caller ends the round next, so the fall has to run to its end first.
    await(sunk);
}

} // namespace game
