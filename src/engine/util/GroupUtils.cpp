/*
 * Derives a group's asset folder from its class path and puts it into paths.
 */
#include "engine/util/GroupUtils.h"

#include "engine/group/DisplayGroup.h"
#include "platform/data/classes.h"

namespace engine::GroupUtils {

std::string generateGroupPrefixFromClassPath(const Object& object) {
    const std::string folder = folderOf(object.exactClass());
    // Drops the first folder: "a/b/c" becomes "b/c/", and a path without a slash becomes empty.
    const size_t first = folder.find('/');
    return first == folder.npos ? "" : folder.substr(first + 1) + "/";
}

std::string replaceGroupPrefixString(std::string_view path, const DisplayGroup& group) {
    constexpr std::string_view token = "GROUP_PREFIX";
    std::string result(path);
    // The prefix loses its final slash because the path supplies its own; an empty prefix has
    // nothing to lose.
    if (const size_t at = result.find(token); at != result.npos)
        result.replace(at, token.size(), group.groupPrefix, 0, group.groupPrefix.size() - !group.groupPrefix.empty());
    return result;
}

} // namespace engine::GroupUtils
