// A notice of the phone that has only one call appearance: a number cannot be dialled just now, and why. If the user
// must lift the handset first, the notice keeps the number and dials it then. For any task.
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

    void setPending(const std::u16string& name,
                    const std::u16string& number);  // for `handsetNeeded`: call it before show()
    void show(Reason reason);                       // for 20 seconds, or until "Cancel" is pressed
    void close();
    // The user has lifted or replaced the handset: closes the notice. `dials`: the handset was lifted, and no call
    // rings. Then the kept number is dialled, if the notice is still shown and has asked for the handset.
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
