// A notice of the phone with one line: a number cannot be dialled just now, and why. If the user must lift the handset
// first, the notice keeps the number and dials it then. For any task.
#pragma once

#include <memory>
#include <string>

#include "platform/tasks/mutex.h"
#include "platform/tasks/taskLib.h"

class CStatusAppScreen;

class CphintrptScreen {
public:
    enum class Reason { handsetNeeded, callInProgress };

    static CphintrptScreen& GetInstance();

    void setPending(const std::u16string& name, const std::u16string& number);  // the number to keep, and whose it is
    void show(Reason reason);                                                   // for 20 seconds
    void close();
    // The user has moved the handset: closes the notice. `dials`: the handset was lifted, and answers no call. Then the
    // number is dialled, if the notice has asked for the handset.
    void followHook(bool dials);

private:
    CphintrptScreen();
    void dialPending();

    const std::shared_ptr<CStatusAppScreen> m_screen;
    RecursiveMutex m_mutex;
    std::u16string m_name;
    std::u16string m_number;
    bool m_asksForHandset = false;
    Deadline m_shownUntil = NO_WAIT;
};
