/*
 * Fills in the fields of a new particle, drawing random values from ranges, zones and lists.
 * Positions and velocities are drawn in the emitter's own frame and then turned with it; only
 * positions are also shifted by the emitter's place.
 */
#include "platform/particles/initializers.h"

#include "platform/base/random.h"
#include "platform/particles/particleColor.h"

#include <numbers>

namespace platform::particles {

namespace {

// The list must not be empty, which both callers check first. Truncation gives each entry an equal
// share: with three entries, a draw of 0.7 gives 2.1 and picks index 2.
template <class T> const T& pickOne(const std::vector<T>& list) {
    return list[size_t(randomUnit() * double(list.size()))];
}

Point rotatedWith(const ParticleEmitter& emitter, Point point) {
    return emitter.rotation == 0 ? point : Matrix::turned(emitter.rotation).applyLinear(point);
}

} // namespace

double Range::draw() const { return min == max ? min : std::lerp(min, max, randomUnit()); }

void Image::operator()(Particle& particle, ParticleEmitter& emitter) const { particle.image = emitter.retain(image); }

void Position::operator()(Particle& particle, ParticleEmitter& emitter) const {
    particle.position = emitter.position + rotatedWith(emitter, zone.randomPoint());
}

void Velocity::operator()(Particle& particle, ParticleEmitter& emitter) const {
    particle.velocity = rotatedWith(emitter, zone.randomPoint());
}

void Rotation::operator()(Particle& particle, ParticleEmitter& emitter) const {
    // The emitter's rotation is in degrees and the particle's in radians, so 90 adds about 1.57 to
    // the drawn value.
    particle.rotation = emitter.rotation * std::numbers::pi / 180 + Range{min, max}.draw();
}

void ColorBetween::operator()(Particle& particle, ParticleEmitter&) const {
    particle.color = mixColors(first, second, randomUnit());
}

void ColorFromList::operator()(Particle& particle, ParticleEmitter&) const {
    if (!colors.empty()) particle.color = opaqueByDefault(pickOne(colors));
}

void Choice::operator()(Particle& particle, ParticleEmitter& emitter) const {
    if (!options.empty()) pickOne(options)(particle, emitter);
}

} // namespace platform::particles
