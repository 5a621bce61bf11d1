// A notice on phones with a single call appearance: says why a number cannot be dialled now. If the user must lift the
// handset first, the notice stores the number and dials it then. Thread-safe.
#pragma once

#include <memory>
#include <string>

#include "platform/lifetime/neverDestroyed.h"
#include "platform/tasks/mutex.h"
#include "platform/tasks/taskLib.h"

class CStatusAppScreen;

class CphintrptScreen {
public:
    enum class Reason { handsetNeeded, callInProgress };

    static CphintrptScreen& GetInstance();

    // Stores the number to dial when the handset is lifted. Call before show(Reason::handsetNeeded).
    void setPending(const std::u16string& name, const std::u16string& number);
    void show(Reason reason);  // for 20 seconds, or until "Cancel" is pressed
    void close();
    // Call when the user has lifted or replaced the handset: closes the notice. `dials`: the handset was lifted and no
    // call is ringing. Then a notice that was asking for the handset dials its number.
    void onHookChanged(bool dials);

private:
    friend class NeverDestroyed<CphintrptScreen>;
    CphintrptScreen();
    void dialPending();

    const std::shared_ptr<CStatusAppScreen> m_screen;
    RecursiveMutex m_mutex;
    std::u16string m_name;
    std::u16string m_number;
    bool m_asksForHandset = false;
    Deadline m_shownUntil = NO_WAIT;
};
