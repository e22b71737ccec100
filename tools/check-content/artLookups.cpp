#include "artLookups.h"

#include "engine/util/StringUtil.h"
#include "game/util/TimelineUtils.h"

#include <algorithm>
#include <fmt/core.h>

namespace check {

using namespace platform;
using engine::StringUtil::removeWhiteSpace;
using game::FrameData;
using game::FrameEvent;

const Placement* childNamed(const TimelineDefinition& clip, std::string_view name) {
    const auto found = std::ranges::find_if(
        clip.placements, [&](const Placement& child) { return removeWhiteSpace(child.name) == name; });
    return found == clip.placements.end() ? nullptr : &*found;
}

namespace {

const TimelineDefinition* timelineOf(const Placement& child) {
    return std::get_if<TimelineDefinition>(&child.character->content);
}

std::vector<FrameData> framesOf(const TimelineDefinition& clip) {
    std::vector<FrameData> frames(clip.frames.size());
    for (const FrameLabel& label : clip.labels)
        game::TimelineUtils::parseLabel(frames[static_cast<size_t>(label.frame) - 1], removeWhiteSpace(label.text));
    return frames;
}

// --- commands

class Walk {
public:
    Walk(Content& content, const std::string& path) : content_(content), path_(path) {}

    void examine(const TimelineDefinition& clip, const std::string& name) {
        if (!seen_.insert(&clip).second) return;
        around_.push_back(&clip);
        int number = 0;
        for (const FrameData& frame : framesOf(clip)) {
            ++number;
            for (const Ref<FrameEvent>& event : frame.events)
                if (const std::string fault = follow(*event, around_); !fault.empty())
                    content_.fault(path_, 0, fmt::format("{}frame {}: {}", name, number, fault));
        }
        for (const Placement& child : clip.placements)
            if (const TimelineDefinition* inside = timelineOf(child)) examine(*inside, name + child.name + ": ");
        around_.pop_back();
    }

private:
    using Way = std::vector<const TimelineDefinition*>; // from the outermost to the clip meant

    static std::string follow(const FrameEvent& event, Way way) {
        if (event.type == FrameEvent::CHILD) {
            for (const Value& step : event.args[0].list()) {
                const std::string name = step.text();
                const Placement* child = childNamed(*way.back(), name);
                if (name == "parent" && way.size() > 1) way.pop_back();
                else if (child && timelineOf(*child)) way.push_back(timelineOf(*child));
                else return fmt::format("there is no clip \"{}\"", name);
            }
            return follow(*event.args[1].as<FrameEvent>(), way);
        }
        if (event.args.empty()) return "";
        const Value& target = event.target();
        const bool there = target.kind() == Value::Kind::Text
                               ? hasLabel(*way.back(), target.text())
                               : target.number() >= 0 && target.number() < double(way.back()->frames.size());
        return there ? "" : fmt::format("there is no frame \"{}\"", target.text());
    }

    Content& content_;
    const std::string& path_;
    Way around_;
    std::set<const TimelineDefinition*> seen_;
};

} // namespace

bool hasLabel(const TimelineDefinition& clip, std::string_view label) {
    return label == "beginning" || label == "ending" || std::ranges::count(framesOf(clip), label, &FrameData::label);
}

void examineClips(Content& content) {
    for (const auto& [path, clip] : content.clips()) Walk(content, path).examine(*content.clip(path), "");
}

} // namespace check
