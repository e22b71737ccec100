/*
 * Names the stored members of a package and runs its load state, which listeners follow through
 * stateSignal.
 */
#include "game/data/dlc/DLCContentData.h"

namespace game {

void describe(ClassOf<DLCContentData>& c) {
    using D = DLCContentData;
    c.named("game.data.dlc.DLCContentData").kind(Kind::Record).storedAs("game.data.dlc.DLCContentData");
    c.field("contentId", &D::contentId).field("type", &D::type).field("state", &D::state).field("files", &D::files);
    c.field("packagedFileState", &D::packagedFileState).field("networkPath", &D::networkPath);
    c.field("validationRequired", &D::validationRequired).field("checkValidity", &D::checkValidity);
    c.field("isValid", &D::isValid).field("fileIndex", &D::fileIndex).field("currentFile", &D::currentFile);
}

void DLCContentData::setState(std::string_view newState) {
    if (state == newState) return;
    // Set before the dispatch, so that listeners already read the new state.
    state = newState;
    stateSignal.dispatch(*this);
}

// Keeps the state and the file list. Whoever listened to the four signals cleared here must be
// added again before the next load.
void DLCContentData::reset() {
    onLoadProgress.removeAll();
    onDownloadCancel.removeAll();
    stateSignal.removeAll();
    errorSignal.removeAll();
    fileIndex = 0;
    currentFile.clear();
}

} // namespace game
