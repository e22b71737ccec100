/*
 * Loads cards, builds their faces and buttons, and handles the clicks on them. loadCardItem()
 * reads the card's XML, settles its conditions and value, loads the art and only then builds the
 * display from it. After that, a radio button changes the card's value through updateValue(),
 * which shows or hides the card's other buttons, while a click on one of those runs its actions
 * and reports them through `cardActivated`. The clicks find their button by its index in the lists
 * of the CardItem, so the order of those lists matters.
 */
#include "game/cards/CardGroup.h"

#include "engine/ShellApi.h"
#include "engine/util/ArrayUtils.h"
#include "engine/util/ColorUtil.h"
#include "engine/util/DataUtils.h"
#include "game/cards/cardActions.h"
#include "game/cards/cardConditions.h"
#include "game/cards/cardFace.h"
#include "game/creators/ui/ButtonCreator.h"
#include "game/managers/ItemManager.h"
#include "game/ui/elements/elementButtons.h"
#include "platform/base/trace.h"
#include "platform/data/classes.h"
#include "platform/display/Clip.h"
#include "platform/files/Content.h"
#include "platform/files/places.h"

namespace game {

namespace {

constexpr char cardButtonArt[] = "ui/card/card_btn.swf";

std::string radioButtonArt(const CardRadioButtonData& button) {
    return button.assetPath.empty() ? "ui/card/radio_btn.swf" : artFile(button.assetPath);
}

// Collects each file once, so that a single load covers the face and the buttons. Layers without a
// path are left out.
std::vector<std::string> artFilesOf(const CardItem& card, const std::string& prefix) {
    std::vector<std::string> files;
    for (const AssetData& layer : card.cardData->assetsData)
        if (const std::string path = cardLayerPath(card, layer); !path.empty())
            ArrayUtils::addOnce(files, prefix + path);
    for (const CardRadioButtonData& button : card.cardData->radioButtonData)
        ArrayUtils::addOnce(files, prefix + radioButtonArt(button));
    if (!card.cardData->buttonData.empty()) ArrayUtils::addOnce(files, prefix + cardButtonArt);
    return files;
}

// A value in the data comes first, then the one from the condition, and "0" if there is neither.
Value startingValue(const CardItemData& data) {
    if (!data.value.empty()) return data.value;
    const Value fromCondition = data.getConditionalValue(data.valueCondition);
    return DataUtils::isNull(fromCondition) ? Value("0") : fromCondition;
}

} // namespace

Ref<CardGroup> CardGroup::createFor(const ShellApi& shellApi) {
    const Class* named = shellApi.itemManager()->cardGroupClass;
    // The cast gives null if the named class is not a CardGroup, and a plain CardGroup is then
    // used, as when no class is named.
    const Ref<CardGroup> group = named ? dynamic_cast<CardGroup*>(create(*named).get()) : nullptr;
    return group ? group : make<CardGroup>();
}

void CardGroup::destroy() {
    cardActivated.removeAll();
    Group::destroy();
}

// --- Loading

Ref<CardView> CardGroup::createCardViewByItem(Group* parent, Container* container, const std::string& itemId,
                                              const std::string& setId) const {
    const Ref<CardView> view = createCardView(parent);
    view->createCardEntity(make<CardItem>(itemId, setId), container);
    return view;
}

Story CardGroup::complete(Ref<CardView> view) {
    await(loadCardItem(view->cardItem()));
    if (view->cardEntity()) await(view->loadCardContent());
}

Story CardGroup::loadCardItem(Ref<CardItem> card, bool loadBase) {
    // This tests and sets the flag in one step, so a second call during a load returns at once and
    // does not wait for the first. The flag also stays set after a missing file, which makes later
    // calls end here.
    if (std::exchange(card->isLoading, true)) co_return;
    const std::string file = shellApi->dataPrefix() + card->pathPrefix + ".xml";
    await(shellApi->loadFiles({file}));
    if (const Xml xml = shellApi->getFile(file).xml()) card->cardData = make<CardItemData>(xml);
    else trace("Error :: CardGroup :  CardGroup :: Card XML not found.");

    // Without `loadBase`, only the data is read, and nothing is built for display.
    if (card->cardData && loadBase) {
        // The conditions are settled before the value, because startingValue() may take the value
        // from one of them.
        determineConditionals(*card, *shellApi);
        card->setValue(startingValue(*card->cardData));
        // The art has to be loaded before the building below, as buttonArt() only fetches files
        // and does not wait for them.
        await(shellApi->loadFiles(artFilesOf(*card, shellApi->assetPrefix())));
        card->resetSpriteHolder();
        buildCardFace(*card, *shellApi);
        addRadioButtons(*card);
        addButtons(*card);
        card->displayLoaded = true;
    }
    card->isLoading = !card->cardData; // A missing file is not asked for again.
}

// --- Buttons

Ref<Clip> CardGroup::buttonArt(const std::string& path) const {
    // The result is null if the file is missing, and both callers then go on without that button.
    const Ref<Clip> file = shellApi->getFile(shellApi->assetPrefix() + path).clip();
    return file ? file->child<Clip>("content") : nullptr;
}

void CardGroup::addRadioButtons(CardItem& card) {
    const std::vector<CardRadioButtonData>& row = card.cardData->radioButtonData;
    if (row.empty()) return;
    Container* holder = card.spriteHolder->add(make<Container>());
    holder->setY(CARD_CONTENT_BOUNDS.top() * 0.575);
    const double slot = CARD_CONTENT_BOUNDS.width / static_cast<double>(row.size());

    for (size_t i = 0; i < row.size(); ++i) {
        const CardRadioButtonData& data = row[i];
        const Ref<Clip> clip = buttonArt(radioButtonArt(data));
        if (!clip) continue;
        if (const Ref<DisplayObject> swatch = clip->getChildByName("colorClip")) {
            if (data.color) ColorUtil::colorize(swatch, data.color);
            if (!std::isnan(data.alpha)) swatch->setAlpha(data.alpha);
        }
        // An x of 0 counts as not given and puts the button in the middle of its slot. In a row of
        // four, the first one is then an eighth of the width from the left edge.
        const int x = toInt(data.xPos);
        clip->setPosition(
            {x ? x : CARD_CONTENT_BOUNDS.left() + (static_cast<double>(i) + 0.5) * slot, double(toInt(data.yPos))});
        holder->add(clip);
        // The index is the place in `radioButtons` and not `i`, because buttons without art are
        // skipped: if the first has none, the second gets index 0. The card holds its buttons, so
        // the handler refers back to it only weakly.
        const auto button = ButtonCreator::createMultiStateToggleButton(
            clip, this, {this, &CardGroup::onRadioButtonClicked, Weak<CardItem>(&card), card.radioButtons.size()});
        button->grouped = true;
        button->value = data.value;
        card.radioButtons.push_back(button);
    }
}

void CardGroup::addButtons(CardItem& card) {
    static const TextFormat FORMAT_BUTTON{.font = "CreativeBlock BB", .size = 24, .color = 0x4B2E39};
    for (const CardButtonData& data : card.cardData->buttonData) {
        const bool holds = card.cardData->checkCondition(data.conditional);
        // A button whose condition fails is still built, but hidden, if the condition decides
        // about visibility, because updateValue() may show it later. Otherwise it is left out for
        // good.
        const bool built = holds || data.conditional->decide == ConditionalData::DECIDE_VISIBLE;
        const Ref<Clip> clip = built ? buttonArt(cardButtonArt) : nullptr;
        // A null is stored too, so that an index means the same button here and in `buttonData`.
        // If the first button is left out, the second still has index 1.
        card.buttons.push_back(clip);
        if (!clip) continue;

        card.spriteHolder->add(clip);
        clip->gotoAndStop(1);
        // A disabled button is drawn like the others but gets no click handler.
        if (!data.disabled && !card.disableButtons)
            ButtonCreator::createStandardButton(
                clip, this, {this, &CardGroup::onCardButtonClicked, Weak<CardItem>(&card), card.buttons.size() - 1});
        clip->setVisible(holds);
        // Buttons stack upwards from index 0, and a negative index counts as 0. A clip 40 high
        // gives steps of 42, so index 2 is 84 above index 0. The stacked place is used if the data
        // gives no y or 0.
        const double stacked = card.bounds.bottom() * 0.69 - clip->height() * 1.05 * std::max(0, data.index);
        clip->setY(std::isnan(data.y) || data.y == 0 ? stacked : data.y);
        if (const Ref<Container> caption = clip->child<Container>("textContainer"))
            ButtonCreator::addLabel(caption, data.labelText, FORMAT_BUTTON, ButtonCreator::ORIENT_CENTERED);
        if (data.effectData) clip->setFilters(data.effectData->filters);
    }
}

void CardGroup::onRadioButtonClicked(const Weak<CardItem>& card, size_t index) {
    const Ref<MultiStateToggleButton> button = card->radioButtons[index];
    updateValue(*card, button->value);
    card->selectRadioButton(button);
}

void CardGroup::updateValue(CardItem& card, const Value& value) {
    // Choosing the same value again changes nothing, so the conditions are not worked out anew.
    if (card.value().equals(value)) return;
    card.setValue(value);
    // The new value has to be set before this, and the visibility checked after it, or the buttons
    // would follow the old value.
    determineConditionals(card, *shellApi);
    for (size_t i = 0; i < card.buttons.size(); ++i)
        if (card.buttons[i])
            card.buttons[i]->setVisible(card.cardData->checkCondition(card.cardData->buttonData[i].conditional));
}

void CardGroup::onCardButtonClicked(const Weak<CardItem>& pressed, size_t index) {
    // The card and its data are both held until the end, because `actions` refers into the data
    // and an action might let go of either.
    const Ref<CardItem> card = pressed.get();
    const Ref<CardItemData> data = card->cardData;
    if (!DataUtils::validString(data->campaignId))
        shellApi->track("CardUsed", {.choice = data->type, .subChoice = data->id});

    const std::vector<CardAction>& actions = data->buttonData[index].actions;
    bool blockClose = false;
    for (const CardAction& action : actions) {
        // Each condition is checked just before its action, so it sees what the earlier actions
        // have changed.
        const bool runs = data->checkCondition(action.conditional);
        // An action with `blockInventoryClose` blocks the closing even if its condition fails, but
        // "loadScene" does so only if it runs.
        blockClose = blockClose || action.blockInventoryClose || (runs && action.type == "loadScene");
        if (runs) handleAction(*card, action);
    }
    card->buttonPress.dispatch();
    // Listeners get the whole list, including actions that did not run, and hear of it after the
    // others have been started.
    cardActivated.dispatch(actions, blockClose);
}

void CardGroup::handleAction(CardItem& card, const CardAction& action) { runCardAction(*this, card, action); }

} // namespace game
