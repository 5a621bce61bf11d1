#include "application/53xx/phone/keys/featureWatch.h"

#include <utility>

#include "application/53xx/phone/screen/phoneScreen.h"
#include "application/53xx/phone/states/callProgress.h"
#include "manager/data/setting.h"

FeatureWatch& featureWatch() {
    static FeatureWatch watch;
    return watch;
}

void FeatureWatch::notePress(const CCaFb& button) {
    m_directoryPressed |= button.setUp.feature == FEATURE_DIRECTORY;
    if (button.setUp.feature != FEATURE_ENHANCED_FORWARD)
        return;
    resumeLogging();
    m_forwardingPending = true;
    suspendLogging();
}

void FeatureWatch::noteLamp(const CCaFb& button) {
    if (button.setUp.feature == FEATURE_DIRECTORY)
        m_wakes = m_directoryWasLit = button.lamps.isLit() && !m_directoryWasLit;
}

void FeatureWatch::followFeature(const CCaFb& button) {
    const int call = callModel().selectedCA;
    const bool isOff = button.state() == LampState::idle;
    if (button.setUp.feature == FEATURE_ENHANCED_FORWARD && isOff)
        resumeLogging();
    if (button.setUp.feature != FEATURE_DIRECTORY || !(isOff || button.state() == LampState::active))
        return;
    if (std::exchange(m_directoryPressed, false) && callModel().states.State(call) == CS_ACTIVE) {
        CPhoneScreen::GetInstance().ScrollToCA(call);
        bringForwardFor(call, setting<eDATA_PHNSCRONCALL>() == 1);
    }
}

void FeatureWatch::suspendLogging() {
    CallModel& model = callModel();
    if (!m_forwardingPending || m_suspendedCA != NO_BUTTON || model.states.State(model.selectedCA) != CS_DIALING)
        return;
    m_suspendedCA = model.selectedCA;
    model.buttons[m_suspendedCA].call.digitCollection = false;
}

void FeatureWatch::endCall(int index) {
    if (index == m_suspendedCA)
        resumeLogging();
}

void FeatureWatch::resumeLogging() {
    m_forwardingPending = false;
    if (const int index = std::exchange(m_suspendedCA, NO_BUTTON); index != NO_BUTTON)
        callModel().buttons[index].call.digitCollection = true;
}
