/*
 * Wraps a command with its parameters, or a user's id, name and variables, in the envelope
 * messages that sessions and rooms send.
 */
#include "room-server/Session.h"

#include "platform/net/envelope.h"

namespace rooms {

using namespace envelope;

KeyedObject response(std::string_view command, const KeyedObject& params) {
    return message(RESPONSE).putText(COMMAND, command).putObject(PARAMS, params);
}

void Session::respond(std::string_view command, const KeyedObject& params) const { send(response(command, params)); }

KeyedObject Session::description(std::string_view kind) const {
    return message(kind).putInt(ID, id).putText(NAME, name).putObject(VARIABLES, variables);
}

} // namespace rooms
