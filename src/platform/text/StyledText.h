#pragma once
#include "platform/text/TextFormat.h"

#include <string>
#include <string_view>
#include <vector>

namespace platform {

// Unicode text with a format for each run of characters.
class StyledText {
public:
    struct Run {
        int end; // One past its last character; it starts where the previous run ends.
        TextFormat format;
        friend bool operator==(const Run&, const Run&) = default;
    };

    const std::u32string& letters() const { return letters_; }
    int length() const { return static_cast<int>(letters_.size()); }
    const std::vector<Run>& runs() const { return runs_; }

    void append(std::u32string_view, const TextFormat&);
    void replace(int from, int to, std::u32string_view, const TextFormat&);
    void setFormat(const TextFormat&, int from, int to);
    // Returns a character's format: the last character's for an index past the end, and null for empty text.
    const TextFormat* formatAt(int letter) const;

    template <class F> void changeFormats(F&& change) {
        for (Run& run : runs_) change(run.format);
    }
    friend bool operator==(const StyledText&, const StyledText&) = default;

private:
    size_t split(int at); // Splits the runs at `at` and returns the one that starts there.
    std::u32string letters_;
    std::vector<Run> runs_;
};

} // namespace platform
