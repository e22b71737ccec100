#pragma once
#include "game/abilities/SpecialAbilityData.h"
#include "vessa/Entity.h"

namespace game {

// The special abilities of a character, in the order in which it got them.
class SpecialAbilityControl : public Component {
public:
    using Records = std::vector<Ref<SpecialAbilityData>>;
    const Records& specials() const { return specials_; }

    // Adds a record, and flags an older one of the same type for removal.
    void addSpecial(const Ref<SpecialAbilityData>& record);

    // These return the first match, or null. A flagged record is found until the system's next update.
    Ref<SpecialAbilityData> getSpecialByType(std::string_view type) const;
    Ref<SpecialAbilityData> getSpecialByClass(const Class* specialClass) const;
    Ref<SpecialAbilityData> getSpecialAt(int index) const;
    Ref<SpecialAbilityData> getSpecialLast() const { return specials_.empty() ? nullptr : specials_.back(); }

    // These only flag the records; the system takes them away.
    void removeSpecialByType(std::string_view type);
    void removeSpecialByClass(const Class* specialClass);
    void removeSpecialLast();
    void removeSpecialAll();

    // Starts the triggerable abilities at the next update.
    void onTrigger() { trigger = true; }
    bool trigger = false;
    // From the first press of the space bar on, each release of it is a trigger.
    void onKeyDownHandler(Entity& player);

    // Whether the HUD shows its action button for one of these abilities.
    bool hasActionBtnUsers() const { return !actionButtonUsers_.empty(); }

    bool userActivated = false; // Its triggers are the player's, and are tracked.

private:
    friend class SpecialAbilityControlSystem;
    void onKeyUp(Entity& player);

    Records specials_;
    std::vector<std::string> actionButtonUsers_; // The types for which the HUD shows its action button.
};

} // namespace game
