/*
 * Creates a pet entity for the holder and handles taps on it. init collects the lines and starts
 * loading the sound, activate loads the art, and createFollower builds the pet when the art
 * arrives, while FollowerSystem moves it. Sound and art load independently, so either may come
 * first; soundBusy_ covers both the loading and the playing of the sound. Lines and sound outlive
 * deactivate, so a later activate can build a new pet with them.
 */
#include "game/abilities/AddFollower.h"

#include "engine/ShellApi.h"
#include "engine/components/Display.h"
#include "engine/components/Id.h"
#include "engine/components/Interaction.h"
#include "engine/group/Group.h"
#include "engine/util/PlatformUtils.h"
#include "engine/util/Utils.h"
#include "game/abilities/FollowerSystem.h"
#include "game/abilities/SpecialAbilityManager.h"
#include "game/data/ProxyUtils.h"
#include "game/dialog/Dialog.h"
#include "game/util/EntityUtils.h"
#include "game/util/InteractionCreator.h"
#include "game/util/TimelineUtils.h"
#include "game/util/ToolTipCreator.h"
#include "platform/base/trace.h"
#include "platform/data/ascii.h"
#include "platform/display/Clip.h"
#include "platform/files/Content.h"
#include "platform/files/LocalStore.h"
#include "platform/sound/Sound.h"

#include <fmt/format.h>

#include <algorithm>

