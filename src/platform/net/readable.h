#pragma once
#include "platform/net/http.h"

namespace platform {

// For traces and error texts: what stands under "password", "pass_hash", "ticket", "casTicket" and "Authorization" is
// left out, be it a form, JSON or headers.
std::string withoutSecrets(std::string_view text);
std::string readable(const HttpRequest&); // method, address, headers and body

} // namespace platform
