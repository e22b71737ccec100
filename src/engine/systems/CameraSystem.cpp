/*
 * Moves the camera by easing `layerOffset`, the negated centre of the view, toward the negated
 * centre of the viewport that Camera computes from its target. The layers are then placed from
 * that offset, each at its own rate. A target set before the camera exists waits in `pending_`
 * until an update finds the camera.
 */
#include "engine/systems/CameraSystem.h"

#include "engine/util/Utils.h"

namespace engine {

Ref<Spatial> CameraSystem::target() const {
    const CameraNode* camera = node();
    return camera && !pending_ ? camera->target->target : pending_;
}

void CameraSystem::setTarget(Spatial* target) {
    if (CameraNode* camera = node()) {
        camera->target->target = target;
        pending_ = nullptr;
    } else pending_ = target;
}

double CameraSystem::scale() const { return node() ? node()->spatial->scale() : 1; }

void CameraSystem::setScale(double scale) {
    if (!node() || scale == this->scale()) return;
    node()->spatial->setScale(scale);
    node()->camera->updateLimits(scale);
}

namespace {
// A dead zone of one pixel prevents jitter, except outside the area, where a gap would show.
double step(double left, double ease, double center, double min, double max) {
    // With an ease of 0.1, a distance of 20 moves by 2. A distance of 0.5 moves by 0 inside the
    // limits and by the full 0.5 outside them.
    if (std::abs(left) > 1) return left * ease;
    return center < min || center > max ? left : 0;
}
} // namespace

void CameraSystem::update(double time) {
    CameraNode* node = this->node();
    if (!node) return;
    camera = node->camera.get();
    if (pending_) node->target->target = std::exchange(pending_, nullptr);
    if (const Ref<Spatial>& target = node->target->target) camera->update(target->position());

    // This is the wanted offset minus the current one: a viewport centre at 500 and an offset of
    // -480 leave -20.
    const Point left = Point{} - camera->viewport.center() - camera->layerOffset;
    const double ease = Utils::getVariableTimeEase(camera->rate, time);
    const bool jumps = std::exchange(jumpToTarget, false);
    const Point center = Point{} - camera->layerOffset, &min = camera->min, &max = camera->max;
    const Point moved =
        jumps ? left : Point{step(left.x, ease, center.x, min.x, max.x), step(left.y, ease, center.y, min.y, max.y)};
    if (jumps || moved != Point{}) {
        camera->layerOffset = camera->layerOffset + moved;
        updateNodes();
    }
    // The flag is cleared before the dispatch, so a listener can request another check.
    if (std::exchange(checking_, false)) updateCheckComplete.dispatch();
}

void CameraSystem::updateNodes() {
    if (!camera) return;
    const Point middle{camera->viewport.width / 2, camera->viewport.height / 2};
    for (auto& layer : layers_) {
        const double rate = layer.cameraLayer->rate;
        // At rate 1 a layer takes the whole offset, and at rate 0 it stays at -middle. An offset
        // of -1000 with a middle of 480 and a rate of 0.5 gives -500 - 240 = -740.
        layer.spatial->setPosition(camera->layerOffset * rate - middle * (1 - rate));
    }
}

} // namespace engine
