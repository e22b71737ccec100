#pragma once
#include "platform/base/Callback.h"
#include "platform/data/Value.h"

namespace platform {

// The bridge to a hosting web page, for builds that run in a browser. This default has no page and does nothing.
class PageBridge {
public:
    virtual ~PageBridge() = default;
    virtual bool available() const { return false; }
    // Whether the program is a plug-in inside the page, rather than a window that can reach one.
    virtual bool embedded() const { return available(); }
    virtual void call(std::string_view /*function*/, const Value::List& /*arguments*/) {}
    // Exposes a function to the page.
    virtual void offer(std::string_view /*function*/, Callback<const Value::List&>) {}

    virtual std::string cookie(std::string_view /*name*/) const { return ""; } // Empty if the page has none.
    virtual void setCookie(std::string_view /*name*/, std::string_view /*value*/) {}

    // Returns the program's bridge: the installed one, or else one without a page.
    static PageBridge& current() {
        static PageBridge withoutPage;
        return installed ? *installed : withoutPage;
    }
    static inline PageBridge* installed = nullptr;
};

} // namespace platform
