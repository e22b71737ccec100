#pragma once
#include "game/proxy/MoxResponse.h"
#include "platform/base/Story.h"

namespace engine {
class ShellApi;
}

namespace game {

// Brings an account onto this device. A failed or malformed response never replaces what the profile holds.
//
//     if (signIn->activate(identity)) await(signIn->restore());
class SignIn : public Object {
public:
    static constexpr std::string_view CAS_COOKIE_NAME = "MOD_AUTH_CAS"; // Set while the hosting page is signed in.

    explicit SignIn(ShellApi* shellApi);

    // Activates or creates the profile of the account that the identity service has described, which the player may
    // have spelt differently. Returns false, and changes nothing, if the response describes no account.
    bool activate(const MoxResponse& identity, const std::string& typedName = "");
    // Fetches the active player's look, location and preferences.
    Story restore();

    Stories stories{this};

private:
    Weak<ShellApi> shellApi_;
};

} // namespace game
