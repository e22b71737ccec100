#pragma once
#include "game/names.h"
#include "platform/data/classes.h"

#include <string>
#include <vector>

namespace game {

// One island package.
class DLCContentData : public Object {
public:
    std::string contentId, type, state, packagedFileState, networkPath, currentFile;
    bool validationRequired = false, checkValidity = false, isValid = true;
    std::vector<std::string> files; // the ids of its zips, in loading order
    int fileIndex = 0;
};
void describe(ClassOf<DLCContentData>&);

} // namespace game
