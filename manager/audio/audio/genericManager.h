// The base of a manager that several tasks use. It runs one request at a time, in the order of their arrival.
#pragma once

#include "manager/audio/audio/audioResult.h"
#include "platform/tasks/mutex.h"

class CGenericManager {
public:
    static constexpr uint32_t RESULT_KIND = 2;  // marks the results of this class (audioResult.h)
    static constexpr AudioResult NOT_INITIALIZED = makeErrorCode(RESULT_KIND, 0, 1);
    static constexpr AudioResult ABNORMAL_RELEASE = makeErrorCode(RESULT_KIND, 0, 2);

    CGenericManager();

    void StartTaskProcessing();  // before this, requests are refused
    void StopProcessing();       // refuses the requests that wait, and waits for the end of the one that runs

    // Waits for its turn, runs `work` in the calling task and answers its result. `work` has not run if the answer
    // is NOT_INITIALIZED (the manager does not run) or ABNORMAL_RELEASE (it was stopped while the request waited).
    // `work` must not make another request or stop the manager: it would wait for itself.
    template <typename Work>
    AudioResult request(Work work) {
        if (const AudioResult refusal = BeginRequest(); audioResultIsError(refusal))
            return refusal;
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
