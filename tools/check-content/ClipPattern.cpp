#include "check-content/ClipPattern.h"

#include "check-content/artLookups.h"

#include <algorithm>
#include <fmt/core.h>

namespace check {

std::vector<std::string> expandRange(const std::string& name) {
    constexpr auto digits = "0123456789";
    const size_t dash = name.rfind('-');
    if (dash == name.npos || dash == 0) return {name};
    const size_t begin = name.find_last_not_of(digits, dash - 1) + 1;
    const size_t end = std::min(name.find_first_not_of(digits, dash + 1), name.size());
    const int first = std::atoi(&name[begin]), last = std::atoi(&name[dash + 1]);
    if (begin == dash || end == dash + 1 || last < first || last > 9999) return {name};
    std::vector<std::string> names;
    for (int i = first; i <= last; ++i) names.push_back(name.substr(0, begin) + std::to_string(i) + name.substr(end));
    return names;
}

std::vector<std::string> ClipPattern::match(const platform::TimelineDefinition& clip, std::string_view pattern) {
    ClipPattern matcher;
    std::ranges::remove_copy(pattern, std::back_inserter(matcher.rest_), ' ');
    matcher.matchContents({&clip}, "");
    if (!matcher.rest_.empty()) matcher.mismatches_.push_back(fmt::format("\"{}\" is unexpected", matcher.rest_));
    return matcher.mismatches_;
}

void ClipPattern::matchContents(const Clips& clips, const std::string& path) {
    if (take('(')) {
        matchFrameCount(clips, path);
        expect(')');
    }
    if (take('[')) {
        do matchLabel(clips, path);
        while (take(','));
        expect(']');
    }
    if (take('{')) {
        do matchChild(clips, path);
        while (take(','));
        expect('}');
    }
}

void ClipPattern::matchFrameCount(const Clips& clips, const std::string& path) {
    const std::string count = word();
    const int wanted = std::atoi(count.c_str());
    if (count != fmt::format("{}f", wanted)) return mismatches_.push_back("a frame count is written as \"(3f)\"");
    for (const auto* clip : clips)
        if (!clip || std::ssize(clip->frames) < wanted)
            mismatches_.push_back(fmt::format("{}there are fewer than {} frames", path, wanted));
}

void ClipPattern::matchLabel(const Clips& clips, const std::string& path) {
    for (const std::string& label : expandRange(word()))
        for (const auto* clip : clips)
            if (!clip || !hasLabel(*clip, label))
                mismatches_.push_back(fmt::format("{}there is no frame \"{}\"", path, label));
}

void ClipPattern::matchChild(const Clips& clips, const std::string& path) {
    const std::string names = word();
    Clips found;
    for (const std::string& name : expandRange(names))
        for (const auto* clip : clips) {
            const platform::Placement* child = clip ? childNamed(*clip, name) : nullptr;
            if (child) found.push_back(std::get_if<platform::TimelineDefinition>(&child->character->content));
            else mismatches_.push_back(fmt::format("{}there is no child \"{}\"", path, name));
        }
    matchContents(found, path + names + ": ");
}

std::string ClipPattern::word() {
    const std::string found = rest_.substr(0, rest_.find_first_of(",[]{}()"));
    rest_.erase(0, found.size());
    return found;
}

bool ClipPattern::take(char mark) {
    if (!rest_.starts_with(mark)) return false;
    rest_.erase(0, 1);
    return true;
}

void ClipPattern::expect(char mark) {
    if (!take(mark)) mismatches_.push_back(fmt::format("\"{}\" is missing", mark));
}

} // namespace check
