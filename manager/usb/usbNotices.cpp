#include "manager/usb/usbNotices.h"

#include <mutex>
#include <utility>

#include "application/uimgr/services/status/statusScreenMessages.h"
#include "core/keys/keyCodes.h"

void UsbNotice::show(const StatusScreenPointer& screen, ScreenPriority priority, UsbNoticeKey last,
                     UsbNoticeKey first) {
    constexpr int FIRST = 0, LAST = 3;
    screen->setSKs(FIRST, first.label);
    screen->setSKs(LAST, last.label);
    screen->setKeyHandler([=, this, shown = screen.get()](int keyClass, int id) {
        const int code = keyClass | id;
        const bool isFirst = code == KEY_Sk1 + FIRST;
        const bool isLast = code == KEY_Sk1 + LAST || (code == KEY_Phone && first.label == NO_TEXT_ID);
        const UsbNoticeKey& key = isFirst ? first : last;
        if ((!isFirst && !isLast) || key.label == NO_TEXT_ID || !isShown(shown))
            return;
        close();
        if (key.action)
            key.action();
    });
    const StatusScreenPointer former = exchange(screen);
    displayStatusAppScreenMsg(screen, priority);
    if (former)
        removeStatusAppScreenMsg(former);
}

void UsbNotice::close() {
    if (const StatusScreenPointer screen = exchange(nullptr))
        removeStatusAppScreenMsg(screen);
}

StatusScreenPointer UsbNotice::exchange(StatusScreenPointer screen) {
    const std::lock_guard lock(m_mutex);
    return std::exchange(m_screen, std::move(screen));
}

bool UsbNotice::isShown(const CStatusAppScreen* screen) const {
    const std::lock_guard lock(m_mutex);
    return m_screen.get() == screen;
}

StatusScreenPointer usbScreen(const ScreenText& title, const ScreenText& text) {
    auto screen = std::make_shared<CStatusAppScreen>();
    screen->setTitle(title);
    screen->setLongLine(text);
    screen->setBlockMode(true);
    return screen;
}
