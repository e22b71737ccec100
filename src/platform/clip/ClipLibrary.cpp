/*
 * Indexes a clip file's definitions in one pass over its tags, then parses each character when it
 * is first asked for. The constructor stores a reader for each definition; character() passes it
 * to make() and keeps the result for later calls. The parsing functions receive this library, so
 * they can request other characters, which makes character() recursive. The `parsing` flags, the
 * depth count and the memory budget set limits to that.
 */
#include "platform/clip/ClipLibrary.h"

#include "platform/clip/pictures.h"
#include "platform/clip/shapes.h"
#include "platform/clip/texts.h"
#include "platform/clip/timelines.h"

namespace platform {

ClipLibrary::ClipLibrary(BitReader file) {
    Tags tags(file);
    while (tags.next()) {
        BitReader body = tags.body;
        switch (tags.kind) {
        case Tag::Shape:
        case Tag::Shape2:
        case Tag::Shape3:
        case Tag::Shape4:
        case Tag::Morph:
        case Tag::Morph2:
        case Tag::Jpeg:
        case Tag::Jpeg2:
        case Tag::Jpeg3:
        case Tag::Jpeg4:
        case Tag::Lossless:
        case Tag::Lossless2:
        case Tag::StaticText:
        case Tag::StaticText2:
        case Tag::EditText:
        case Tag::Sprite:
        case Tag::Button:
        case Tag::Button2: {
            // Read in a statement of its own, so that the copy of `body` stored below already
            // starts behind the id.
            const int id = body.word();
            // The first definition of an id wins. The stored reader only points into the file's
            // data, which must therefore stay in memory while characters can still be made.
            entries_.try_emplace(id, Entry{tags.kind, body});
            break;
        }
        case Tag::Font:
        case Tag::Font2:
        case Tag::Font3:
        case Tag::Font4:
        case Tag::FontInfo:
        case Tag::FontInfo2:
        // Several tags may describe one font, so they are gathered under its id. The subscript is
        // evaluated before the arguments, so add() gets `body` past the id.
        case Tag::FontName: fonts_[body.word()].add(tags.kind, body); break;
        case Tag::ButtonColor: {
            const int id = body.word();
            buttonColors_.try_emplace(id, body);
            break;
        }
        // rgb() returns an opaque color; the mask removes the alpha, so 0xFF336699 is stored as
        // 0x336699.
        case Tag::Background: background_ = body.rgb() & 0xFFFFFF; break;
        case Tag::JpegTables: jpegTables_ = body; break;
        case Tag::Exports:
        case Tag::Symbols: addSymbols(body); break;
        default: break;
        }
    }
    ended_ = tags.ended();
}

void ClipLibrary::addSymbols(BitReader in) {
    for (int count = in.word(); count; --count) {
        const int id = in.word();
        std::string symbol = in.text();
        charge(sizeof(decltype(ids_)::value_type) + symbol.size());
        // The first entry wins in each map separately. If id 5 is exported as "a" and then as "b",
        // both names lead to 5, but symbolOf(5) gives "a".
        ids_.try_emplace(symbol, id);
        symbols_.try_emplace(id, std::move(symbol));
    }
}

void ClipLibrary::charge(size_t bytes) {
    // Compared before subtracting, because the unsigned budget would otherwise wrap around to a
    // huge value.
    if (bytes > budget_) throw MalformedClip{"it needs too much memory"};
    budget_ -= bytes;
}

int ClipLibrary::idOf(const std::string& symbol) const {
    const auto found = ids_.find(symbol);
    return found == ids_.end() ? -1 : found->second;
}

std::string ClipLibrary::symbolOf(int id) const {
    const auto found = symbols_.find(id);
    return found == symbols_.end() ? std::string() : found->second;
}

BitReader ClipLibrary::buttonColors(int id) const {
    const auto found = buttonColors_.find(id);
    // The default reader has no bytes left, so a caller can test bytesLeft() for a missing entry.
    return found == buttonColors_.end() ? BitReader() : found->second;
}

GlyphFont* ClipLibrary::font(int id) {
    const auto found = fonts_.find(id);
    // The pointer stays valid as long as the library, because fonts are added only in the
    // constructor.
    return found == fonts_.end() ? nullptr : &found->second;
}

std::shared_ptr<const Pixels> ClipLibrary::picture(int id) {
    const SharedCharacter found = character(id);
    const auto* picture = found ? std::get_if<PictureDefinition>(&found->content) : nullptr;
    return picture ? picture->pixels : nullptr;
}

SharedCharacter ClipLibrary::character(int id) {
    const auto found = entries_.find(id);
    if (found == entries_.end()) return nullptr;
    // This reference survives the nested calls below, since `entries_` gains no elements after
    // construction.
    Entry& entry = found->second;
    if (entry.made) return entry.made;

    constexpr int maxDepth = 200;
    // If sprite 5 places sprite 7 and that places 5 again, the second request for 5 arrives while
    // its flag is still set, and throws instead of recursing forever.
    if (entry.parsing) throw MalformedClip{"its part " + std::to_string(id) + " holds itself"};
    // `depth_` counts the characters now being parsed within one another, which bounds the use of
    // the stack.
    if (depth_ == maxDepth) throw MalformedClip{"its parts are nested too deeply"};
    entry.parsing = true, ++depth_;
    auto character = std::make_shared<CharacterDefinition>();
    character->id = id;
    character->symbol = symbolOf(id);
    make(*character, entry.kind, entry.body);
    entry.parsing = false, --depth_;
    // Stored only once complete, so later requests share this one object.
    return entry.made = std::move(character);
}

void ClipLibrary::make(CharacterDefinition& character, Tag kind, BitReader body) {
    switch (kind) {
    case Tag::Shape: character.content = readShape(body, 1, *this); break;
    case Tag::Shape2: character.content = readShape(body, 2, *this); break;
    case Tag::Shape3: character.content = readShape(body, 3, *this); break;
    case Tag::Shape4: character.content = readShape(body, 4, *this); break;
    case Tag::Morph: character.content = readMorph(body, 3, *this); break;
    case Tag::Morph2: character.content = readMorph(body, 4, *this); break;
    case Tag::StaticText:
    case Tag::StaticText2: character.content = readStaticText(body, kind == Tag::StaticText2, *this); break;
    case Tag::EditText: character.content = readEditText(body, *this); break;
    case Tag::Sprite:
        body.word(); // how many frames it claims
        character.content = readTimeline(body, *this);
        break;
    case Tag::Button:
    case Tag::Button2: character.content = readButton(body, kind == Tag::Button2, character.id, *this); break;
    // The constructor admits only the kinds it lists, so the Jpeg and Lossless ones remain here. A
    // kind added there needs a case above unless it is a picture.
    default: character.content = PictureDefinition{readPicture(kind, body, *this)}; break;
    }
}

} // namespace platform
