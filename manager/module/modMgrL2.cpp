#include "manager/module/modMgrL2.h"

#include <algorithm>
#include <utility>

#include "core/log/eventLog.h"

using namespace std::chrono_literals;

namespace {

// Lower numbers belong to adapters. The last number would belong to a fourth module, which the phone does not support.
constexpr int FIRST_INTERFACE = 3, LAST_INTERFACE = 6;
constexpr int ALL_INTERFACES = 0;
constexpr int MAX_UNANSWERED_POLLS = 3;
constexpr size_t FRAME_HEAD = 4;

constexpr bool isModuleInterface(int interface) {
    return interface >= FIRST_INTERFACE && interface <= LAST_INTERFACE;
}

}  // namespace

void CModMgrL2::handle(OctetView octets, Time now) {
    const auto frame = readWireFrame(octets);
    if (!frame)
        return;  // the module retransmits what the phone does not answer
    if (frame->kind == WireFrame::registration)
        regReqMsg(*frame, now);
    else if (!isModuleInterface(frame->interface))
        return;
    else if (!isRegistered(frame->interface - FIRST_INTERFACE))
        resetModule(frame->interface);
    else if (frame->kind == WireFrame::keepAlive)
        handleKeepAlive(frame->interface - FIRST_INTERFACE, now);
    else
        handleSegment(*frame, now);
}

// --- Registration ---

void CModMgrL2::regReqMsg(const WireFrame& frame, Time now) {
    constexpr size_t LONG_REQUEST = 5, SHORT_REQUEST = 3;
    constexpr int MIN_FRAME_LENGTH = 32;
    OctetReader reader(frame.payload);
    const auto kind = moduleKindOf(reader.u8());
    const uint8_t longestFrame = reader.u8(), highestSegment = reader.u8();
    const bool isComplete = frame.payload.size() == SHORT_REQUEST || frame.payload.size() == LONG_REQUEST;
    if (!isComplete || frame.interface != 0 || frame.segment != 0 || !frame.isLast || !kind ||
        longestFrame < MIN_FRAME_LENGTH || !fitsOthers(*kind) || !m_callbacks.mayRegister())
        return;
    const OctetView extra = reader.rest();
    const Request request{*kind, longestFrame, highestSegment, {extra.begin(), extra.end()}};
    if (m_presenceCheck) {
        m_presenceCheck->request = request;  // the module has retransmitted its request
    } else if (anyRegistered()) {
        m_presenceCheck = {request, 0};
        pollNext(-1, now);
    } else {
        admit(request, now);
    }
}

bool CModMgrL2::fitsOthers(ModuleKind kind) const {
    return std::ranges::all_of(
        m_interfaces, [kind](const Interface& other) { return !other.kind || fitTogether(*other.kind, kind); });
}

void CModMgrL2::admit(const Request& request, Time now) {
    constexpr uint8_t MAX_FRAME_LENGTH = 0xFF, HIGHEST_SEGMENT = 0x7F;  // the phone accepts frames of any length
    m_presenceCheck.reset();
    const auto place = std::ranges::find_if(m_interfaces, [](const Interface& each) { return !each.kind; });
    m_nextCheck = now + (anyRegistered() ? 1s : keepAliveInterval());
    if (place == m_interfaces.end())
        return;
    *place = {request.kind, request.longestFrame, request.highestSegment};
    std::vector<uint8_t> answer{0x80, MAX_FRAME_LENGTH, HIGHEST_SEGMENT};
    answer.insert(answer.end(), request.extra.begin(), request.extra.end());
    const int number = static_cast<int>(place - m_interfaces.begin());
    m_callbacks.sendToModules(
        buildWireFrame({.kind = WireFrame::registration, .interface = FIRST_INTERFACE + number, .payload = answer}));
    m_callbacks.connected(number, request.kind);
}

void CModMgrL2::pollNext(int after, Time now) {
    const int place = nextRegistered(after + 1);
    if (place == MODULE_PLACES)
        return admit(Request(m_presenceCheck->request), now);
    m_presenceCheck->place = place;
    m_interfaces[place].unansweredPolls = 0;
    pollAlone(place);
    m_nextCheck = now + 1s;
}

void CModMgrL2::checkPresence(Time now) {
    const int place = m_presenceCheck->place;
    if (m_interfaces[place].unansweredPolls < MAX_UNANSWERED_POLLS) {
        pollAlone(place);
        m_nextCheck = now + 1s;
        return;
    }
    drop(place);
    admit(Request(m_presenceCheck->request), now);
}

// --- Keep-alives ---

void CModMgrL2::pollAlone(int place) {
    ++m_interfaces[place].unansweredPolls;
    m_callbacks.sendToModules(buildWireFrame({.kind = WireFrame::keepAlive, .interface = FIRST_INTERFACE + place}));
}

