// The base class of a manager that several tasks use. It runs one request at a time, in order of arrival.
#pragma once

#include "manager/audio/audio/audioResult.h"
#include "platform/tasks/mutex.h"

class CGenericManager {
public:
    static constexpr uint32_t RESULT_KIND = 2;  // identifies the results of this class (audioResult.h)
    static constexpr AudioResult NOT_INITIALIZED = makeErrorCode(RESULT_KIND, 0, 1);
    static constexpr AudioResult ABNORMAL_RELEASE = makeErrorCode(RESULT_KIND, 0, 2);

    CGenericManager();

    void StartTaskProcessing();  // requests are rejected before this
    // Rejects the waiting requests, and blocks until the current one has finished.
    void StopProcessing();

    // Waits for its turn, calls `work` in the calling task and returns its result. Returns NOT_INITIALIZED without
    // calling `work` if the manager is not running, and ABNORMAL_RELEASE if it was stopped while the request waited.
    // `work` must not make another request or stop the manager, which would deadlock.
    template <typename Work>
    AudioResult request(Work work) {
        if (const AudioResult error = BeginRequest(); audioResultIsError(error))
            return error;
        const AudioResult result = work();
        EndRequest();
        return result;
    }

private:
    AudioResult BeginRequest();
    void EndRequest();

    Mutex m_mutex;
    Condition m_changed;
    bool m_running = false;
    bool m_busy = false;
    uint64_t m_nextTicket = 0;
    uint64_t m_turn = 0;  // the next ticket that may run
};
