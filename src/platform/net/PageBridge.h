#pragma once
#include "platform/base/Callback.h"
#include "platform/data/Value.h"

namespace platform {

// The bridge to a hosting web page, for builds that run in a browser. This default has no page and does nothing.
class PageBridge {
public:
    virtual ~PageBridge() = default;
    virtual bool available() const { return false; }
    virtual void call(std::string_view /*function*/, const Value::List& /*arguments*/) {}
    // Exposes a function to the page.
    virtual void offer(std::string_view /*function*/, Callback<const Value::List&>) {}
};

} // namespace platform
