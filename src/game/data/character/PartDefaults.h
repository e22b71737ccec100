#pragma once
// Makes random looks from the lists in "entity/character/partDefaults.xml". An entry that is listed several times is
// that much more likely.
//
//     <partDefaults><skinColors>0xFFCC99, 0x8E3D06</skinColors><hairGirl>2, 2, braids</hairGirl>…</partDefaults>

#include "engine/Manager.h"
#include "game/data/character/LookData.h"

namespace game {

class PartDefaults : public Manager {
public:
    static constexpr std::string_view FILE_PATH = "data/entity/character/partDefaults.xml";

    // A list that the file lacks offers the default part, or a small built-in palette.
    explicit PartDefaults(const Xml& file = {});
    // Returns the registered manager, or one without a file if there is none.
    [[nodiscard]] static Ref<PartDefaults> of(const ShellApi& shellApi);

    std::vector<double> skinColors, hairColors;

    // Returns a look with gender, both colours, eye state, marks, mouth, facial, hair, pants and shirt. An empty gender
    // is drawn at random; any other than "male" and "female" throws.
    [[nodiscard]] LookData randomLookData(std::string_view gender = "") const;

private:
    Map<std::vector<std::string>> boyParts_, girlParts_; // By aspect.
};

} // namespace game
