// What the UI manager asks of the applications and services around it.
//
// They all lie below it in tools/layers, but are not built yet. When one is, its questions become plain calls and leave
// this file.
#pragma once

#include <string>

#include "application/uimgr/services/pushListener.h"
#include "platform/questions/question.h"

// --- Phone ---
inline Question<bool()> isStationLocked{"CPhoneScreen::IsStationLocked"};
inline Question<bool()> isCallActive{"isCallActive"};
inline Question<bool()> isCallAlerting{"isCallAlerting"};
inline Question<std::u16string()> callTimerText{"callTimerText"};
inline Question<void()> enterNativeMode{"CCallMgr::EnterNativeMode"};
inline Question<void()> leaveNativeMode{"CCallMgr::LeaveNativeMode"};
inline Question<void()> resetAllCallAppearances{"CCallMgr::ResetAllCAs"};
inline Question<void()> restorePhoneScreen{"CCallMgr::RestorePhoneScreen"};
inline Question<void()> updateDialerIcons{"CCallMgr::UpdateDialerIcons"};  // reads the labels of the buttons again
inline Question<bool()> hasQuickPanel{"CPhoneScreen::HasQuickPanel"};      // calls that ring, on a touch screen
inline Question<void(bool)> setQuickPanelState{"CPhoneScreen::setQuickPanelState"};
inline Question<void()> closeDialInterrupted{"CphintrptScreen::close"};

// --- Browser and push ---
inline Question<bool()> browserTakesDialKeys{"Card::getDialPadAccessKeys"};
inline Question<bool()> authScrnIsActive{"authScrnIsActive"};
inline Question<void()> wb_cancel_and_clear_credentials{"wb_cancel_and_clear_credentials"};

// --- Others ---
inline Question<void()> closeContactsScreen{"CAddrBk::closeScreen"};
inline Question<void()> useUsbContacts{"useUsbContacts"};
inline Question<void()> closeUsbMenus{"CUSBMgr::OnLogoff"};
