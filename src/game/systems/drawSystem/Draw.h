#pragma once
#include "game/gameNamespace.h"
#include "platform/display/Container.h"
#include "vessa/Entity.h"

#include <optional>

namespace game {

// Lets the player draw strokes on a canvas with the pointer. It belongs on the input entity. A stroke begins with a press
// on the canvas, which may lie in a popup, or on the scene's background.
//
//     shellApi->inputEntity->add<Draw>(content, 0xFF0000, 1, true)->penUp.add(this, &WordSearch::checkStroke);
//     addSystem<DrawSystem>();
class Draw : public Component {
public:
    explicit Draw(Container* canvas, Color color = 0, double thickness = 1, bool startToEnd = false)
        : cavas(canvas), color(color), thickness(thickness), startToEnd(startToEnd) {}

    // Hides the latest visible stroke. A new stroke deletes the hidden ones.
    void undo();
    void redo();
    // Returns where the current or last stroke began, in the canvas's coordinates.
    std::optional<Point> origin() const;

    Signal<Entity&> penUp; // Fires when a stroke ends, even one that is only a tap.

    Ref<Container> cavas; // The canvas, to which strokes are added as children.
    Color color;
    double thickness, alpha = 1;
    bool startToEnd; // Whether a stroke is one straight segment instead of freehand.

    Ref<Container> line;               // The current or last stroke.
    std::vector<Ref<Container>> lines; // The finished strokes, oldest first.
    size_t index = 0;                  // The strokes from this one on are undone.
    bool drawing = false;

    // --- for the DrawSystem
    void press() { pressed = true; }
    bool pressed = false; // The canvas has been pressed since the last frame, or still is.
};

} // namespace game
