#pragma once
#include "game/data/dlc/IDLCValidator.h"
#include "platform/base/Signal.h"
#include "platform/data/classes.h"

#include <string>
#include <vector>

namespace fetchwell {
class ProgressSignal;
}

namespace game {

// One island package and the progress of its load.
class DLCContentData : public Object {
public:
    std::string contentId, type, state, packagedFileState, networkPath, currentFile;
    bool validationRequired = false, checkValidity = false, isValid = true;
    std::vector<std::string> files; // The ids of its zip files, in loading order.
    int fileIndex = 0;              // How many of the files the load has started.

    // The rest is not stored.
    Signal<> onContentComplete; // Unlike the other signals, this one survives reset().
    // Reports on the current zip file.
    Signal<fetchwell::ProgressSignal&> onLoadProgress;
    Signal<> onDownloadCancel;
    Signal<DLCContentData&> stateSignal;
    Signal<DLCContentData*> errorSignal;
    Ref<IDLCValidator> validatorDelegate;

    void setState(std::string_view newState); // Dispatches stateSignal on a change.
    void reset();
};
void describe(ClassOf<DLCContentData>&);

} // namespace game
