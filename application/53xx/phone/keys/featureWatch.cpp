/*
 * Tracks two features across button presses and state changes. For call forwarding, a press sets a
 * pending flag, and the appearance that is then found dialling stops collecting digits until the
 * call ends, the feature turns off or the button is pressed again. For the directory, a press is
 * remembered until the feature's state settles.
 */
#include "application/53xx/phone/keys/featureWatch.h"

#include <utility>

#include "application/53xx/phone/screen/phoneScreen.h"
#include "application/53xx/phone/states/callProgress.h"
#include "manager/data/setting.h"

FeatureWatch& featureWatch() {
    static FeatureWatch watch;
    return watch;
}

void FeatureWatch::onPress(const CCaFb& button) {
    m_directoryPressed |= button.config.feature == FEATURE_DIRECTORY;
    if (button.config.feature != FEATURE_ENHANCED_FORWARD)
        return;
    // Must come first: it releases an appearance from an earlier attempt, but also clears the
    // pending flag that is set next.
    recordDigitsAgain();
    m_forwardingPending = true;
    stopRecordingDigits();
}

void FeatureWatch::onLampChanged(const CCaFb& button) {
    if (button.config.feature == FEATURE_DIRECTORY)
        m_wakes = m_directoryWasLit = button.lamps.isLit() && !m_directoryWasLit;
}

void FeatureWatch::onStateChanged(const CCaFb& button) {
    const int call = callModel().currentCA;
    const bool isOff = button.state() == LampState::idle;
    if (button.config.feature == FEATURE_ENHANCED_FORWARD && isOff)
        recordDigitsAgain();
    if (button.config.feature != FEATURE_DIRECTORY || !(isOff || button.state() == LampState::active))
        return;
    // The exchange is evaluated first, so the press is used up even if there is no active call to
    // scroll to.
    if (std::exchange(m_directoryPressed, false) && callModel().states.State(call) == CS_ACTIVE) {
        CPhoneScreen::GetInstance().ScrollToCA(call);
        bringHomeViewToFront(call, setting<eDATA_PHNSCRONCALL>() == 1);
    }
}

void FeatureWatch::stopRecordingDigits() {
    CallModel& model = callModel();
    // Binds at most one appearance per press. If none is dialling yet, the pending flag remains
    // set for a later call.
    if (!m_forwardingPending || m_callForFeature != NO_BUTTON || model.states.State(model.currentCA) != CS_DIALING)
        return;
    m_callForFeature = model.currentCA;
    model.buttons[m_callForFeature].call.collectsDigits = false;
}

void FeatureWatch::onCallEnd(int index) {
    if (index == m_callForFeature)
        recordDigitsAgain();
}

void FeatureWatch::recordDigitsAgain() {
    m_forwardingPending = false;
    if (const int index = std::exchange(m_callForFeature, NO_BUTTON); index != NO_BUTTON)
        callModel().buttons[index].call.collectsDigits = true;
}
