#pragma once
#include "game/gameNamespace.h"
#include "platform/data/Value.h"
#include "platform/net/http.h"

namespace game {

// One request to a script of the game's site. It keeps itself alive until it has dispatched `loaded` or `error`.
class Connection : public Object {
public:
    Signal<std::string_view> loaded;   // Carries the body.
    Signal<const std::string&> error;  // Also follows `secure`.
    Signal<const std::string&> secure; // The request was refused because it would leak secrets.
    std::string prefix;                // Goes before every address on mobile devices.

    void connect(const std::string& address, const ValueMap& variables = {}, const std::string& method = "POST");
    void loadRequest(HttpRequest request);
    void destroy(); // Abandons the request.

private:
    Weak<HttpExchange> exchange_;
};

} // namespace game
