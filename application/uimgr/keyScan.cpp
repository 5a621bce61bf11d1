#include "application/uimgr/keyScan.h"

#include <atomic>
#include <memory>

#include "core/debug/dumper.h"
#include "core/keys/keypadKeys.h"
#include "core/log/eventLog.h"
#include "core/messages/keyPress.h"
#include "core/messages/sendToTask.h"
#include "core/messages/to/application.h"
#include "core/messages/to/audio.h"

namespace {

std::atomic<unsigned> presses{0};
std::atomic<unsigned> dropped{0};

void dump(FILE* file) {
    std::fprintf(file, "%u keys pressed, %u of them dropped\n", presses.load(), dropped.load());
}

void notifyAudio(int key, bool pressed) {
    if (key == KEY_Handset)
        sendToTask(TASK_AUDIO, pressed ? HANDSET_LIFTED : HANDSET_REPLACED);
    else if (pressed && (key == KEY_Speaker || key == KEY_Headset))
        sendToTask(TASK_AUDIO, key == KEY_Speaker ? SPEAKER_BUTTON : HEADSET_BUTTON);
}

// Waits up to a second if the queue is full. The kernel buffers further key events.
bool notifyUiManager(int key, bool pressed) {
    return sendToTask(TASK_UIMGR, pressed ? KEY_PRESSED : KEY_RELEASED, {.keyCode = key}, {.deadline = 1s});
}

}  // namespace

void KeyScan::handle(const KeypadEvent& event, Clock::time_point now) {
    const int key = keyCodeOfLinuxKey(event.number);
    if (key == 0)
        return;
    if (event.pressed && !admitPress(key, now))
        return;
    recordKeyPress();
    notifyAudio(key, event.pressed);  // also for the release of a handset that was lifted before the phone started
    if (!event.pressed && m_pressedKeys.erase(key) == 0)
        return;
    if (notifyUiManager(key, event.pressed) && event.pressed)
        m_pressedKeys.insert(key);
}

// Limits the rate, so that a stuck key or a faulty keypad does not disturb calls. The handset is never ignored.
bool KeyScan::admitPress(int key, Clock::time_point now) {
    ++presses;
    if (key == KEY_Handset || m_rateLimiter.allow(now) == RateLimiterElementLeakyBucket::ACCEPTED)
        return true;
    ++dropped;
    if (m_lastDrop == Clock::time_point::min() || now - m_lastDrop > std::chrono::seconds(SECONDS_FOR_BURST))
        logWarning("Too many keys at once: some are ignored");
    m_lastDrop = now;
    return false;
}

int startKeyScan() {
    constexpr int PRIORITY = 90;
    const auto keypad = std::make_shared<Keypad>();
    if (!*keypad) {
        logFailure("The keypad cannot be opened");
        return -1;
    }
    CDumper::registerApp("tKeyScan", dump);
    return taskSpawn("tKeyScan", PRIORITY, 0, 0, [keypad] {
        KeyScan scan;
        for (KeypadEvent event; keypad->read(event);)
            scan.handle(event);
        if (!taskStopRequested())
            logFailure("The keypad can no longer be read: the phone takes no keys until it restarts");
        return 0;
    });
}
