#include "application/53xx/phone/callLock.h"

#include <utility>

#include "application/53xx/phone/callNotifier.h"
#include "application/53xx/phone/labels/labelStore.h"
#include "application/53xx/phone/lamps/phoneLeds.h"
#include "application/53xx/phone/screen/phoneScreen.h"
#include "core/log/eventLog.h"
#include "platform/lifetime/neverDestroyed.h"
#include "platform/tasks/mutex.h"

namespace {

constexpr auto LONGER_THAN_ANY_HOLDER_NEEDS = 20s;

RecursiveMutex& Dsem() {
    static NeverDestroyed<RecursiveMutex> lock;
    return *lock;
}

int changesUnderWay = 0;

// The first task that takes the lock does this: registration may come before "tPhone".
void Init() {
    static bool done = false;
    if (std::exchange(done, true))
        return;
    labelStore();
    CPhoneScreen::GetInstance().Init();
    phoneLeds().Init();
}

}  // namespace

CallLock::CallLock() {
    while (Dsem().lockUntil(LONGER_THAN_ANY_HOLDER_NEEDS) != 0)
        logFailure("Deadlock: Dsem is blocked");
    Init();
}

CallLock::~CallLock() {
    Dsem().unlock();
}

CallUpdateLock::CallUpdateLock() {
    ++changesUnderWay;
}

CallUpdateLock::~CallUpdateLock() {
    if (changesUnderWay == 1) {
        callNotifier().publish();
        CPhoneScreen::GetInstance().redraw();
        phoneLeds().RefreshLeds();
    }
    --changesUnderWay;
}
