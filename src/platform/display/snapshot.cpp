/*
 * Records what an object draws as a list of commands and gives the surface a closure that paints
 * the list. An optional clip mask and an optional blend layer bracket the object's own commands.
 * The list is then made independent of the object, since the painting may happen after the object
 * has changed; if it holds pictures or custom painters, the surface's pixels are requested at
 * once.
 */
#include "platform/display/snapshot.h"

#include "platform/display/Drawing.h"

#include <algorithm>

namespace platform {

namespace {

using SharedFilters = std::shared_ptr<const Filters>;

// Copies the filters of the layers, which belong to objects that may change.
std::vector<SharedFilters> keepFilters(DrawList& list) {
    std::vector<SharedFilters> kept;
    // Binding a reference to the pointer makes the assignment redirect the command itself to the
    // copy. The returned vector must live as long as the list.
    for (DrawList::Command& command : list.commands)
        if (const Filters*& filters = command.layer.filters)
            filters = kept.emplace_back(std::make_shared<const Filters>(*filters)).get();
    return kept;
}

// Vector art never changes, but pictures and what paints itself do.
bool canWait(const DrawList& list) {
    return std::ranges::none_of(list.commands, [](auto& command) { return command.picture || command.custom; });
}

} // namespace

void drawInto(Surface& surface, const DisplayObject& object, const Matrix& matrix, const SnapshotOptions& options) {
    if (surface.disposed() || !matrix.invertible()) return;
    DrawList list;
    // This is the mean scale by area: factors of 2 and 8 give a determinant of 16 and a scale of
    // 4. Mirroring makes the determinant negative, hence the absolute value.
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
        if (command.picture && command.picture == surface.pixels()) // It is drawn into itself, so read from a copy.
            command.picture = std::make_shared<const Pixels>(*surface.pixels());
    }
    // This has to be decided before the list is moved into the closure below.
    const bool now = !canWait(list);
    const std::vector<SharedFilters> filters = keepFilters(list);
    surface.paint([=, quality = options.quality, list = std::move(list)](Pixels& onto) {
        (void)filters; // The list points to them.
        paintOnce(list, onto, quality);
    });
    if (now) surface.pixels();
}

} // namespace platform
