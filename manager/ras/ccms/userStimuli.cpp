#include "manager/ras/ccms/userStimuli.h"

#include "application/53xx/phone/buttons/featureCodes.h"
#include "application/53xx/phone/callMgr.h"
#include "application/53xx/phone/keys/audioPath.h"
#include "application/uimgr/services/language/multiLingual.h"
#include "core/messages/sendToTask.h"
#include "core/messages/to/alert.h"
#include "core/messages/to/application.h"
#include "core/messages/to/audio.h"
#include "core/messages/to/topLine.h"
#include "core/product/modelType.h"
#include "core/text/widenedText.h"
#include "manager/audio/audio/audioQueries.h"
#include "manager/audio/audio/push/audioPush.h"
#include "manager/data/setting.h"
#include "manager/graphics/display/displayState.h"
#include "manager/ras/h323Control.h"
#include "manager/ras/rasComm.h"
#include "manager/ras/registration/rasCapabilities.h"
#include "manager/ras/uplink/ccmsUplink.h"
#include "manager/resources/texts/textIds.h"

namespace {

constexpr auto CHANNEL_TIMEOUT = 10s;
constexpr auto BEEP_INTERVAL = 250ms;
constexpr size_t MAX_DIGITS = 30;
constexpr size_t MAX_EVENTS = 40;  // the queue of "tPTunnel" can hold as many frames

H323Control& h323Control() {
    return *H323Control::getInstance();
}

bool awaitsChannel() {
    return h323Control().isInFailover(false);
}

bool serverHas(ServerFeature feature) {
    return RASCapabilities::instance().has(feature);
}

void showOnTopLine(std::u16string text) {
    sendToTask(TASK_TOPLINE, TOP_LINE_DISPLAY, {.text = std::move(text)});
}

void showConnecting() {
    showOnTopLine(eModelType == MODELTYPE_NOTSET ? u""
                                                 : CMultiLingual::getInstance()->getText(TEXT_CONNECTING) + u"...");
}

bool isReleaseButton(const ButtonMsg& key) {
    const int index = indexOf({key.group, key.button});
    return index != NO_BUTTON && index == CCallMgr::FindButtonByFeature(FEATURE_RELEASE);
}

}  // namespace

void UserStimuli::handleOffHook() {
    if (!CRASComm::getInstance()->isRegistered())
        return;
    const bool waits = awaitsChannel();
    if (waits)
        requestChannel();
    if (!waits && m_pending.empty())
        return ccms_send_hook(true);
    m_pending.emplace_back(OffHook{});
    if (!waits)
        replay();
}

void UserStimuli::handleOnHook() {
    if (!m_pending.empty() && awaitsChannel())
        showConnecting();
    discard();
    ccms_send_hook(false);
    sendToTask(TASK_PTUNNEL, WENT_ON_HOOK);
}

void UserStimuli::handleDialPadKey(const DialPadMsg& key) {
    if (key.index < 0 || key.index >= std::ssize(DIAL_PAD))
        return;
    if (!awaitsChannel()) {
        replay();
        sendDialPadKey(key);
    } else if (key.pressed && serverHas(ServerFeature::ENBLOC_DIALLING)) {
        collect(DIAL_PAD.substr(key.index, 1), false);
    }
}

void UserStimuli::sendDialPadKey(const DialPadMsg& key) {
    const bool reportsRelease = !isZpxMode && !serverHas(ServerFeature::NO_BUTTON_UP);
    if (key.pressed || reportsRelease)
        ccms_send_dial_digit(key.index, key.pressed);
    if (!key.feedback) {
        setLocalTones(false);
        setLocalTones(true);
    } else if (m_localTones) {
        sendToTask(TASK_AUDIO, KEY_TONE, key.pressed ? std::optional(key.index) : std::nullopt);
    } else if (key.pressed) {
        sendToTask(TASK_ALERT, ALERT_CLICK);
    }
}

void UserStimuli::handleButton(const ButtonMsg& key) {
    const bool isDropKey = ButtonAddress{key.group, key.button} == DROP_KEY;
    if (h323Control().isInFailover(true) && isReleaseButton(key)) {
        showOnTopLine(u"");
        sendToTask(TASK_PTUNNEL, WENT_ON_HOOK);
    } else if (h323Control().isInFailover(true) && isDropKey && CCallMgr::isOffHookInCall()) {
        CRASComm::getInstance()->forceOnHook();  // no server can end the call
    } else if (!awaitsChannel()) {
        replay();
        ccms_send_button(key.group, key.button);
    } else if (isDropKey && !m_digits.empty()) {
        m_digits.clear();
        showConnecting();
    } else if (m_pending.size() < MAX_EVENTS) {
        requestChannel();
        m_pending.emplace_back(key);
    }
}

void UserStimuli::dial(const std::string& digits, bool smart) {
    if (awaitsChannel())
        return collect(digits, smart);
    replay();
    ccms_send_dial_string(digits, smart);
}

void UserStimuli::setLocalTones(bool on) {
    if (!on)
        sendToTask(TASK_AUDIO, KEY_TONE, std::nullopt);
    m_localTones = on;
}

// --- While there is no channel ---

void UserStimuli::requestChannel() {
    if (!m_pending.empty())
        return;
    showConnecting();
    beep(3);
    m_channelTimer.start(CHANNEL_TIMEOUT, TASK_PPARSE, CHANNEL_WAIT_EXPIRED);
    h323Control().CSChannelREquesting();
}

void UserStimuli::collect(std::string_view digits, bool smart) {
    requestChannel();
    if (m_digits.empty()) {
        m_pending.emplace_back(Digits{});
        m_smartDigits = smart;
    }
    m_digits += digits.substr(0, MAX_DIGITS - m_digits.size());
    showOnTopLine(widened(m_digits));
}

void UserStimuli::beep(int count) {
    sendToTask(TASK_ALERT, ALERT_ERROR_TONE);
    if (count > 1)
        m_beepTimer.start(BEEP_INTERVAL, TASK_PPARSE, BEEPS_LEFT, count - 1);
}

void UserStimuli::onChannelActive() {
    if (m_pending.empty()) {
        showOnTopLine(u"");
        reportHookIfLifted();
    }
    replay();
    if (const std::string extension = setting<eDATA_NVPHONEXT>(); !extension.empty())
        sendToTask(TASK_TOPLINE, TOP_LINE_EXTENSION, {.text = widened(extension)});
}

// During a call, the server already knows that the phone is off hook.
void UserStimuli::reportHookIfLifted() {
    if (audioIsOffHook() && !CAudioPush::isPushActive() && !CCallMgr::isOffHookInCall())
        ccms_send_hook(true);
}

void UserStimuli::onWaitTimeout() {
    if (m_pending.empty())  // the user has hung up just now
        return;
    discard();
    if (awaitsChannel()) {
        showConnecting();
        beep(1);
    }
}

void UserStimuli::replay() {
    if (m_pending.empty())
        return;
    showOnTopLine(u"");
    bool offHook = false;
    for (const Event& event : m_pending) {
        if (const auto* key = std::get_if<ButtonMsg>(&event)) {
            ccms_send_button(key->group, key->button);
        } else if (std::holds_alternative<OffHook>(event)) {
            ccms_send_hook(offHook = true);
        } else if (!m_digits.empty()) {
            if (!offHook) {
                ccms_send_hook(true);
                ccms_audio_offhook();
            }
            ccms_send_dial_string(std::exchange(m_digits, {}), m_smartDigits);
        }
    }
    discard();
}

void UserStimuli::discard() {
    m_pending.clear();
    m_digits.clear();
    m_channelTimer.cancel();
}
