/*
 * Holds one decoded value in a variant and hands it out by type. Each accessor looks for its own
 * alternative and falls back to null or an empty value, so a receiver can ask for the wrong type
 * without an error. Clips and pictures are wrapped in a new display object at each request, while
 * the data beneath them is shared.
 */
#include "platform/files/Content.h"

#include "platform/data/Value.h"
#include "platform/display/Bitmap.h"
#include "platform/display/Clip.h"
#include "platform/sound/Sound.h"

namespace platform {

// A null argument gives empty content.
Content::Content(Xml xml) {
    if (xml) data_ = std::move(xml);
}
// Text and bytes fill the variant even when they have no length, so content made from an empty
// string still converts to true.
Content::Content(std::string text) : data_(std::make_shared<const std::string>(std::move(text))) {}
Content::Content(Bytes bytes) : data_(std::make_shared<const Bytes>(std::move(bytes))) {}
Content::Content(Shared<ClipDefinition> clip) {
    if (clip) data_ = std::move(clip);
}
Content::Content(Ref<Surface> pixels) {
    if (pixels) data_ = std::move(pixels);
}
Content::Content(Ref<Sound> sound) {
    if (sound) data_ = std::move(sound);
}
Content::Content(Shared<Value> value) {
    if (value) data_ = std::move(value);
}

Ref<Clip> Content::clip() const {
    const auto* art = find<Shared<ClipDefinition>>();
    return art ? make<Clip>(*art) : nullptr;
}

Ref<Bitmap> Content::picture() const {
    const auto* pixels = find<Ref<Surface>>();
    if (!pixels || (*pixels)->disposed()) return nullptr;
    (*pixels)->claim(); // The receiver may dispose of its bitmap.
    return make<Bitmap>(*pixels);
}

Ref<DisplayObject> Content::display() const {
    // The variant holds one alternative at a time, so at most one of these two attempts succeeds.
    if (Ref<Clip> art = clip()) return art;
    return picture();
}

Xml Content::xml() const {
    const auto* xml = find<Xml>();
    return xml ? *xml : Xml();
}

Ref<Sound> Content::sound() const {
    const auto* sound = find<Ref<Sound>>();
    return sound ? *sound : nullptr;
}

const std::string& Content::text() const {
    // Gives the returned reference something lasting to refer to when there is no text.
    static const std::string none;
    const auto* text = find<Shared<std::string>>();
    return text ? **text : none;
}

// Unlike the reference from bytes(), this pointer keeps the data alive after the content is gone.
Content::Shared<Content::Bytes> Content::sharedBytes() const {
    const auto* bytes = find<Shared<Bytes>>();
    return bytes ? *bytes : nullptr;
}

const Content::Bytes& Content::bytes() const {
    static const Bytes none;
    const auto* bytes = find<Shared<Bytes>>();
    return bytes ? **bytes : none;
}

const Value& Content::value() const {
    static const Value none;
    const auto* value = find<Shared<Value>>();
    return value ? **value : none;
}

} // namespace platform
