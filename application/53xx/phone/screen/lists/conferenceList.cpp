#include "application/53xx/phone/screen/lists/conferenceList.h"

#include <algorithm>
#include <utility>

#include "application/53xx/phone/keys/buttonPress.h"
#include "application/53xx/phone/screen/featurePress.h"
#include "application/uimgr/services/alertTones.h"

namespace {
constexpr size_t MAX_PARTIES = 9;
}  // namespace

void ConferenceList::step(State purpose) {
    if (m_state != idle || (purpose != collecting && m_parties.empty()))
        return;
    m_state = purpose;
    m_active = true;
    m_target = cursor.selected();
    m_named.clear();
    if (!pressFeature(FEATURE_CONFERENCE_DISPLAY))
        stop();
}

void ConferenceList::start(int call) {
    if (m_state == idle)
        m_call = call;
    step(collecting);
}

void ConferenceList::refresh() {
    if (m_state != idle)
        return;
    SendDCPbtn(NORMAL_DISPLAY_KEY);
    step(collecting);
}

void ConferenceList::handleDisplayLine(const std::u16string& line) {
    if (m_state == idle)
        return;
    if (m_state == awaitingResult) {
        m_parties[m_target] = line;
        return stopStepping();
    }
    if (m_state != collecting && line == m_parties[m_target])
        return silenceOrDropTarget();
    if (std::ranges::count(m_named, line) > 0)
        return finishRound(line);
    if ((m_named.empty() && line.empty()) || m_named.size() == MAX_PARTIES)
        return fail();
    m_named.push_back(line);
    if (!pressFeature(FEATURE_CONFERENCE_DISPLAY))
        fail();
}

void ConferenceList::silenceOrDropTarget() {
    if (std::exchange(m_state, idle) == seekingToDrop) {
        SendDCPbtn(DROP_KEY);
        removeTarget();
    } else if (pressFeature(FEATURE_SILENCE_PARTY)) {
        m_state = awaitingResult;
    }
}

// The server has named all parties. If the one to drop was not among them, it has already left.
void ConferenceList::finishRound(const std::u16string& repeated) {
    const State purpose = std::exchange(m_state, idle);
    if (purpose == seekingToDrop)
        removeTarget();
    if (purpose != collecting)
        return;
    m_parties.assign(std::ranges::find(m_named, repeated), m_named.end());
    cursor.setCount(static_cast<int>(m_parties.size()));
    cursor.select(0);
}

void ConferenceList::removeTarget() {
    m_parties.erase(m_parties.begin() + m_target);
    if (cursor.selected() == std::ssize(m_parties))
        cursor.select(0);
    cursor.setCount(static_cast<int>(m_parties.size()));
    if (m_parties.empty())
        stop();
}

void ConferenceList::stopForCall(int call) {
    if (m_active && m_call == call)
        stop();
}

void ConferenceList::fail() {
    stop();
    playErrorTone();
}

void ConferenceList::stop() {
    m_state = idle;
    m_parties.clear();
    cursor.setCount(0);
    if (std::exchange(m_active, false))
        SendDCPbtn(NORMAL_DISPLAY_KEY);
}
