// Maps the reasons why an attempt to register fails to what the phone does then. The table is in rejections.cpp. For
// refused certificates, see Failover::certFailed().
#pragma once

#include "manager/ras/registration/rasFailure.h"
#include "platform/h323/messages/h225.h"
#include "platform/h323/messages/nsd.h"

enum class RecoveryAction {
    // --- Where the phone tries next; during a call, usually at the current server's next address ---
    NEXT_SERVER,

    // Only for a discovery, which treats all actions of the later groups as NEXT_ADDRESS.
    NEXT_ADDRESS,        // after the server's last address, the next server
    SAME_ADDRESS_TWICE,  // after two more attempts the next address
    // EXCLUDE_SERVER and WRONG_SET_TYPE mark the server and ask the next server. If all are marked, or BACKUP_SERVER
    // finds no other server, UserLogin ends the login or tries again later.
    EXCLUDE_SERVER,           // the server does not know the extension. If the login ends, the phone deletes it
    BACKUP_SERVER,            // from a main server to a backup server; from a backup server to the next server
    NEXT_ADDRESS_OR_RESTART,  // the next address; the phone restarts after a long time without any answer

    // Only for a registration, which treats all actions of the group above as BACK_TO_MAIN_SERVER.
    SAME_ADDRESS,
    BACK_TO_MAIN_SERVER,     // the main server; the current server's next address while primarySearchTime runs
    WRONG_SET_TYPE,          // the extension is for another model. The phone keeps it
    NEXT_ADDRESS_OR_SERVER,  // the next address; after the search time the next server

    // --- What the phone does instead of trying another server; only for a registration ---
    REDISCOVER,            // starts again with the same server, which no longer knows the phone
    WAIT_IN_BACKGROUND,    // another phone has the extension: UserLogin decides whether to try again later
    PROMPT_FOR_PASSWORD,   // asks the user to log in again; first retries a login that has worked before
    WAIT_FOR_END_OF_CALL,  // registers after the current call, which the server does not know
};

struct Rejection {
    RasFailure failure;  // shown on the screen; the next steps also depend on it
    RecoveryAction action;
    const char* text;  // for the log
};

// A reason that is not in the table is treated as an unknown reason.
const Rejection& rejectionFor(h225::GatekeeperRejectReason reason);
const Rejection& rejectionFor(h225::RegistrationRejectReason reason);
const Rejection& rejectionFor(nsd::LoginDeniedReason reason);
const Rejection& rejectionFor(RasFailure foundByThePhone);
