#pragma once
#include "engine/components/Spatial.h"
#include "engine/components/SpatialOffset.h"
#include "game/gameNamespace.h"

#include <vector>

namespace game {

// The oscillation of one property: {.property = "y", .magnitude = 10, .rate = 0.05}
struct WaveMotionData {
    // One of "x", "y", "rotation", "scaleX" and "scaleY". Any other name is a compile error.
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
    double magnitude = 0;              // The amplitude, in the property's unit.
    double rate = 1;                   // The phase advance in radians per frame.
    bool useTime = false;              // Makes `rate` radians per second.
    double radians = 0;                // The current phase.
    double (*type)(double) = std::sin; // The waveform.
    double normalValue = notGiven;     // The value at which the wave may end; see `subside`.
};

// Lets an entity bob, sway or pulse around its position, which others may move meanwhile. That takes a SpatialAddition;
// without one, the position itself drifts by the sum of the waves.
class WaveMotion : public Component {
public:
    std::vector<WaveMotionData> data; // If two waves share a property, the later one wins.
    bool subside = false;             // Removes the motion as soon as a wave passes its normal value.

    void add(const WaveMotionData& wave) { data.push_back(wave); }
    WaveMotionData* dataForProperty(WaveMotionData::Property property) { // Returns the first match, or null.
        for (WaveMotionData& wave : data)
            if (wave.property == property) return &wave;
        return nullptr;
    }
};

} // namespace game
