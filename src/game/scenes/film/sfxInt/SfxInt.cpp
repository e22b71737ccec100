#include "game/scenes/film/sfxInt/SfxInt.h"

#include "app/AppConfig.h"
#include "game/effects/BigRain.h"
#include "game/effects/Snow.h"
#include "game/scene/afterwards.h"
#include "game/scene/sceneEffects.h"
#include "game/scene/tapping.h"
#include "game/scene/taskSteps.h"
#include "game/scenes/film/shared/weatherButton.h"
#include "platform/particles/counters.h"

namespace game::film {

namespace {

constexpr char MACHINE_BEGUN[] = "begin_sfx_machine", MADE_WEATHER[] = "made_weather",
               MACHINE_DONE[] = "sfx_machine_done";

Ref<EmitterPreset> rain() {
    constexpr double drops = 150, mobileDrops = 50; // Each second.
    constexpr Rectangle area{525, 825, 780, 190};
    return preset<BigRain>(make<SteadyCounter>(app::AppConfig::mobile ? mobileDrops : drops), area);
}

Ref<EmitterPreset> snow() {
    constexpr double flakes = 300, mobileFlakes = 100;
    constexpr Rectangle area{525, 825, 780, 240};
    return preset<Snow>(make<SteadyCounter>(app::AppConfig::mobile ? mobileFlakes : flakes), area);
}

} // namespace

struct Weather {
    std::string name;  // Of the machine's button, and of the line with which Fizz asks for it.
    std::string item;  // The lost button.
    std::string label; // Of the show.
    std::string sound;
    Ref<EmitterPreset> (*falls)() = nullptr; // What comes down from above.

    std::string lever() const { return name + "Lever"; }
    std::string found() const { return name + "_button_found"; }
};

// In the order in which Fizz asks.
static const Weather weathers[] = {{"cloudy", FilmNames::CLOUD_BUTTON, "Cloud", "effects/gust.mp3"},
                                   {"rainy", FilmNames::RAIN_BUTTON, "Rain", "effects/lightning_strike_01.mp3", rain},
                                   {"sunny", FilmNames::SUN_BUTTON, "Sun", "effects/bells_01.mp3"},
                                   {"snowy", FilmNames::SNOW_BUTTON, "Snow", "effects/cloth_flap_02.mp3", snow}};

void SfxInt::loaded() {
    FilmScene::loaded();
    setUpArcade("L4S3_photoshoot_Ainteraction");
    weatherButton(*this, CLOUD_BUTTON, "cloudy_button_found");
    setUpMachine();
    if (!stored(FOUND_WORDS)) character("sfxMan").setPresent(false); // He is still outside.
    clip("sfxDoor").stop("closed");
    if (stored(SFX_FINISHED)) openDoor();

    on("begin_button_search", &SfxInt::beginSearch);
    task(MACHINE_BEGUN, MACHINE_DONE, &SfxInt::makeWeather);
    on("sfx_machine_thanks", &SfxInt::finishSet);
}

void SfxInt::setUpMachine() {
    clip("weatherEffects").stop(0);
    bool complete = true;
    for (const Weather& weather : weathers) {
        levers_.push_back(clip(weather.lever()));
        setPullable(levers_.back());
        const Thing button = clip(weather.name);
        if (stored(weather.found())) continue;
        complete = false;
        button.hide();
        on(weather.found(), &SfxInt::showButton, button);
    }
    allowLevers(!complete); // Later Fizz says when to pull one.
    if (!complete) shocks_ = giveShocks();
    else if (!stored(MACHINE_DONE))
        character("sfxMan").setCurrent("beginSfx"); // Also if the buttons have left the chest already.
}

Story SfxInt::beginSearch() {
    if (stored(BEGAN_BUTTONS)) co_return;
    store(BEGAN_BUTTONS);
    await(award(*this, MISSING_BUTTONS));
    character("sfxMan").sayCurrent(); // Where to look for them.
}

void SfxInt::showButton(const Thing& button) {
    button.show();
    shocks_.cancel();
    allowLevers(false);
}

// --- levers

void SfxInt::allowLevers(bool allow) {
    for (const Thing& lever : levers_) setTappable(lever, allow);
}

Story SfxInt::pull(Thing lever) {
    sound("effects/engine_churn_01.mp3");
    lever.play();
    await(lever.reaches("Stop"));
    lever.stop(0);
}

Story SfxInt::giveShocks() {
    while (true) {
        allowLevers();
        const Race lever = anyTapped(levers_);
        await(lever);
        hush();
        {
            const auto locked = lockControls();
            pull(levers_[lever.winner()]);
            sound("effects/zap.mp3");
            player().animate(Anim::Hurt);
            await(wait(1));
            player().animate(Anim::Stand);
        }
        returnControls();
        player().say("ow");
    }
}

// --- the weather

Story SfxInt::makeWeather() {
    for (const Weather& weather : weathers)
        if (has(weather.item)) take(weather.item);
    const Character fizz = character("sfxMan");
    const int before = stepsDone(*this, MADE_WEATHER);
    for (int made = before; made < std::ssize(weathers);) {
        const Weather& weather = weathers[made];
        announce(weather.name);                     // From now on Fizz asks for it.
        if (made > before) ask(fizz, weather.name); // He names the first one to whoever talks to him.
        await(pullLeverFor(weather));
        if (++made == std::ssize(weathers)) store(MACHINE_DONE);
        else store(MADE_WEATHER + std::to_string(made));
        await(show(weather));
    }
    fizz.sayCurrent(); // He sees the charm.
}

// Fizz asks again whenever the player has pulled a wrong lever, who need not wait for that.
Story SfxInt::pullLeverFor(Weather weather) {
    await(event("need"));
    Story asking;
    while (true) {
        allowLevers();
        const Race lever = anyTapped(levers_);
        await(lever);
        asking.cancel();
        hush();
        allowLevers(false);
        const auto locked = lockControls();
        await(pull(levers_[lever.winner()]));
        if (levers_[lever.winner()].name() == weather.lever()) co_return;
        asking = askAgain(weather.name);
    }
}

Story SfxInt::askAgain(std::string weather) {
    const Character fizz = character("sfxMan");
    await(fizz.say("wrong"));
    await(silence(*this)); // Somebody else may have interrupted him.
    ask(fizz, weather);
}

Story SfxInt::show(Weather weather) {
    constexpr Point stage{912, 910};
    const auto locked = lockControls() + lockCamera(stage);
    const Thing effects = clip("weatherEffects");
    sound(weather.sound);
    effects.play(weather.label);
    if (weather.falls) {
        const Ref<EmitterPreset> drops = weather.falls();
        await(effects.reaches(weather.label + "Start"));
        const Thing falling = emit(this, {0, 0}, drops);
        await(effects.reaches(weather.label + "Stop"));
        drops->setRate(0); // What is on its way still comes down.
        await(effects.reaches("Stop"));
        remove(falling);
    } else await(effects.reaches("Stop"));
    effects.stop(0);
}

// --- the end

Story SfxInt::finishSet() {
    if (stored(SFX_FINISHED)) co_return;
    store(SFX_FINISHED);
    openDoor();
    await(showBracelet());
}

void SfxInt::openDoor() {
    clip("sfxDoor").stop("open");
    remove(thing("doorWall"));
}

} // namespace game::film
