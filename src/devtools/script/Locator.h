#pragma once
#include "devtools/script/Script.h"

#include <optional>

namespace devtools {

// Names something on screen in a script. It is looked up anew on every use, since things move, come and go.
//
//     rita                an entity's id, or the name of a clip
//     album.page2.next    the same, followed by names of clips at any depth inside it
//     "Yes, please."      a text field that shows this text
//     at rita             the centre of any of these, whether or not it takes taps
//     300 200             a point of the viewport
//     scene 1800 540      a point of the scene
class Locator {
public:
    static Locator read(Arguments& arguments);
    static Locator named(std::string path);
    static Locator of(DisplayObject* object);
    static Locator at(Point viewport);

    // Where a pointer should go, in stage coordinates, or else why there is no such place.
    struct Aim {
        std::optional<Point> point;
        std::string obstacle = {};
    };
    // Finds a point at which the game's own hit test reaches the object.
    Aim aim(const Script& script) const;
    // Finds the centre of the object's part on screen, without a hit test.
    Aim centre(const Script& script) const;

    // Returns the visible objects that match, on screen or not. Entities come first, and popups before their scene.
    std::vector<Ref<DisplayObject>> find(const Script& script) const;

    // Returns -1 or 1 if the target lies beyond the left or right edge of the screen, and otherwise 0.
    int side(const Script& script) const;

private:
    enum class Kind { Path, Text, Object, ViewportPoint, ScenePoint };
    Aim locate(const Script& script, bool hitTest) const;

    Kind kind_ = Kind::Path;
    std::string name_;
    Point point_;
    Ref<DisplayObject> object_;
    bool hitTest_ = true;
};

// Returns the entities with that id in all groups, the newest group first.
std::vector<Ref<Entity>> findEntities(const Script& script, std::string_view id);
// Returns the visible descendants that pass the test, the frontmost first.
std::vector<Ref<DisplayObject>> findVisible(const Container& root, const std::function<bool(DisplayObject&)>& test);

} // namespace devtools
