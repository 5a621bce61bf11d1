// The notice of a phone with one line that a number cannot be dialled just now. It keeps the number for the moment when
// the handset is lifted. For any task.
#pragma once

#include <memory>
#include <string>

#include "platform/tasks/mutex.h"

class CStatusAppScreen;

class CphintrptScreen {
public:
    enum class Reason { handsetNeeded, callInProgress };

    static CphintrptScreen& GetInstance();

    void setPending(const std::u16string& name, const std::u16string& number);
    void show(Reason reason);
    void close();
    bool asksForHandset() const;  // the last one that was shown
    void dialPending();           // once

private:
    CphintrptScreen();

    const std::shared_ptr<CStatusAppScreen> m_screen;
    mutable Mutex m_mutex;
    std::u16string m_name;
    std::u16string m_number;
    bool m_asksForHandset = false;
    bool m_posted = false;
};
