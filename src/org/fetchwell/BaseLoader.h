#pragma once
#include "org/fetchwell/ILoader.h"
#include "platform/files/Load.h"

namespace fetchwell {

// Loads one file, from a place (platform/files/places.h), a web address, or a path inside the content folder. Tries
// again at once when nothing came; not when something else came than it should be.
class BaseLoader : public ILoader {
public:
    void start() override;
    void stop() override;
    void setParam(std::string_view, const Value&) override;

protected:
    BaseLoader(std::string_view type, Load::Kind, HttpRequest, std::string id);

    // Makes the result of what has come. With a problem there is none.
    virtual Content build(const Content& loaded, std::string& /*problem*/) { return loaded; }

private:
    void setPreventCache(bool);
    void listen();
    void answered();
    void complete(const Content&);
    void fail(std::string_view type, const std::string& message);

    Load::Kind kind_;
    Ref<Load> load_;                  // the current attempt
    Ref<ILoader> itself_, outermost_; // kept while it loads: nobody else may hold it and its groups
};

} // namespace fetchwell
