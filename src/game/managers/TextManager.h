#pragma once
#include "engine/Manager.h"
#include "game/data/text/TextStyleData.h"
#include "platform/data/Map.h"
#include "platform/data/Xml.h"

namespace game {

// Holds the styles for text that the game renders at run time, by family and id.
//
//     <css> <styles id="card">
//         <style id="title, adtitle"> <fontfamily>Billy Serif</fontfamily> <size>24</size> <color>#FF0000</color>
//         </style>
//     </styles> </css>
class TextManager : public Manager {
public:
    static constexpr std::string_view XML_PATH = "style/";
    static constexpr std::string_view DIALOG = "dialog", CARD = "card", POPUP = "popup", UI = "ui"; // families

    void parse(const Xml& document); // Adds a document's styles, replacing those with the same id.
    // Returns null if it is missing.
    Ref<TextStyleData> getStyleData(std::string_view family, std::string_view id) const;
    const Map<Ref<TextStyleData>>& getStylesByType(std::string_view family) const { return styles_[family]; }

private:
    Map<Map<Ref<TextStyleData>>> styles_;
};

} // namespace game
