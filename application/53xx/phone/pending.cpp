// Neutral bodies, until the call manager stands.
#include "application/53xx/phone/callMgr.h"
#include "application/53xx/phone/callModel.h"
#include "application/53xx/phone/keys/buttonPress.h"
#include "application/53xx/phone/states/callEvents.h"

// Lets the phone application link while no calls are managed: queries answer that nothing is
// there, and commands accept their arguments and change nothing. No state lies behind these
// answers, so a command does not alter a later one: after setGreetings(), greetings() is still
// empty. callModel() is the exception, since it hands out one real model that its callers share.
CallSummary CCallMgr::calls() {
    return {};
}
bool CCallMgr::IsCallActive() {
    return {};
}
// The one query here that answers true. It must stay the opposite of IsCallActive(), which returns
// false; with `{}` the two would contradict each other.
bool CCallMgr::NoCallPresent() {
    return true;
}
bool CCallMgr::IsStationLocked() {
    return {};
}
bool CCallMgr::IsPhoneScreenShown() {
    return {};
}
bool CCallMgr::awaitsTemplateText() {
    return {};
}
void CCallMgr::SwLampMsg(ButtonAddress, LampRate, LampKind) {}
void CCallMgr::NativeCS(ButtonAddress, int) {}
void CCallMgr::DcpE3msg(OctetView, bool) {}
void CCallMgr::DcpDisplayControl(uint8_t) {}
void CCallMgr::DcpE0msg(OctetView) {}
void CCallMgr::receiveAgentIdResponse(OctetView) {}
void CCallMgr::SendMissedCallEntry(OctetView) {}
void CCallMgr::SendOfflineMissedCallEntry(OctetView) {}
void CCallMgr::DcpSoftKeyMsg(OctetView, bool) {}
void CCallMgr::DcpTemplateTextMsg(OctetView, bool) {}
void CCallMgr::DcpRemoteAppMsg(OctetView) {}
void CCallMgr::SetBtnLabel(int, uint8_t, OctetView, LabelSource) {}
void CCallMgr::SetFkeuLabel(int, uint8_t, OctetView, LabelSource) {}
void CCallMgr::SetButtonFeature(int, int) {}
void CCallMgr::ProgAltBtnLabel(int, uint8_t, OctetView) {}
void CCallMgr::allowLabelUpload(bool) {}
bool CCallMgr::takeModuleLabelsWanted() {
    return {};
}
void CCallMgr::forbidLabelRestore() {}
// `{}` is std::nullopt here, not an empty LabelEdit, so a caller must test the result before it
// reads the label.
std::optional<LabelEdit> CCallMgr::labelEditOf(int) {
    return {};
}
bool CCallMgr::SaveLabel(const LabelEdit&) {
    return {};
}
void CCallMgr::RestoreFBacp() {}
void CCallMgr::RestoreUserLabels() {}
void CCallMgr::ApplyLabels() {}
void CCallMgr::OverrideCADispMode(bool) {}
void CCallMgr::EnterNativeMode() {}
void CCallMgr::LeaveNativeMode() {}
void CCallMgr::ResetAllCAs() {}
void CCallMgr::RestorePhoneScreen() {}
int CCallMgr::ButtonToCA(ButtonAddress) {
    return {};
}
int CCallMgr::FindButtonByFeature(int) {
    return {};
}
int CCallMgr::ButtonFeature(int) {
    return {};
}
bool CCallMgr::IsConfDisplayLit() {
    return {};
}
void CCallMgr::pressButton(int) {}
void CCallMgr::SetCAContactName(int, const std::u16string&, int) {}
std::vector<Greeting> CCallMgr::greetings() {
    return {};
}
void CCallMgr::setGreetings(std::vector<Greeting>) {}
std::optional<LampRate> lampRateOf(int) {
    return {};
}
void SendDCPbtn(ButtonAddress) {}
void SendDCPbtn(int) {}
void playErrorTone() {}
void CAuserEvent(UserAction, int) {}
void PressCAFB(int) {}
void dropToAnswer(int) {}
void IgnoreAlertingCA(int) {}
ButtonTable::ButtonTable() = default;
int ButtonTable::FindButtonByFeature(int) const {
    return NO_BUTTON;
}
std::u16string CallTimer::text() const {
    return {};
}
int CallStates::PartnerCA(int) const {
    return NO_BUTTON;
}
// The model is created by the first call and lives until the program exits. Creating it is
// thread-safe, but using it is not: this function takes no lock, so a caller that shares the model
// with other tasks must hold a CallLock or CallUpdateLock while it uses the reference.
CallModel& callModel() {
    static CallModel model;
    return model;
}
