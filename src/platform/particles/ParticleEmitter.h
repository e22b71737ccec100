#pragma once
// A 2D particle emitter: a counter releases particles, initialisers set each one up, and actions change them at every
// step. Initialisers and actions run in the order in which they were added.
//
//     using namespace particles;
//     auto sparks = make<ParticleEmitter>();
//     sparks->counter = make<SteadyCounter>(20);
//     sparks->addInitializers(Image{star(8)}, Velocity{DiscZone{.outerRadius = 100}}, Lifetime{1, 2});
//     sparks->addActions(Age{}, particles::Move{}, Accelerate{0, 200}, Fade{});

#include "platform/particles/Particle.h"
#include "platform/particles/counters.h"

#include <functional>
#include <span>

namespace platform {

class ParticleEmitter : public Object {
public:
    using Initializer = std::function<void(Particle& particle, ParticleEmitter& emitter)>;
    // An action may change particles and mark them dead, but must not call the emitter.
    using Action = std::function<void(std::span<Particle> particles, double seconds)>;

    static constexpr size_t maxParticles = 20'000; // While this many are alive, no more are released.
    static constexpr double maxStep = 0.1;         // A longer frame is cut to this many seconds.

    ParticleEmitter();
    ~ParticleEmitter() override;

    Point position;
    double rotation = 0; // In degrees, clockwise.
    Ref<ParticleCounter> counter;

    template <class... T> void addInitializers(T... added) { (initializers_.emplace_back(std::move(added)), ...); }
    template <class... T> void addActions(T... added) { (actions_.emplace_back(std::move(added)), ...); }
    void removeAllInitializers() { initializers_.clear(); }
    // Returns the first initialiser or action of a type for editing, or null. Adding more invalidates the pointer.
    template <class T> T* find() {
        for (Initializer& initializer : initializers_)
            if (T* found = initializer.target<T>()) return found;
        for (Action& action : actions_)
            if (T* found = action.target<T>()) return found;
        return nullptr;
    }

    void start();
    void pause() { paused_ = true; } // Freezes the emission and the live particles.
    void resume() { paused_ = false; }
    void stop(); // Ends the emission and drops the live particles.
    bool running() const { return started_ && !paused_; }

    void update(double seconds);
    // Simulates up to ten minutes at once, so that an effect is already under way. The emitter must be running.
    void runAhead(double seconds);

    // Returns the live particles, oldest first. The span is valid until the next update.
    std::span<Particle> particles() { return particles_; }
    Signal<> changed; // Fires after the emitter has changed its particles.

    // Keeps an image alive for as long as this emitter's particles may point to it, and returns it.
    const ParticleImage* retain(const Ref<ParticleImage>& image);

protected:
    // Lets a preset adjust its zones and actions before each step.
    virtual void beforeStep() {}

private:
    void emit(double count);
    void removeDead();

    std::vector<Particle> particles_;
    std::vector<Initializer> initializers_;
    std::vector<Action> actions_;
    std::vector<Ref<ParticleImage>> images_;
    bool started_ = false, paused_ = false;
};

} // namespace platform
