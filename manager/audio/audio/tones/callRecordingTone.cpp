/*
 * Counts the seconds of an active call and requests a tone whenever the set interval has passed.
 * Messages or the stream's state switch the counting on and off, depending on the call server;
 * setMode() changes only the atomic flag.
 */
#include "manager/audio/audio/tones/callRecordingTone.h"

#include "core/messages/to/audio.h"
#include "manager/audio/audio/audioDelegates.h"
#include "manager/audio/audio/audioQueries.h"
#include "manager/audio/audioAdaptor.h"
#include "manager/data/setting.h"

CCallRecordingTone& CCallRecordingTone::getInstance() {
    static CCallRecordingTone instance;
    return instance;
}

void CCallRecordingTone::setMode(bool on) {
    m_enabled = on || setting<eDATA_RECORDINGTONE>() != 0;
}

void CCallRecordingTone::init() {
    setMode(false);
    setActive(false);
}

bool CCallRecordingTone::handle(const TaskMessage& message) {
    if (message.is(TALK_BEGAN))
        setActive(true);
    else if (message.is(TALK_ENDED))
        setActive(false);
    else if (message.is(CALL_SECOND))
        countSecond();
    else
        return false;
    return true;
}

void CCallRecordingTone::onStream(bool runs) {
    if (audioServesSmallOffice())
        setActive(runs);
}

void CCallRecordingTone::setActive(bool active) {
    // Only a real change restarts the count, so a repeated TALK_BEGAN does not delay the tone.
    if (std::exchange(m_active, active) != active)
        m_seconds = 0;
}

void CCallRecordingTone::countSecond() {
    // Seconds count only while enabled and active. An interval of 15 is reached on the 15th.
    if (!m_enabled || !m_active || ++m_seconds < setting<eDATA_RECORDINGTONE_INTERVAL>())
        return;
    // Restarts even if no tone follows, so the next attempt comes a full interval later.
    m_seconds = 0;
    if (audioServesSmallOffice() ? audioIsStarted() : callsForAudio->isCallRecordable())
        audioAdaptor().PlayOnCallTone(OnCallTone::recording);
}
