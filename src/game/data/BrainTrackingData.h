#pragma once
#include "game/gameNamespace.h"
#include "platform/data/Value.h"

namespace game {

// The record that the gateway's tracking calls carry: texts under a fixed set of names.
class BrainTrackingData {
public:
    // Copies the known fields, among which "event" stands for "eventName".
    static BrainTrackingData instanceFromInitializer(const ValueMap& init);

    [[nodiscard]] const ValueMap& fields() const { return fields_; } // Those that are not set are none.
    [[nodiscard]] std::string event() const { return fields_["eventName"].text(); }
    [[nodiscard]] std::string toString() const { return "[BrainTrackingData event:" + event() + ']'; }

private:
    ValueMap fields_;
};

} // namespace game
