/*
 * Gives other code access to the call model and its helpers under the lock "Dsem". The methods
 * with a lock hold it until they return, and pass the work on to the object concerned. A
 * CallUpdateLock is used where screen, lamps and notifications have to follow the change; a plain
 * CallLock brings no such update. As the lock is recursive, a caller can hold a CallUpdateLock
 * around several calls and gets a single update at the end.
 */
#include "application/53xx/phone/callMgr.h"

#include "application/53xx/phone/agent/agentController.h"
#include "application/53xx/phone/callLock.h"
#include "application/53xx/phone/callLog/callEntries.h"
#include "application/53xx/phone/callLog/serverEntries.h"
#include "application/53xx/phone/callNotifier.h"
#include "application/53xx/phone/display/serverClock.h"
#include "application/53xx/phone/display/serverDisplay.h"
#include "application/53xx/phone/keys/buttonPress.h"
#include "application/53xx/phone/labels/labelStore.h"
#include "application/53xx/phone/labels/serverLabels.h"
#include "application/53xx/phone/labels/shownLabels.h"
#include "application/53xx/phone/labels/userLabels.h"
#include "application/53xx/phone/remoteApp/remoteAppDecoder.h"
#include "application/53xx/phone/screen/phoneScreen.h"
#include "application/53xx/phone/session.h"
#include "application/53xx/phone/states/lampStimuli.h"
#include "core/log/eventLog.h"
#include "core/messages/sendToTask.h"
#include "manager/audio/audio/alert/alerter.h"
#include "manager/audio/audio/audioQueries.h"
#include "manager/data/setting.h"
#include "manager/graphics/display/displayState.h"

CallSummary CCallMgr::calls() {
    return CallNotifier::summary();
}

// A small-office server does not report the state of calls: the phone is in a call while audio is running.
bool CCallMgr::isOffHookInCall() {
    return audioIsOffHook() && (isZpxMode ? audioIsStarted() : calls().connected);
}

bool CCallMgr::IsStationLocked() {
    return CPhoneScreen::GetInstance().IsStationLocked();
}

bool CCallMgr::awaitsTemplateText() {
    return !LockedRemoteAppData()->textComplete;
}

// --- Stimuli ---

void CCallMgr::SwLampMsg(ButtonAddress lamp, LampRate rate, LampKind kind) {
    CallUpdateLock lock;
    handleLamp(lamp, rate, kind);
}

void CCallMgr::NativeCS(ButtonAddress button, int code) {
    CallUpdateLock lock;
    handleNativeCallState(button, code);
}

void CCallMgr::DcpE3msg(OctetView text, bool utf8) {
    CallUpdateLock lock;
    serverDisplay().DcpE3msg(text, utf8);
}

void CCallMgr::DcpDisplayControl(uint8_t code) {
    CallUpdateLock lock;
    serverDisplay().DcpDisplayControl(code);
}

void CCallMgr::DcpE0msg(OctetView timeOfDay) {
    // With the plain lock, the message does not by itself cause a redraw or refresh the lamps.
    CallLock lock;
    serverClock().DcpE0msg(timeOfDay);
}

void CCallMgr::receiveAgentIdResponse(OctetView packedDigits) {
    CallUpdateLock lock;
    agentController().id.receiveAgentIdResponse(packedDigits);
}

void CCallMgr::SendMissedCallEntry(OctetView record) {
    if (setting<eDATA_LOGUNSEEN>() != 1)
        return;
    auto entry = readMissedCall(record);
    if (!entry)
        return logNotice("SendMissedCallEntry(): Error: corrupted CallLog message");
    // The record has no time of its own, so the entry gets the time at which it arrived.
    entry->time = serverClock().now();
    // The name of a matching contact takes precedence. Without one, value_or() keeps the name from
    // the record.
    if (setting<eDATA_ABKNAME>() == 1)
        entry->name = getContactName(entry->number).value_or(entry->name);
    sendToTask(TASK_CALLLOG, CALL_LOG_ENTRY, *entry);
}

