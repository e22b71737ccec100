/*
 * Connects list handles to their families and applies the changes that locks deferred. A system's
 * handle has no family until take() fetches one, and release() gives up one use of it.
 */
#include "vessa/Nodes.h"

#include "vessa/Engine.h"
#include "vessa/Family.h"

namespace vessa {

NodesBase::NodesBase(System* user, ClassOfNodes nodeClass) : nodeClass_(nodeClass) { user->nodes_.push_back(this); }
NodesBase::NodesBase(Family& family) : family_(&family) {}

NodeListBase* NodesBase::list() const { return family_->nodes.get(); }

void NodesBase::take(Engine& engine) {
    release();
    family_ = &engine.family(nodeClass_());
}

void NodesBase::release() {
    // The handle is emptied before removeUser(), which may run listeners.
    if (Ref<Family> family = std::exchange(family_, nullptr)) family->removeUser();
}

NodeListLock::NodeListLock(Family& family) : family_(&family) { ++family.locks_; }

NodeListLock::NodeListLock(const NodesBase& nodes) : NodeListLock(*nodes.family_) {}

NodeListLock::~NodeListLock() {
    // Locks nest, and only the last applies the queue. The queue is moved out first because
    // match() may lock the family again.
    if (--family_->locks_) return;
    for (Entity* entity : std::exchange(family_->changed_, {})) family_->match(*entity);
}

} // namespace vessa
