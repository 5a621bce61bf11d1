// Every way in which an attempt to register can fail, and what the phone does about it. rejections.cpp has the table.
#pragma once

#include "manager/ras/registration/rasFailure.h"
#include "platform/h323/messages/h225.h"
#include "platform/h323/messages/nsd.h"

enum class Reaction {
    SAME_ADDRESS,
    SAME_ADDRESS_TWICE,  // after that the next address
    NEXT_ADDRESS,        // after the server's last address, the next server
    NEXT_SERVER,
    SHUN_THE_SERVER,  // marks it and asks the next one; when all are marked, the login ends
    WRONG_SET_TYPE,   // the same, but the user's extension stays stored
    BACKUP_SERVER,
    BACK_TO_MAIN_SERVER,
    UNANSWERED_DISCOVERY,
    UNANSWERED_REGISTRATION,
    DISCOVER_AGAIN,
    WAIT_IN_BACKGROUND,    // another phone has the extension
    ASK_FOR_THE_PASSWORD,  // the server refuses it
    WAIT_FOR_END_OF_CALL,
};

struct Rejection {
    RasFailure failure;
    Reaction reaction;
    const char* text;  // for the log
};

const Rejection& rejectionFor(h225::GatekeeperRejectReason reason);
const Rejection& rejectionFor(h225::RegistrationRejectReason reason);
const Rejection& rejectionFor(nsd::LoginDeniedReason reason);
const Rejection& rejectionFor(RasFailure foundByThePhone);
