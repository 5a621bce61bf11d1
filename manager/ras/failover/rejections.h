// Why an attempt to register fails, and what the phone does then. rejections.cpp has the table. For refused
// certificates, see Failover::certFailed().
#pragma once

#include "manager/ras/registration/rasFailure.h"
#include "platform/h323/messages/h225.h"
#include "platform/h323/messages/nsd.h"

enum class RecoveryAction {
    // --- Where the phone tries next; during a call, mostly the present server's next address ---
    NEXT_SERVER,

    // Only for a discovery. There all actions of the later groups count as NEXT_ADDRESS.
    NEXT_ADDRESS,        // after the server's last address, the next server
    SAME_ADDRESS_TWICE,  // after two more attempts the next address
    // EXCLUDE_SERVER and WRONG_SET_TYPE mark the server and ask the next server. When all are marked, or BACKUP_SERVER
    // finds no other server, UserLogin ends the login or tries again later.
    EXCLUDE_SERVER,           // the server does not know the extension. If the login ends, the phone forgets it
    BACKUP_SERVER,            // from a main server to a backup server; from a backup server to the next server
    NEXT_ADDRESS_OR_RESTART,  // the next address; after a long time without any answer the phone restarts

    // Only for a registration. There all actions of the group above count as BACK_TO_MAIN_SERVER.
    SAME_ADDRESS,
    BACK_TO_MAIN_SERVER,     // while primarySearchTime runs, the present server's next address; else the main server
    WRONG_SET_TYPE,          // the extension is for another model. The phone keeps it
    NEXT_ADDRESS_OR_SERVER,  // the next address; after the search time the next server

    // --- What the phone does instead of trying elsewhere; only for a registration ---
    REDISCOVER,            // begins anew with the same server, which has forgotten the phone
    WAIT_IN_BACKGROUND,    // another phone has the extension: UserLogin decides whether to try again later
    PROMPT_FOR_PASSWORD,   // asks the user to log in again. A login that has worked before is first tried again
    WAIT_FOR_END_OF_CALL,  // the server does not know the call in progress: registers after it
};

struct Rejection {
    RasFailure failure;  // what the screen says; the next steps depend on it, too
    RecoveryAction action;
    const char* text;  // for the log
};

// These know every reason: one that is not in the table counts as an unknown reason.
const Rejection& rejectionFor(h225::GatekeeperRejectReason reason);
const Rejection& rejectionFor(h225::RegistrationRejectReason reason);
const Rejection& rejectionFor(nsd::LoginDeniedReason reason);
const Rejection& rejectionFor(RasFailure foundByThePhone);
