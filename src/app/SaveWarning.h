#pragma once
#include "app/appNamespace.h"
#include "platform/display/Container.h"
#include "platform/files/LocalStore.h"

namespace app {

// A banner that tells the player that progress cannot be saved or read, and why. It stays until it is tapped or saving
// works again, and it needs no files.
class SaveWarning : public Container {
public:
    SaveWarning(const Stage& stage, LocalStore& store, const std::string& trouble, const std::string& reason);
};

} // namespace app
