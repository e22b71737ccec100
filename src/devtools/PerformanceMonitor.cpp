/*
 * Counts frames in windows of a little over a second and shows the figures as a text field. The
 * frame loop calls update(), which closes the window when its time is up, then counts the frame
 * and renders. Closing a window refreshes the slower figures, such as memory and the size of the
 * stage, while the time of a frame is renewed each time. The subscription to the loop lasts from
 * the constructor to destroy().
 */
#include "devtools/PerformanceMonitor.h"

#include "platform/base/Clock.h"
#include "platform/base/Loop.h"
#include "platform/display/Stage.h"
#include "platform/input/device.h"

#include <cmath>
#include <fmt/core.h>
#include <numeric>

namespace devtools {

namespace {
constexpr size_t mostSamples = 60;

// 1572864 bytes give "1.500".
std::string megabytes(size_t bytes) { return fmt::format("{:.3f}", static_cast<double>(bytes) / 1048576); }
std::string ofStage(double content, double stage) { return fmt::format("{:.0f} / {:.0f}", content, stage); }

// Counts the whole tree below the container but not the container itself: two children, one of
// them holding three more, give 2 + 3 = 5.
int childrenIn(const Container& container) {
    int count = container.numChildren();
    for (const Ref<DisplayObject>& child : container.children())
        if (const auto* inner = dynamic_cast<const Container*>(child.get())) count += childrenIn(*inner);
    return count;
}
} // namespace

PerformanceMonitor::PerformanceMonitor() : text_(add(make<TextField>())) {
    text_->setFormat({.font = "Arial", .size = 9, .color = 0xFFFFFF});
    text_->setBackground(true, 0x000000, 0.8);
    text_->setAutoSize(AutoSize::Left);
    text_->setSelectable(false);
    setPointerChildren(false);
    input(InputKind::Down).add(this, [this] { setScale(scaleX() == 1 ? 2 : 1); });
    Loop::frame().add(this, &PerformanceMonitor::update);
}

void PerformanceMonitor::destroy() {
    Loop::frame().remove(this, &PerformanceMonitor::update);
    removeFromParent();
}

void PerformanceMonitor::update() {
    const int64_t now = Clock::milliseconds();
    // Must come before the counting below: the frame that closes a window is the first of the next
    // one.
    if (now - 1000 > lastTimeCheck_) {
        closeWindow();
        fps_ = 0;
        lastTimeCheck_ = now;
    }
    ++fps_;
    // exchange() stores this frame's time and returns the last one's: 5000, then 5016, gives "16".
    // It has to follow closeWindow(), which replaces the whole readout.
    readout_.msFrame = std::to_string(now - std::exchange(ms_, now));
    render();
}

void PerformanceMonitor::closeWindow() {
    fpsVector_.push_back(fps_);
    if (fpsVector_.size() > mostSamples) fpsVector_.pop_front();
    // The start value is 0. and not 0, so that the sum is a double and the average keeps its
    // fraction. The deque has at least the count just pushed, so the division below is never by
    // zero.
    const double sum = std::accumulate(fpsVector_.begin(), fpsVector_.end(), 0.);
    const MemoryUse memory = memoryUse();
    maxMemory_ = std::max(maxMemory_, memory.inUse);
    const Ref<Stage> stage = this->stage();
    const Rectangle content = stage->localBounds().box();

    // msFrame isn't named here and falls back to "-" until update() sets it. The average is
    // rounded half up: 58.5 becomes 59, where the format alone would round to the even 58.
    readout_ = {
        .framesPerSecond = fmt::format("{} / {}", fps_, stage->frameRate),
        .averageFPS = fmt::format("{:.0f}", std::floor(sum / static_cast<double>(fpsVector_.size()) + 0.5)),
        .directMemory = megabytes(memory.inUse),
        .directMemoryMax = megabytes(maxMemory_),
        .veryTotalMemory = megabytes(memory.own),
        .garbageMemory = megabytes(memory.unused),
        .widthPx = ofStage(content.width, stage->width()),
        .heightPx = ofStage(content.height, stage->height()),
        .nChildren = std::to_string(childrenIn(*stage)),
    };
}

void PerformanceMonitor::render() {
    const auto title = [](const char* text) { return fmt::format("<p><font color=\"#FFAA00\">{}</font></p>", text); };
    const auto line = [](const char* label, const std::string& value) {
        return fmt::format("<p><font color=\"#CCCCCC\">{}: </font>{}</p>", label, value);
    };
    text_->setHtmlText(
        title("FPS MONITOR") + line("FPS", readout_.framesPerSecond) + line("Minute average", readout_.averageFPS) +
        line("ms per frame", readout_.msFrame) + title("MEMORY MONITOR") + line("Direct", readout_.directMemory) +
        line("Max direct", readout_.directMemoryMax) + line("Total", readout_.veryTotalMemory) +
        line("Garbage", readout_.garbageMemory) + title("STAGE MONITOR") + line("Width", readout_.widthPx) +
        line("Height", readout_.heightPx) + line("Children", readout_.nChildren));
}

} // namespace devtools
