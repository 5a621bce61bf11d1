// What the UI manager asks of the applications and services around it.
//
// They all lie below it in tools/layers, but are not built yet. When one is, its questions become plain calls and leave
// this file.
#pragma once

#include <string>

#include "platform/questions/question.h"

inline Question<void()> closeUsbMenus{"CUSBMgr::OnLogoff"};
