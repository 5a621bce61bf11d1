// When "tBackupRestore" tries again what a server could neither take nor give.
//
// That happens ever less, as long as it fails. But one that is away is asked all the time whether it is back, which
// costs it next to nothing, and within a minute of that everything is tried.
#pragma once

#include <chrono>
#include <map>

#include "core/timers/messageTimer.h"
#include "manager/provisioning/http/httpInterface.h"

inline constexpr MessageKind<> TRY_BACKUPS_AGAIN{1003};  // to "tBackupRestore"

class Retries {
public:
    void note(const std::string& url, HttpResult result, int status);  // of each request
    void soon();                                                       // something has failed

    bool areAllThere() const { return m_unanswered.empty(); }

    bool begin();  // at TRY_BACKUPS_AGAIN. False: the servers are still away
    void end(bool isAllDone);
    int round() const { return m_round; }  // half a minute at least lies between two of them

private:
    void wait(std::chrono::seconds pause) { m_timer.start(pause, TASK_BACKUPRESTORE, TRY_BACKUPS_AGAIN); }

    struct Refusal {
        std::string url;
        bool wantsLogin;
    };
    static bool isBack(const Refusal& last);

    std::map<std::string, Refusal> m_unanswered;  // the last one of each server that is away
    std::chrono::minutes m_pause{1};
    Deadline m_nextTry = 1min;  // whether they are back or not
    bool m_isTrying = false;
    int m_round = 0;
    MessageTimer m_timer;
};
