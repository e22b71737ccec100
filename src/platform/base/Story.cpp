/*
 * Keeps each suspended coroutine on its owner's list and combines several Dones into one. A frame
 * joins the list in begin(), parks in wait() until the awaited Done calls resume(), and leaves
 * when its coroutine is destroyed. An unlinked frame counts as cancelled, which is how a running
 * story is told to end at its next await.
 */
#include "platform/base/Story.h"

#include <cstring>

namespace platform {

void StoryFrame::begin(Stories& stories, std::coroutine_handle<> handle) {
    handle_ = handle;
    stories_ = &stories;
    next_ = stories.first_;
    if (next_) next_->previous_ = this;
    stories.first_ = this;
}

void StoryFrame::unlink() {
    if (!stories_) return;
    (previous_ ? previous_->next_ : stories_->first_) = next_;
    if (next_) next_->previous_ = previous_;
    stories_ = nullptr;
}

void StoryFrame::close() {
    unlink();
    handle_ = nullptr;
}

bool StoryFrame::canContinue(const Done& awaited) {
    // A loop over things that are already complete must not freeze the program.
    constexpr int limit = 1000;
    // The increment comes last, so only awaits that could continue are counted. After 999 in a
    // row, the 1000th goes through wait(), which resets the count.
    return awaited.isOver() && !mustEnd() && ++awaitsWithoutSuspending_ < limit;
}

void StoryFrame::cancel() {
    // Only a suspended coroutine may be destroyed. Unlinking a running one makes mustEnd() true.
    if (handle_ && waiting_) handle_.destroy();
    else unlink();
}

void StoryFrame::wait(const Done& done, const char* file, int line) {
    if (mustEnd()) { // It was cancelled, or its owner ended, while this story was running.
        handle_.destroy();
        return;
    }
    file_ = file;
    line_ = line;
    waiting_ = true;
    awaitsWithoutSuspending_ = 0;
    done.then(this, &StoryFrame::resume);
}

void StoryFrame::resume() {
    // The flag is cleared before resuming, so that cancel() and end() see the story as running.
    if (handle_ && std::exchange(waiting_, false)) handle_.resume();
}

void Stories::end() {
    std::vector<Ref<StoryFrame>> frames; // Destroying one story may destroy others.
    for (StoryFrame* frame = first_; frame; frame = frame->next_) frames.push_back(frame);
    // An earlier destroy() may have closed this frame, which sets its handle to null.
    for (auto& frame : frames)
        if (frame->handle_ && frame->waiting_) frame->handle_.destroy();
    while (first_) first_->unlink(); // A story that is running now ends at its next await.
}

std::vector<std::string> Stories::waiting() const {
    std::vector<std::string> locations;
    for (StoryFrame* frame = first_; frame; frame = frame->next_) {
        if (!frame->waiting_) continue;
        const char* name = std::strrchr(frame->file_, '/');
        locations.push_back(std::string(name ? name + 1 : frame->file_) + ":" + std::to_string(frame->line_));
    }
    return locations;
}

void Story::cancel() const {
    const Done done = *this; // Destroying the coroutine may free this object.
    if (const Ref<StoryFrame> frame = frame_.get()) frame->cancel();
    // A coroutine destroyed while suspended never reaches final_suspend, so its Done is completed
    // here.
    done.finish();
}

Race::Race(const std::vector<Done>& inputs) {
    const auto arrive = [](Ref<Result>& result, Done& race, int index) {
        if (race.isOver()) return;
        // Stored before finish(), so that whoever the race wakes can read the winner.
        result->winner = index;
        race.finish();
    };
    Done race = *this;
    int index = 0;
    for (const Done& input : inputs) {
        if (input.isOver()) arrive(result_, race, index);
        else input.then(result_.get(), arrive, result_, race, index);
        ++index;
    }
}

namespace {
struct Countdown : Object {
    size_t remaining = 0;
    Done done;
};
} // namespace

Done all(std::vector<Done> inputs) {
    // Only pending inputs are counted: of three with one already over, remaining starts at 2.
    std::erase_if(inputs, [](const Done& input) { return input.isOver(); });
    if (inputs.empty()) return Done::already();
    const auto countdown = make<Countdown>();
    countdown->remaining = inputs.size();
    const auto arrive = [](Ref<Countdown>& countdown) {
        if (--countdown->remaining == 0) countdown->done.finish();
    };
    for (const Done& input : inputs) input.then(countdown.get(), arrive, countdown);
    return countdown->done;
}

} // namespace platform
