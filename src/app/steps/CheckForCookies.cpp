/*
 * Signs a returning player in from the cookie of an earlier visit. Without that cookie no request
 * is made. A refused or failed sign-in is no error for the start of the game, so the step succeeds
 * in every case.
 */
#include "app/steps/steps.h"
#include "game/managers/ServerProgress.h"
#include "game/managers/SignIn.h"
#include "platform/base/trace.h"
#include "platform/net/PageBridge.h"

namespace app {

Story CheckForCookies::build() {
    if (PageBridge::current().cookie(SignIn::CAS_COOKIE_NAME).empty()) co_return built();
    const auto identity = ServerProgress::fetch(*shellApi, DataStoreRequest::meDataRequest());
    await(identity->arrived);
    const auto account = make<SignIn>(shellApi);
    if (account->activate(identity->response)) {
        await(account->restore());
    } else {
        trace("ServerProxy::onMeDataRetrieved() response {} {}", identity->response.toString(),
              identity->response.status);
        // Emptying the cookie makes the test at the top skip the request the next time this step
        // runs.
        PageBridge::current().setCookie(SignIn::CAS_COOKIE_NAME, "");
    }
    co_return built();
}

} // namespace app
