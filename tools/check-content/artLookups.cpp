#include "artLookups.h"

#include "engine/util/StringUtil.h"
#include "game/util/TimelineUtils.h"

#include <algorithm>
#include <fmt/core.h>
#include <fstream>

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

bool hasLabel(const TimelineDefinition& clip, std::string_view label) {
    return label == "beginning" || label == "ending" || std::ranges::count(framesOf(clip), label, &FrameData::label);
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

// --- what the program looks for

// "clip[label]{child[label, label]{…}, lamp1-3}"
class Pattern {
public:
    Pattern(Content& content, std::string_view text) : content_(content), rest_(text) {
        path_ = "assets/" + word() + ".swf";
        const TimelineDefinition* clip = content.clip(path_);
        if (clip) examine({clip}, "");
        else content.fault(path_, 0, "the program looks for this clip");
    }

private:
    using Clips = std::vector<const TimelineDefinition*>; // alike

    void examine(const Clips& clips, const std::string& name) {
        if (take('[')) do {
                const std::string label = word();
                for (const TimelineDefinition* clip : clips)
                    if (!clip || !hasLabel(*clip, label))
                        fault(fmt::format("{}the program looks for the frame \"{}\"", name, label));
            } while (!take(']'));
        if (take('{')) do {
                Clips found;
                const std::string child = word();
                for (const std::string& one : each(child))
                    for (const TimelineDefinition* clip : clips) {
                        const Placement* placed = clip ? childNamed(*clip, one) : nullptr;
                        if (placed) found.push_back(timelineOf(*placed));
                        else fault(fmt::format("{}the program looks for \"{}\"", name, one));
                    }
                examine(found, name + child + ": ");
            } while (!take('}'));
    }

    void fault(const std::string& what) { content_.fault(path_, 0, what); }

    std::string word() {
        const size_t end = std::min(rest_.find_first_of(",[]{}"), rest_.size());
        const std::string found = removeWhiteSpace(rest_.substr(0, end));
        rest_.remove_prefix(end);
        return found;
    }
    bool take(char mark) {
        if (mark == ']' || mark == '}') { // else another one follows
            const bool over = rest_.at(0) == mark;
            rest_.remove_prefix(1);
            return over;
        }
        if (!rest_.starts_with(mark)) return false;
        rest_.remove_prefix(1);
        return true;
    }

    // "lamp1-3" is lamp1, lamp2 and lamp3.
    static std::vector<std::string> each(const std::string& name) {
        const size_t dash = name.find('-');
        if (dash == name.npos) return {name};
        const size_t from = name.find_last_not_of("0123456789", dash - 1) + 1;
        const size_t end = std::min(name.find_first_not_of("0123456789", dash + 1), name.size());
        std::vector<std::string> names;
        for (int i = std::stoi(name.substr(from)); i <= std::stoi(name.substr(dash + 1)); ++i)
            names.push_back(name.substr(0, from) + std::to_string(i) + name.substr(end));
        return names;
    }

    Content& content_;
    std::string path_;
    std::string_view rest_;
};

} // namespace

void examineClips(Content& content) {
    for (const auto& [path, clip] : content.clips()) Walk(content, path).examine(*content.clip(path), "");
    std::ifstream lookups(content.sources() / "lookups.md");
    for (std::string line; std::getline(lookups, line);)
        if (line.starts_with("    ")) Pattern(content, line);
}

} // namespace check