namespace game {

// Defined here, where Timeline and Sound are complete types; the header only declares them, yet
// the Ref members have to release them.
AddFollower::AddFollower() = default;
AddFollower::~AddFollower() = default;

// Upper and lower case are alike, but other spellings such as "1" or "yes" count as off.
bool AddFollower::isOn(std::string_view parameter) const { return toLower(data->getInitParam(parameter)) == "true"; }

// The web page lists the running campaigns. Only a list that has an id beginning with "3" is trusted to be complete.
bool AddFollower::campaignHasEnded() const {
    // For campaign "412", a list of 305 and 318 means it has ended, whereas an empty list or one
    // with only 207 proves nothing and the pet stays.
    const std::string campaign = data->getInitParam("campaignId");
    if (campaign.empty() || !PlatformUtils::inBrowser()) return false;
    std::vector<std::string> running;
    const Ref<LocalStore> store = ProxyUtils::as2lso();
    for (const Value& entry : std::as_const(store->values)["currentcampaigns"].list()) running.push_back(entry.text());
    trace("AddFollower :: active campaigns: {}", fmt::join(running, ","));
    return std::ranges::find(running, campaign) == running.end() &&
           std::ranges::any_of(running, [](const std::string& id) { return id.starts_with('3'); });
}

void AddFollower::init() {
    if (campaignHasEnded()) {
        trace("AddFollower :: remove follower");
        return shellApi().specialAbilityManager()->removeSpecialAbility(*holder, *data);
    }
    // One naming scheme is used for all lines: if text1 exists, clickableText entries are ignored.
    const std::string prefix = data->params.getParamId("text1") ? "text" : "clickableText";
    // The next number follows from the lines found so far, so the first gap ends the list: text1,
    // text2 and text4 give two lines.
    while (const ParamData* line = data->params.getParamId(prefix + std::to_string(lines_.size() + 1)))
        lines_.push_back(line->value.text());

    if (const std::string path = data->getInitParam("clickableAudioPath"); !path.empty()) {
        // Set before the load, so that a pet built in the meantime still becomes clickable and
        // taps wait for the sound.
        soundBusy_ = true;
        loadAsset("limited/" + path, {this, &AddFollower::soundLoaded});
    }
}

void AddFollower::soundLoaded(const Content& file) {
    sound_ = file.sound();
    // Cleared even if the file held no sound; otherwise taps would stay blocked.
    soundBusy_ = false;
}

void AddFollower::activate() {
    const std::string path = data->getInitParam("filePath");
    if (path.empty() || data->removeFlag()) return;
    if (!std::exchange(data->isActive, true)) loadAsset(path, {this, &AddFollower::createFollower});
}

void AddFollower::createFollower(const Content& file) {
    const Ref<Clip> art = file.clip();
    // The pet is built only if the ability still runs and no earlier load has made one.
    if (!art || !stillActive() || followerEntity) return;

    art->setPosition(holder->get<Spatial>()->position() + Point{-4, -110});
    const Ref<Entity> pet = EntityUtils::createSpatialEntity(&group(), art, holderLayer());
    // Must be set before animate, which makes the pet the parent of the timelines it creates.
    followerEntity = pet;
    pet->add<Id>("follower");
    pet->add<TargetSpatial>(holder->get<Spatial>().get());
    animate(*art, *pet->add<Follower>());
    group().addSystem<FollowerSystem>();

    // A pet with nothing to answer takes no pointer input. The test comes after animate, which
    // sets tapAnimation_, and counts a sound that is still loading.
    if (!tapAnimation_ && !sound_ && !soundBusy_ && lines_.empty()) return pet->get<Display>()->disableMouse();
    InteractionCreator::addToEntity(pet, {InputKind::Click})->click.add(this, &AddFollower::tapped);
    ToolTipCreator::addToEntity(pet);
    if (!lines_.empty()) pet->add<Dialog>()->faceSpeaker = false;
}

void AddFollower::animate(Clip& art, Follower& follower) {
    const auto drive = [&](Clip* clip, bool play) {
        return TimelineUtils::convertClip(clip, {.parent = followerEntity.get(), .play = play})->get<Timeline>();
    };
    follower.flipDisabled = isOn("disableFlip");
    // A timeline from an earlier pet must not be carried over to the new one.
    tapAnimation_ = nullptr;
    const Ref<Clip> body = art.child<Clip>("content");
    if (body && body->totalFrames() > 1) {
        const Ref<Timeline> timeline = drive(body, true);
        if (isOn("clickableAnimation")) tapAnimation_ = timeline;
        // This part is looked up only when the content has more than one frame.
        follower.flipClip = body->getChildByName(data->getInitParam("flipClip"));
    } else if (const Ref<Clip> shape = art.child<Clip>("shape")) shape->gotoAndStop(1);

    // The swapped part is not played, because FollowerSystem picks its frame by the side the pet
    // faces.
    if (const Ref<Clip> swapped = body ? body->child<Clip>(data->getInitParam("swapClip")) : nullptr)
        follower.swapTimeline = drive(swapped, false);
}

// A tap counts only when all that the previous one began is over.
void AddFollower::tapped() {
    const Ref<Dialog> dialog = followerEntity->get<Dialog>();
    // The animation counts as over when its timeline is back at index 0, so its frames must lead
    // back there after "animate".
    if (soundBusy_ || (tapAnimation_ && tapAnimation_->currentIndex != 0) || (dialog && dialog->speaking)) return;
    if (tapAnimation_) tapAnimation_->gotoAndPlay("animate");
    // If no channel is returned, soundBusy_ stays false, since no finished signal would come to
    // clear it.
    if (const Ref<SoundChannel> channel = sound_ ? sound_->play() : nullptr) {
        soundBusy_ = true;
        channel->finished.addOnce(this, &AddFollower::soundFinished);
    }
    // A Dialog is added only when there are lines, so nextLine can rely on a list that is not
    // empty.
    if (dialog) dialog->say(nextLine());
}

// Rounding makes the first and the last line come half as often as the others.
const std::string& AddFollower::nextLine() {
    if (data->params.getParamId("clickableTextsCycle")) return lines_[nextLine_++ % lines_.size()];
    // Three lines draw from 0 to 2: below 0.5 gives the first, up to 1.5 the second and the rest
    // the third, which makes shares of 1/4, 1/2 and 1/4.
    return lines_[static_cast<size_t>(std::lround(Utils::randNumInRange(0, static_cast<double>(lines_.size() - 1))))];
}

// Unlike a balloon, the pet can come back: the ability itself is not removed from its holder.
void AddFollower::deactivate() {
    data->isActive = false;
    if (followerEntity) group().removeEntity(followerEntity.get());
    followerEntity = nullptr;
}

} // namespace game
