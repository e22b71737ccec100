/*
 * Edits text whose formats are stored as runs, each known only by its end. The runs must stay in
 * rising order, cover all letters and not be empty. `setFormat` goes through `replace`, which cuts
 * the runs at both borders, swaps the middle and joins equal neighbours again.
 */
#include "platform/text/StyledText.h"

#include <algorithm>

namespace platform {

void StyledText::append(std::u32string_view more, const TextFormat& format) {
    if (more.empty()) return;
    letters_ += more;
    if (!runs_.empty() && runs_.back().format == format) runs_.back().end = length();
    else runs_.push_back({length(), format});
}

// With runs ending at 5 and 9, splitting at 7 gives ends 5, 7 and 9 and returns 2. A border that
// already exists adds nothing, and the end of the text returns the number of runs.
size_t StyledText::split(int at) {
    size_t i = 0;
    int begin = 0;
    for (; i < runs_.size() && runs_[i].end <= at; ++i) begin = runs_[i].end;
    if (i == runs_.size() || begin == at) return i;
    runs_.insert(runs_.begin() + static_cast<long>(i), {at, runs_[i].format});
    return i + 1;
}

void StyledText::replace(int from, int to, std::u32string_view by, const TextFormat& format) {
    from = std::clamp(from, 0, length());
    to = std::clamp(to, from, length());
    const size_t first = split(from), last = split(to);
    runs_.erase(runs_.begin() + static_cast<long>(first), runs_.begin() + static_cast<long>(last));
    letters_.replace(static_cast<size_t>(from), static_cast<size_t>(to - from), by);
    const int added = static_cast<int>(by.size());
    for (size_t i = first; i < runs_.size(); ++i) runs_[i].end += added - (to - from);
    // Inserted after the shift above, which would otherwise move this end too. Without new letters
    // the run would be empty.
    if (added) runs_.insert(runs_.begin() + static_cast<long>(first), {from + added, format});
    // The earlier of two equal runs goes, since the later one holds the joint end. Walking
    // backwards keeps the indices still to be visited valid.
    for (size_t i = runs_.size(); i-- > 1;)
        if (runs_[i - 1].format == runs_[i].format) runs_.erase(runs_.begin() + static_cast<long>(i) - 1);
}

void StyledText::setFormat(const TextFormat& format, int from, int to) {
    from = std::clamp(from, 0, length());
    to = std::clamp(to, from, length());
    replace(from, to, letters_.substr(static_cast<size_t>(from), static_cast<size_t>(to - from)), format);
}

const TextFormat* StyledText::formatAt(int letter) const {
    for (const Run& run : runs_)
        if (letter < run.end) return &run.format;
    return runs_.empty() ? nullptr : &runs_.back().format;
}

} // namespace platform
