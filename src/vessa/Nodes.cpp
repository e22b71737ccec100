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
    if (Ref<Family> family = std::exchange(family_, nullptr)) family->removeUser();
}

StillNodes::StillNodes(Family& family) : family_(&family) { ++family.still_; }

StillNodes::StillNodes(const NodesBase& nodes) : StillNodes(*nodes.family_) {}

StillNodes::~StillNodes() {
    if (--family_->still_) return;
    for (Entity* entity : std::exchange(family_->changed_, {})) family_->match(*entity);
}

} // namespace vessa
