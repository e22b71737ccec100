/*
 * Gives abilities their shared access to the holder's surroundings, their files and their
 * parameters, and registers the ability classes by name. Group, shell and layer are looked up
 * through the holder on each call, so they need a holder that is in a group and, for the layer, on
 * display. Loading ends in a callback that may run much later, which is why abilities ask
 * stillActive before they use what arrived.
 */
#include "game/abilities/SpecialAbility.h"

#include "app/AppConfig.h"
#include "engine/ShellApi.h"
#include "engine/components/Display.h"
#include "engine/group/Group.h"
#include "engine/managers/SoundManager.h"
#include "engine/util/DataUtils.h"
#include "engine/util/PlatformUtils.h"
#include "game/abilities/AddBalloon.h"
#include "game/abilities/AddFollower.h"
#include "game/abilities/AddMotionBlur.h"
#include "game/util/EntityUtils.h"
#include "platform/data/classes.h"
#include "platform/display/Container.h"

namespace game {

Group& SpecialAbility::group() const { return *EntityUtils::getOwningGroup(holder.get()); }

ShellApi& SpecialAbility::shellApi() const { return *group().shellApi; }

Container* SpecialAbility::holderLayer() const { return holder->get<Display>()->displayObject->parent(); }

// Both conditions must hold: the setting alone changes nothing on a device without touch.
static bool serverHasMissingFiles() { return AppConfig::loadMissingPartsFromServer && PlatformUtils::onTouchDevice(); }

void SpecialAbility::loadFile(const std::string& url, Callback<const Content&> loaded) const {
    if (serverHasMissingFiles()) shellApi().loadFileWithServerFallback(url, std::move(loaded));
    else shellApi().loadFile(url, std::move(loaded));
}

// Takes a path relative to the asset folder, whereas loadFile expects the complete url.
void SpecialAbility::loadAsset(const std::string& path, Callback<const Content&> loaded) const {
    loadFile(shellApi().assetPrefix() + path, std::move(loaded));
}

void SpecialAbility::loadAssets(std::vector<std::string> paths, Callback<const std::vector<Content>&> loaded) const {
    // The list was taken by value, so adding the prefix does not alter the caller's paths.
    for (std::string& path : paths) path.insert(0, shellApi().assetPrefix());
    if (serverHasMissingFiles()) shellApi().loadFilesReturnWithServerFallback(paths, std::move(loaded));
    else shellApi().loadFilesReturn(paths, std::move(loaded));
}

void SpecialAbility::loadData(const std::string& path, Callback<const Content&> loaded) const {
    loadFile(shellApi().dataPrefix() + path, std::move(loaded));
}

// The url is used as given, with no asset prefix added.
void SpecialAbility::cacheSound(const std::string& url) const {
    shellApi().getManager<SoundManager>()->cache(url, serverHasMissingFiles());
}

bool SpecialAbility::stillActive() const {
    // The order matters: data and holder are tested before they are followed. The group is checked
    // because group() dereferences it, and a holder may have left its group during a load.
    return data && data->isActive && !data->removeFlag() && holder && holder->group;
}

double SpecialAbility::numberParam(std::string_view parameter, double otherwise) const {
    const double number = DataUtils::getNumber(data->getInitParam(parameter));
    // Zero is a valid number and is kept; only a result that is NaN or infinite gives way to the
    // default, which may itself be NaN to mark an absent parameter.
    return std::isfinite(number) ? number : otherwise;
}

template <class Ability> static void registerAbility(std::string_view name) {
    // A class that already has its data is skipped, so registering again does no harm.
    if (!classOf<Ability>.data) ClassOf<Ability>().named(name).kind(Kind::SpecialAbility);
}

// The registered names differ from the C++ namespaces, so each is spelled out; a new ability class
// needs its own entry here.
void registerSpecialAbilities() {
    registerAbility<AddBalloon>("game.data.specialAbility.character.AddBalloon");
    registerAbility<AddFollower>("game.data.specialAbility.character.AddFollower");
    registerAbility<AddMotionBlur>("game.data.specialAbility.character.AddMotionBlur");
}

} // namespace game
