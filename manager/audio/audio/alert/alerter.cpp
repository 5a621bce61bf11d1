#include "manager/audio/audio/alert/alerter.h"

#include <mutex>

#include "application/uimgr/services/uiMgr.h"
#include "core/messages/sendToTask.h"
#include "core/messages/to/audio.h"
#include "manager/audio/audio/alert/alertTask.h"
#include "manager/audio/audio/audioQueries.h"
#include "manager/audio/audio/push/audioPush.h"
#include "manager/audio/audio/push/pushStatus.h"
#include "manager/data/setting.h"
#include "platform/board/board.h"
#include "platform/console/console.h"
#include "platform/lifetime/neverDestroyed.h"
#include "platform/tasks/mutex.h"

namespace {

constexpr int PATTERNS = 8;

// Messages are sent with the mutex locked, so that they arrive in the order of the decisions.
struct Requests {
    Mutex mutex;
    RingKind pending = RingKind::stop;
    bool previewRuns = false;
};

Requests& requests() {
    static NeverDestroyed<Requests> instance;
    return *instance;
}

bool mayRing() {
    return CUIMgr::getInstance()->hookBelongsToCalls && !pushStatus.hasAudio();
}

RingRequest ownRing(RingKind kind, bool once) {
    return {kind, once, setting<eDATA_PERSONALWAV>(), setting<eDATA_PERSONALRING>() % PATTERNS};
}

void ring(RingKind kind, bool once) {
    requests().previewRuns = false;
    requests().pending = once ? RingKind::stop : kind;
    if (mayRing())
        sendToTask(TASK_ALERT, START_RING, ownRing(kind, once));
    else if (!once && pushStatus.hasAudio())
        sendToTask(TASK_AUDIO, CALL_RINGS_DURING_PUSH);
}

void preview(const RingRequest& request) {
    const std::lock_guard lock(requests().mutex);
    if (requests().pending == RingKind::stop && CUIMgr::getInstance()->hookBelongsToCalls)
        requests().previewRuns = sendToTask(TASK_ALERT, START_RING, request);
}

// Reports the position of the handset, which may have changed while the hook switch did not belong to the calls.
void reportHandsetPosition() {
    if (pushStatus.hasAudio())
        return;
    if (Hook_GetState() == HOOK_OFF)
        sendToTask(TASK_AUDIO, HANDSET_LIFTED);
    else if (audioIsHandsetOn())
        sendToTask(TASK_AUDIO, HANDSET_REPLACED);
}

}  // namespace

void alerterRingKind(RingKind kind) {
    if (kind == RingKind::stop)
        return alerterStopRequest();
    const std::lock_guard lock(requests().mutex);
    switch (kind) {
        case RingKind::manualSignal:
        case RingKind::ping:
            return ring(kind, true);
        case RingKind::intercom:
        case RingKind::inside:
        case RingKind::outside:
        case RingKind::priority:
            return ring(kind, false);
        default:
            printLine("Distinctive Ring -> Invalid Ring Rate");
    }
}

void alerterStopRequest() {
    const std::lock_guard lock(requests().mutex);
    requests().pending = RingKind::stop;
    if (!requests().previewRuns)
        sendToTask(TASK_ALERT, STOP_RING);
}

void alerterSetFlag() {
    const std::lock_guard lock(requests().mutex);
    requests().pending = RingKind::stop;
    requests().previewRuns = false;
    sendToTask(TASK_ALERT, STOP_RING);
}

bool alerterGetFlag() {
    const std::lock_guard lock(requests().mutex);
    return requests().pending != RingKind::stop;
}

void alerterHookChange(bool hookLeavesCalls) {
    const std::lock_guard lock(requests().mutex);
    if (hookLeavesCalls) {
        requests().previewRuns = false;
        sendToTask(TASK_ALERT, STOP_RING);
        return;
    }
    if (requests().pending != RingKind::stop)
        ring(requests().pending, false);
    reportHandsetPosition();
}

void alerterDistinctiveRing(int ringTone) {
    preview({RingKind::inside, true, ringTone, std::max(ringTone - 1, 0) % PATTERNS});
}

void alerterFixedPhone() {
    if (alerterGetRingVolume() > 0)
        preview(ownRing(RingKind::inside, true));
}
