/*
 * Guards the call model with one recursive mutex, and delays output until a change is complete.
 * The first CallLock also initialises labels, screen and lamps while it holds the mutex. Nested
 * CallUpdateLocks only change `updateDepth`; the outermost one publishes, redraws and refreshes
 * the lamps before its base class unlocks.
 */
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

constexpr auto DEADLOCK_TIMEOUT = 20s;

RecursiveMutex& Dsem() {
    static NeverDestroyed<RecursiveMutex> lock;
    return *lock;
}

int updateDepth = 0;  // the number of nested CallUpdateLocks

// Called by the first task that takes the lock, since registration may need it before "tPhone" does.
void Init() {
    static bool done = false;
    // Set before the work starts, so that a CallLock taken during initialisation does not enter it
    // again.
    if (std::exchange(done, true))
        return;
    labelStore();
    CPhoneScreen::GetInstance().Init();
    phoneLeds().Init();
}

}  // namespace

CallLock::CallLock() {
    while (Dsem().lockUntil(DEADLOCK_TIMEOUT) != 0)
        logFailure("Deadlock: Dsem is blocked");
    Init();
}

CallLock::~CallLock() {
    Dsem().unlock();
}

CallUpdateLock::CallUpdateLock() {
    ++updateDepth;
}

CallUpdateLock::~CallUpdateLock() {
    // The depth stays 1 during these updates, so a CallUpdateLock taken within them does not start
    // another round.
    if (updateDepth == 1) {
        callNotifier().publish();
        CPhoneScreen::GetInstance().redraw();
        phoneLeds().RefreshLeds();
    }
    --updateDepth;
}
