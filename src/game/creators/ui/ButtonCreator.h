#pragma once
// Makes buttons of clips whose frames are named "up", "over", "down" and "disabled" (see Button):
//
//     ButtonCreator::createButtonEntity(art, this, {this, &Map::travel}, {.isStatic = false, .bitmap = true});
//
// Who listens gets the button. A missing face changes nothing. A child named "hit" is where the clip can be tapped.
// Views have a short form for the clips of their art: button("ok", &Quiz::answer).

#include "engine/util/DisplayPositions.h"
#include "game/creators/InteractionCreator.h"
#include "game/data/ui/ToolTipType.h"
#include "platform/text/TextFormat.h"

#include <optional>

namespace platform {
class Clip;
class Container;
class TextField;
} // namespace platform
namespace engine {
class Group;
}

namespace game {

struct ButtonSpec {
    Ref<Container> container = {};      // that the clip goes into; else it stays where it is
    std::optional<Point> position = {}; // else as it was drawn
    std::string cursorType = ToolTipType::CLICK;
    bool isStatic = true;   // else it follows its Spatial
    bool bitmap = false;    // its faces are painted once,
    double bitmapScale = 1; // at so many pixels for a unit
    InteractionCreator::InputKinds interactions = InteractionCreator::pointerKinds;
};

namespace ButtonCreator {

using Handler = Callback<Entity&>;

Ref<Entity> createButtonEntity(Clip*, Group*, Handler onClick = {}, const ButtonSpec& = {});
// Of an entity that exists. It joins no group; the given one runs it.
Ref<Entity> assignButtonEntity(const Ref<Entity>&, Clip*, Group* = nullptr, Handler onClick = {},
                               const ButtonSpec& = {});

// From a file below the asset folder, or the child "content" in it. The entity is there at once, empty until then.
Ref<Entity> loadButtonEntity(const std::string& path, Group*, Handler onClick = {}, ButtonSpec = {},
                             Handler onLoaded = {});

struct Corner {
    std::string_view alignment = DisplayPositions::TOP_RIGHT;
    Point inset = {50, 50};       // of its middle
    bool viewportRelative = true; // else in the container's own size
};
Ref<Entity> loadCloseButton(Group*, Container* = nullptr, Handler onClick = {}, Corner = {}, Handler onLoaded = {});

// --- captions
inline const TextFormat FONT_DEFAULT = {.font = "CreativeBlock BB", .size = 20, .color = 0xD5E1FF};
enum Orientation {
    ORIENT_TOPLEFT,        // in the middle of art that begins at its origin
    ORIENT_CENTERED,       // of art around its origin
    ORIENT_BOTTOM_CENTERED // below art around its origin
};
Ref<TextField> addLabel(Container*, std::string_view text, const TextFormat& = FONT_DEFAULT,
                        Orientation = ORIENT_TOPLEFT);

} // namespace ButtonCreator
} // namespace game
