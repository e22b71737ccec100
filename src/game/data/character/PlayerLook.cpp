/*
 * Describes the saved look as a record and converts it to and from text. Both instanceFromJSON()
 * and toString() go by the fields that describe() lists, not by the members, so a member that is
 * not listed there is neither read nor printed.
 */
#include "game/data/character/PlayerLook.h"

#include "engine/util/DataUtils.h"
#include "platform/data/json.h"

#include <fmt/ranges.h>

namespace game {

// instanceFromJSON() matches JSON keys against these names, so renaming one makes it skip that
// field in looks saved earlier.
void describe(ClassOf<PlayerLook>& c) {
    c.named("game.data.character.PlayerLook").kind(Kind::Record).storedAs("game.data.character.PlayerLook");
    c.field("gender", &PlayerLook::gender);
    c.field("skinColor", &PlayerLook::skinColor).field("hairColor", &PlayerLook::hairColor);
    c.field("eyeState", &PlayerLook::eyeState).field("marks", &PlayerLook::marks).field("mouth", &PlayerLook::mouth);
    c.field("facial", &PlayerLook::facial).field("hair", &PlayerLook::hair).field("pants", &PlayerLook::pants);
    c.field("shirt", &PlayerLook::shirt).field("overpants", &PlayerLook::overpants);
    c.field("overshirt", &PlayerLook::overshirt).field("item", &PlayerLook::item).field("item2", &PlayerLook::item2);
    c.field("pack", &PlayerLook::pack).field("eyes", &PlayerLook::eyes);
}

PlayerLook::PlayerLook() { registerClasses<PlayerLook>(); }

std::string PlayerLook::toJSONString() const {
    return DataUtils::toPrunedJSONString(Ref(const_cast<PlayerLook*>(this)));
}

Ref<PlayerLook> PlayerLook::instanceFromJSON(std::string_view text) {
    auto look = make<PlayerLook>();
    const Value members = readJson(text);
    // Unknown keys are skipped, and absent ones leave the member's default. A text with nothing
    // but a hair of "4" thus gives a female look with only the hair set.
    for (const auto& [name, value] : members.map())
        if (const Field* field = fieldNamed(classOf<PlayerLook>, name)) field->setValue(look, value);
    return look;
}

std::string PlayerLook::toString() const {
    std::vector<std::string> fields;
    for (const Field* field : fieldsOf(classOf<PlayerLook>)) {
        const Value value = field->value(this);
        // A field without a value is printed as null, as in "pack=null", rather than left out.
        fields.push_back(fmt::format("{}={}", field->name, value.none() ? "null" : value.text()));
    }
    return fmt::format("[PlayerLook: {}]", fmt::join(fields, ", "));
}

} // namespace game