// Handles answered calls as well as missed ones, as readOfflineCall() sets the kind. Unlike in
// SendMissedCallEntry(), the time comes from the record, and no contact is looked up.
void CCallMgr::SendOfflineMissedCallEntry(OctetView record) {
    if (setting<eDATA_CALL_LOG_JOURNAL>() != 1)
        return;
    if (const auto entry = readOfflineCall(record, serverClock().format()))
        sendToTask(TASK_CALLLOG, OFFLINE_CALL_LOG_ENTRY, *entry);
    else
        logNotice("SendOfflineMissedCallEntry(): Error: corrupted CallLog message");
}

void CCallMgr::DcpSoftKeyMsg(OctetView command, bool utf8) {
    CallUpdateLock lock;
    remoteAppDecoder().DcpSoftKeyMsg(command, utf8);
}

void CCallMgr::DcpTemplateTextMsg(OctetView text, bool utf8) {
    CallLock lock;
    remoteAppDecoder().DcpTemplateTextMsg(text, utf8);
}

void CCallMgr::DcpRemoteAppMsg(OctetView form) {
    CallLock lock;
    remoteAppDecoder().DcpRemoteAppMsg(form);
}

// --- Labels and types ---

void CCallMgr::SetBtnLabel(int index, uint8_t flags, OctetView text, LabelSource source) {
    CallUpdateLock lock;
    serverLabels().SetBtnLabel(index, flags, text, source);
}

void CCallMgr::SetFkeuLabel(int position, uint8_t flags, OctetView text, LabelSource source) {
    CallUpdateLock lock;
    serverLabels().SetFkeuLabel(position, flags, text, source);
}

void CCallMgr::SetButtonFeature(int index, int code) {
    CallUpdateLock lock;
    serverLabels().SetButtonFeature(index, code);
}

void CCallMgr::ProgAltBtnLabel(int number, uint8_t flags, OctetView text) {
    CallUpdateLock lock;
    userLabels().ProgAltBtnLabel(number, flags, text);
}

// The flag is written under the lock, but its change alone causes no redraw or notification.
void CCallMgr::allowLabelUpload(bool allowed) {
    CallLock lock;
    userLabels().uploadAllowed = allowed;
}

bool CCallMgr::takeModuleLabelRequest() {
    CallLock lock;
    return labelStore().takeModuleLabelRequest();
}

void CCallMgr::forbidLabelRestore() {
    CallLock lock;
    userLabels().restoreAllowed = false;
}

// The lock is released on return, so the labels may have changed by the time SaveLabel() receives
// the edit.
std::optional<LabelEdit> CCallMgr::labelEditOf(int index) {
    CallLock lock;
    return userLabels().labelEditOf(index);
}

bool CCallMgr::SaveLabel(const LabelEdit& edit) {
    CallUpdateLock lock;
    return userLabels().SaveLabel(edit);
}

void CCallMgr::RestoreFBacp() {
    CallUpdateLock lock;
    userLabels().RestoreFBacp();
}

void CCallMgr::RestoreUserLabels() {
    CallUpdateLock lock;
    userLabels().RestoreUserLabels();
}

void CCallMgr::ApplyLabels() {
    CallUpdateLock lock;
    updateLabels();
}

void CCallMgr::setSmallOfficeMode(bool on) {
    CallUpdateLock lock;
    // Set before updateLabels() and under the same lock, so that another task holding the lock
    // sees mode and labels change together.
    isZpxMode = on;
    updateLabels();
}

// --- Registration ---

void CCallMgr::updateServerFeatures() {
    CallUpdateLock lock;
    callModel().states.SetNativeMode(callServerDelegate->sendsCallStates());
}

void CCallMgr::EnterNativeMode() {
    CallUpdateLock lock;
    setNativeMode(true);
}

void CCallMgr::LeaveNativeMode() {
    CallUpdateLock lock;
    setNativeMode(false);
}

