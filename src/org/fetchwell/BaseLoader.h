#pragma once
#include "org/fetchwell/ILoader.h"
#include "platform/files/Load.h"

namespace fetchwell {

// Loads one file from a location (platform/files/places.h), a URL, or a path inside the content folder. It retries
// immediately after an I/O error, but not after a parse error.
class BaseLoader : public ILoader {
public:
    void start() override;
    void stop() override;
    void setParam(std::string_view, const Value&) override;

protected:
    BaseLoader(std::string_view type, Load::Kind, HttpRequest, std::string id);

    // Converts the loaded data into the loader's result. On failure it sets `problem`.
    virtual Content build(const Content& loaded, std::string& /*problem*/) { return loaded; }

private:
    void setPreventCache(bool);
    void listen();
    void answered();
    void complete(const Content&);
    void fail(std::string_view type, const std::string& message);

    Load::Kind kind_;
    Ref<Load> load_;                // The current attempt.
    Ref<ILoader> self_, outermost_; // Keep the loader and its outermost group alive while it loads.
};

} // namespace fetchwell
