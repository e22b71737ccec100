/*
 * Maps a numeric gateway status to a short English phrase. It is a pure lookup without state, and
 * a number that no case names yields LOOKUP_FAILED.
 */
#include "game/proxy/GatewayConstants.h"

namespace game::GatewayConstants {

// The phrases are string literals, so the returned view of one stays valid for the whole run. The
// case labels must keep distinct values, or the switch does not compile.
std::string_view resultNameForCode(int status) {
    switch (status) {
    case AMFPHP_DBERROR: return "database error";
    case AMFPHP_CHANGED: return "changed";
    case AMFPHP_UNCHANGED: return "unchanged";
    case AMFPHP_NOUSER: return "no user";
    case AMFPHP_SUCCESS: return "success";
    case AMFPHP_NOITEM: return "no item";
    case AMFPHP_NOREASON: return "no reason";
    case AMFPHP_NOTNUM: return "not a number";
    case AMFPHP_NODATA: return "no data";
    case AMFPHP_NOFIELD: return "no field";
    case AMFPHP_ALREADY_THERE: return "already there";
    case AMFPHP_RETURNED: return "returned";
    case AMFPHP_NOTDATE: return "not a date";
    case AMFPHP_EMAIL_ERROR: return "email error";
    case AMFPHP_NOISLAND: return "no island";
    case AMFPHP_UNDEFINED: return "undefined";
    case AMFPHP_PROBLEM: return "problem";
    case AMFPHP_MISSING: return "missing";
    case AMFPHP_CANNOT_CHANGE: return "cannot change";
    case AMFPHP_NOT_FOUND: return "not found";
    case AMFPHP_WRONG_TYPE: return "wrong type";
    case AMFPHP_NO_AVAILABLE_ITEM: return "no available item";
    case AMFPHP_NO_FRIEND: return "no friend";
    case AMFPHP_NOT_FRIEND: return "not friend";
    case AMFPHP_INVALID_PARAM: return "invalid parameter";
    case AMFPHP_CANNOT_FRIEND_SELF: return "cannot friend self";
    case AMFPHP_UNVALIDATED_USER: return "unvalidated user";
    case AMFPHP_NOT_PARTIAL_USER: return "not partial user";
    // The parameter is a plain int, so any number can arrive here. A constant added without a case
    // of its own also ends here, with no warning from the compiler.
    default: return LOOKUP_FAILED;
    }
}

} // namespace game::GatewayConstants
