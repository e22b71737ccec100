#pragma once
#include "platform/text/TextFormat.h"

#include <string>
#include <string_view>
#include <vector>

namespace platform {

// Letters and how each of them looks.
class StyledText {
public:
    struct Run {
        int end; // of its letters; it begins where the one before ends
        TextFormat format;
        friend bool operator==(const Run&, const Run&) = default;
    };

    const std::u32string& letters() const { return letters_; }
    int length() const { return static_cast<int>(letters_.size()); }
    const std::vector<Run>& runs() const { return runs_; }

    void append(std::u32string_view, const TextFormat&);
    void replace(int from, int to, std::u32string_view, const TextFormat&);
    void setFormat(const TextFormat&, int from, int to);
    const TextFormat* formatAt(int letter) const; // of the last one beyond the end; none when empty

    template <class F> void changeFormats(F&& change) {
        for (Run& run : runs_) change(run.format);
    }
    friend bool operator==(const StyledText&, const StyledText&) = default;

private:
    size_t split(int at); // gives the first run that begins there
    std::u32string letters_;
    std::vector<Run> runs_;
};

} // namespace platform
