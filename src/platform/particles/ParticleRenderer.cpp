/*
 * Shows the particles of several emitters. Those with only an image go into one sprite batch,
 * built anew at each draw. Those with a display object become children, which `refresh` moves and
 * colours whenever an emitter reports a change, and which are listed after the batch and so lie
 * above it.
 */
#include "platform/particles/ParticleRenderer.h"

#include "platform/paint/DrawList.h"
#include "platform/paint/pixelMath.h"
#include "platform/particles/ParticleImage.h"
#include "platform/particles/SpriteBatch.h"

namespace platform {

namespace {

Matrix matrixOf(const Particle& p) {
    // Skips the sine and cosine for particles that do not turn.
    if (p.rotation == 0) return {p.scale, 0, 0, p.scale, p.position.x, p.position.y};
    const double cosine = std::cos(p.rotation) * p.scale, sine = std::sin(p.rotation) * p.scale;
    return {cosine, sine, -sine, cosine, p.position.x, p.position.y};
}

// The particle's alpha scales all four channels, as premultiplied colours require.
uint32_t tintOf(const Particle& p) { return faded(premultiplied(p.color), toChannel(float(p.alpha * 255))); }

ColorTransform colorTransformOf(const Particle& p) {
    // The colour channels are not premultiplied here, but the alpha is the product of the colour's
    // and the particle's own.
    return {redOf(p.color) / 255.f, greenOf(p.color) / 255.f, blueOf(p.color) / 255.f, alphaOf(tintOf(p)) / 255.f};
}

} // namespace

ParticleRenderer::ParticleRenderer() {
    setPointerEnabled(false);
    setPointerChildren(false);
}

void ParticleRenderer::addEmitter(ParticleEmitter* emitter) {
    if (!emitter) return;
    emitters_.push_back(emitter);
    emitter->changed.add(this, &ParticleRenderer::refresh);
    // Particles that were alive before the emitter was added need their display objects attached
    // too.
    refresh();
}

void ParticleRenderer::refresh() {
    changed();
    for (const Ref<ParticleEmitter>& emitter : emitters_)
        for (const Particle& particle : emitter->particles()) {
            if (!particle.display) continue;
            // Only the first refresh adds it; the emitter removes it when the particle dies.
            if (!particle.display->parent()) add(particle.display);
            particle.display->setMatrix(matrixOf(particle));
            particle.display->setColorTransform(colorTransformOf(particle));
        }
}

Bounds ParticleRenderer::measure(bool strokes) const {
    Bounds all = Container::measureThrough({}, strokes);
    for (const Ref<ParticleEmitter>& emitter : emitters_)
        for (const Particle& p : emitter->particles()) {
            // A square around the image's radius holds it at any rotation, so the angle does not
            // matter. The scale may be negative.
            const double reach = p.image ? p.image->radius() * std::abs(p.scale) : 0;
            all.add(Bounds{p.position.x - reach, p.position.y - reach, p.position.x + reach, p.position.y + reach});
        }
    return all;
}

Bounds ParticleRenderer::measureThrough(const Matrix& matrix, bool strokes) const {
    // Transforms the finished local box instead of each particle, which is cheaper but looser
    // under rotation.
    return matrix.apply(localBounds(strokes));
}

void ParticleRenderer::draw(DrawList& list, const Matrix& toTarget, const ColorTransform& color) const {
    // The count is 0 before the first draw and 1 once no draw list holds the batch, in which case
    // its memory is reused.
    if (batch_.use_count() != 1)
        batch_ = std::make_shared<SpriteBatch>(); // Another draw list still holds the last one.
    batch_->clear();
    // The geometric mean of the two scales: 2 by 8 counts as 4.
    const double zoom = std::sqrt(std::abs(toTarget.determinant()));
    for (const Ref<ParticleEmitter>& emitter : emitters_)
        for (const Particle& particle : emitter->particles()) {
            const uint32_t tint = tintOf(particle);
            // Particles with a display object are left to `Container::draw`; drawing them here
            // would show them twice.
            if (!particle.image || particle.display || tint == 0) continue;
            if (const auto* mipmap = particle.image->mipmap(zoom * std::abs(particle.scale)))
                batch_->add(*mipmap->pixels, toTarget * matrixOf(particle) * mipmap->toSource, tint);
        }
    if (!batch_->box.empty())
        list.commands.push_back({.kind = DrawList::Kind::Custom, .color = color, .custom = batch_});
    Container::draw(list, toTarget, color);
}

} // namespace platform
