// Who is at the phone: whose extension and password it has. He is logged in, or the phone is trying to.
#pragma once

#include <atomic>

#include "manager/data/setting.h"

enum class PhoneUser { nobody, owner, guest, visitor, ofDrive };

inline PhoneUser phoneUser() {
    if (setting<eDATA_NVUSBLOGIN>() != 0)
        return PhoneUser::ofDrive;
    if (setting<eDATA_NVOPTGUESTLOGIN>() == 1)
        return PhoneUser::guest;
    if (setting<eDATA_NVVU>() == 1)
        return PhoneUser::visitor;
    return setting<eDATA_NVPHONEXT>().empty() ? PhoneUser::nobody : PhoneUser::owner;
}

// Only for registration, which also stores his extension.
inline void setPhoneUser(PhoneUser user) {
    setSetting<eDATA_NVUSBLOGIN>(user == PhoneUser::ofDrive);
    setSetting<eDATA_NVOPTGUESTLOGIN>(user == PhoneUser::guest);
    setSetting<eDATA_NVVU>(user == PhoneUser::visitor);
}

// He gives it back: what others have on it waits for them.
constexpr bool hasPhoneForAWhile(PhoneUser user) {
    return user == PhoneUser::guest || user == PhoneUser::visitor || user == PhoneUser::ofDrive;
}

inline std::atomic<bool> userIsLoggedIn{false};  // written by "tUIMgr"; false also while the phone works without a user
