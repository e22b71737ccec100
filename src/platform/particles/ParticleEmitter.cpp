/*
 * Runs the particles through their lives. The counter says how many to release, `emit` appends
 * them and runs the initialisers, the actions change all live particles, and `removeDead` erases
 * those that are finished. Listeners to `changed` are told once the list is consistent again.
 */
#include "platform/particles/ParticleEmitter.h"

#include "platform/particles/ParticleImage.h"

#include <numbers>

namespace platform {

ParticleEmitter::ParticleEmitter() = default;
ParticleEmitter::~ParticleEmitter() = default;

void ParticleEmitter::start() {
    started_ = true;
    paused_ = false;
    if (counter) emit(counter->start());
    changed.dispatch();
}

void ParticleEmitter::stop() {
    started_ = false;
    // Going through `removeDead` also takes the particles' display objects off their parents.
    for (Particle& particle : particles_) particle.dead = true;
    removeDead();
    changed.dispatch();
}

void ParticleEmitter::update(double seconds) {
    // The negated comparison also rejects NaN.
    if (!running() || !(seconds > 0)) return;
    seconds = std::min(seconds, maxStep);
    beforeStep();
    // New particles come first, so they age and pass through the actions in this same step.
    if (counter) emit(counter->update(seconds));
    if (particles_.empty()) return;
    for (Particle& particle : particles_) particle.age += seconds;
    for (const Action& action : actions_) action(particles_, seconds);
    removeDead();
    changed.dispatch();
}

void ParticleEmitter::runAhead(double seconds) {
    constexpr double longest = 600;
    // 0.25 seconds run as steps of 0.1, 0.1 and 0.05. `running` is asked each time, as a listener
    // may stop the emitter.
    for (double left = std::min(seconds, longest); left > 0 && running(); left -= maxStep) update(left);
}

void ParticleEmitter::emit(double count) {
    // A fraction is dropped: 2.7 releases two particles.
    for (; count >= 1 && particles_.size() < maxParticles; --count) {
        Particle& particle = particles_.emplace_back();
        particle.position = position;
        particle.rotation = rotation * std::numbers::pi / 180;
        for (const Initializer& initialize : initializers_) initialize(particle, *this);
    }
}

// The order is kept, since it is the drawing order.
void ParticleEmitter::removeDead() {
    std::erase_if(particles_, [](const Particle& particle) {
        // The sum is not finite if either coordinate is infinite or NaN, so one test covers both.
        if (!particle.dead && std::isfinite(particle.position.x + particle.position.y)) return false;
        if (particle.display) particle.display->removeFromParent();
        return true;
    });
}

const ParticleImage* ParticleEmitter::retain(const Ref<ParticleImage>& image) {
    if (std::find(images_.begin(), images_.end(), image) == images_.end()) images_.push_back(image);
    return image.get();
}

} // namespace platform
