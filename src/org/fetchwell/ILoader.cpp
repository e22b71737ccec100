/*
 * Keeps the state and parameters that single-file loaders and groups share. A parameter is looked
 * up in the loader's own map and then up the chain of parents, which a group links and unlinks
 * through enter() and leave().
 */
#include "org/fetchwell/ILoader.h"

#include "org/fetchwell/Fetchwell.h"
#include "org/fetchwell/FetchwellError.h"

namespace fetchwell {

namespace {
const Map<Value>& defaults() { // Every loader has these, so they are never inherited.
    static const Map<Value> values = [] {
        Map<Value> made;
        made[Param::PRIORITY] = 0;
        made[Param::WEIGHT] = 0;
        made[Param::RETRIES] = 3;
        made[Param::ON_DEMAND] = false;
        return made;
    }();
    return values;
}
} // namespace

// The id falls back to request_.address, not to the argument, which has been moved from by then.
// This relies on request_ being declared before id_.
ILoader::ILoader(std::string_view type, std::string id, HttpRequest request)
    : request_(std::move(request)),
      id_(id.empty() ? request_.address : std::move(id)),
      type_(type),
      params_(defaults()) {}

void ILoader::start() {
    stats_.start();
    onStart.dispatch(this);
}

void ILoader::stop() {
    // invoked_ stays true, so a stopped loader is recognised by this flag.
    stopped_ = true;
    inProgress_ = false;
    onStop.dispatch(this);
}

void ILoader::destroy() {
    stop();
    stats_.reset();
    data_ = {};
    invoked_ = inProgress_ = stopped_ = loaded_ = false;
}

bool ILoader::hasParam(std::string_view name) const {
    return !params_[name].none() || (parent_ && parent_->hasParam(name));
}

Value ILoader::getParam(std::string_view name) const {
    const Value& own = params_[name];
    return own.none() && parent_ ? parent_->getParam(name) : own;
}

void ILoader::setParam(std::string_view name, const Value& value) {
    // The weight stands in for the total size until the load reports one.
    if (name == Param::WEIGHT) stats_.bytesTotal = value.number();
    params_[name] = value;
}

void ILoader::enter(Fetchwell& group) {
    parent_ = &group;
    // The child's own values win. Inherited ones are copied into its map through the virtual
    // setParam(), so they remain after it leaves the group.
    for (const std::string_view handedDown : {Param::PREVENT_CACHE, Param::BASE})
        if (params_[handedDown].none()) setParam(handedDown, group.getParam(handedDown));
    onAddedToParent.dispatch(this, group);
}

void ILoader::leave(Fetchwell& group) {
    parent_ = nullptr;
    onRemovedFromParent.dispatch(this, group);
}

} // namespace fetchwell
