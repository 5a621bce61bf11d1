// Maps the reasons why an attempt to register fails to what the phone does then. The table is in rejections.cpp. For
// refused certificates, see Failover::certFailed().
#pragma once

#include "manager/ras/registration/rasFailure.h"
#include "platform/h323/messages/h225.h"
#include "platform/h323/messages/nsd.h"

// During a call, the phone usually tries the current server's next address instead of another server.
//
// EXCLUDE_SERVER, WRONG_SET_TYPE and BACKUP_SERVER may find no server that is left to try. UserLogin then tries again
// later or ends the login, which deletes the stored extension except after WRONG_SET_TYPE.
enum class RecoveryAction {
    NEXT_SERVER,  // asks the next server

    // --- After a failed discovery ---
    NEXT_ADDRESS,             // asks at the server's next address; after the last one, asks the next server
    SAME_ADDRESS_TWICE,       // asks at the same address up to two more times, then at the next one
    EXCLUDE_SERVER,           // the server does not know the extension: marks the server, and asks the next one
    BACKUP_SERVER,            // goes from a main server to a backup server, and from a backup server to the next server
    NEXT_ADDRESS_OR_RESTART,  // asks at the next address, but restarts the phone if no server answers for a long time

    // --- After a failed registration ---
    SAME_ADDRESS,            // tries again at the same address
    BACK_TO_MAIN_SERVER,     // tries the main server, or the current server's next address while primarySearchTime runs
    WRONG_SET_TYPE,          // the extension is for another model: marks the server, and asks the next one
    NEXT_ADDRESS_OR_SERVER,  // tries the next address or, after registrationSearchTime, the next server

    // --- After a failed registration, without trying another server ---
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
const Rejection& rejectionFor(RasFailure failure);  // for failures that the phone detects itself
