// How long registration waits for an answer, pauses before it tries again, and shows something to the user. The tests
// use these names, too. What a server or a setting can change is only the first value.
#pragma once

#include <chrono>

namespace pauses {
using namespace std::chrono_literals;

// --- Before the next attempt to register ---
inline constexpr auto BETWEEN_ATTEMPTS = 500ms;      // after any failure, besides the pauses below
inline constexpr auto WHEN_ALL_SERVERS_REFUSE = 5s;  // in place of BETWEEN_ATTEMPTS
inline constexpr auto WITHOUT_PORT = 1s;             // all of the phone's own RAS ports are taken
inline constexpr auto WITHOUT_SERVER = 5s;           // the phone knows no server, or no way leads to it
inline constexpr auto AFTER_WRONG_KEYS = 5s;
inline constexpr auto AFTER_USELESS_ANSWER = 5s;  // a server has confirmed, but the phone cannot use it
inline constexpr auto AFTER_FAILED_TLS = 10s;     // as long as a registration request without an answer takes
inline constexpr auto AFTER_CLOSED_CHANNEL = 1s;  // the server has reset the signalling connection

// --- In the background, behind a screen that says why the phone is not logged in ---
inline constexpr auto AFTER_REFUSED_USER = 60s;
inline constexpr auto AFTER_SECOND_WRONG_PASSWORD = 4min;  // a server locks an extension after a few wrong passwords
inline constexpr auto WHILE_EXTENSION_IS_IN_USE = 30s;     // later as long as the setting REREGISTER says

// --- How long the phone keeps to one server ---
inline constexpr auto PRIMARY_SERVER_SEARCH = 75s;
inline constexpr auto OTHER_SERVER_SEARCH = 72s;
inline constexpr auto REGISTRATION_SEARCH = 45s;    // the server confirms discoveries, but answers no registration
inline constexpr auto VISITOR_SEARCH = 75s;         // for the server of a visiting user
inline constexpr auto SILENT_SERVER_RETURNS = 75s;  // a server that does not answer may be starting

// --- How long a screen stays ---
inline constexpr auto REFUSAL_SHOWN = 30s;        // why a server has refused the registration
inline constexpr auto NEW_DISCOVERY_SHOWN = 10s;  // that the server has forgotten the phone
inline constexpr auto REFUSED_KEEP_ALIVE_SHOWN = 2s;
inline constexpr auto PORT_MISMATCH_SHOWN = 5s;
inline constexpr auto UNREGISTRATION_SHOWN = 5s;  // with the server's own reason
inline constexpr auto NEXT_STEP_SHOWN = 7s;       // after an unregistration without one
inline constexpr auto RESTART_SHOWN = 2s;

// --- Others ---
inline constexpr auto LOGIN_SCREEN = 60s;     // without a key, until the phone registers without a user
inline constexpr auto PROVEN_ANSWER = 1s;     // what proves nothing counts only if no proven answer comes meanwhile
inline constexpr auto BETWEEN_DOUBTS = 5s;    // between two questions whether the server has unregistered the phone
inline constexpr auto UNPROVEN_DELAY = 2min;  // for as long anybody may say that the server needs more time
inline constexpr auto WITHOUT_ANY_SERVER = 10min;  // until the phone restarts; a server and the setting UDT change it
inline constexpr auto SILENT_CALL = 20s;           // without speech, until a call without a signalling channel ends
inline constexpr auto WAITING_CALLS = 5s;          // a call that rings outlives a loss of the channel for so long
inline constexpr auto BUSY_SERVER = 15s;           // before the next admission request
}  // namespace pauses
