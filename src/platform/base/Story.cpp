#include "platform/base/Story.h"

#include <cstring>

namespace platform {

void Page::begin(Stories& stories, std::coroutine_handle<> at) {
    at_ = at;
    stories_ = &stories;
    next_ = stories.first_;
    if (next_) next_->previous_ = this;
    stories.first_ = this;
}

void Page::leave() {
    if (!stories_) return;
    (previous_ ? previous_->next_ : stories_->first_) = next_;
    if (next_) next_->previous_ = previous_;
    stories_ = nullptr;
}

void Page::close() {
    leave();
    at_ = nullptr;
}

void Page::wait(const Done& done, const char* file, int line) {
    if (tellerEnded()) { // it ended while this story was speaking
        at_.destroy();
        return;
    }
    file_ = file;
    line_ = line;
    waiting_ = true;
    done.then(this, &Page::turn);
}

void Page::turn() {
    if (at_ && std::exchange(waiting_, false)) at_.resume();
}

void Stories::end() {
    std::vector<Ref<Page>> pages; // one that goes may take others with it
    for (Page* page = first_; page; page = page->next_) pages.push_back(page);
    for (auto& page : pages)
        if (page->at_ && page->waiting_) page->at_.destroy();
    while (first_) first_->leave(); // who is speaking now ends at its next wait
}

std::vector<std::string> Stories::waiting() const {
    std::vector<std::string> places;
    for (Page* page = first_; page; page = page->next_) {
        if (!page->waiting_) continue;
        const char* name = std::strrchr(page->file_, '/');
        places.push_back(std::string(name ? name + 1 : page->file_) + ":" + std::to_string(page->line_));
    }
    return places;
}

} // namespace platform
