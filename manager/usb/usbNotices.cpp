#include "manager/usb/usbNotices.h"

#include <mutex>
#include <utility>

#include "application/uimgr/services/status/statusScreenMessages.h"
#include "core/keys/keyCodes.h"

void UsbNotice::show(const StatusScreenPointer& screen, ScreenPriority priority, UsbNoticeKey right,
                     UsbNoticeKey left) {
    constexpr int LEFT = 0, RIGHT = 3;
    screen->setSKs(LEFT, left.label);
    screen->setSKs(RIGHT, right.label);
    screen->setKeyHandler([=, this, shown = screen.get()](int keyClass, int id) {
        const int code = keyClass | id;
        const bool isLeft = code == KEY_Sk1 + LEFT;
        const bool isRight = code == KEY_Sk1 + RIGHT || (code == KEY_Phone && left.label == NO_TEXT_ID);
        const UsbNoticeKey& key = isLeft ? left : right;
        if ((!isLeft && !isRight) || key.label == NO_TEXT_ID || !isShown(shown))
            return;
        close();
        if (key.action)
            key.action();
    });
    const StatusScreenPointer previous = exchange(screen);
    displayStatusAppScreenMsg(screen, priority);
    if (previous)
        removeStatusAppScreenMsg(previous);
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
