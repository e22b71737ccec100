/*
 * Prints a poster with the player's avatar posed on it. The group starts its work when it is added
 * and removes itself when the story ends, whether or not a page was printed. The story loads the
 * poster, measures it, adds the avatar, and waits for the pose before it hands the page to the
 * printer. An unknown pose, a missing file or an avatar that takes too long ends it early.
 */
#include "game/cards/PrintAvatarPoster.h"

#include "engine/ShellApi.h"
#include "engine/components/Spatial.h"
#include "game/components/animation/RigAnimation.h"
#include "game/components/skin/Eyes.h"
#include "game/components/skin/Skin.h"
#include "game/components/timeline/Timeline.h"
#include "game/data/animation/animationTable.h"
#include "game/data/profile/ProfileData.h"
#include "game/group/CharacterGroup.h"
#include "game/util/CharUtils.h"
#include "game/util/EntityUtils.h"
#include "game/util/SkinUtils.h"
#include "platform/base/trace.h"
#include "platform/display/Clip.h"
#include "platform/display/TextField.h"
#include "platform/files/Content.h"
#include "platform/input/PrintJob.h"

namespace game {
namespace {

// Centres the frame of the poster on one page, turned if it fits better that way, and as large as it can be.
void sendToPrinter(Container& poster, const Rectangle& frame) {
    PrintJob job("Poster");
    // An empty frame has no size to divide by in the scale below.
    if (frame.empty() || !job.start()) return;
    const Point page = job.page();
    // A frame of 600 by 400 on an upright page of 500 by 700 is turned, so its size on paper
    // counts as 400 by 600. The scale is then the smaller of 1.25 and about 1.17, so both sides
    // fit.
    const bool turned = (frame.width > frame.height) != job.landscape();
    const Point size = turned ? Point{frame.height, frame.width} : Point{frame.width, frame.height};

    const auto sheet = make<Container>();
    sheet->drawing().beginFill(0xFFFFFF).rectangle(0, 0, page.x, page.y).endFill();
    Container* holder = sheet->add(make<Container>());
    holder->setPosition(page * 0.5);
    holder->setRotation(turned ? -90 : 0);
    holder->setScale(std::min(page.x / size.x, page.y / size.y));
    holder->add(&poster);
    // The frame's centre comes to lie on the holder's origin, which is the middle of the page, so
    // turning and scaling keep the poster centred.
    poster.setPosition(frame.center() * -1);
    if (job.addPage(*sheet, {0, 0, page.x, page.y})) job.send();
}

} // namespace

void PrintAvatarPoster::added() {
    Done(print()).then(this, [this] { remove(); });
}

Story PrintAvatarPoster::print() {
    constexpr double printDelay = 1, patience = 10;
    const Anim animation = animationNamed("game.data.animation.entity.character." + spec_.pose);
    // An empty pose is allowed and leaves the avatar without a set animation; a name that is not
    // found ends the story before anything loads.
    if (!spec_.pose.empty() && animation == Anim::None) {
        warning("no pose \"{}\" for the poster {}", spec_.pose, spec_.path);
        co_return;
    }
    const std::vector<std::string> file{spec_.path};
    await(loadFiles(file, Url::Absolute));
    const Ref<Container> poster = loadedPoster();
    if (!poster) co_return;
    // Measured before the avatar is added, so that an arm or a hat beyond the edge does not
    // enlarge the frame.
    const Rectangle frame = poster->localBounds().box();

    const auto characters = make<CharacterGroup>();
    characters->setupGroup(*this, poster);
    const Ref<Entity> avatar = characters->createNpcPlayer(CharacterType::PORTRAIT, Point{});
    avatar->add<Skin>()->ignoreBitmap = true; // Paper is much finer than the screen.
    // The avatar was added on top. Trading places puts the foreground above it and the avatar
    // where the foreground was.
    if (const Ref<DisplayObject> foreground = poster->getChildByName("foreground"))
        poster->swap(foreground, EntityUtils::getDisplayObject(avatar));

    // Winner 0 is the pose and 1 is the wait, so an avatar that never finishes loading cannot hold
    // the group for good.
    const Race posed = any(pose(avatar, animation), wait(patience));
    await(posed);
    if (posed.winner() != 0) {
        warning("the avatar for the poster {} did not load", spec_.path);
        co_return;
    }
    await(wait(printDelay));
    sendToPrinter(*poster, frame);
}

Ref<Container> PrintAvatarPoster::loadedPoster() const {
    const Content file = getAsset(spec_.path, Url::Absolute);
    if (const Ref<Clip> clip = file.clip()) {
        const ProfileData& profile = *shellApi->currentProfile();
        // Without a first name in the profile, both text fields keep the poster's own words.
        if (profile.avatarFirstName.empty()) return clip;
        if (const auto name = clip->child<TextField>("firstName")) name->setText(profile.avatarFirstName);
        if (const auto name = clip->child<TextField>("lastName")) name->setText(profile.avatarLastName);
        return clip;
    }
    const Ref<DisplayObject> image = file.display();
    if (!image) return nullptr;
    // A plain picture is wrapped, because the avatar must be added to the poster as a child.
    const auto holder = make<Container>();
    holder->add(image);
    return holder;
}

Story PrintAvatarPoster::pose(Ref<Entity> avatar, Anim animation) {
    constexpr double usualScale = 0.36;
    // The avatar has to be loaded before its placement, animation and skin parts are set.
    await(Character(Thing(avatar)).loaded());
    EntityUtils::turnOffSleep(avatar);
    Spatial& spatial = *avatar->get<Spatial>();
    const auto take = [](Watched& property, double value) {
        // A setting that is not a finite number leaves the avatar's own value. This covers the
        // scales too, since NaN times 0.36 is still NaN, while a scale of 2 becomes 0.72.
        if (std::isfinite(value)) property = value;
    };
    take(spatial.x, spec_.x);
    take(spatial.y, spec_.y);
    take(spatial.rotation, spec_.rotation);
    take(spatial.scaleX, spec_.scaleX * usualScale);
    take(spatial.scaleY, spec_.scaleY * usualScale);

    if (animation != Anim::None) {
        // The new animation may not be current at once. The story checks again each frame, because
        // the timeline must be that of the pose before it is stopped at the wanted frame.
        CharUtils::setAnim(avatar, animation);
        while (CharUtils::getRigAnim(avatar)->currentId() != animation) await(Done::nextFrame());
        CharUtils::getTimeline(avatar)->gotoAndStop(spec_.frame);
        await(wait(0.1)); // The frame may set eyes and mouth, which the poster's own choice overrides.
    }
    const Ref<Entity> eyes = SkinUtils::getSkinPartEntity(avatar, SkinUtils::EYES);
    if (!spec_.eyeState.empty() && eyes && eyes->has<Eyes>()) {
        // Without a pupil angle, an empty value is passed on instead of NaN.
        SkinUtils::setEyeStates(avatar, spec_.eyeState, std::isnan(spec_.pupilAngle) ? Value() : spec_.pupilAngle);
        eyes->get<Eyes>()->locked = true;
    }
    if (spec_.angry) SkinUtils::setSkinPart(avatar, SkinUtils::MOUTH, "angry");
}

} // namespace game
