#pragma once
#include "platform/clip/ClipDefinition.h"
#include "platform/clip/GlyphFont.h"
#include "platform/clip/Tags.h"

#include <optional>
#include <unordered_map>

namespace platform {

// The dictionary of one clip file: its definitions by id. Each is parsed lazily, when it is first placed.
class ClipLibrary {
public:
    explicit ClipLibrary(BitReader file);

    // Returns null if the id is undefined or has an unsupported type, such as video.
    SharedCharacter character(int id);
    std::shared_ptr<const Pixels> picture(int id);
    GlyphFont* font(int id);
    int idOf(const std::string& symbol) const; // Returns -1 for an unknown symbol.
    std::string symbolOf(int id) const;

    bool ended() const { return ended_; } // Returns whether the file has an end tag.
    std::optional<Color> background() const { return background_; }
    BitReader jpegTables() const { return jpegTables_; }
    BitReader buttonColors(int id) const;

    // Charges an allocation to the file's memory budget, and throws if that is exceeded. This stops a small hostile
    // file from expanding without bound.
    void charge(size_t bytes);
    size_t remainingBudget() const { return budget_; }

private:
    struct Entry {
        Tag kind;
        BitReader body;
        SharedCharacter made;
        bool parsing = false;
    };
    void addSymbols(BitReader);
    void make(CharacterDefinition&, Tag, BitReader body);

    std::unordered_map<int, Entry> entries_;
    std::unordered_map<int, GlyphFont> fonts_;
    std::unordered_map<int, BitReader> buttonColors_;
    std::unordered_map<int, std::string> symbols_;
    std::unordered_map<std::string, int> ids_;
    BitReader jpegTables_;
    std::optional<Color> background_;
    bool ended_ = false;
    int depth_ = 0;
    size_t budget_ = 384 << 20; // This is one and a half times the largest permitted bitmap.
};

} // namespace platform
