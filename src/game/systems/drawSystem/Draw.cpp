/*
 * Moves the boundary between visible and undone strokes one step through the list.
 */
#include "game/systems/drawSystem/Draw.h"

namespace game {

void Draw::undo() {
    if (lines.empty()) return;
    if (index > 0) --index;
    lines[index]->setVisible(false);
    // While drawing, line must remain the unfinished stroke, which isn't in the list yet.
    if (index > 0 && !drawing) line = lines[index - 1];
}

void Draw::redo() {
    if (index >= lines.size()) return;
    lines[index]->setVisible(true);
    if (!drawing) line = lines[index];
    ++index;
}

std::optional<Point> Draw::origin() const { return line ? std::optional(line->position()) : std::nullopt; }

} // namespace game
