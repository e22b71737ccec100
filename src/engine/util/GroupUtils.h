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

// The folder of a scene's files, from where its class lies: "scenes/family/street/".
std::string generateGroupPrefixFromClassPath(const Object&);

// Data may name a file of the group's folder from anywhere: "GROUP_PREFIX/background.jpg".
std::string replaceGroupPrefixString(std::string_view path, const DisplayGroup&);

} // namespace engine::GroupUtils
