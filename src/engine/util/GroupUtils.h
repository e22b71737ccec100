#pragma once
#include "engine/engineNamespace.h"

#include <string>
#include <string_view>

namespace platform {
class Object;
}
namespace engine {
class DisplayGroup;
}

namespace engine::GroupUtils {

// Derives a scene's folder from its class path: "scenes/family/street/".
std::string generateGroupPrefixFromClassPath(const Object&);

// Expands the placeholder in a path such as "GROUP_PREFIX/background.jpg" to the group's folder.
std::string replaceGroupPrefixString(std::string_view path, const DisplayGroup&);

} // namespace engine::GroupUtils
