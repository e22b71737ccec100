#pragma once
#include "engine/components/Spatial.h"
#include "engine/components/SpatialOffset.h"
#include "game/gameNamespace.h"

#include <vector>

namespace game {

// One property that swings: {.property = "y", .magnitude = 10, .rate = 0.05}
struct WaveMotionData {
    // "x", "y", "rotation", "scaleX" or "scaleY". Another name does not compile.
    struct Property {
        consteval Property(const char* name) {
            const std::string_view text = name;
            if (text == "x") added = &SpatialLayer::x, own = &Spatial::x;
            else if (text == "y") added = &SpatialLayer::y, own = &Spatial::y;
            else if (text == "rotation") added = &SpatialLayer::rotation, own = &Spatial::rotation;
            else if (text == "scaleX") added = &SpatialLayer::scaleX, own = &Spatial::scaleX;
            else if (text == "scaleY") added = &SpatialLayer::scaleY, own = &Spatial::scaleY;
            else throw "there is no such property";
        }
        friend bool operator==(Property, Property) = default;

        double SpatialLayer::*added = nullptr;
        Watched Spatial::*own = nullptr;
    };

    Property property;
    double magnitude = 0;              // to either side, in the property's own unit
    double rate = 1;                   // radians for each frame,
    bool useTime = false;              // or for each second
    double radians = 0;                // where it is
    double (*type)(double) = std::sin; // its course
    double normalValue = notGiven;     // where it may end: see `subside`
};

// Lets an entity bob, sway or pulse around its place, which others may move meanwhile. It needs a SpatialAddition for
// that; without one, the place itself drifts by the sum of the waves.
class WaveMotion : public Component {
public:
    std::vector<WaveMotionData> data; // of two for one property the later one holds
    bool subside = false;             // it ends as soon as a wave passes its normal value

    void add(const WaveMotionData& wave) { data.push_back(wave); }
    WaveMotionData* dataForProperty(WaveMotionData::Property property) { // the first; none: there is none
        for (WaveMotionData& wave : data)
            if (wave.property == property) return &wave;
        return nullptr;
    }
};

} // namespace game
