// How the phone passes from one user to the next: who may follow whom, and what makes the change.
#pragma once

#include <cstdint>
#include <optional>

#include "core/messages/to/tunnel.h"
#include "manager/data/phoneUser.h"

enum class UserChangeReason {
    // Somebody logs in:
    loginForm,    // on the login screen
    visitorForm,  // on the login screen, as a visiting user
    guestForm,    // by "Guest Login" in the menu
    drive,        // with a USB drive
    signOn,       // at the computer that is plugged into the phone

    // The present user leaves:
    logOff,     // by the menu
    signOff,    // at that computer, or by the soft key "Sleep"
    timeOver,   // the hours of a guest or a visiting user are over; also when a restart ends a visiting user's stay
    refusal,    // the call server does not accept a guest or drive user; also for any other end of a guest's stay
    driveGone,  // their USB drive was pulled, or they have cancelled the login with it
};

struct UserChange {
    UserChangeReason by;
    // Who logs in; none when the present user only leaves. With an empty extension the phone works without a user.
    std::optional<Credentials> newUser;
    // The call server to ask first, an IPv4 address with its first octet the most significant. 0: any server of the
    // phone.
    uint32_t server = 0;
};

// Asks registration for a change of the user. Nothing changes if whoFollows() does not allow it. Any task may call,
// under any lock. False: the message could not be sent.
inline constexpr MessageKind<UserChange> CHANGE_USER{mtLOCALKEYS, stLOCKEYSWINFO};  // to "tPTunnel"
bool changeUser(const UserChange& change);

// Deletes the stored extension and password, so that the phone has no user. It does not log off. Only for registration,
// and not if the owner is to return after a guest or the user of a drive: changeUser() brings them back.
void clearCurrentUser();

// Returns who has the phone next. It does not look at their extension: with an empty one, nobody has the phone. None:
// the change is not allowed while `present` has the phone.
std::optional<PhoneUser> whoFollows(PhoneUser present, UserChangeReason by);

// True for a guest and for the user of a USB drive: the owner's login is put aside. It returns after them, unless they
// leave by `signOff`, or a new owner or a visitor logs in.
constexpr bool ownerWaits(PhoneUser present) {
    return present == PhoneUser::guest || present == PhoneUser::driveUser;
}

// As whom the phone is to register.
struct NextUser {
    PhoneUser user = PhoneUser::nobody;
    Credentials credentials;
    uint32_t server = 0;     // as in UserChange
    bool mustLogIn = false;  // nobody is known yet: the login screen asks
};

// Decides who follows, but leaves phoneUser() as it is. Stores the login of an owner who lends the phone, and reads it
// again when the owner returns. The caller must then register the next user, or show the login screen if `mustLogIn` is
// true. None: the change is not allowed, and nothing has happened.
std::optional<NextUser> prepareNextUser(const UserChange& change);
