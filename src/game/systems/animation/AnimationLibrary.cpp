/*
 * Keeps one Animation per pair of id and rig type. It is created by createAnimation and filled by
 * fileLoaded, either at once or when its file arrives. Until then getAnimation returns null, so a
 * caller has to ask again.
 */
#include "game/systems/animation/AnimationLibrary.h"

#include "engine/ShellApi.h"
#include "game/data/animation/RigAnimationParser.h"
#include "game/data/animation/animationTable.h"
#include "game/systems/animation/animationBehaviours.h"
#include "platform/base/trace.h"
#include "platform/files/Content.h"

namespace game {

AnimationLibrary::AnimationLibrary(ShellApi& shellApi) : shellApi_(&shellApi) {}

void AnimationLibrary::add(Anim id, RigType type) {
    // The lookup inserts a null entry for a new key, and the reference lets the code below fill
    // it. A repeated call finds the entry and returns, even while the file is still loading.
    Ref<Animation>& animation = animations_[{id, type}];
    if (animation) return;
    const AnimationEntry& entry = animationEntry(id);
    animation = createAnimation(id);
    animation->id = id;
    const std::string path = entry.path(type);
    if (path.empty()) fileLoaded({}, animation);
    else shellApi_->loadFile(shellApi_->dataPrefix() + path, {this, &AnimationLibrary::fileLoaded, animation});
}

void AnimationLibrary::fileLoaded(const Xml& file, const Ref<Animation>& animation) {
    auto data = RigAnimationParser::parse(file);
    if (!data)
        warning("Error :: AnimationLibrary :: xml not found for animation : {}", animationEntry(animation->id).name);
    animation->init(data ? std::move(*data) : RigAnimationData::placeholder());
}

Ref<Animation> AnimationLibrary::getAnimation(Anim id, RigType type) const {
    const auto found = animations_.find({id, type});
    return found != animations_.end() && found->second->dataLoaded ? found->second : nullptr;
}

} // namespace game