// The server that would end the calls may be down.
void CCallMgr::ResetAllCAs() {
    CallUpdateLock lock;
    // The entries are sent while records and timers still have their data, so this loop must stay
    // ahead of discardCalls(). Buttons whose timer is not running send nothing.
    for (CCaFb& button : callModel().buttons.all())
        logEndedCall(button);
    ::discardCalls();
}

// Has the same effect as if the server ended the calls.
void CCallMgr::endWaitingCalls() {
    CallUpdateLock lock;
    // Acts only if the user is in a call while another one rings. A phone that merely rings is
    // left alone.
    if (!isOffHookInCall() || !callModel().anyCall(LampState::alerting))
        return;
    alerterStopRequest();
    for (const CCaFb& button : callModel().buttons.phoneAndModules())
        if (button.isCallAppearance() && button.lamps.lastingState() == LampState::alerting)
            handleNativeCallState(addressOf(button.index), NATIVE_IDLE);
}

// Sends no log entries itself, unlike ResetAllCAs(). The "::" in the body selects the free
// function; without it, the method would call itself endlessly.
void CCallMgr::discardCalls() {
    CallUpdateLock lock;
    ::discardCalls();
}

void CCallMgr::RestorePhoneScreen() {
    // The redraw comes from the release of this lock. The body only sets the top line and passes
    // date and time on to the call log.
    CallUpdateLock lock;
    showUserInTopLine();
    serverClock().SendDateTimeToCallLog();
}

void CCallMgr::resetAgent() {
    CallUpdateLock lock;
    // Without a logged-in agent, the buttons keep their lamps and logOff() is not called.
    if (!callModel().agent.loggedIn)
        return;
    // Only buttons with the features 52, 91, 92 and 93 are reset. Reset() clears their lamps and
    // call data but keeps their labels, so they remain assigned.
    for (CCaFb& button : callModel().buttons.all())
        if (isWorkMode(button.config.feature))
            button.Reset();
    agentController().logOff();
}

void CCallMgr::clearSmallOfficeButtons() {
    CallUpdateLock lock;
    // Clears only the lamps, and leaves call data and timers as they are, unlike Reset().
    for (CCaFb& button : callModel().buttons.all())
        button.lamps = {};
    // Only positions on modules get an empty label. With two modules, `position` runs from 0 to 2
    // * BUTTONS_PER_MODULE - 1, and without modules the loop does nothing.
    for (int position = 0; position < callModel().buttons.modules * BUTTONS_PER_MODULE; ++position)
        serverLabels().SetFkeuLabel(position, 0, {}, LabelSource::stimulus);
}

// --- Buttons ---

int CCallMgr::FindButtonByFeature(int code) {
    // The lock ends with the method. A caller who goes on to use the index needs an outer lock if
    // the button must still have this feature by then.
    CallLock lock;
    return callModel().buttons.FindButtonByFeature(code);
}

void CCallMgr::pressButton(int index) {
    CallUpdateLock lock;
    PressCAFB(index);
}

// --- Others ---

void CCallMgr::SetCAContactName(int index, const std::u16string& name, int contact) {
    CallUpdateLock lock;
    // NATIVE_BUTTON is the highest index accepted. Others are ignored, so they never reach the
    // array of buttons.
    if (index >= 0 && index <= NATIVE_BUTTON)
        serverDisplay().applyContact(callModel().buttons[index], contact, name);
}

std::u16string CCallMgr::callTimerText() {
    CallLock lock;
    const int call = callModel().currentCA;
    // NO_BUTTON has to be ruled out before the access. The text is also empty while the timer
    // stands at zero, and it is returned by value, so it can be used after the lock is released.
    return call == NO_BUTTON ? u"" : callModel().buttons[call].callTimer.text();
}

void CCallMgr::setGreetings(std::vector<Greeting> greetings) {
    CallUpdateLock lock;
    // Replaces the whole list under the lock, so a reader that holds the lock sees either the old
    // greetings or the new ones.
    callModel().agent.greetings = std::move(greetings);
}
