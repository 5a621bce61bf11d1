// Schedules the retries of "tBackupRestore", in rounds that repeat everything that has failed.
//
// The pause between two rounds doubles from 2 to 64 minutes. In between, the phone polls an unavailable server every 30
// to 50 seconds, and starts the next round as soon as the server is available again.
#pragma once

#include <chrono>
#include <map>

#include "core/timers/messageTimer.h"
#include "manager/provisioning/http/httpInterface.h"

inline constexpr MessageKind<> TRY_BACKUPS_AGAIN{1003};  // to "tBackupRestore"

class Retries {
public:
    // Call after each request: records whether the server is available. A server that requires a login is treated as
    // unavailable.
    void recordResponse(const std::string& url, HttpResult result, int status);
    // Call after a failure: a round begins within two minutes. Does nothing during a round.
    void retrySoon();
    // Like retrySoon(), for a response that must be confirmed by a repetition. During a round, it schedules another
    // one.
    void confirmSoon();

    bool allServersAvailable() const { return m_unavailableServers.empty(); }  // no server is known to be unavailable

    // Call for TRY_BACKUPS_AGAIN. Returns false if it is too early, since a server is still unavailable. The message is
    // then sent again later.
    bool beginRound();
    // Schedules another round if `isAllDone` is false or confirmSoon() was called during this round.
    void endRound(bool isAllDone);
    int round() const { return m_round; }  // the number of rounds since startup
    // From this time on, beginRound() begins a round even if a server is still unavailable.
    Deadline nextRound() const { return m_nextRound; }

private:
    void startSoon();
    void startTimer(std::chrono::seconds pause) { m_timer.start(pause, TASK_BACKUPRESTORE, TRY_BACKUPS_AGAIN); }

    struct FailedRequest {
        std::string url;
        bool requiresLogin;  // the server has required a login
    };
    static bool isAvailableAgain(const FailedRequest& last);

    std::map<std::string, FailedRequest> m_unavailableServers;  // the latest failed request, by the server's origin
    std::chrono::minutes m_pause{1};
    Deadline m_nextRound = 1min;
    bool m_isInRound = false;
    bool m_mustConfirm = false;  // confirmSoon() was called during this round
    int m_round = 0;
    MessageTimer m_timer;
};
