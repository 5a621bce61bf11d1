// Who uses the phone: the user whose extension and password it has. The phone has logged them in, or is trying to.
#pragma once

#include <atomic>

#include "manager/data/setting.h"

enum class PhoneUser {
    nobody,     // no extension is stored: the phone waits for a login, or works without a user
    owner,      // the ordinary user, who keeps the phone until somebody logs out or in
    guest,      // has borrowed the phone by "Guest Login" for some hours; then its owner gets it back
    visitor,    // from another site: the phone uses that site's call server for some hours, and then has no user
    driveUser,  // has logged in with a USB drive; when it is pulled, the owner gets the phone back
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

// Only for registration, which must also store the user's extension: by that phoneUser() tells `owner` from `nobody`.
inline void setPhoneUser(PhoneUser user) {
    setSetting<eDATA_NVUSBLOGIN>(user == PhoneUser::driveUser);
    setSetting<eDATA_NVOPTGUESTLOGIN>(user == PhoneUser::guest);
    setSetting<eDATA_NVVU>(user == PhoneUser::visitor);
}

// True for a user who has the phone only for some time. Meanwhile the phone keeps its last owner's data.
constexpr bool isTemporaryUser(PhoneUser user) {
    return user == PhoneUser::guest || user == PhoneUser::visitor || user == PhoneUser::driveUser;
}

// True from a login to the log-off, also after the call server was lost or has ended the login. False while the phone
// works without a user. "tUIMgr" sets it.
inline std::atomic<bool> userIsLoggedIn{false};
