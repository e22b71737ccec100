#pragma once
// Describes one special ability of a character. Cards, parts and the profile hold it as XML:
//
//     <specialAbility id="redBalloon">
//       <className>game.data.specialAbility.character.AddBalloon</className>
//       <parameters><param id="file">scenes/fair/balloon.swf</param></parameters>
//       <triggerable>false</triggerable>
//     </specialAbility>

#include "game/data/ParamList.h"
#include "game/data/tracking/TrackingData.h"
#include "game/gameNamespace.h"

#include <optional>

namespace game {

class SpecialAbility;

class SpecialAbilityData : public Object {
public:
    // The type defaults to a text made of the class's name.
    explicit SpecialAbilityData(Class* specialClass = nullptr, std::string_view type = {});
    explicit SpecialAbilityData(const Xml& element);
    ~SpecialAbilityData() override;

    std::string id;   // Stored abilities and cards find it by this.
    std::string type; // A character holds at most one ability of each type.
    Class* specialClass;
    ParamList params;
    Value value = 0;           // The value of the card that granted it.
    bool triggerable = true;   // It starts only when the player triggers it.
    bool cardPreview = false;  // The character on its card shows it.
    bool useActionBtn = false; // On touch devices the HUD shows a button that triggers it.
    std::optional<TrackingData> trackData;

    // Reads the elements that are present, and keeps the XML in `xmlData`.
    void parse(const Xml& element);
    // Writes `xmlData` anew.
    void convertToXML();
    Xml xmlData;
    // Returns the id under which the profile stores it. The class's name stands in for a missing one.
    std::string storedId() const;

    // Returns the text of a parameter, or "" if there is none.
    std::string getInitParam(std::string_view parameter) const;

    // Without any valid island added, it is valid on all of them.
    void addValidIsland(std::string island);
    bool isValidIsland(std::string_view island) const;

    // Returns a record of the same ability and parameters that is not running.
    Ref<SpecialAbilityData> clone() const;

    // --- Its state. The SpecialAbilityControlSystem carries out a change at its next update.
    bool activate() const { return activate_; }
    void setActivate(bool wanted);
    bool removeFlag() const { return removeFlag_; }
    void remove();

    Ref<SpecialAbility> specialAbility; // The running instance.
    bool isActive = false;              // The instance is in effect, and is updated every frame.

private:
    friend class SpecialAbilityControlSystem;

    std::optional<std::vector<std::string>> validIslands_;
    bool activate_ = false, removeFlag_ = false, changed_ = false;
    int unreportedTriggers_ = 0;
    double timeSinceTrigger_ = 0;
};

} // namespace game
