#include "manager/ras/registration/notices.h"

#include <algorithm>
#include <utility>

#include "application/uimgr/services/language/multiLingual.h"
#include "core/text/widenedText.h"
#include "manager/data/dataMgr.h"
#include "manager/ras/registration/rasDelegates.h"
#include "manager/ras/registration/rasEndpoint.h"
#include "manager/ras/transport/transportAddress.h"

namespace {

using Reset = LoginDialogue::Reset;

constexpr int ANY_CODE = 0;
constexpr size_t LINE_LENGTH = 50;

struct UrqText {
    RasFailure reason;
    int code;
    TextId first;
    std::optional<TextId> second = {};
};

// clang-format off
constexpr UrqText URQ_TEXTS[] = {
    {RAS_SECURITY_DENIAL,         2015,     TEXT_2015_POUND_TO_RESET},
    {RAS_SECURITY_DENIAL,         ANY_CODE, TEXT_UNREGISTERING},
    {RAS_TTL_EXPIRED,             2012,     TEXT_2012_EXPIRED_TTL},
    {RAS_TTL_EXPIRED,             ANY_CODE, TEXT_REREGISTERING, TEXT_EXPIRED_TTL},
    {RAS_REREGISTRATION_REQUIRED, 2006,     TEXT_2006_NO_VOICE_PATH},
    {RAS_REREGISTRATION_REQUIRED, 2007,     TEXT_2007_NO_SIGNALING},
    {RAS_REREGISTRATION_REQUIRED, 2010,     TEXT_2010_NO_SIGNALING},
    {RAS_REREGISTRATION_REQUIRED, 2011,     TEXT_2011_NO_SIGNALING},
    {RAS_REREGISTRATION_REQUIRED, 2017,     TEXT_2017_NO_RESOURCES},
    {RAS_REREGISTRATION_REQUIRED, 2029,     TEXT_2029_SYSTEM_RESET},
    {RAS_REREGISTRATION_REQUIRED, ANY_CODE, TEXT_REGISTERING},
    {RAS_UNKNOWN_REASON,          2018,     TEXT_2018_EXT_RELEASED},
    {RAS_UNKNOWN_REASON,          2033,     TEXT_2033_STATION_RESET},
    {RAS_UNKNOWN_REASON,          ANY_CODE, TEXT_REBOOTING},
};
// clang-format on

std::u16string text(TextId id) {
    return CMultiLingual::getInstance()->getText(id);
}

}  // namespace

bool Notices::prepareSearchNotice() {
    if (m_ras.login.showsReason())
        return false;
    m_pending = true;
    if (m_ras.phone.isCallActive() || VPNNotifyLostGKContact())
        return false;
    m_ras.phone.onSearchShown();
    return true;
}

void Notices::displayDiscover() {
    if (!CDataMgr::getInstance()->opStatBit1() || m_ras.server.address.IsEmpty())
        return displayLoginDiscover();
    const std::string address = plainText(m_ras.server.address);
    if (prepareSearchNotice())
        m_ras.dialogue.showProgress(text(TEXT_DISCOVER) + u' ' + widened(address), Reset::OFFERED);
}

void Notices::displayLoginDiscover() {
    if (prepareSearchNotice())
        m_ras.dialogue.showProgress(text(TEXT_DISCOVERING) + u"...", Reset::OFFERED);
}

void Notices::displayRegistering() {
    showStep(text(TEXT_REGISTERING), Reset::OFFERED);
}

void Notices::displayConnecting() {
    showStep(text(TEXT_CONNECTING) + u"...", Reset::NOT_OFFERED);
}

void Notices::showStep(const std::u16string& text, Reset resetKey) {
    if (m_ras.login.showsReason() || m_ras.phone.isCallActive())
        return;
    m_pending = true;
    m_ras.dialogue.showProgress(text, resetKey);
}

void Notices::removeProgress() {
    if (!std::exchange(m_pending, false) || m_ras.login.showsReason())  // the reason has replaced the notice
        return;
    m_ras.dialogue.removeLogin();
    m_ras.dialogue.removeStatus();
}

void Notices::DisplayURQreason(RasFailure reason, int code) {
    const UrqText* row = std::ranges::find_if(URQ_TEXTS, [&](const UrqText& other) {
        return other.reason == reason && (other.code == code || other.code == ANY_CODE);
    });
    if (row == std::end(URQ_TEXTS))
        return;
    std::u16string first = text(row->first);
    std::u16string second = row->second ? text(*row->second) : u"";
    if (row->first == TEXT_REREGISTERING)
        first += u':';
    if (const size_t colon = first.find(u": "); row->first == TEXT_UNREGISTERING && colon != first.npos) {
        second = first.substr(colon + 2);
        first.resize(colon);
    }
    m_ras.dialogue.showLines(first.substr(0, LINE_LENGTH), second.substr(0, LINE_LENGTH));
}
