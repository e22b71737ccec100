#pragma once
// The commands and keys that the game exchanges with the room server (docs/multiplayer.md). Times are longs, in
// milliseconds of the room's scene clock.
//
//     client->send(protocol::CMD_GET_ANTS, KeyedObject().putInt(protocol::KEY_ANT_NUM, 5));

#include <cstdint>

namespace game::protocol {

using Code = const char*;

constexpr uint16_t PORT = 9933;
constexpr Code KEY_SFS_CLIENT_VERSION = "V"; // The login's only parameter.

// --- variables
constexpr Code USER_CHAR_LOOK = "char_look", USER_CHAR_NAME = "char_name"; // Also the keys of CMD_UPDATE_CHAR.
constexpr Code ROOM_TYPE = "type";                                         // Only a scene's room has it.

// --- requests to the zone
constexpr Code CMD_PLAYERIDLE = "PI";
constexpr Code CMD_UPDATE_CHAR = "UC"; // Answered with the same command.
constexpr Code CMD_UPDATE_LOC = "UL", KEY_SCENE = "L_S", KEY_ISLAND = "L_I";

constexpr Code CMD_JOIN_SCENE = "joinScene";
constexpr Code KEY_JOIN_TYPE = "type", KEY_JOIN_ISLAND = "island", KEY_JOIN_SCENE = "scene";
constexpr Code SCENE_PUBLIC = "S_PUB", SCENE_OBSERVED = "S_OBV", SCENE_ANT = "S_ANT"; // The join types.

constexpr Code CMD_GET_STATS = "GS"; // Answered with the same command and four integers.
constexpr Code KEY_TOTAL_PLAYERS = "T_P", KEY_TOTAL_ROOMS = "T_R";
constexpr Code KEY_MIGRATIONS = "T_M", KEY_MIGRATIONS_PER_SECOND = "MPS";

// --- load-test bots, called ants
constexpr Code CMD_GET_ANTS = "A_GA", CMD_CLR_ANTS = "A_CA";
constexpr Code CMD_ANT_RESPONSE = "A_R"; // Answers both.
constexpr Code KEY_ANT_RESPONSE_TYPE = "A_RT", ANTS_ACTIVATED = "activate", ANTS_DEACTIVATED = "deactivate";
constexpr Code KEY_ANT_NUM = "A_N", KEY_USER_NUM = "A_UN", KEY_ANT_TOTAL = "A_UT";
constexpr Code CMD_ACTIVATE_ANT = "A_AA", CMD_DEACTIVATE_ANT = "A_DA"; // From the server.
constexpr Code CMD_VIEW_PORT = "A_VP", KEY_VIEW_PORT_ON = "A_VPO";     // In both directions.

// --- within a room
constexpr Code CMD_STATE_REQUEST = "F";
constexpr Code CMD_PLAYER_HSHAKE = "P_HSK";
constexpr Code CMD_CHANGE_SCENE = "S_CHG", KEY_SCENE_CLASS = "S_CLS"; // From the server.

// The clock message's command, and the key of the server's time in that message, in a state and in an action.
constexpr Code TIMESTAMP_SCENE_CLOCK = "T";
constexpr Code UPDATE_FREQUENCY = "F"; // The clock message's integer: the milliseconds between two states.

// A player's update on its way to the server, and the state of the whole room on the way back.
constexpr Code CMD_PLAYERUPDATE = "U";
constexpr Code KEY_SPATIAL = "s", KEY_X = "x", KEY_Y = "y";
constexpr Code KEY_MOTION = "m", KEY_VELOCITY_X = "x", KEY_VELOCITY_Y = "y", KEY_ACCEL_X = "a", KEY_ACCEL_Y = "b";
constexpr Code KEY_TARGET = "g", KEY_MOVE_TO_TARGET = "m", KEY_MOVE_TIME = "t"; // It also has KEY_X and KEY_Y.
constexpr Code TIMESTAMP_PLAYERUPDATE_SENT = "t";                               // Also the stamp of an action.
constexpr Code TIMESTAMP_PLAYERUPDATE_RECIEVED = "R";
constexpr Code PREFIX_USER = "U_";   // Followed by a user's name, it is the key of that user's entry in a state.
constexpr Code KEY_FULL_STATE = "F"; // A boolean: the state must not be dropped.

// An action, which the server relays to the whole room, its sender included.
constexpr Code CMD_PLAYERACTION = "A";
constexpr Code KEY_ACTION_TYPE = "AT", KEY_MSG = "M", KEY_GEN_OBJECT = "G_Obj";
constexpr Code KEY_USER_ID = "U_ID", KEY_TARGET_USER_ID = "TU_ID";
constexpr Code KEY_SUBJECT_INDEX = "CS", KEY_OPTION_INDEX = "CI", KEY_OPTION_TYPE = "CT";

constexpr Code TYPE_PLAYER_STATEMENT = "S", TYPE_PLAYER_EMOTE = "E", TYPE_PLAYER_MSG_STRING = "MS";
constexpr Code TYPE_PLAYER_CHAT = "C", TYPE_PLAYER_THINK = "T", TYPE_PLAYER_CANCEL = "CA";
constexpr Code TYPE_PLAYER_SHARED_OBJ = "PSO", TYPE_PLAYER_GAME_ADV = "GA", TYPE_PLAYER_GAME_INV = "GI";

} // namespace game::protocol
