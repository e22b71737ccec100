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

void StoryFrame::wait(const Done& done, const char* file, int line) {
    if (ownerEnded()) { // The owner ended while this story was running.
        handle_.destroy();
        return;
    }
    file_ = file;
    line_ = line;
    waiting_ = true;
    done.then(this, &StoryFrame::resume);
}

void StoryFrame::resume() {
    if (handle_ && std::exchange(waiting_, false)) handle_.resume();
}

void Stories::end() {
    std::vector<Ref<StoryFrame>> frames; // Destroying one story may destroy others.
    for (StoryFrame* frame = first_; frame; frame = frame->next_) frames.push_back(frame);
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

} // namespace platform
