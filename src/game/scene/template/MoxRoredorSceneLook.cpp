// Stores a look that the player has accepted, and resolves a conflict with the look on the server.

#include "engine/ShellApi.h"
#include "game/data/profile/ProfileData.h"
#include "game/managers/ServerProgress.h"
#include "game/scene/template/MoxRoredorScene.h"
#include "game/ui/hud/SceneUIGroup.h"
#include "game/ui/popup/ConfirmationDialogBox.h"
#include "game/util/SceneUtil.h"

namespace game {

// In a scene without a SceneUIGroup the message is dropped, and onConfirm is not called either.
static void showLookMessage(const Scene& scene, const std::string& message, Callback<> onConfirm) {
    if (const auto ui = scene.getGroup<SceneUIGroup>(SceneUIGroup::GROUP_ID))
        ui->showMessage(message, std::move(onConfirm));
}

// Starts a chain of callbacks: a conflict on storing leads to a message, its confirmation to
// fetchStoredLook(), and the answer to lookFetched(), which replaces the local look with the
// server's. Without a look, or with server progress off, nothing is sent.
void MoxRoredorScene::playerDidAcceptNewLook() {
    const Ref<PlayerLook> look = shellApi->currentProfile()->look;
    if (!ServerProgress::enabled(*shellApi) || !look) return;
    shellApi->siteProxy()->store(DataStoreRequest::avatarLookStorageRequest(look->toJSONString()),
                                 {this, &MoxRoredorScene::lookStored});
}

// Only a conflict is acted on. With other statuses the chain ends here and the profile stays as it
// is.
void MoxRoredorScene::lookStored(const MoxResponse& response) {
    if (response.status == GatewayConstants::HTTP_CONFLICT)
        showLookMessage(*this, "Storage unavailable. Update now.", {this, &MoxRoredorScene::fetchStoredLook});
}

void MoxRoredorScene::fetchStoredLook() {
    const Ref<ProfileData> profile = shellApi->currentProfile();
    shellApi->siteProxy()->retrieve(DataStoreRequest::playerLookRetrievalRequest(profile->login, profile->avatarName()),
                                    {this, &MoxRoredorScene::lookFetched});
}

void MoxRoredorScene::lookFetched(const MoxResponse& response) {
    // A response that succeeds but yields no look counts as a failure too, and leaves the profile
    // untouched.
    const Ref<PlayerLook> look = response.succeeded() ? ServerProgress::lookFrom(response.data()) : nullptr;
    if (look) {
        const Ref<ProfileData> profile = shellApi->currentProfile();
        profile->look = look;
        // The look and its version come from the same response. Both are set before saveGame(), so
        // that the saved profile holds a matching pair.
        profile->lookVersionID = response.data()["etag"].text();
        profile->profileComplete = true;
        shellApi->saveGame();
    }
    showLookMessage(*this, look ? "Update complete." : "Update failed, please try again later.",
                    {this, [this] { SceneUtil::showHud(this); }});
}

} // namespace game
