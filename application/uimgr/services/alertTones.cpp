/*
 * Sends tones to TASK_ALERT as messages. Push tones are only counted at first, and each call of
 * playNextPushTone() sends one.
 */
#include "application/uimgr/services/alertTones.h"

#include <algorithm>
#include <atomic>

#include "core/messages/sendToTask.h"
#include "manager/data/setting.h"

namespace {
constexpr int MAX_PUSH_TONES = 3;
std::atomic<int> pushTonesLeft{0};
}  // namespace

void tAlert_send(MessageKind<> tone) {
    sendToTask(TASK_ALERT, tone);
}

void playKeyClick() {
    if (setting<eDATA_OPTCLICKS>() != 0)
        tAlert_send(ALERT_CLICK);
}

void playErrorTone() {
    if (setting<eDATA_OPTERRORTONE>() != 0)
        tAlert_send(ALERT_ERROR_TONE);
}

void tUiDirector::sendPushTone(int count) {
    // Replaces what is left of an earlier push instead of adding to it: 5 becomes 3, and -1
    // becomes 0.
    pushTonesLeft = std::clamp(count, 0, MAX_PUSH_TONES);
}

void tUiDirector::playNextPushTone() {
    if (pushTonesLeft > 0) {
        --pushTonesLeft;
        tAlert_send(ALERT_FEEDBACK);
    }
}
