/*
 * Builds the face of a card: buildCardFace puts the art of the layers into bitmapHolder in the
 * order of the card's data, and the texts after it. cardLayerPath decides which file a layer uses
 * and gives an empty path for one to leave out. The card's back sets the bounds from which the
 * texts take their default size and place, so the layers have to come first.
 */
#include "game/cards/cardFace.h"

#include "engine/ShellApi.h"
#include "game/managers/TextManager.h"
#include "game/util/TextUtils.h"
#include "platform/display/TextField.h"
#include "platform/files/Content.h"
#include "platform/files/places.h"

namespace game {

namespace {

// Returns where a text of that role stands, in halves of the card's height from its centre.
double cardTextPlace(std::string_view role) {
    // On a card 300 high, -0.99 leads to y -148.5, just inside the top edge, and -1.16 to -174,
    // above it. A role that is not listed gets 0, the centre.
    constexpr std::pair<std::string_view, double> places[] = {
        {"title", -0.99},      {"campaigntitle", -0.99}, {"instructions", 0.4}, {"limited", -1.16}, {"subtitle", -1.02},
        {"adsubtitle", -1.02}, {"adtitle", -0.92},       {"ad", -0.8},          {"copyright", 0.73}};
    for (const auto& [name, place] : places)
        if (name == role) return place;
    return 0;
}

void addCardLayer(CardItem& card, const AssetData& layer, DisplayObject& art) {
    if (layer.id == AssetData::CARD_BACK) {
        // The origin is the card's centre: a back of 220 by 300 gives the bounds (-110, -150, 220,
        // 300) and is moved to their corner.
        const Point size = art.size();
        card.bounds = {-size.x / 2, -size.y / 2, size.x, size.y};
        art.setPosition({card.bounds.x, card.bounds.y});
    }
    if (!layer.effectData.filters.empty()) art.setFilters(layer.effectData.filters);
    card.bitmapHolder->add(&art);
}

// The picture of a card without buttons takes the whole paper.
void enlargePicture(DisplayObject& picture) {
    constexpr Rectangle paper{-106, -114, 212, 280};
    constexpr double largest = 1.4;
    const Rectangle art = picture.bounds(&picture);
    // Art of 100 by 100 grows by the limit of 1.4, and art of 200 by 200 by 1.06, where its width
    // meets the paper's. Art that already fills the paper in one direction keeps its size and
    // place.
    const double scale = std::min({paper.width / art.width, paper.height / art.height, largest});
    if (scale <= 1) return;
    picture.setScale(scale);
    // Taking off the art's own scaled centre makes the two centres meet, wherever the art has its
    // origin.
    picture.setPosition(paper.center() - art.center() * scale);
}

void addCardText(CardItem& card, const TextData& text, const std::string& role, const TextManager& styles) {
    const auto given = [](double value, double otherwise) { return std::isnan(value) ? otherwise : value; };
    const std::string family = text.styleFamily.empty() ? std::string(TextManager::CARD) : text.styleFamily;
    TextField* field = card.bitmapHolder->add(make<TextField>());
    field->setWordWrap(true);
    field->setPointerEnabled(false);
    field->setText(text.value);
    field->setFilters(text.effectData.filters);
    field->setWidth(given(text.width, card.bounds.width * 0.9));
    field->setHeight(given(text.height, card.bounds.height * 0.2));
    // Half the width to the left centres the field: on a card 220 wide the default width is 198
    // and x is -99.
    field->setX(given(text.xPos, -given(text.width, card.bounds.width * 0.9) / 2));
    field->setY(given(text.yPos, family == TextManager::CARD ? cardTextPlace(role) * card.bounds.height / 2 : 0));
    if (const auto style = styles.getStyleData(family, text.styleId.empty() ? role : text.styleId))
        TextUtils::applyStyle(style, field);
}

} // namespace

std::string cardLayerPath(const CardItem& card, const AssetData& layer) {
    if (!card.cardData->checkCondition(layer.conditional)) return "";
    // A path of the layer's own comes before the defaults. With the prefix "cards/set/item5" the
    // content is "cards/set/item5.swf" and the back is "cards/set/background.swf".
    if (!layer.assetPath.empty()) return artFile(layer.assetPath);
    if (layer.id == AssetData::CARD_CONTENT) return card.pathPrefix + ".swf";
    if (layer.id == AssetData::CARD_BACK)
        return card.pathPrefix.substr(0, card.pathPrefix.rfind('/')) + "/background.swf";
    return "";
}

void buildCardFace(CardItem& card, const ShellApi& shellApi) {
    const CardItemData& data = *card.cardData;
    const bool onlyPicture = data.buttonData.empty() && data.radioButtonData.empty() && data.textData.size() < 2;
    for (const AssetData& layer : data.assetsData)
        if (const std::string path = cardLayerPath(card, layer); !path.empty())
            if (const Ref<DisplayObject> art = shellApi.getFile(shellApi.assetPrefix() + path).display())
{
                addCardLayer(card, layer, *art);
                if (onlyPicture && layer.id == AssetData::CARD_CONTENT) enlargePicture(*art);
            }

    for (const TextData& text : data.textData) {
        // The addresses tell whether this is the first text in the data, so the second stays
        // "instructions" even if the first is left out by its condition.
        const char* roleByPlace = &text == &data.textData.front() ? "title" : "instructions";
        if (data.checkCondition(text.conditional))
            addCardText(card, text, text.id.empty() ? roleByPlace : text.id, *shellApi.textManager());
    }
}

} // namespace game
