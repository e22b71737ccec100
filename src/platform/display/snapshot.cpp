#include "platform/display/snapshot.h"

#include "platform/display/Drawing.h"

namespace platform {

void drawInto(Surface& surface, const DisplayObject& object, const Matrix& matrix, const SnapshotOptions& options) {
    if (surface.disposed() || !matrix.invertible()) return;
    DrawList list;
    list.scale = std::sqrt(std::abs(matrix.determinant()));
    auto& commands = list.commands;

    const bool clips = !options.clip.empty(), blends = options.blend != Blend::Normal;
    if (clips) {
        const Rectangle& r = options.clip;
        commands.push_back({.kind = DrawList::Kind::Mask});
        const SharedArt art = Drawing().beginFill(0).rectangle(r.x, r.y, r.width, r.height).art();
        commands.push_back({.kind = DrawList::Kind::Art, .art = art});
        commands.push_back({.kind = DrawList::Kind::Masked});
    }
    if (blends) commands.push_back({.kind = DrawList::Kind::Layer, .layer = {.blend = options.blend}});
    object.renderAt(list, matrix, options.color);
    if (blends) commands.push_back({.kind = DrawList::Kind::End});
    if (clips) commands.push_back({.kind = DrawList::Kind::End});

    for (auto& command : commands) {
        command.smooth = command.smooth && options.smooth;
        if (command.picture == surface.pixels()) // The surface is drawn into itself, so read from a copy.
            command.picture = std::make_shared<const Pixels>(*surface.pixels());
    }
    paintOnce(list, *surface.pixels(), options.quality);
    surface.markChanged();
}

} // namespace platform
