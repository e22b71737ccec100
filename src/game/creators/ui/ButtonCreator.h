#pragma once
// Makes buttons of clips whose frames are named "up", "over", "down" and "disabled" (see Button):
//
//     ButtonCreator::createButtonEntity(art, this, {this, &Map::travel}, {.isStatic = false, .bitmap = true});
//
// The click handler receives the button entity. A missing frame label is ignored. A child named "hit" is the hit area.
// Views have a short form for the clips of their art: button("ok", &Quiz::answer).

#include "engine/util/DisplayPositions.h"
#include "game/data/ui/ToolTipType.h"
#include "game/util/InteractionCreator.h"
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
    Ref<Container> container = {};      // The clip's new parent. By default it stays where it is.
    std::optional<Point> position = {}; // By default the clip keeps its position.
    std::string cursorType = ToolTipType::CLICK;
    bool isStatic = true;   // A button that is not static follows its Spatial.
    bool bitmap = false;    // Rasterises the frames once.
    double bitmapScale = 1; // Pixels per unit of those bitmaps.
    InteractionCreator::InputKinds interactions = InteractionCreator::pointerKinds;
};

namespace ButtonCreator {

using Handler = Callback<Entity&>;

Ref<Entity> createButtonEntity(Clip*, Group*, Handler onClick = {}, const ButtonSpec& = {});
// Turns an existing entity into a button. The entity is not added to the group, which only runs the systems for it.
Ref<Entity> assignButtonEntity(const Ref<Entity>&, Clip*, Group* = nullptr, Handler onClick = {},
                               const ButtonSpec& = {});

// Loads a button from a file in the asset folder, using the child "content" if there is one. The entity is returned at
// once and stays empty until the file has loaded.
Ref<Entity> loadButtonEntity(const std::string& path, Group*, Handler onClick = {}, ButtonSpec = {},
                             Handler onLoaded = {});

struct Corner {
    std::string_view alignment = DisplayPositions::TOP_RIGHT;
    Point inset = {50, 50};       // The distance from the corner to the button's centre.
    bool viewportRelative = true; // When false, the corner is that of the container.
};
Ref<Entity> loadCloseButton(Group*, Container* = nullptr, Handler onClick = {}, Corner = {}, Handler onLoaded = {});

// --- Labels
inline const TextFormat FONT_DEFAULT = {.font = "CreativeBlock BB", .size = 20, .color = 0xD5E1FF};
enum Orientation {
    ORIENT_TOPLEFT,        // Centred on art whose origin is its top left corner.
    ORIENT_CENTERED,       // Centred on art whose origin is its centre.
    ORIENT_BOTTOM_CENTERED // Below art whose origin is its centre.
};
Ref<TextField> addLabel(Container*, std::string_view text, const TextFormat& = FONT_DEFAULT,
                        Orientation = ORIENT_TOPLEFT);

} // namespace ButtonCreator
} // namespace game
