#pragma once
// The three outside services, as far as the game uses them. They keep their data in memory.

#include "platform/data/Value.h"

#include <httplib.h>
#include <map>

namespace standin {

using namespace platform;
using Passwords = std::map<std::string, std::string>; // By user name.

void addIdentityService(httplib::Server& server, const Passwords& accounts);
void addRecordStore(httplib::Server& server, const std::string& credential);
void addGateway(httplib::Server& server, const std::string& ownAddress);

std::string randomToken();
void respond(httplib::Response& response, int status, const Value& json);
void refuse(httplib::Response& response, int status, const std::string& reason);

} // namespace standin
