#pragma once
// The small records of which a part's metadata consists.

#include "game/gameNamespace.h"
#include "platform/base/Object.h"
#include "platform/data/numbers.h"

#include <string>
#include <vector>

namespace platform {
class DisplayObject;
}

namespace game {

// The path to a clip inside a part's art, such as "content.lids.lidFill".
class InstanceData : public Object {
public:
    explicit InstanceData(std::string_view instanceName = "");
    // Returns null if the path does not resolve.
    [[nodiscard]] Ref<DisplayObject> getInstanceFrom(DisplayObject* root) const;

private:
    std::vector<std::string> names_;
};

// The clips of a part that are tinted with one of its colours.
struct ColorableData {
    std::string colorId;      // Empty means the part's last colour.
    double darken = notGiven; // Overrides the colour set's fraction.
    std::vector<Ref<InstanceData>> instances = {};
};

// A link between a colour of this part and a colour of another one. An empty colour id means the last colour.
struct ColorByPartData {
    std::string partId, partColorId;
    std::string colorId;
};

// A link from this part's state to a state of another part.
struct StateByPartData {
    std::string partId, partStateId;
};

} // namespace game
