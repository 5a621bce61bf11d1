// What the UI manager asks of the applications and services around it.
//
// They all lie below it in tools/layers, but are not built yet. When one is, its questions become plain calls and leave
// this file.
#pragma once

#include <string>

#include "platform/questions/question.h"

// --- Browser ---
inline Question<bool()> browserTakesDialKeys{"Card::getDialPadAccessKeys"};
inline Question<bool()> authScrnIsActive{"authScrnIsActive"};
inline Question<void()> wb_cancel_and_clear_credentials{"wb_cancel_and_clear_credentials"};

// --- Others ---
inline Question<void()> closeUsbMenus{"CUSBMgr::OnLogoff"};
