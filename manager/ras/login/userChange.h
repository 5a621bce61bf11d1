// Changes of the phone's user: which ones are allowed, and what triggers them.
#pragma once

#include <cstdint>
#include <optional>

#include "core/messages/to/tunnel.h"
#include "manager/data/phoneUser.h"

enum class UserChangeReason {
    // A user logs in:
    loginForm,    // on the login screen
    visitorForm,  // on the login screen, as a visiting user
    guestForm,    // by "Guest Login" in the menu
    drive,        // with a USB drive
    signOn,       // at the computer that is plugged into the phone

    // The current user leaves:
    logOff,     // by the menu
    signOff,    // at that computer, or by the soft key "Sleep"
    timeOver,   // a guest's or visiting user's time has expired; also when a restart ends a visiting user's stay
    refusal,    // the call server refuses a guest or the user of a USB drive; also for any other end of a guest's stay
    driveGone,  // the user has removed the USB drive, or cancelled the login with it
};

struct UserChange {
    UserChangeReason reason;
    // std::nullopt if the current user only leaves. With an empty extension, the phone works without a user.
    std::optional<Credentials> newUser;
    // The first call server to try, as an IPv4 address in host byte order. 0 for any of the phone's servers.
    uint32_t server = 0;
};

// Requests a change of the user from registration, which ignores it if nextUserAfter() does not allow it. Thread-safe,
// even under any lock. Returns false if the message could not be sent.
inline constexpr MessageKind<UserChange> CHANGE_USER{mtLOCALKEYS, stLOCKEYSWINFO};  // to "tPTunnel"
bool changeUser(const UserChange& change);

// Deletes the stored extension and password, so that the phone has no user. Does not log off. Only for registration,
// and not if the owner must return after a guest or the user of a USB drive: use changeUser() for that.
void clearCurrentUser();

// Returns who has the phone next, provided that they have an extension: without one, the phone has no user. Returns
// std::nullopt if the change is not allowed while `current` has the phone.
std::optional<PhoneUser> nextUserAfter(PhoneUser current, UserChangeReason reason);

// Returns true for a guest and for the user of a USB drive, during whose use the owner's login is kept. The owner is
// logged in again afterwards, unless the user leaves by `signOff`, or a new owner or a visiting user logs in.
constexpr bool ownerWaits(PhoneUser current) {
    return current == PhoneUser::guest || current == PhoneUser::driveUser;
}

// The user to register next.
struct NextUser {
    PhoneUser user = PhoneUser::nobody;
    Credentials credentials;
    uint32_t server = 0;          // as in UserChange
    bool promptForLogin = false;  // there is no user yet: show the login screen
};

// Determines the next user, without changing phoneUser(). Stores the login of an owner who lends the phone, and
// restores it when the owner returns. The caller must then register the next user, or show the login screen if
// `promptForLogin` is set. Returns std::nullopt, without any effect, if the change is not allowed.
std::optional<NextUser> prepareNextUser(const UserChange& change);
