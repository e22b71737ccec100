#pragma once
// The decoded contents of a file; empty if it could not be loaded. It converts to the type that the receiver asks for:
//
//     shellApi->loadFile(path, {this, &Street::cloudsArrived});
//     void Street::cloudsArrived(const Ref<Clip>& clouds)
//
//     Xml doors = shellApi->getFile("data/scenes/family/street/doors.xml");
//
// Each access to a clip or an image creates a new display object. An XML document and an image's pixels are shared:
// changes to them are visible to every user.

#include "platform/base/Object.h"
#include "platform/data/Xml.h"

#include <cstdint>
#include <memory>
#include <string>
#include <variant>
#include <vector>

namespace platform {

class Bitmap;
class Clip;
class DisplayObject;
class Sound;
class Surface;
class Value;
struct ClipDefinition;

class Content {
public:
    using Bytes = std::vector<uint8_t>;
    template <class T> using Shared = std::shared_ptr<const T>;

    Content() = default;
    Content(std::nullptr_t) {}
    Content(Xml);
    Content(std::string);
    Content(Bytes);
    Content(Shared<ClipDefinition>);
    Content(Ref<Surface>);
    Content(Ref<Sound>);
    Content(Shared<Value>);

    explicit operator bool() const { return data_.index(); }

    // Each accessor returns null or an empty value if the content is of another type.
    Ref<Clip> clip() const;
    Ref<Bitmap> picture() const;
    Ref<DisplayObject> display() const; // Returns the clip or the image.
    Xml xml() const;
    Ref<Sound> sound() const;
    const std::string& text() const;
    const Bytes& bytes() const;
    Shared<Bytes> sharedBytes() const;
    const Value& value() const;

    operator Ref<Clip>() const { return clip(); }
    operator Ref<Bitmap>() const { return picture(); }
    operator Ref<DisplayObject>() const { return display(); }
    operator Ref<Sound>() const { return sound(); }
    operator Xml() const { return xml(); }
    operator std::string() const { return text(); }

private:
    template <class T> const T* find() const { return std::get_if<T>(&data_); }
    std::variant<std::monostate, Xml, Shared<std::string>, Shared<Bytes>, Shared<ClipDefinition>, Ref<Surface>,
                 Ref<Sound>, Shared<Value>>
        data_;
};

} // namespace platform
