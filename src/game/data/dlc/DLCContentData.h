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

// One island package, and how its load goes.
class DLCContentData : public Object {
public:
    std::string contentId, type, state, packagedFileState, networkPath, currentFile;
    bool validationRequired = false, checkValidity = false, isValid = true;
    std::vector<std::string> files; // the ids of its zips, in loading order
    int fileIndex = 0;              // how many of them the load has taken

    // The rest is not stored.
    Signal<> onContentComplete;                        // of the last load that had one: a reset leaves it
    Signal<fetchwell::ProgressSignal&> onLoadProgress; // of the zip in work
    Signal<> onDownloadCancel;
    Signal<DLCContentData&> stateSignal;
    Signal<DLCContentData*> errorSignal;
    Ref<IDLCValidator> validatorDelegate;

    void setState(std::string_view); // tells it when it is another one
    void reset();
};
void describe(ClassOf<DLCContentData>&);

} // namespace game
