/*
 * Turns requests for an entity's sounds into entries in work lists and keeps the table of the
 * sounds that belong to its actions. play() only creates and queues a wrapper, while stop() and
 * fade() search the lists by url and modifier and note their matches in toStop and toFade. Events
 * take a longer path: eventTriggered() updates currentActions and passes the sounds to start to
 * playFromSoundData(), which applies their overlap rules and then uses play() and fade() like any
 * other caller. Only stopNow() and stopAllNow() act on a channel immediately.
 */
#include "engine/components/Audio.h"

#include "engine/data/sound/SoundNames.h"
#include "engine/util/ArrayUtils.h"

#include <algorithm>
#include <cmath>

namespace engine {

using ArrayUtils::addOnce, ArrayUtils::getRandomElement;

namespace {

bool contains(const std::string& text, const std::string& part) { return text.find(part) != text.npos; }

// Adds the first category whose name occurs in the url, unless the caller has already named one.
// The order of the list decides when a url contains several.
void addCategory(Map<double>& modifiers, const std::string& url) {
    using namespace SoundModifier;
    const auto categories = {MUSIC, AMBIENT, EFFECTS};
    for (const char* named : categories)
        if (modifiers.has(named)) return;
    for (const char* category : categories)
        if (contains(url, category)) {
            modifiers[category] = 1;
            return;
        }
}

} // namespace

// Returns every sound that is playing, loading or queued.
Audio::Sounds Audio::activeSounds() const {
    // This is a copy, so that stopAllNow() can loop over it while stopNow() erases from the lists
    // themselves.
    Sounds all = playing;
    all.insert(all.end(), loading.begin(), loading.end());
    all.insert(all.end(), toPlay.begin(), toPlay.end());
    return all;
}

Ref<AudioWrapper> Audio::play(const Texts& asset, const SoundOptions& options) {
    auto sound = make<AudioWrapper>();
    sound->url = getRandomElement(asset);
    sound->loop = options.loop;
    sound->overrideVolume = options.overrideVolume;
    sound->volumeModifiers[SoundModifier::BASE] = options.baseVolume;
    // A factor of 1 leaves the product unchanged, but its presence lets setVolume(), stop() and
    // fade() select the sound by that name.
    for (auto& modifier : options.modifiers) sound->volumeModifiers[modifier] = 1;
    addCategory(sound->volumeModifiers, sound->url);
    toPlay.push_back(sound);
    return sound;
}

// A sound that was queued in this frame is not stopped, since it has not started.
void Audio::stop(const std::string& part, const std::string& modifier) {
    for (const Sounds* sounds : {&playing, &fading, &loading})
        for (auto& sound : *sounds) {
            // An empty part is found in every url and an empty modifier is carried by every sound,
            // which is how stopAll() reaches them all.
            if (!contains(sound->url, part) || !sound->carries(modifier)) continue;
            sound->loop = false;
            // The stop replaces a fade that is still waiting in toFade.
            std::erase(toFade, sound);
            addOnce(toStop, sound);
        }
}

void Audio::fade(const std::string& part, double target, const FadeOptions& options) {
    for (auto& sound : activeSounds()) {
        if (!contains(sound->url, part) || !sound->carries(options.modifier)) continue;
        // The factor is created only when missing, so a second fade continues from the level that
        // the first one reached.
        if (!sound->volumeModifiers.has(SoundModifier::FADE)) sound->volumeModifiers[SoundModifier::FADE] = 1;
        if (!std::isnan(options.start)) sound->volumeModifiers[SoundModifier::FADE] = options.start;
        sound->fadeTarget = target;
        // The default step of 1/60 covers the full range in 60 frames. After setDefaultFadeTime(2)
        // it is 1/120, which takes 120 frames.
        sound->fadeStep = std::isnan(options.step) ? defaultFadeStep_ : options.step;
        addOnce(toFade, sound);
    }
}

// Goes through fade() by url, so a queued sound is affected too if its url contains that of a
// playing or loading one.
void Audio::fadeAll(double target, const FadeOptions& options) {
    for (const Sounds* sounds : {&playing, &loading})
        for (auto& sound : *sounds) fade(sound->url, target, options);
}

// Loading and queued sounds count as playing, so a second request in the same frame already sees
// the first.
bool Audio::isPlaying(const std::string& part) const {
    const Sounds sounds = activeSounds();
    return std::any_of(sounds.begin(), sounds.end(), [&](auto& sound) { return contains(sound->url, part); });
}

// Changes only sounds that already carry the factor and never adds it to others. The url must
// match exactly here, unlike the `part` of stop() and fade().
void Audio::setVolume(double value, const std::string& modifier, const std::string& url) {
    for (auto& sound : activeSounds()) {
        double* factor = sound->volumeModifiers.find(modifier);
        if (!factor || *factor == value || (!url.empty() && sound->url != url)) continue;
        *factor = value;
        sound->applyVolume();
    }
}

void Audio::setPosition(double volume, double pan, const std::string& url) {
    for (auto& sound : activeSounds())
        if (sound->carries(SoundModifier::POSITION) && (url.empty() || sound->url == url))
            sound->setPosition(volume, pan);
}

const ActionSounds* Audio::getEventAudio(const std::string& event) const {
    return allEventAudio ? allEventAudio->find(event) : nullptr;
}

void Audio::eventTriggered(const std::string& event, bool makeCurrent, bool init, const std::string& removedEvent) {
    const ActionSounds* found = getEventAudio(event);
    if (!found) return;
    const ActionSounds sounds = *found; // Copied, because a listener may change the table.
    if (makeCurrent)
        for (auto& [action, sound] : sounds) {
            const Ref<SoundData>& current = currentActions[action];
            // When an event is removed, an action keeps a sound that came from some other event.
            // If "rain" is removed, a current sound from "rain" is replaced but one from "wind"
            // stays. Without a removed event, each action of this event is replaced.
            const bool kept = !removedEvent.empty() && current && current->event != removedEvent;
            if (!kept) currentActions[action] = sound;
        }
    // Initialising or removing an event only updates the table and plays nothing.
    if (init || !removedEvent.empty()) return;
    for (auto& [action, sound] : sounds) {
        // Plays what is current for the action now, which need not be this event's own sound when
        // makeCurrent is false or the entry was kept.
        const SoundData* current = currentActions[action];
        if (current && current->triggeredByEvent == event) playFromSoundData(*current);
    }
}

Ref<AudioWrapper> Audio::playCurrentAction(const std::string& action) {
    const Ref<SoundData>* sound = currentActions.find(action);
    return sound && *sound ? playFromSoundData(**sound) : nullptr;
}

Ref<AudioWrapper> Audio::playFromSoundData(const SoundData& data) {
    const std::string url = getRandomElement(data.asset);
    if (url.empty()) return nullptr;
    // Any one of these three rules prevents a second copy of the same url.
    const bool alone = data.exclusive || data.exclusiveType || !data.allowOverlap;
    if (alone && isPlaying(url)) return nullptr;
    // Must come before play(), because fade() also searches toPlay and could catch the new sound.
    if (data.exclusive) fadeAll(0);
    else if (data.exclusiveType) fadeAll(0, {.modifier = data.type});

    SoundOptions options{.loop = data.loop, .modifiers = data.modifiers, .baseVolume = data.baseVolume};
    // The type serves as the modifier only when the data lists none, so that fades by type can
    // find the sound.
    if (options.modifiers.empty() && !data.type.empty()) options.modifiers = data.type;
    auto sound = play(url, options);
    // Must follow play(), since fade() finds the new sound in toPlay. It then rises from 0 to 1 at
    // the default step.
    if (data.fade) fade(url, 1, {.start = 0});
    return sound;
}

// The url was picked at random when the sound started and is not stored with the action, so each
// candidate is tried.
void Audio::stopActionAudio(const std::string& action) {
    if (const SoundData* sound = currentActions[action])
        for (auto& url : sound->asset) stop(url);
}

void Audio::fadeActionAudio(const std::string& action, double target) {
    if (const SoundData* sound = currentActions[action])
        for (auto& url : sound->asset) fade(url, target);
}

void Audio::addToPlaying(AudioWrapper* sound) {
    std::erase(loading, sound);
    playing.push_back(sound);
    // Volume changes made before there was a channel were only stored, so they are passed on now.
    sound->applyVolume();
}

// Listeners are removed first, so none of them hears `complete` for a sound that was cut off.
// Entries in toStop and toFade are left in place; stopAllNow() clears those lists itself.
void Audio::stopNow(AudioWrapper* sound) {
    sound->stopped = true;
    sound->complete.removeAll();
    if (sound->channel) sound->channel->stop();
    for (Sounds* sounds : {&playing, &fading, &loading, &toPlay}) std::erase(*sounds, sound);
}

void Audio::stopAllNow() {
    for (auto& sound : activeSounds()) stopNow(sound);
    for (Sounds* sounds : {&toPlay, &toStop, &toFade}) sounds->clear();
}

} // namespace engine