void CModMgrL2::handleKeepAlive(int place, Time now) {
    const bool wasAsked = std::exchange(m_interfaces[place].unansweredPolls, 0) > 0;
    if (wasAsked && m_presenceCheck && m_presenceCheck->place == place)
        pollNext(place, now);
}

void CModMgrL2::checkTime(Time now) {
    if (!m_nextCheck || now < *m_nextCheck)
        return;
    if (m_presenceCheck)
        checkPresence(now);
    else
        keepAlive(now);
}

// Polls all modules with one frame, and then polls each module that has not answered.
void CModMgrL2::keepAlive(Time now) {
    for (int place = 0; place < MODULE_PLACES; ++place)
        if (m_interfaces[place].unansweredPolls >= MAX_UNANSWERED_POLLS) {
            logWarning("Button module %d does not answer any more", place + 1);
            disconnect(place);
        }
    m_nextCheck.reset();
    if (!anyRegistered())
        return;
    const auto isSilent = [](const Interface& each) { return each.unansweredPolls > 0; };
    if (std::ranges::none_of(m_interfaces, isSilent)) {
        m_callbacks.sendToModules(buildWireFrame({.kind = WireFrame::keepAlive, .interface = ALL_INTERFACES}));
        for (Interface& each : m_interfaces)
            each.unansweredPolls += each.kind.has_value();
        m_nextCheck = now + keepAliveInterval();
        return;
    }
    for (int place = 0; place < MODULE_PLACES; ++place)
        if (isSilent(m_interfaces[place]))
            pollAlone(place);
    m_nextCheck = now + 1s;
}

std::chrono::seconds CModMgrL2::keepAliveInterval() const {
    return m_fastKeepAlive ? 1s : 5s;
}

void CModMgrL2::setFastKeepAlive(bool on, Time now) {
    if (std::exchange(m_fastKeepAlive, on) != on && !m_presenceCheck)
        keepAlive(now);
}

std::optional<CModMgrL2::Time> CModMgrL2::nextCheck() const {
    return m_nextCheck;
}

bool CModMgrL2::anyRegistered() const {
    return nextRegistered(0) < MODULE_PLACES;
}

bool CModMgrL2::isRegistered(int place) const {
    return place < MODULE_PLACES && m_interfaces[place].kind;
}

int CModMgrL2::nextRegistered(int from) const {
    while (from < MODULE_PLACES && !isRegistered(from))
        ++from;
    return from;
}

// --- Disconnecting ---

void CModMgrL2::drop(int place) {
    m_interfaces[place] = {};
    m_callbacks.disconnected(place);
}

void CModMgrL2::disconnect(int place) {
    m_presenceCheck.reset();
    if (m_interfaces[place].kind)
        drop(place);
    resetModule(FIRST_INTERFACE + place);
}

// Sends a message that restarts the module. It is sent with both toggles, since the module ignores one of them as a
// retransmission.
void CModMgrL2::resetModule(int interface) {
    for (const uint8_t toggle : {0x00, 0x80}) {
        const uint8_t restart[] = {static_cast<uint8_t>(toggle | 1), 1, 1, 0, static_cast<uint8_t>(toggle + 3)};
        m_callbacks.sendToModules(buildWireFrame({.interface = interface, .payload = restart}));
    }
}

// --- Messages ---

bool CModMgrL2::sendFrame(int place, OctetView message) {
    const Interface& to = m_interfaces[place];
    const size_t room = to.longestFrame - FRAME_HEAD;
    if (!to.kind || message.size() > (to.highestSegment + 1) * room)
        return false;
    WireFrame frame{.interface = FIRST_INTERFACE + place};
    do {
        frame.payload = message.first(std::min(room, message.size()));
        message = message.subspan(frame.payload.size());
        frame.isLast = message.empty();
        m_callbacks.sendToModules(buildWireFrame(frame));
        ++frame.segment;
    } while (!message.empty());
    return true;
}

// If a segment is lost or arrives twice, the checksum of the message is wrong.
void CModMgrL2::handleSegment(const WireFrame& frame, Time now) {
    constexpr size_t MAX_SEGMENT_LENGTH = 251;
    const int place = frame.interface - FIRST_INTERFACE;
    Interface& from = m_interfaces[place];
    if (frame.payload.size() + 1 > from.longestFrame || frame.segment > from.highestSegment)
        return;
    if (frame.segment == 0)
        from.message.clear();
    if (from.message.size() + frame.payload.size() <= (from.highestSegment + 1) * MAX_SEGMENT_LENGTH)
        from.message.insert(from.message.end(), frame.payload.begin(), frame.payload.end());
    if (frame.isLast)
        m_callbacks.received(place, std::exchange(from.message, {}), now);
}
