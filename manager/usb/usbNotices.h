// Shows and closes notices about the USB port. Thread-safe.
#pragma once

#include <functional>

#include "application/uimgr/services/status/statusAppScreen.h"
#include "core/messages/screenPriority.h"
#include "platform/tasks/mutex.h"

// A soft key of the notice. It closes the notice and then calls `action`, in the task "tStatusApp".
struct UsbNoticeKey {
    int label = NO_TEXT_ID;  // without a label, the notice does not have this key
    std::function<void()> action;
};

// The object must outlive its notice.
class UsbNotice {
public:
    // Replaces the previous notice of this object. If the right soft key is the only one, the phone's key "Phone" has
    // the same effect.
    void show(const StatusScreenPointer& screen, ScreenPriority priority, UsbNoticeKey right, UsbNoticeKey left = {});
    void close();

private:
    StatusScreenPointer exchange(StatusScreenPointer screen);
    bool isShown(const CStatusAppScreen* screen) const;

    mutable Mutex m_mutex;
    StatusScreenPointer m_screen;
};

// Creates a screen with these texts for UsbNotice::show().
StatusScreenPointer usbScreen(const ScreenText& title, const ScreenText& text);
