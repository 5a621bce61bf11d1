// The user whose extension and password the phone has. The phone has logged them in, or is trying to.
#pragma once

#include <atomic>

#include "manager/data/setting.h"

enum class PhoneUser {
    nobody,     // no extension is stored: the phone waits for a login, or is used without a login
    owner,      // the regular user, until somebody logs out or in
    guest,      // has logged in with "Guest Login" for some hours; the owner is then logged in again
    visitor,    // from another site: the phone uses that site's call server for some hours, and then has no user
    driveUser,  // has logged in with a USB drive; when it is removed, the owner is logged in again
};

inline PhoneUser phoneUser() {
    if (setting<eDATA_NVUSBLOGIN>() != 0)
        return PhoneUser::driveUser;
    if (setting<eDATA_NVOPTGUESTLOGIN>() == 1)
        return PhoneUser::guest;
    if (setting<eDATA_NVVU>() == 1)
        return PhoneUser::visitor;
    return setting<eDATA_NVPHONEXT>().empty() ? PhoneUser::nobody : PhoneUser::owner;
}

// Only for registration, which must also store the user's extension: it distinguishes `owner` from `nobody`.
inline void setPhoneUser(PhoneUser user) {
    setSetting<eDATA_NVUSBLOGIN>(user == PhoneUser::driveUser);
    setSetting<eDATA_NVOPTGUESTLOGIN>(user == PhoneUser::guest);
    setSetting<eDATA_NVVU>(user == PhoneUser::visitor);
}

// Returns whether the user has the phone only temporarily. The phone then keeps the data of its last owner.
constexpr bool isTemporaryUser(PhoneUser user) {
    return user == PhoneUser::guest || user == PhoneUser::visitor || user == PhoneUser::driveUser;
}

// True from login to log-off, even if the call server has been lost or has ended the login. False while the phone is
// used without a login. Set by "tUIMgr".
inline std::atomic<bool> userIsLoggedIn{false};
