/*
 * Runs each stroke from press to release: the first held frame creates a container at the pointer,
 * later ones add segments, and the release files it in the Draw's list and fires penUp. Undone
 * strokes are deleted on the way, so that index again equals the list's size.
 */
#include "game/systems/drawSystem/DrawSystem.h"

#include "platform/display/Stage.h"

namespace game {

namespace {

void deleteUndone(Draw& draw) {
    for (; draw.lines.size() > draw.index; draw.lines.pop_back()) draw.lines.back()->removeFromParent();
}

void beginStroke(Draw& draw) {
    draw.drawing = true;
    deleteUndone(draw);
    draw.line = draw.cavas->add(make<Container>());
    draw.line->setPointerEnabled(false);
    draw.line->setPosition(draw.cavas->pointer());
    draw.line->drawing().lineStyle(draw.thickness, draw.color, draw.alpha);
}

void extendStroke(Draw& draw) {
    const Ref<Stage> stage = draw.cavas->stage();
    if (!stage || !stage->pointerPosition()) return; // The pointer has left the window.
    Drawing& pen = draw.line->drawing();
    if (draw.startToEnd) pen.clear().lineStyle(draw.thickness, draw.color, draw.alpha);
    // Relative to the stroke's start: from (100, 50) to a pointer at (130, 90) the line goes to
    // (30, 40).
    const Point end = draw.cavas->pointer() - draw.line->position();
    pen.lineTo(end.x, end.y);
}

void endStroke(Draw& draw, Entity& entity) {
    draw.drawing = false;
    // An undo during the stroke may have hidden more, and the new stroke must land exactly at
    // index.
    deleteUndone(draw);
    draw.lines.push_back(draw.line);
    ++draw.index;
    draw.penUp.dispatchInTurns(entity);
}

} // namespace

void DrawSystem::nodeAdded(DrawNode& node) {
    if (Container* canvas = node.draw->cavas) canvas->input(InputKind::Down).add(node.draw.get(), &Draw::press);
}

void DrawSystem::updateNode(DrawNode& node, double) {
    Draw& draw = *node.draw;
    if (!draw.cavas) return;
    if (node.input->inputActive || draw.pressed) draw.drawing ? extendStroke(draw) : beginStroke(draw);
    else if (draw.drawing) endStroke(draw, *node.entity);
    const Ref<Stage> stage = draw.cavas->stage();
    // Cleared only after its use above, so a tap shorter than a frame still begins a stroke, which
    // the next frame ends.
    draw.pressed = draw.pressed && stage && stage->pressed();
}

} // namespace game
