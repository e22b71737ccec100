/*
 * Runs a stored callback if its owner is still alive.
 */
#include "platform/base/Callback.h"

namespace platform {

void StoredCall::runWith(void** arguments) const {
    if (!run_ || !ownerAlive()) return;
    // The method may release the last other reference to its owner.
    Ref<Object> keep(owner_);
    run_(*this, arguments);
}

} // namespace platform
