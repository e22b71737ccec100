/*
 * Plays music, sequences and single sounds from buttons. The scene adds its own systems for
 * drawing and for clicks, and sets screen_ first, because the sound source and the buttons look up
 * their clips in it. setupAudio() then fills soundEntity_ and sequence_, which the button handlers
 * use. previousTrack_ and the sequence's play flag hold what is switched on, and the lights follow
 * them.
 */
#include "game/scenes/examples/standaloneAudio/StandaloneAudio.h"

#include "engine/ShellApi.h"
#include "engine/components/AudioRange.h"
#include "engine/components/AudioSequence.h"
#include "engine/components/Display.h"
#include "engine/components/Id.h"
#include "engine/data/sound/SoundNames.h"
#include "engine/managers/SoundManager.h"
#include "engine/systems/RenderSystem.h"
#include "game/group/AudioGroup.h"
#include "game/systems/input/InteractionSystem.h"
#include "game/util/AudioUtils.h"
#include "game/util/EntityUtils.h"
#include "platform/display/Clip.h"

namespace game::examples {

// loaded() reads both files, so it has to wait for the load to end.
void StandaloneAudio::load() { loadFiles({"background.swf", "sounds.xml"}).then(this, &StandaloneAudio::loaded); }

void StandaloneAudio::loaded() {
    screen_ = getAsset("background.swf").clip();
    // An empty clip takes the place of missing art, so screen_ is not null from here on.
    if (!screen_) screen_ = make<Clip>();
    groupContainer->add(screen_);
    addSystem<RenderSystem>(SystemPriorities::render);
    addSystem<InteractionSystem>(SystemPriorities::update);
    setupAudio();
    setupButtons();
    Scene::loaded();
}

void StandaloneAudio::setupAudio() {
    const auto sounds = make<AudioGroup>();
    sounds->setupGroup(this, getData("sounds.xml"));
    const Ref<SoundManager> manager = shellApi->getManager<SoundManager>();
    for (const char* music : {"music/Sneaky_Suspense.mp3", "music/poseidon_realm.mp3"}) manager->cache(music);
    soundEntity_ = setupSoundEntity();
    // Comes after setupSoundEntity(), so that the source is among the entities it reaches.
    sounds->addAudioToAllEntities();

    const auto buzzer = make<SoundData>("effects/buzzer_02.mp3", SoundModifier::POSITION); // Positional audio.
    // Only the buzzer, used three times, carries the POSITION modifier; the sounds before it are
    // given by file name alone.
    sequence_ = soundEntity_->add<AudioSequence>(std::vector<AudioSequence::Item>{
        "effects/bear_growl_01.mp3", "effects/being_swallowed.mp3", "effects/bells_01.mp3", buzzer, buzzer, buzzer});
    sequence_->playbackComplete.add(this, &StandaloneAudio::sfxSequenceComplete);
}

Ref<Entity> StandaloneAudio::setupSoundEntity() {
    const Ref<Entity> source =
        EntityUtils::createSpatialEntity(this, screen_->child<Clip>("soundTarget"), screen_.get());
    source->add<Id>("soundEntity");
    source->add<Audio>();
    source->add<AudioRange>(400, 0.1, 1, Ease::QuadIn);
    EntityUtils::position(source, 480, 320);
    // At this low rate the source trails behind the pointer instead of jumping to it.
    EntityUtils::followTarget(source, shellApi->inputEntity, {.rate = 0.02, .applyCameraOffset = true});
    return source;
}

// --- the buttons

void StandaloneAudio::setupButtons() {
    // Names follow the number: track 3 has "track3Button", "track3Light" and the event
    // "playTrack3". The art and the sound list must keep to this pattern.
    for (int track = 1; track <= 5; ++track) {
        const std::string number = std::to_string(track);
        addButton("track" + number + "Button", "Play Track " + number, {this, &StandaloneAudio::switchMusic, track});
        light("track" + number).stop("off");
    }
    addButton("sfxSequenceButton", "Play SFX Sequence", {this, &StandaloneAudio::toggleAudioSequence});
    light("sfxSequence").stop("off");
    addButton("playEntitySoundButton", "Play Entity Sound", {this, &StandaloneAudio::playEntitySound});
    addButton("playEntitySoundDataButton", "Play Entity SoundData", {this, &StandaloneAudio::playEntitySoundData});
    addButton("playEntityActionButton", "Play Entity Sound Action", {this, &StandaloneAudio::playEntitySoundAction});
    addButton("playGlobalSoundButton", "Play Global Sound", {this, &StandaloneAudio::playGlobalSound});
}

void StandaloneAudio::addButton(const std::string& name, const std::string& label, ButtonCreator::Handler onClick) {
    const Ref<Entity> button = ButtonCreator::createButtonEntity(screen_->child<Clip>(name), this, std::move(onClick));
    ButtonCreator::addLabel(button->get<Display>()->object<Container>(), label,
                            {.font = "CreativeBlock BB", .size = 16, .color = 0xD5E1FF},
                            ButtonCreator::ORIENT_CENTERED);
}

Thing StandaloneAudio::light(const std::string& name) { return game::clip(this, screen_, name + "Light"); }

// --- music: an event chooses it, as "sounds.xml" says

void StandaloneAudio::switchMusic(int track) {
    const auto show = [this](int track, const char* face) { light("track" + std::to_string(track)).stop(face); };
    // Stores the new track and returns the old one. If 2 is on, pressing 2 stores 0, so its light
    // goes off and the music stops. Pressing 3 stores 3 and returns 2: light 2 goes off,
    // "playTrack3" is triggered, and light 3 goes on.
    const int before = std::exchange(previousTrack_, track == previousTrack_ ? 0 : track);
    if (before) show(before, "off");
    if (!previousTrack_) return AudioUtils::getAudio(this, "sceneSound")->stopAll(SoundModifier::MUSIC);
    shellApi->triggerEvent("playTrack" + std::to_string(track));
    show(track, "on");
}

// --- several sounds, one after the other

void StandaloneAudio::toggleAudioSequence() {
    // The index stays as it is, so a sequence stopped halfway keeps its place.
    sequence_->play = !sequence_->play;
    light("sfxSequence").stop(sequence_->play ? "on" : "off");
}
void StandaloneAudio::sfxSequenceComplete() {
    // Back to the first sound, so that the next run does not begin at the end of the list.
    sequence_->index = 0;
    light("sfxSequence").stop("off");
}

// --- single sounds

void StandaloneAudio::playEntitySound() { soundEntity_->get<Audio>()->play("effects/camera_01.mp3"); }
// Plays on the same component as a plain file name, but through a SoundData, which can carry
// modifiers as the buzzer's does.
void StandaloneAudio::playEntitySoundData() {
    soundEntity_->get<Audio>()->playFromSoundData(*make<SoundData>("effects/cat_meow_01.mp3"));
}
// Gives an action instead of a file, so the entity's audio data decides which sound is heard.
void StandaloneAudio::playEntitySoundAction() { soundEntity_->get<Audio>()->playCurrentAction("myAction"); }
// Goes through the scene and not soundEntity_, so the source that follows the pointer has no part
// in it.
void StandaloneAudio::playGlobalSound() { AudioUtils::play(this, "effects/cannon_shot_01.mp3"); }

} // namespace game::examples
