// The timeouts of registration, the pauses between its attempts, and how long it shows something to the user. The tests
// use these names, too. The call server or a setting can override some of them.
#pragma once

#include <chrono>

namespace pauses {
using namespace std::chrono_literals;

// --- Before the next attempt to register ---
inline constexpr auto RETRY_INTERVAL = 500ms;        // also follows most of the pauses below
inline constexpr auto WHEN_ALL_SERVERS_REFUSE = 5s;  // instead of RETRY_INTERVAL
inline constexpr auto WITHOUT_PORT = 1s;             // all local RAS ports are in use
inline constexpr auto WITHOUT_SERVER = 5s;           // the phone knows no server, or has no route to it
inline constexpr auto AFTER_WRONG_KEYS = 5s;         // a server has confirmed, but its keys do not match the password
inline constexpr auto AFTER_USELESS_ANSWER = 5s;     // a server answers, but the phone cannot register or connect there
inline constexpr auto AFTER_FAILED_TLS = 10s;        // no TLS connection: as long as the timeout of a request
inline constexpr auto AFTER_CLOSED_CHANNEL = 1s;     // the server has reset the signalling connection

// --- In the background, while a screen says why the phone is not logged in ---
// After a refused user or password, the phone tries again only if the login has worked before.
inline constexpr auto AFTER_REFUSED_USER = 60s;            // also after a refused certificate
inline constexpr auto AFTER_SECOND_WRONG_PASSWORD = 4min;  // servers lock an extension after a few wrong passwords
// While the server may still hold the extension for this phone's own previous registration. After that, the setting
// REREGISTER applies.
inline constexpr auto WHILE_EXTENSION_IS_IN_USE = 30s;

// --- How long the phone may keep trying one server. It often moves on earlier, for example at startup ---
inline constexpr auto PRIMARY_SERVER_SEARCH = 75s;
inline constexpr auto OTHER_SERVER_SEARCH = 72s;  // a backup server with "TTS"; the main server is next
inline constexpr auto REGISTRATION_SEARCH = 45s;  // the server confirms discoveries, but does not answer registrations
inline constexpr auto VISITOR_SEARCH = 75s;       // all servers for visitors in parallel, if one asks for more time
// If some servers do not know the user and the others do not answer, these may just be starting. The phone does not
// give up the login before this time has expired.
inline constexpr auto SILENT_SERVER_RETURNS = 75s;

// --- How long a screen is shown before the phone takes its next step, such as another attempt ---
inline constexpr auto REFUSAL_SHOWN = 30s;        // why a server has refused the registration
inline constexpr auto NEW_DISCOVERY_SHOWN = 10s;  // the server no longer knows the phone
inline constexpr auto REFUSED_KEEP_ALIVE_SHOWN = 2s;
inline constexpr auto PORT_MISMATCH_SHOWN = 5s;   // a NAT has changed the phone's port
inline constexpr auto UNREGISTRATION_SHOWN = 5s;  // the server's own reason, or that the user is logged out
inline constexpr auto NEXT_STEP_SHOWN = 7s;       // what the phone does after an unregistration without a reason
inline constexpr auto RESTART_SHOWN = 2s;         // the phone restarts, since no server answers

// --- Others ---
// The login screen's timeout after the last key. A guest's phone, or that of a USB drive's user, then returns to its
// owner. Any other phone logs in with what has been typed, or works without a user. If it needs a user, the screen
// stays.
inline constexpr auto LOGIN_SCREEN = 60s;
// How long the phone waits for an authenticated answer after one that anybody could have forged. It accepts the latter
// only if no other arrives in this time.
inline constexpr auto AUTHENTICATED_ANSWER = 1s;
// A server may ask for more time before it answers. If the settings require authentication, it gets at most this much
// without TLS, since anybody could ask in its name.
inline constexpr auto UNAUTHENTICATED_DELAY = 2min;
// Between two checks whether an unauthenticated request to unregister was really sent by the server.
inline constexpr auto VERIFY_INTERVAL = 5s;
// If no server answers for this time, the phone restarts. The setting UDT overrides it.
inline constexpr auto WITHOUT_ANY_SERVER = 10min;
// A call without a signalling channel ends when no audio has arrived for this time.
inline constexpr auto SILENT_CALL = 20s;
// A second call that rings during a call stops ringing this long after the signalling channel was lost.
inline constexpr auto WAITING_CALLS = 5s;
// Before the phone asks again after a server was too busy to open a connection.
inline constexpr auto BUSY_SERVER = 15s;
}  // namespace pauses
