/*
 * Turns an animation's XML into data for each frame. The first motion's duration sets the length
 * for the whole file, and `parse` checks it before the helpers allocate a slot per frame. Events
 * go to the timeline, while each motion becomes a list of absolute poses stored under its joint.
 */
#include "game/data/animation/RigAnimationParser.h"

#include "engine/util/DataUtils.h"
#include "platform/data/numbers.h"

namespace game::RigAnimationParser {

namespace {

constexpr int maxDuration = 32 * 600;

// NaN and infinities also give the fallback, so the casts made on the result never see them.
double finiteOr(const Xml& element, std::string_view attribute, double fallback) {
    const double number = DataUtils::getNumber(element.find(attribute));
    return std::isfinite(number) ? number : fallback;
}

// Returns the element's frame index, or nothing if it lies outside the animation.
std::optional<size_t> frameIndex(const Xml& element, int duration) {
    const double index = finiteOr(element, "index", -1);
    // Fractions are cut off: with a duration of 2, an index of 1.9 gives frame 1, while 2 and the
    // fallback -1 are refused.
    return index >= 0 && index < duration ? std::optional(static_cast<size_t>(index)) : std::nullopt;
}

Ref<FrameEvent> parseEvent(const Xml& event) {
    Value::List args;
    for (const Xml& param : event.children()) {
        const double number = DataUtils::getNumber(param);
        args.push_back(std::isnan(number) ? Value(DataUtils::getString(param)) : Value(number));
    }
    return make<FrameEvent>(event.attribute("method"), std::move(args));
}

std::vector<FrameData> parseFrames(const Xml& events, int duration) {
    std::vector<FrameData> frames;
    for (int index = 0; index < duration; ++index) frames.push_back({.index = index});
    for (const Xml& entry : events.children()) {
        const auto index = frameIndex(entry, duration);
        if (!index) continue;
        if (const auto label = entry.find("label")) frames[*index].label = *label;
        // Entries that share an index add up their events, while the last label replaces earlier
        // ones.
        for (const Xml& event : entry.children()) frames[*index].events.push_back(parseEvent(event));
    }
    return frames;
}

Ref<PartAnimationData> parseMotion(const Xml& motion, const Xml& source, int duration) {
    std::vector<Xml> keyframes(static_cast<size_t>(duration));
    // The later of two keyframes with one index wins. Frames without a keyframe keep an empty
    // element, which makes them hold the previous offset below.
    for (const Xml& keyframe : motion.children("Keyframe"))
        if (const auto index = frameIndex(keyframe, duration)) keyframes[*index] = keyframe;

    const auto whole = [&](std::string_view attribute) { return std::trunc(finiteOr(source, attribute, 0)); };
    const JointPose base{{whole("x"), whole("y")}, whole("rotation")};
    auto data = make<PartAnimationData>();
    JointPose offset; // A missing value keeps that of the previous keyframe.
    for (const Xml& keyframe : keyframes) {
        // With a source y of 15 and a keyframe y of 4, the joint is at 19 and stays there until a
        // later keyframe gives another y.
        offset = {{finiteOr(keyframe, "x", offset.position.x), finiteOr(keyframe, "y", offset.position.y)},
                  finiteOr(keyframe, "rotation", offset.rotation)};
        data->poses.push_back({base.position + offset.position, base.rotation + offset.rotation});
    }
    // An offset in keyframe 0 still carries over to the frames after it. `front` relies on the
    // duration being at least 1.
    data->poses.front() = base; // The first frame is the source pose, whatever its keyframe says.
    return data;
}

} // namespace

std::optional<RigAnimationData> parse(const Xml& file) {
    const Xml::Children motions = file.child("parts").children();
    const double length = motions.empty() ? 0 : finiteOr(*motions.begin(), "duration", 0);
    // A file without motions has length 0 and ends here. The upper limit bounds the memory taken
    // by frames and poses.
    if (length < 1 || length > maxDuration) return {};
    const int duration = static_cast<int>(length);

    RigAnimationData data;
    data.name = file.attribute("name");
    data.noEnd = DataUtils::getBoolean(file.find("noEnd"));
    data.timeline->frames = parseFrames(file.child("events"), duration);
    for (const Xml& motion : motions) {
        const Xml source = motion.child("source").child("Source");
        data.parts[source.attribute("instanceName")] = parseMotion(motion, source, duration);
    }
    return data;
}

} // namespace game::RigAnimationParser
