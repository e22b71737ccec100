#pragma once
// Builds a character's Skin from its variant's "skinDefault.xml":
//
//     <skin><skinParts>
//         <skinPart id="hand1"><value>hand</value><part>hand1</part><colorSet><darken/></colorSet></skinPart>
//         <skinPart id="skinColor"><value numeric="true">0xFFCC66</value><colorSet/><metaData>…</metaData></skinPart>
//     </skinParts></skin>

#include "game/components/skin/Skin.h"

namespace engine {
class Group;
}

namespace game::SkinCreator {

// The darkening of a colour set whose `darken` element is empty.
constexpr double DARKEN_SKIN = 0.15;

// The character must have a Rig. An existing Skin is filled, and keeps its flags.
Ref<Skin> create(Group& group, const Ref<Entity>& character, const Xml& skinFile);
// Returns the variant's default look.
[[nodiscard]] LookData parseLookData(const Xml& skinFile);

} // namespace game::SkinCreator
