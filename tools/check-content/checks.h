#pragma once
// The checks and rules that several subjects share. A file in subjects/ needs only this header.

#include "check-content/rules.h"
#include "platform/display/Clip.h"

#include <algorithm>
#include <fmt/format.h>

namespace check {

using platform::TimelineDefinition;

void number(const Place& place, const std::string& value);
void flag(const Place& place, const std::string& value);
void direction(const Place& place, const std::string& value);
void colour(const Place& place, const std::string& value);
void among(const Place& place, const std::string& value, std::initializer_list<std::string_view> words);

void file(const Place& place, const std::string& path);       // The path starts at the content root.
void sharedFile(const Place& place, const std::string& path); // It starts at data/ or assets/, by its type.
void ownFile(const Place& place, const std::string& name);    // It lies in the scene's own folder.
void scene(const Place& place, const std::string& name);      // A class that is registered or declared unwritten.
// Whether the class of the scene in whose folder the file lies is declared unwritten. Its lines, sounds and cards may
// follow with the class.
bool awaitsItsClass(const Place& place);
void toolTip(const Place& place, const std::string& type);
void islandItem(const Place& place, const std::string& island, const std::string& item); // It has a number there.
void hitClip(const Place& place, const std::string& name); // A child of the scene's hit layer.

// Applies a check to each entry of a comma-separated list.
void eachOf(const Place& place, const std::string& list, Check check);
template <Check check> void each(const Place& place, const std::string& list) { eachOf(place, list, check); }

// Returns the path of the clip that a <layer> of a scene file shows.
std::string artOf(const DataFile& file, pugi::xml_node layer);
// Returns the hit layer of the scene to which a file belongs, or null.
const TimelineDefinition* hitLayer(const Place& place);

// Returns a new instance of that layer, or null.
platform::Ref<platform::Clip> instantiateHitLayer(const Place& place);

std::vector<Rule> xy();
std::vector<Rule> label();
std::vector<Rule> door(std::vector<Rule> more);
// Accepts any well-formed content.
inline std::vector<Rule> anything() { return {{"**"}}; }

} // namespace check
