// Every way in which an attempt to register can fail, and what the phone does about it. rejections.cpp has the table.
#pragma once

#include "manager/ras/registration/rasFailure.h"
#include "platform/h323/messages/h225.h"
#include "platform/h323/messages/nsd.h"

enum class Reaction {
    // --- Where the phone tries next; during a call, mostly the present server's next address ---
    SAME_ADDRESS,
    SAME_ADDRESS_TWICE,  // after two more attempts the next address
    NEXT_ADDRESS,        // after the server's last address, the next server
    NEXT_SERVER,
    // SHUN_THE_SERVER and WRONG_SET_TYPE mark the server and ask the next one. When all are marked, UserLogin ends the
    // login or tries again later.
    SHUN_THE_SERVER,          // the server does not know the extension. If the login ends, the phone forgets it
    WRONG_SET_TYPE,           // the extension is for another model. The phone keeps it
    BACKUP_SERVER,            // from a main server to a backup server; from a backup server to the next server
    BACK_TO_MAIN_SERVER,      // while primarySearchTime runs, the present server's next address; else the main server
    UNANSWERED_DISCOVERY,     // the next address; after a long time without any answer the phone restarts
    UNANSWERED_REGISTRATION,  // the next address; after the search time the next server

    // --- What the phone does instead of trying elsewhere ---
    DISCOVER_AGAIN,        // begins anew with the same server, which has forgotten the phone
    WAIT_IN_BACKGROUND,    // another phone has the extension: UserLogin decides whether to try again later
    ASK_FOR_THE_PASSWORD,  // asks the user to log in again. A login that has worked before is first tried again
    WAIT_FOR_END_OF_CALL,  // the server does not know the call in progress: registers after it
};

struct Rejection {
    RasFailure failure;  // what the screen says
    Reaction reaction;
    const char* text;  // for the log
};

// These know every reason: one that is not in the table counts as an unknown reason.
const Rejection& rejectionFor(h225::GatekeeperRejectReason reason);
const Rejection& rejectionFor(h225::RegistrationRejectReason reason);
const Rejection& rejectionFor(nsd::LoginDeniedReason reason);
const Rejection& rejectionFor(RasFailure foundByThePhone);
