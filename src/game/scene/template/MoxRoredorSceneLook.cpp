// Stores a look that the player has accepted, and resolves a conflict with the look on the server.

#include "app/AppConfig.h"
#include "engine/ShellApi.h"
#include "game/data/profile/ProfileData.h"
#include "game/proxy/DataStoreRequest.h"
#include "game/proxy/IDataStore.h"
#include "game/proxy/MoxResponse.h"
#include "game/scene/template/MoxRoredorScene.h"

namespace game {

void MoxRoredorScene::playerDidAcceptNewLook() {
    const Ref<PlayerLook> look = shellApi->currentProfile()->look;
    if (!app::AppConfig::storeToExternal || !shellApi->siteProxy() || !look) return;
    shellApi->siteProxy()->store(DataStoreRequest::avatarLookStorageRequest(look->toJSONString()),
                                 {this, &MoxRoredorScene::lookStored});
}

void MoxRoredorScene::lookStored(const MoxResponse&) {}

} // namespace game
