#pragma once
#include "platform/base/Callback.h"
#include "platform/data/Value.h"

namespace platform {

// The web page around the game, for a program that runs inside one. This one has none, so nothing is ever called.
class PageBridge {
public:
    virtual ~PageBridge() = default;
    virtual bool available() const { return false; }
    virtual void call(std::string_view /*function*/, const Value::List& /*arguments*/) {}
    virtual void offer(std::string_view /*function*/, Callback<const Value::List&>) {} // that the page may call
};

} // namespace platform
