#pragma once
namespace game {
class Scene;
}

namespace game::tropical {

// Wakes the parrot drawn as the hit-layer clip "pippin{mouth, eye}": he speaks the lines of "pippin", and his eye, the
// entity "pippinEye", follows the pointer.
void createPippin(Scene& scene);

} // namespace game::tropical
