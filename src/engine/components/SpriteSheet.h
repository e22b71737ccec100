/*
 * Keeps frame lists under string keys, handing them out by pointer rather than by copy.
 */
#pragma once
#include "engine/engineNamespace.h"
#include "platform/paint/Surface.h"
#include "vessa/Component.h"

#include <map>
#include <string>
#include <vector>

namespace engine {

// Lists of rasterised frames, stored by key.
class SpriteSheet : public Component {
public:
    using Frames = std::vector<Ref<Surface>>;
    void add(Frames frames, const std::string& key) { sheets_[key] = std::move(frames); }
    // Null for an unknown key. The pointer leads into the map, so a later add under the same key
    // changes the list behind it.
    const Frames* retrieve(const std::string& key) const {
        auto found = sheets_.find(key);
        return found == sheets_.end() ? nullptr : &found->second;
    }

private:
    std::map<std::string, Frames> sheets_;
};

} // namespace engine
