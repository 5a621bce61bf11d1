// Decides when "tBackupRestore" tries again what has failed.
//
// It does so in rounds. The pause between two rounds doubles from 2 to 64 minutes. Meanwhile a server that is away
// is asked every 30 to 50 seconds whether it is back, and if so, the next round begins at once.
#pragma once

#include <chrono>
#include <map>

#include "core/timers/messageTimer.h"
#include "manager/provisioning/http/httpInterface.h"

inline constexpr MessageKind<> TRY_BACKUPS_AGAIN{1003};  // to "tBackupRestore"

class Retries {
public:
    // Call it after each request: notes whether the server is away. A server that asks for a login counts as away, too.
    void recordAnswer(const std::string& url, HttpResult result, int status);
    void retrySoon();  // after a failure: a round begins within two minutes. Does nothing during a round
    // Like retrySoon(), for an answer that counts only when it is repeated. During a round: another one follows soon.
    void confirmSoon();

    bool allServersAnswer() const { return m_unanswered.empty(); }  // no server is known to be away

    // Call it at TRY_BACKUPS_AGAIN. False: it is too early, since a server is still away. The message will come again.
    bool beginRound();
    // Another round follows if something has failed, or if confirmSoon() was called during this one.
    void endRound(bool isAllDone);
    int round() const { return m_round; }  // how many rounds have begun since the start
    // From this time on, beginRound() begins a round even if a server is still away.
    Deadline nextRound() const { return m_nextRound; }

private:
    void startSoon();
    void wait(std::chrono::seconds pause) { m_timer.start(pause, TASK_BACKUPRESTORE, TRY_BACKUPS_AGAIN); }

    struct FailedRequest {
        std::string url;
        bool wantsLogin;  // the server has asked for a login
    };
    static bool isBack(const FailedRequest& last);

    std::map<std::string, FailedRequest> m_unanswered;  // by the origin of the server: its latest failed request
    std::chrono::minutes m_pause{1};
    Deadline m_nextRound = 1min;
    bool m_isInRound = false;
    bool m_mustConfirm = false;  // confirmSoon() was called during this round
    int m_round = 0;
    MessageTimer m_timer;
};
