// How the phone passes from one user to the next: who may follow whom, and by what.
#pragma once

#include <cstdint>
#include <optional>

#include "core/messages/to/tunnel.h"
#include "manager/data/phoneUser.h"

enum class ChangeBy {
    // Somebody comes:
    loginForm,
    visitorForm,
    guestForm,
    drive,
    signOn,  // at the computer behind the phone
    // or leaves:
    logOff,
    signOff,
    timeOver,
    refusal,  // by his server, also later
    driveGone,
};

struct UserChange {
    ChangeBy by;
    std::optional<Credentials> comes;  // without an extension the phone is to work for nobody
    uint32_t server = 0;               // an IPv4 address with the first octet in the most significant byte; 0: any
};

// To "tPTunnel": to log the last user off takes up to six seconds.
inline constexpr MessageKind<UserChange> CHANGE_USER{mtLOCALKEYS, stLOCKEYSWINFO};
bool changeUser(const UserChange& change);  // from any task, under any lock; false: the queue is full

// Without anybody to follow: the user has left, or he is no guest and his server has refused him.
void endLogin();

// Nothing: he must wait until the present one has gone.
std::optional<PhoneUser> whoFollows(PhoneUser present, ChangeBy by);

// A guest has the phone, or the user of a drive, and its owner gets it back.
constexpr bool ownerWaits(PhoneUser present) {
    return present == PhoneUser::guest || present == PhoneUser::driveUser;
}

struct NextUser {
    PhoneUser user = PhoneUser::nobody;
    Credentials credentials;
    uint32_t server = 0;
    bool isAskedFor = false;  // at the login screen
};

// Also puts the owner's login aside, or takes it from there. Nothing: the present user stays.
std::optional<NextUser> nextUserAfter(const UserChange& change);
