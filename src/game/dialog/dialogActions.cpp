/*
 * Looks up a trigger's kind in one table and calls the function listed there with the trigger's
 * arguments. The same lookup answers whether a kind is known, so one table entry serves both. An
 * action that leaves something running returns a Done; an empty result means that there is nothing
 * to wait for, and an unknown kind gives the same.
 */
#include "game/dialog/dialogActions.h"

#include "engine/ShellApi.h"
#include "game/data/ParamList.h"
#include "game/items/ItemGroup.h"
#include "game/scene/Scene.h"
#include "game/ui/popup/Popup.h"
#include "game/util/SkinUtils.h"
#include "platform/data/classes.h"

namespace game {

namespace {

using Running = std::optional<Done>;

// The arguments of an action. One that is missing reads as "".
struct DialogArguments {
    // Only a reference: the vector must outlive this object. The one-item list in exchangeItems
    // lasts until its call of giveItems has returned.
    const std::vector<std::string>& all;
    std::string operator[](size_t index) const { return index < all.size() ? all[index] : ""; }
};

// Cards fly in the order of the requests, so the last one ends last.
Running giveItems(ShellApi& shellApi, DialogArguments items) {
    Running lastCard;
    for (const std::string& item : items.all)
        if (shellApi.getItem(item)) lastCard = shellApi.showItem(item);
    return lastCard;
}

Running takeItemFromPlayer(ShellApi& shellApi, DialogArguments args) {
    if (!shellApi.checkHasItem(args[0])) return {};
    // Two arguments remove the item; a third that is anything but "true" keeps it with the player,
    // though takeItem still runs.
    if (args.all.size() < 3 || args[2] == "true") shellApi.removeItem(args[0]);
    return ItemGroup::of(*shellApi.currentScene())->takeItem(args[0], args[1]);
}

// The new item does not depend on the player having had the old one, which goes even if
// checkItemEvent prevents the giving.
Running exchangeItems(ShellApi& shellApi, DialogArguments args) {
    if (shellApi.checkHasItem(args[0])) shellApi.removeItem(args[0]);
    return shellApi.checkItemEvent(args[1]) ? Running() : giveItems(shellApi, {{args[1]}});
}

Running completeEvent(ShellApi& shellApi, DialogArguments args) {
    shellApi.completeEvent(args[0], args[1]);
    return {};
}

Running triggerEvent(ShellApi& shellApi, DialogArguments args) {
    shellApi.triggerEvent(args[0], args[1] == "true");
    return {};
}

Running openPopup(ShellApi& shellApi, DialogArguments args) {
    const Ref<Popup> popup = dynamic_cast<Popup*>(create(args[0], Kind::Popup).get());
    if (!popup) return {};
    Scene& scene = *shellApi.currentScene();
    ParamList params;
    // Parameters are numbered from 0 after the class name: {"P", "a", "b"} gives "0" = "a" and "1"
    // = "b".
    for (size_t i = 1; i < args.all.size(); ++i) params.addParam(std::to_string(i - 1), args[i]);
    popup->setParams(params);
    popup->container = scene.overlayContainer;
    const Done removed;
    // Connected before the popup is added, so that its removal cannot be missed.
    removed.finishOn(popup->removed);
    scene.addChildGroup(popup);
    return removed;
}

Running applyPart(ShellApi& shellApi, DialogArguments args) {
    if (shellApi.player) SkinUtils::setSkinPart(shellApi.player, args[0], args[1]);
    return {};
}

using DialogAction = Running (*)(ShellApi&, DialogArguments);

DialogAction findDialogAction(std::string_view kind) {
    using Kinds = DialogTriggerEvent;
    constexpr std::pair<std::string_view, DialogAction> actions[] = {
        {Kinds::GIVE_ITEM, giveItems},          {Kinds::TAKE_ITEM, takeItemFromPlayer},
        {Kinds::EXCHANGE_ITEMS, exchangeItems}, {Kinds::COMPLETE_EVENT, completeEvent},
        {Kinds::TRIGGER_EVENT, triggerEvent},   {Kinds::OPEN_POPUP, openPopup},
        {Kinds::APPLY_PART, applyPart}};
    for (const auto& [name, action] : actions)
        if (name == kind) return action;
    // This includes loadScene, which has no entry in the table.
    return nullptr;
}

} // namespace

std::optional<Done> runDialogAction(ShellApi& shellApi, const DialogTriggerEvent& trigger) {
    const DialogAction action = findDialogAction(trigger.event);
    return action ? action(shellApi, {trigger.args}) : std::nullopt;
}

bool isDialogActionKind(std::string_view kind) { return findDialogAction(kind); }

} // namespace game
