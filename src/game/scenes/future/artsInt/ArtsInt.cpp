/*
 * Runs the concert hall from stored progress: loaded() puts people where that progress left them
 * and ties events to stories. In the music test Zarava's questions and the sound desk run side by
 * side, so a slider may be pushed while she still speaks. question_ links the two, as testMusic
 * advances it and ask() reads it. A passed test leads to the song, and then to her place upstairs,
 * where her biography is corrected.
 */
#include "game/scenes/future/artsInt/ArtsInt.h"

#include "engine/data/sound/SoundParser.h"
#include "game/scene/afterwards.h"
#include "game/scene/reminding.h"
#include "game/scene/staging.h"
#include "game/scene/tapping.h"
#include "game/scenes/future/artsInt/ZaravasBio.h"
#include "game/util/AudioUtils.h"
#include "game/util/SkinUtils.h"

namespace game::future {

namespace {

constexpr char SONG[] = "effects/L6JazzMusic.mp3";
constexpr double UP_STAIRS = 1440; // Where Zarava stands in the end.
constexpr Point stairs{1430, 1850}, turn{1850, 1625}, landing{1550, 1425}, gallery{1100, 1425}, besideHer{1230, 1425};
// Sliders count from 1 and question_ from 0: while question_ is 0, slider 5 is right.
constexpr int ANSWERS[] = {5, 4, 3, 1, 6, 2}; // The slider that each question asks for.

struct Musician {
    const char* id;
    Anim animation;
};
constexpr Musician MUSICIANS[] = {{"harmonicaGuy", Anim::DanceMoves01}, {"saxGuy", Anim::Guitar},
                                  {"drummer", Anim::DanceMoves01},      {"guitarist", Anim::Guitar},
                                  {"pianist", Anim::KeyboardTyping},    {"violinist", Anim::Guitar}};

// y grows downwards, so the limit is 1540: the landing at 1425 counts as upstairs, the turn at
// 1625 as below.
bool isBelow(const Thing& person) { return person.y() > UP_STAIRS + 100; }

} // namespace

void ArtsInt::loaded() {
    FutureScene::loaded();
    setUpFriend(ZARAVA, ELECTRIC_GUITAR, "tm");
    zarava_ = character(ZARAVA);
    peter_ = character("soundGuy");
    desk_ = make<SoundDesk>(*this);
    clip("tunes").hide();
    for (const Musician& musician : MUSICIANS) character(musician.id).toBack(); // Behind their instruments.
    speakFromAfar(character("saxGuy"));                                         // He floats above the others.

    if (stored(PASSED_MUSIC_TEST)) {
        zarava_.put({zarava_.x(), UP_STAIRS});
        zarava_.onClick(this, &ArtsInt::visitZarava);
    }
    if (stored(std::string(SAVED) + ZARAVA)) peterWakesUp();
    else talkAsleep(peter_);

    on("talk_to_peter", &ArtsInt::askToWakePeter);
    on(START_MUSIC_TEST, &ArtsInt::startMusicTest);
    on(OPEN_ZARAVAS_BIO, &ArtsInt::correctBio);
    alertAfter(CORRECTED_ZARAVAS_BIO);
    if (stored(CORRECTED_ZARAVAS_BIO)) return;
    remind(*this, ZARAVA);
    if (comesBack(*this)) askToWakePeter(); // She reminds the player of it.
}

void ArtsInt::askToWakePeter() {
    // Asking again replaces the story that still waits, so two of them never run at once.
    waking_.cancel();
    if (!stored(PASSED_MUSIC_TEST)) waking_ = wakePeter();
}

Story ArtsInt::wakePeter() {
    await(peter_.reached());
    const auto locked = lockControls();
    await(peter_.lineEnds());
    setTappable(peter_, false); // He sits before the sliders.
    await(zarava_.say("asleep"));
}

// --- Six instruments are found by ear

void ArtsInt::startMusicTest() {
    // An older run would wait for the same desk and advance the same question_.
    test_.cancel();
    test_ = testMusic();
}

Story ArtsInt::testMusic() {
    playBackgroundMusic(false);
    desk_->enable();
    constexpr int fatalMistake = 3;
    question_ = 0;
    // Not awaited, so that the desk is heard from the first word on. The handle is kept to cut her
    // short at the next push.
    Story request = ask();
    for (int mistakes = 0; question_ < std::ssize(ANSWERS);) {
        await(desk_->pushed());
        hush();
        const bool right = desk_->slider() == ANSWERS[question_];
        showInstrument(desk_->slider());
        request.cancel();
        // Mistakes add up over the whole test and are never reset. After the third, each further
        // wrong slider leads to giveUp() again, while a right one goes on to the verdict below.
        if (!right && ++mistakes >= fatalMistake) {
            request = giveUp(); // She repeats no question any more, but the right slider still counts.
            continue;
        }
        // Stored before she comments, so the test stays passed even if the story gets no further.
        if (right && question_ + 1 == std::ssize(ANSWERS)) store(PASSED_MUSIC_TEST);
        // The race is set up before the line that follows, or an event raised early in it would be
        // lost. Only "cool", the first of the two, moves the test on.
        const Race verdict = any(event("cool"), event("nope"));
        request = ask(right ? "right" : "wrong");
        await(verdict);
        if (verdict.winner() == 0) ++question_;
    }
    desk_->enable(false);
    const auto locked = lockControls();
    // With no question left, ask() ends after its comment. Waiting for it keeps "thanks" from
    // cutting that off.
    await(request);
    await(zarava_.say("thanks"));
    await(playSong());
}

// Meanwhile the other sliders already answer.
Story ArtsInt::showInstrument(int slider) {
    constexpr double shownFor = 1;
    desk_->reveal(slider);
    await(wait(shownFor));
    // If the desk has been disabled within that second, the slider goes back but stays locked.
    desk_->returnSlider(slider);
}

// Zarava comments on the last answer, which tells how the test goes on, and then asks. Whoever knows the answer already
// need not wait.
Story ArtsInt::ask(std::string comment) {
    if (!comment.empty()) await(zarava_.say(comment));
    // Read after the comment, so an answer accepted meanwhile already counts: question_ 1 gives
    // "q2". After a wrong answer it is unchanged, and the same question comes again.
    if (question_ == std::ssize(ANSWERS)) co_return;
    const std::string line = "q" + std::to_string(question_ + 1);
    zarava_.setCurrent(line);
    await(zarava_.say(line));
}

Story ArtsInt::giveUp() {
    await(zarava_.say("again"));
    zarava_.setCurrent("start");
    prepareToAnimate(Anim::Angry);
}

// --- The band plays

Story ArtsInt::playSong() {
    const auto locked = lockControls();
    {
        const auto view = lockCamera(character("drummer"));
        clip("tunes").show();
        // perform() never ends by itself. The stories are kept here so that the end of the song
        // can cancel them.
        std::vector<Story> performances;
        for (const Musician& musician : MUSICIANS)
            performances.push_back(perform(character(musician.id), musician.animation));
        const Ref<AudioWrapper> song = AudioUtils::play(this, SONG, {}, SoundParser::SCENE_SOUND);
        await(song->complete);
        for (const Story& performance : performances) performance.cancel();
        for (const Musician& musician : MUSICIANS) character(musician.id).animate(Anim::Stand);
        clip("tunes").hide();
    }
    zarava_.say("take_5");
    await(spoken(*this, zarava_));
    setTappable(peter_);
    playBackgroundMusic();
    // Not awaited: the lock ends with this story, and the player can move while she climbs the
    // stairs.
    zarava_.walkPath({turn, landing, gallery}, {.face = Facing::Right});
    zarava_.onClick(this, &ArtsInt::visitZarava);
}

// Who taps her from below takes the stairs, instead of jumping at her.
Story ArtsInt::visitZarava() {
    if (!isBelow(player())) co_return;
    // Her usual approach is off during the climb and is then started by hand from the top.
    setApproachable(zarava_, false);
    await(followUpstairs());
    setApproachable(zarava_, true);
    approach(zarava_);
}

Story ArtsInt::followUpstairs() {
    const auto locked = lockControls();
    // Ends at 1230, which is 130 to the right of the gallery point where she stops, hence facing
    // left.
    await(player().walkPath({stairs, turn, landing, besideHer}, {.face = Facing::Left}));
}

Story ArtsInt::perform(Character musician, Anim animation) {
    // Only the first of MUSICIANS turns, to a side drawn anew before each round of his animation.
    const bool turnsAbout = musician.name() == MUSICIANS[0].id;
    while (true) {
        if (turnsAbout) musician.face(oneOf({Facing::Left, Facing::Right}));
        await(musician.animate(animation));
    }
}

void ArtsInt::playBackgroundMusic(bool on) {
    AudioUtils::getAudio(this, SoundParser::SCENE_SOUND)->setVolume(on ? 1 : 0);
}

// --- Zarava's life

Story ArtsInt::correctBio() {
    const auto bio = open<ZaravasBio>();
    // The popup is gone by then, but the reference still lets its result be read.
    await(bio->removed);
    if (!bio->complete) {
        prepareToAnimate(Anim::Grief);
        zarava_.say("more_issues");
        co_return;
    }
    const auto locked = lockControls();
    await(zarava_.say("edits_complete"));
}

// It has become too loud for him.
Story ArtsInt::peterWakesUp() {
    clip("snore").hide();
    peter_.setCurrent(std::string(SAVED) + ZARAVA);
    await(peter_.loaded());
    peter_.put({1300, 1850});
    peter_.face(Facing::Right);
    keepDoing(peter_, Anim::Stand);
    talkAsleep(peter_, false);
    await(peter_.keepWearing("eyeState", "open"));
    SkinUtils::setEyeStates(peter_, "open"); // His dream had closed them.
}

} // namespace game::future
