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

// The interface of all loaders, for single files and for groups. A started loader keeps itself alive until it finishes.
class ILoader : public Object {
public:
    const std::string& id() const { return id_; } // Defaults to the file's address.
    std::string_view type() const { return type_; }
    const HttpRequest& request() const { return request_; }
    // Takes effect only before an attempt has started.
    void setAddress(std::string address) { request_.address = std::move(address); }
    const LoaderStats& stats() const { return stats_; }
    Fetchwell* parent() const { return parent_; }

    virtual void start(); // Starts loading, or restarts from the beginning.
    virtual void stop();
    virtual void destroy(); // Releases the loaded data; the loader may be started again.

    bool invoked() const { return invoked_; }
    bool inProgress() const { return inProgress_; }
    bool stopped() const { return stopped_; }
    bool loaded() const { return loaded_; }
    bool failed() const { return failed_; }
    int retryTally() const { return retryTally_; }
    const Content& data() const { return data_; }

    // The loader's parameters (Param.h). Those it lacks are inherited from its group.
    bool hasParam(std::string_view) const;
    Value getParam(std::string_view) const;
    virtual void setParam(std::string_view, const Value&);

    LoaderSignal<> onStart, onOpen, onStop; // A retry dispatches onStop and onStart again.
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
