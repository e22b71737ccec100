#pragma once
#include "org/fetchwell/AssetType.h"
#include "org/fetchwell/LoaderSignal.h"
#include "org/fetchwell/Param.h"
#include "org/fetchwell/fetchwellNamespace.h"
#include "platform/data/Map.h"
#include "platform/files/Content.h"
#include "platform/net/http.h"

namespace fetchwell {

class Fetchwell;

// Loads one file, or a group of them. It lives at least until it has answered.
class ILoader : public Object {
public:
    const std::string& id() const { return id_; } // of a file its address, unless it was given one
    std::string_view type() const { return type_; }
    const HttpRequest& request() const { return request_; }
    void setAddress(std::string address) { request_.address = std::move(address); } // until an attempt has started
    const LoaderStats& stats() const { return stats_; }
    Fetchwell* parent() const { return parent_; }

    virtual void start(); // again: from the beginning
    virtual void stop();
    virtual void destroy(); // drops what it has loaded; it may be started again

    bool invoked() const { return invoked_; }
    bool inProgress() const { return inProgress_; }
    bool stopped() const { return stopped_; }
    bool loaded() const { return loaded_; }
    bool failed() const { return failed_; }
    int retryTally() const { return retryTally_; }
    const Content& data() const { return data_; }

    // Its settings (Param.h). What it lacks is its group's.
    bool hasParam(std::string_view) const;
    Value getParam(std::string_view) const;
    virtual void setParam(std::string_view, const Value&);

    LoaderSignal<> onStart, onOpen, onStop; // a new attempt stops and starts
    HttpStatusSignal onHttpStatus;
    ProgressSignal onProgress;
    LoaderSignal<const Content&> onComplete;
    ErrorSignal onError;
    LoaderSignal<Fetchwell&> onAddedToParent, onRemovedFromParent;

protected:
    ILoader(std::string_view type, std::string id, HttpRequest);

    LoaderStats stats_;
    HttpRequest request_;
    bool invoked_ = false, inProgress_ = false, stopped_ = false, loaded_ = false, failed_ = false;
    int retryTally_ = 0;
    Content data_;

private:
    friend class Fetchwell;
    void enter(Fetchwell&);
    void leave(Fetchwell&);

    std::string id_;
    std::string_view type_;
    Map<Value> params_;
    Weak<Fetchwell> parent_;
};

} // namespace fetchwell
