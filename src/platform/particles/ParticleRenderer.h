#pragma once
#include "platform/particles/ParticleEmitter.h"

namespace platform {

class SpriteBatch;

// Displays the particles of its emitters as one sprite batch. Only particles that have a display object of their own
// are its children. It is never a pointer target.
class ParticleRenderer : public Container {
public:
    ParticleRenderer();
    void addEmitter(ParticleEmitter* emitter);
    // Tells the renderer that particles were moved from outside their emitter.
    void refresh();

    void draw(DrawList& list, const Matrix& toTarget, const ColorTransform& color) const override;

protected:
    Bounds measure(bool strokes) const override;
    Bounds measureThrough(const Matrix& matrix, bool strokes) const override;
    bool containsLocal(Point) const override { return false; }

private:
    std::vector<Ref<ParticleEmitter>> emitters_;
    mutable std::shared_ptr<SpriteBatch> batch_;
};

} // namespace platform
