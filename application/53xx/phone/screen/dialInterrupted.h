// The notice of a phone with one line that a number cannot be dialled just now. It keeps the number for the moment when
// the handset is lifted. For any task.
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

    void setPending(const std::u16string& name, const std::u16string& number);
    void show(Reason reason);
    void close();
    void followHook(bool dials);  // closes it; one that has asked for the handset then dials its number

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
