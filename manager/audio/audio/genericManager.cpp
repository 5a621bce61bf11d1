/*
 * Puts requests from several tasks in order with numbered tickets. BeginRequest draws a ticket and
 * waits until m_turn reaches it and no request is busy; EndRequest wakes the waiting tasks.
 */
#include "manager/audio/audio/genericManager.h"

#include <mutex>

namespace {
constexpr const char* TEXTS[] = {"Generic Manager Error.", "Generic Manager Error: Not Initialized.",
                                 "Generic Manager Error: Abnormal Release."};
}

CGenericManager::CGenericManager() {
    genmgrRegisterModule(RESULT_KIND, 0, TEXTS);
}

void CGenericManager::StartTaskProcessing() {
    const std::lock_guard lock(m_mutex);
    m_running = true;
}

void CGenericManager::StopProcessing() {
    const std::lock_guard lock(m_mutex);
    m_running = false;
    // Moves the turn past the tickets already drawn. If ticket 3 is running and 4 waits, m_turn
    // goes from 4 to 5, and 4 < 5 makes that request return ABNORMAL_RELEASE.
    m_turn = m_nextTicket;
    m_changed.notifyAll();
    while (m_busy)
        m_changed.wait(m_mutex, Deadline::never());
}

AudioResult CGenericManager::BeginRequest() {
    const std::lock_guard lock(m_mutex);
    if (!m_running)
        return NOT_INITIALIZED;
    const uint64_t ticket = m_nextTicket++;
    while (ticket > m_turn || (ticket == m_turn && m_busy))
        m_changed.wait(m_mutex, Deadline::never());
    if (ticket < m_turn)
        return ABNORMAL_RELEASE;
    m_busy = true;
    ++m_turn;
    return AUDIO_SUCCESS;
}

void CGenericManager::EndRequest() {
    const std::lock_guard lock(m_mutex);
    m_busy = false;
    m_changed.notifyAll();
}
