/*
 * Supplies the sounds, buttons, labels and motion that the start screen's panels share, and picks
 * the profiles they may offer. The helpers keep no state: buttons and labels go to the group or
 * container passed in, and the group of a finished thing is looked up from its entity.
 * completeProfiles() filters with isOpen() before it sorts.
 */
#include "game/scenes/start/startScreen/groups/panelParts.h"

#include "app/AppConfig.h"
#include "engine/ShellApi.h"
#include "engine/components/Id.h"
#include "engine/components/Interaction.h"
#include "engine/components/SpatialOffset.h"
#include "engine/group/Group.h"
#include "game/managers/ProfileManager.h"
#include "game/systems/motion/WaveMotionSystem.h"
#include "game/util/AudioUtils.h"
#include "game/util/EntityUtils.h"
#include "platform/display/Clip.h"
#include "platform/display/TextField.h"

#include <algorithm>

namespace game::start {

void playEffect(Group& group, std::string_view name) {
    AudioUtils::play(&group, "effects/" + std::string(name) + ".mp3");
}

Thing createButton(Group& group, Clip* art, Callback<Entity&> onClick, const ButtonSpec& spec, std::string_view id) {
    const Ref<Entity> button = ButtonCreator::createButtonEntity(art, &group, std::move(onClick), spec);
    button->add<Id>(std::string(id));
    // Looks the group up when the pointer comes, so the callback need not capture anything.
    const auto rollOver = [](Entity& entity) { playEffect(*EntityUtils::getOwningGroup(&entity), ROLL_OVER_SOUND); };
    button->get<Interaction>()->over.add(&group, rollOver);
    return {button, id};
}

void bob(const Thing& thing, const WaveMotionData& wave) {
    thing->getOrAdd<SpatialAddition>();
    // getOrAdd() keeps a motion that is already there, so a second call adds its wave to the
    // first.
    thing->getOrAdd<WaveMotion>()->add(wave);
    EntityUtils::getOwningGroup(thing)->addSystem<WaveMotionSystem>();
}

Ref<TextField> addLabel(Container& container, std::string_view markup, Point center) {
    const Ref<TextField> label = container.add(make<TextField>());
    label->setAutoSize(AutoSize::Center);
    label->setMultiline(true);
    label->setSelectable(false);
    label->setPointerEnabled(false);
    label->setHtmlText(markup);
    // Needs the size that the text above gives the label: one of 200 by 40, centred on 0, goes to
    // -100, -20.
    label->setPosition(center - label->size() * 0.5);
    // White letters need the dark line of all art to be legible against the sky.
    label->setFilters({{.kind = Filter::Glow, .color = 0xFF4B2E39, .blurX = 4, .blurY = 4, .strength = 8}});
    return label;
}

bool isOpen(const ProfileData& profile) { return profile.isGuest || !AppConfig::storeToExternal; }

std::vector<Ref<ProfileData>> completeProfiles(const ShellApi& shellApi) {
    std::vector<Ref<ProfileData>> complete;
    for (const auto& entry : shellApi.profileManager()->profiles())
        if (entry.value->profileComplete && isOpen(*entry.value)) complete.push_back(entry.value);

    const auto loginNumber = [](const Ref<ProfileData>& profile) {
        constexpr std::string_view prefix = "default";
        std::string login = profile->login;
        // Profiles without a login come first. "default12" sorts as 12, ahead of "default30".
        if (login.empty()) return -1;
        if (const size_t at = login.find(prefix); at != login.npos) login.erase(at, prefix.size());
        return toInt(Value(login).number());
    };
    // Stable, so profiles with equal numbers keep the order of profiles().
    std::ranges::stable_sort(complete, {}, loginNumber);
    return complete;
}

} // namespace game::start
