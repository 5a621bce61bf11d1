// A screen about the USB port that can be there or not. Any task may call.
#pragma once

#include <functional>

#include "application/uimgr/services/status/statusAppScreen.h"
#include "core/messages/screenPriority.h"
#include "platform/tasks/mutex.h"

// Closes the notice and then acts, in "tStatusApp".
struct UsbNoticeKey {
    int label = NO_TEXT_ID;
    std::function<void()> action;
};

class UsbNotice {
public:
    // In place of the former one.
    void show(const StatusScreenPointer& screen, ScreenPriority priority, UsbNoticeKey last, UsbNoticeKey first = {});
    void close();

private:
    StatusScreenPointer exchange(StatusScreenPointer screen);
    bool isShown(const CStatusAppScreen* screen) const;

    mutable Mutex m_mutex;
    StatusScreenPointer m_screen;
};

StatusScreenPointer usbScreen(const ScreenText& title, const ScreenText& text);
