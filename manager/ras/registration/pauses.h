// How long registration waits, pauses before it tries again, and shows something to the user. The tests use these
// names, too. A call server or a setting can replace some of these times.
#pragma once

#include <chrono>

namespace pauses {
using namespace std::chrono_literals;

// --- Before the next attempt to register ---
inline constexpr auto RETRY_INTERVAL = 500ms;        // also comes after most of the pauses below
inline constexpr auto WHEN_ALL_SERVERS_REFUSE = 5s;  // in place of RETRY_INTERVAL
inline constexpr auto WITHOUT_PORT = 1s;             // all of the phone's own RAS ports are taken
inline constexpr auto WITHOUT_SERVER = 5s;           // the phone knows no server, or no way leads to it
inline constexpr auto AFTER_WRONG_KEYS = 5s;         // a server has confirmed, but its keys do not fit the password
inline constexpr auto AFTER_USELESS_ANSWER = 5s;     // a server answers, but the phone cannot register or connect there
inline constexpr auto AFTER_FAILED_TLS = 10s;        // no TLS connection: as long as a request without an answer takes
inline constexpr auto AFTER_CLOSED_CHANNEL = 1s;     // the server has reset the signalling connection

// --- In the background, behind a screen that says why the phone is not logged in ---
// A refused user or password leads here only if the login has worked before.
inline constexpr auto AFTER_REFUSED_USER = 60s;            // also after a refused certificate
inline constexpr auto AFTER_SECOND_WRONG_PASSWORD = 4min;  // a server locks an extension after a few wrong passwords
inline constexpr auto WHILE_EXTENSION_IS_IN_USE = 30s;     // if this phone's old login may hold it; else REREGISTER

// --- How long the phone may keep to one server. Often it tries the next one earlier, for example when it starts ---
inline constexpr auto PRIMARY_SERVER_SEARCH = 75s;
inline constexpr auto OTHER_SERVER_SEARCH = 72s;  // a backup server with "TTS"; the main server comes next
inline constexpr auto REGISTRATION_SEARCH = 45s;  // the server confirms discoveries, but answers no registration
inline constexpr auto VISITOR_SEARCH = 75s;       // all servers for visitors at once, if one asks for more time
// Some servers do not know the user, and the others are silent: they may just be starting. The phone does not give the
// login up before this time is over.
inline constexpr auto SILENT_SERVER_RETURNS = 75s;

// --- How long a screen stays. Only then does the phone take its next step, such as another attempt ---
inline constexpr auto REFUSAL_SHOWN = 30s;        // why a server has refused the registration
inline constexpr auto NEW_DISCOVERY_SHOWN = 10s;  // that the server has forgotten the phone
inline constexpr auto REFUSED_KEEP_ALIVE_SHOWN = 2s;
inline constexpr auto PORT_MISMATCH_SHOWN = 5s;   // that a NAT has changed the phone's port
inline constexpr auto UNREGISTRATION_SHOWN = 5s;  // with the server's own reason, or that the user is logged out
inline constexpr auto NEXT_STEP_SHOWN = 7s;       // what the phone does next, after an unregistration without a reason
inline constexpr auto RESTART_SHOWN = 2s;         // that the phone restarts, since no server answers

// --- Others ---
// Nobody presses a key on the login screen: then a guest's phone, or that of a USB drive's user, returns to its owner.
// Any other logs in with what has been typed, or works without a user; if it needs a user, the screen stays.
inline constexpr auto LOGIN_SCREEN = 60s;
// An answer without proof has come, which anybody could have sent. It counts only if no proven answer comes in this
// time.
inline constexpr auto PROVEN_ANSWER = 1s;
// A server may ask for more time before it answers. Where the settings demand proof, it gets no more than this without
// TLS, since anybody could ask in its name.
inline constexpr auto UNPROVEN_DELAY = 2min;
// Between two checks whether the server has really unregistered the phone.
inline constexpr auto DOUBT_INTERVAL = 5s;
// No server answers: then the phone restarts. The setting UDT changes this.
inline constexpr auto WITHOUT_ANY_SERVER = 10min;
// A call goes on without a signalling channel, but no speech arrives: then the call ends.
inline constexpr auto SILENT_CALL = 20s;
// The signalling channel is lost while a second call rings during a call: then the ringing ends.
inline constexpr auto WAITING_CALLS = 5s;
// The server is too busy to open a connection: then the phone asks again.
inline constexpr auto BUSY_SERVER = 15s;
}  // namespace pauses
