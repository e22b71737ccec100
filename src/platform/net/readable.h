#pragma once
#include "platform/net/http.h"

namespace platform {

// Redacts the values of "password", "pass_hash", "ticket", "casTicket" and "Authorization" in form data, JSON or
// headers. Use it for everything that goes into logs and error messages.
std::string withoutSecrets(std::string_view text);
bool isSecret(std::string_view name);     // Whether it is one of those five names.
std::string readable(const HttpRequest&); // Formats a request for the log, with secrets redacted.

} // namespace platform
