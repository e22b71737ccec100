/*
 * Moves a playhead through frames in two phases. update() enters the frame that is due, which
 * queues its commands and collects its labels, then runs the commands and follows their jumps
 * until the playhead rests, and schedules the next frame if it is playing. handleLabels() comes
 * afterwards and turns the collected labels into signals, handler calls and finished waits. The
 * labels are not cleared here, so the code that drives the steps has to empty them in between.
 */
#include "game/components/timeline/Timeline.h"

#include "engine/util/entityLookup.h"
#include "platform/base/Error.h"
#include "platform/base/Loop.h"
#include "platform/base/trace.h"

#include <algorithm>
#include <cmath>

namespace game {

// One registration. It is shared by reference, so that callHandlers() can find an entry of its
// copied list in the original.
struct Timeline::LabelHandler : Object {
    LabelHandler(std::string_view label, Callback<> call, Times times)
        : label(label), call(std::move(call)), times(times) {}
    const std::string label;
    const Callback<> call;
    const Times times;
};

// --- Commands

void Timeline::gotoAndPlay(const Value& target) {
    queue(make<FrameEvent>(FrameEvent::GOTO_AND_PLAY, Value::List{target}));
}
void Timeline::gotoAndStop(const Value& target) {
    queue(make<FrameEvent>(FrameEvent::GOTO_AND_STOP, Value::List{target}));
}
void Timeline::stop() { queue(make<FrameEvent>(FrameEvent::STOP)); }

// The last command wins, so a duplicate moves to the back. This also bounds the queue of a frozen timeline.
void Timeline::queue(const Ref<FrameEvent>& event) {
    std::erase_if(events, [&](auto& other) { return *other == *event; });
    events.push_back(event);
}

// Playing ends a pause, but stopping does not, so playing_ and paused_ are never both true.
void Timeline::setPlaying(bool playing) {
    if (playing) paused_ = false;
    playing_ = playing;
}

void Timeline::stay() {
    // A queued GOTO_AND_STOP is kept, and still moves the playhead in the next step.
    std::erase_if(events, [](auto& event) {
        return event->type == FrameEvent::GOTO_AND_PLAY || event->type == FrameEvent::PLAY;
    });
    // After a reset no frame has been entered and currentIndex is -1, so nextIndex keeps pointing
    // at the first frame.
    if (currentIndex >= 0) nextIndex = currentIndex;
    setPlaying(false);
}

void Timeline::setPaused(bool paused) {
    paused_ = paused;
    playing_ = !paused;
}

void Timeline::reset(bool play) {
    // The -1 differs from nextIndex, which makes the next step enter frame 0 with its labels and
    // commands. If both were 0, that step would go straight on to schedule frame 1.
    currentIndex = play ? -1 : 0;
    nextIndex = 0;
    lock = false;
    setPlaying(play);
}

void Timeline::nextFrame() {
    // A playing timeline has its next frame scheduled already, so this moves one further: on frame
    // 3 with 4 due, it makes 5 due.
    schedule();
    setPlaying(true);
}

Ref<Timeline> Timeline::duplicate() const {
    Ref<Timeline> copy = make<Timeline>();
    copy->data = data;
    return copy;
}

// --- Stepping

void Timeline::update(Entity& entity) {
    looped = false;
    if (lock) return;
    // Queued commands run before the frame that is due is entered. With frame 4 due, a jump to 9
    // replaces it, while a stop leaves it due, so the playhead enters 4 and rests there.
    if (events.empty()) {
        if (playing_) {
            // The two are equal when play() follows a rest. That step enters nothing and just
            // schedules the next frame.
            if (nextIndex != currentIndex && !enter(nextIndex)) return;
        } else if (!paused_ || !enter(currentIndex)) return;
    }
    process(entity);
}

// A frame's commands run in the step that enters it, so a frame that jumps away is never displayed.
void Timeline::process(Entity& entity) {
    for (int jumps = 0;; ++jumps) {
        if (!events.empty()) executeEvents(entity);
        if (nextIndex == currentIndex) {
            // When playing forwards, looped is set as the last frame is entered, because its
            // successor is scheduled in the same step.
            if (playing_) looped |= schedule();
            return;
        }
        // More jumps than there are frames must repeat one. With 3 frames, three entries are
        // allowed here and the fourth is refused, which keeps the loop finite.
        if (jumps == totalFrames()) return report(entity, "its frames jump in a circle");
        looped |= nextIndex < currentIndex;
        if (!enter(nextIndex)) return;
    }
}

bool Timeline::enter(int index) {
    const FrameData* frame = data->getFrame(index);
    if (!frame) return false;
    // Setting nextIndex, too, means that nothing is due. Unless a command of this frame jumps,
    // process() then ends its loop.
    entered_ = currentIndex = nextIndex = index;
    for (auto& event : frame->events) queue(event);
    if (!frame->label.empty()) labels.push_back(frame->label);
    // The implicit labels come on top of the frame's own, and a single frame gets both.
    if (index == 0) labels.emplace_back(BEGINNING);
    if (index == totalFrames() - 1) labels.emplace_back(ENDING);
    return true;
}

// Advances nextIndex. Returns whether it wrapped around.
bool Timeline::schedule() {
    if (!totalFrames()) return false;
    nextIndex += reverse ? -1 : 1;
    if (nextIndex >= 0 && nextIndex < totalFrames()) return false;
    // With 5 frames, 4 is followed by 5, which wraps to 0. In reverse, 0 is followed by -1, which
    // wraps to 4.
    nextIndex = reverse ? totalFrames() - 1 : 0;
    return true;
}

// --- Frame events

void Timeline::executeEvents(Entity& entity) {
    for (size_t next = 0; next < events.size();) { // An event may queue another.
        // The copied reference keeps the event alive while it runs, as queue() may take it off the
        // list. For the same reason it is erased by value and not by position. Events that
        // execute() does not handle are stepped over and stay queued.
        const Ref<FrameEvent> event = events[next];
        if (execute(*event, entity)) std::erase(events, event);
        else ++next;
    }
}

bool Timeline::execute(const FrameEvent& event, Entity& entity) {
    const Value& target = event.target();
    if (event.type == FrameEvent::GOTO_AND_PLAY) {
        const bool isIndex = target.kind() == Value::Kind::Number;
        jumpTo(isIndex ? indexOf(target.number()) : getLabelIndex(target.text()), true);
    } else if (event.type == FrameEvent::GOTO_AND_STOP) {
        // Without a target it stops on the first frame. Text that is not a number gives NaN and is
        // looked up as a label.
        const double number = target.none() ? 0 : target.number();
        jumpTo(std::isnan(number) ? getLabelIndex(target.text()) : indexOf(number), false);
    } else if (event.type == FrameEvent::PLAY) setPlaying(true);
    else if (event.type == FrameEvent::STOP) playing_ = false;
    else if (event.type == FrameEvent::CHILD) return forward(event, entity);
    else return false;
    return true;
}

int Timeline::indexOf(double number) const {
    // The range is checked before the cast, which is undefined for a double that does not fit an
    // int. Fractions are cut off, so 4.7 gives 4 and -0.5 gives 0. NaN fails the comparisons and
    // gives -1.
    return number > -1 && number < totalFrames() ? static_cast<int>(number) : -1;
}

void Timeline::jumpTo(int index, bool play) {
    // An unknown target changes neither the position nor whether the timeline plays.
    if (!data->getFrame(index)) return;
    setPlaying(play);
    nextIndex = index;
}

// Forwards a command to the timeline at the end of a path. Unknown names in the path are skipped.
bool Timeline::forward(const FrameEvent& event, Entity& entity) {
    const Ref<FrameEvent> command = event.args.size() > 1 ? event.args[1].as<FrameEvent>() : nullptr;
    // An event without a command counts as done and leaves the queue.
    if (!command) return true;
    Ref<Entity> at = &entity;
    for (const Value& step : event.target().list()) {
        const std::string name = step.text();
        // A missing parent is skipped silently, any other missing name is reported.
        const bool up = name == "parent";
        if (Ref<Entity> next = up ? getParent(at) : getChildById(at, name)) at = next;
        else if (!up) report(entity, "it has no " + name + " to " + command->type);
    }
    if (!at->has<Timeline>()) {
        report(entity, getIdName(at) + " has no timeline to " + command->type);
        // The event stays queued and is tried again in the next step, so the target may still get
        // its timeline later.
        return false;
    }
    at->get<Timeline>()->queue(command);
    return true;
}

void Timeline::report(Entity& entity, const std::string& message) {
    if (std::find(reported_.begin(), reported_.end(), message) != reported_.end()) return;
    reported_.push_back(message);
    warning("timeline \"{}\": {}", getIdName(&entity), message);
}

// --- Labels

void Timeline::handleLabel(std::string_view label, Callback<> handler, Times times) {
    labelHandlers_.push_back(make<LabelHandler>(label, std::move(handler), times));
}

void Timeline::removeLabelHandler(const Callback<>& call) {
    std::erase_if(labelHandlers_, [&](auto& handler) { return handler->call.same(call); });
}

Done Timeline::waitFor(std::string_view label) {
    if (!expectsFrames_ && totalFrames() < 2) return Done::nextFrame(); // It never enters its only frame again.
    return waiting_.emplace_back(Waiting{std::string(label), {}, expectsFrames_}).done;
}

Done Timeline::reaches(std::string_view label) {
    if (expectsFrames_ || label == BEGINNING || label == ENDING || getLabelIndex(label) >= 0) return waitFor(label);
    warning("no frame has the label \"{}\"", label);
    return Done::nextFrame();
}

Done Timeline::rests() { return waitFor(""); }

void Timeline::setFrames(Ref<TimelineData> frames) {
    data = std::move(frames);
    // This has to come before the waits are renewed, or else rests() and reaches() would put them
    // off until yet another set of frames. Renewed waits go into waiting_, which is why the loop
    // runs over the list taken out of it.
    expectsFrames_ = false;
    for (const Waiting& wait : std::exchange(waiting_, {})) {
        if (!wait.forNextFrames) later(wait.done.finisher());
        else (wait.label.empty() ? rests() : reaches(wait.label)).then(wait.done.finisher());
    }
}

static bool has(const std::vector<std::string>& labels, std::string_view label) {
    return std::find(labels.begin(), labels.end(), label) != labels.end();
}

void Timeline::handleLabels() {
    if (lock) return;
    // Waits are picked out before any listener runs, and finished last. A wait that a handler
    // begins is therefore not completed by the labels of this same step.
    std::vector<Done> finished;
    std::erase_if(waiting_, [&](const Waiting& w) {
        if (w.forNextFrames) return false;
        // An empty label comes from rests(). In reverse, the end is the first frame.
        const bool now =
            w.label.empty() ? !playing_ || has(labels, reverse ? BEGINNING : ENDING) : has(labels, w.label);
        if (now) finished.push_back(w.done);
        return now;
    });
    for (const std::string& label : labels) {
        labelReached.dispatchInTurns(label);
        if (!labelHandlers_.empty()) callHandlers(label);
    }
    for (const Done& done : finished) runTurn([&] { done.finish(); });
}

void Timeline::callHandlers(const std::string& label) {
    // A handler may add or remove handlers.
    for (auto& handler : std::vector(labelHandlers_)) {
        // An earlier handler may have removed this one, which the copied list would not show.
        const auto position = std::find(labelHandlers_.begin(), labelHandlers_.end(), handler);
        if (handler->label != label || position == labelHandlers_.end()) continue;
        // It is erased before the call, because the handler may change the list and make the
        // position invalid.
        if (handler->times == ONCE) labelHandlers_.erase(position);
        runTurn([&] { handler->call(); });
    }
}

void Timeline::dropListeners() {
    labelHandlers_.clear();
    labelReached.removeAll();
    // Waits are completed, not just dropped, so that code awaiting a label goes on.
    for (auto& waiting : std::exchange(waiting_, {})) later(waiting.done.finisher());
}

} // namespace game
