#include "manager/ras/ccms/serverStimuli.h"

#include "application/53xx/phone/callLock.h"
#include "application/53xx/phone/callMgr.h"
#include "application/53xx/phone/keys/audioPath.h"
#include "application/uimgr/services/stationLock.h"
#include "application/uimgr/services/uiMgr.h"
#include "core/log/moduleLogger.h"
#include "core/log/rateLimitedLog.h"
#include "core/messages/sendToTask.h"
#include "core/messages/to/audio.h"
#include "core/messages/to/options.h"
#include "core/messages/to/phone.h"
#include "core/messages/waitForQueuedMessages.h"
#include "manager/audio/audio/audioQueries.h"
#include "manager/audio/audio/push/audioPush.h"
#include "manager/data/dataMgr.h"
#include "manager/data/setting.h"
#include "manager/ras/ccms/stimulusText.h"

using namespace ccms;

namespace {

void perform(const Lamp& lamp) {
    if (const std::optional<LampRate> rate = lampRateOf(lamp.code))
        CCallMgr::SwLampMsg({lamp.group, lamp.button}, *rate, lamp.isStatus ? LampKind::status : LampKind::select);
}

void perform(const Ringer& ringer) {
    sendToTask(TASK_PHONE, RING, ringer.kind);
    sendToTask(TASK_OPTIONS, RING, ringer.kind);
}

// Texts for the display are in UTF-8 if and only if they arrive in a long message.
void perform(const DisplayText& text) {
    if (CCallMgr::awaitsTemplateText())
        CCallMgr::DcpTemplateTextMsg(text.octets, text.utf8);
    else
        CCallMgr::DcpE3msg(text.octets, text.inLongMessage);
}

// clang-format off
void perform(const CallState& call)         { CCallMgr::NativeCS({call.group, call.button}, call.state); }
void perform(const DisplayControl& control) { CCallMgr::DcpDisplayControl(control.code); }
void perform(const SoftKeyText& text)       { CCallMgr::DcpSoftKeyMsg(text.octets, text.utf8); }
void perform(const TimeOfDay& time)         { CCallMgr::DcpE0msg(time.octets); }
void perform(const RemoteAppScreen& screen) { CCallMgr::DcpRemoteAppMsg(screen.octets); }
void perform(const AgentId& agent)          { CCallMgr::receiveAgentIdResponse(agent.packedDigits); }
void perform(const MissedCall& call)        { CCallMgr::SendMissedCallEntry(call.octets); }
void perform(const OfflineCall& call)       { CCallMgr::SendOfflineMissedCallEntry(call.octets); }
void perform(const LabelUpload& upload)     { CCallMgr::allowLabelUpload(upload.allowed); }
void perform(const RingPattern& pattern)   { setServerRingPattern(pattern.code); }
// clang-format on

// Returns whether the server may change an option now. If not, sends it the reason.
bool checkProgramming(bool isChecksumValid) {
    const bool offHook = audioIsOffHook();
    if (offHook || !isChecksumValid)
        ccms_send_program_status(offHook ? ProgramStatus::offHook : ProgramStatus::wrongCheckOctet);
    return !offHook && isChecksumValid;
}

void perform(const ProgramFlags& request) {
    if (!checkProgramming(request.isChecksumValid))
        return;
    setSetting<eDATA_PROGRAMFLAGS>(request.flags);
    ccms_send_program_status(ProgramStatus::done);
}

void perform(const GenericOptions& request) {
    if (!checkProgramming(request.isChecksumValid))
        return;
    const bool enabled = CDataMgr::getInstance()->updateGenericOptions(request.bits, request.mask);
    sendToTask(TASK_OPTIONS, OPTION_BITS_CHANGED);
    ccms_send_program_status(enabled ? ProgramStatus::done : ProgramStatus::notEnabled);
}

void perform(const ServerLabel& label) {
    switch (label.kind) {
        case ServerLabel::Kind::phone:
            return CCallMgr::SetBtnLabel(label.index, label.flags, label.text, CCallMgr::LabelSource::stimulus);
        case ServerLabel::Kind::module:
            return CCallMgr::SetFkeuLabel(label.index, label.flags, label.text, CCallMgr::LabelSource::stimulus);
        case ServerLabel::Kind::alternate:
            return CCallMgr::ProgAltBtnLabel(label.index, label.flags, label.text);
    }
}

void goOffHook() {
    if (!CUIMgr::getInstance()->hookBelongsToCalls)
        return;
    if (CAudioPush::hasBegun())
        CAudioPush::hookToAudio();
    else
        ccms_audio_offhook();
}

// Waits until "tAudio" has taken the phone on or off hook, since the server's next stimuli depend on that.
void awaitHook() {
    constexpr auto AUDIO_TIMEOUT = 5s;
    waitForQueuedMessages(TASK_AUDIO, AUDIO_TIMEOUT);
}

bool isAboutCalls(const Stimulus& stimulus) {
    return std::holds_alternative<Lamp>(stimulus) || std::holds_alternative<CallState>(stimulus) ||
           std::holds_alternative<DisplayText>(stimulus) || std::holds_alternative<DisplayControl>(stimulus) ||
           std::holds_alternative<Ringer>(stimulus);
}

}  // namespace

// Applies consecutive stimuli about calls as one update of the call manager. So no key or timer is handled between
// related lamps, and the screen never shows a partial update.
void ServerStimuli::executeFrame(OctetView octets) {
    const Frame frame = ParseFrame(octets);
    LMM_Log(LMM_RAS_ID, LMM_PRIO_WIRE, "server: %.900s", describe(frame).c_str());
    std::optional<CallUpdateLock> update;
    for (const Stimulus& stimulus : frame.stimuli) {
        if (!isAboutCalls(stimulus))
            update.reset();
        else if (!update)
            update.emplace();
        std::visit([this](const auto& content) { execute(content); }, stimulus);
    }
    if (frame.error) {
        static RateLimitedLog log;
        log.warn("A frame of the call server has %s", frame.error);
    }
}

template <typename Stimulus>
void ServerStimuli::execute(const Stimulus& stimulus) {
    perform(stimulus);
}

void ServerStimuli::execute(const LabelElement& element) {
    const auto [label, reply] = m_labels.handle(element);
    if (label)
        perform(*label);
    if (reply)
        ccms_send_program_status(*reply);
}

void ServerStimuli::execute(Command command) {
    switch (command) {
        case Command::speakerOff:
            sendToTask(TASK_AUDIO, DISCONNECT);
            awaitHook();
            break;
        case Command::speakerOn:
            goOffHook();
            awaitHook();
            break;
        case Command::reportHook:
            ccms_send_hook(audioIsOffHook() && !CAudioPush::isPushActive(), HookReport::answer);
            break;
        case Command::reportTerminalType:
            ccms_send_terminal_type();
            break;
        case Command::mute:
            sendToTask(TASK_AUDIO, MUTE_BY_SERVER);
            break;
        case Command::localTonesOn:
        case Command::localTonesOff:
            m_userStimuli.setLocalTones(command == Command::localTonesOn);
            break;
        case Command::lockStation:
        case Command::unlockStation:
            lockStation(command == Command::lockStation);
            break;
        case Command::enableProgramming:
            setSetting<eDATA_ENABLEPROGRAMMING>(1);
            break;
    }
}
