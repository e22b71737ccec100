#pragma once
#include "platform/clip/ClipDefinition.h"
#include "platform/clip/GlyphFont.h"
#include "platform/clip/Tags.h"

#include <optional>
#include <unordered_map>

namespace platform {

// What one file defines, by number. Each thing is read when something shown first needs it.
class ClipLibrary {
public:
    explicit ClipLibrary(Bits file);

    // None where the file holds nothing under that number, or something that is not shown, such as video.
    SharedCharacter character(int id);
    std::shared_ptr<const Pixels> picture(int id);
    GlyphFont* font(int id);
    int numberOf(const std::string& symbol) const; // −1: none
    std::string symbolOf(int id) const;

    bool ended() const { return ended_; } // by an end tag
    std::optional<Color> background() const { return background_; }
    Bits jpegTables() const { return jpegTables_; }
    Bits buttonColors(int id) const;

    // Counts the memory and the work that the file asks for: a small one can ask for more than there is.
    void spend(size_t bytes);
    size_t affordable() const { return budget_; }

private:
    struct Entry {
        Tag kind;
        Bits body;
        SharedCharacter made;
        bool making = false;
    };
    void addSymbols(Bits);
    void make(CharacterDefinition&, Tag, Bits body);

    std::unordered_map<int, Entry> entries_;
    std::unordered_map<int, GlyphFont> fonts_;
    std::unordered_map<int, Bits> buttonColors_;
    std::unordered_map<int, std::string> symbols_;
    std::unordered_map<std::string, int> numbers_;
    Bits jpegTables_;
    std::optional<Color> background_;
    bool ended_ = false;
    int depth_ = 0;
    size_t budget_ = 384 << 20; // the greatest picture, and half as much again
};

} // namespace platform
