// What the phone application asks of the folders above it.
#pragma once

#include <optional>
#include <string>

#include "platform/questions/question.h"

// Registration.
struct CallServerSide {
    virtual ~CallServerSide() = default;

    // What the server can do. These are asked under "Dsem" and must take no lock.
    virtual bool takesEnbloc() { return false; }
    virtual bool takesSmartEnbloc() { return false; }
    virtual bool sendsCallStates() { return false; }
    virtual bool allowsEditDialling() { return false; }
    virtual bool readsUtf8Labels() { return false; }
    // The phone has no connection to its server just now. A call may go on meanwhile.
    virtual bool isInFailover() { return false; }

    // These are asked by "tPhone", which holds no lock then.
    enum class User { same, another, none };
    // The UI manager has reported a registration. False: it is void, since a guest's time is over.
    virtual bool acceptLogin(User) { return true; }
    virtual void reportStationLock(bool /*locked*/) {}  // to the PC that signs on
};
inline Question<CallServerSide> callServerSide{"callServerSide"};

inline Question<std::optional<std::u16string>(const std::u16string& number)> getContactName{"CAddrBk::getContactName"};
inline Question<int()> redialListLength{"CCallLogDataRedial::Count"};
inline Question<bool()> isRelabelling{"isRelabelling"};  // the options take the keys of panel and modules
inline Question<void()> removeUsbLockNotices{"CUSBMgr::RemoveMenuLockNotice"};
inline Question<void()> VPNNotifyTimeChanged{"VPNNotifyTimeChanged"};
