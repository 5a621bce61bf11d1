/*
 * Runs one reservation as a state machine driven by a table. An event, be it a received message, a
 * change of the call or an expired timer, is looked up together with the current state. The first
 * matching row names the actions, which send messages, set the two timers and mark the audio, and
 * then the next state. Timers fire only inside runTimers(), so its caller has to come back by the
 * deadline that it returns.
 */
#include "manager/qos/offered/rsvpSession.h"

#include <limits>
#include <random>

#include "core/log/eventLog.h"
#include "manager/data/setting.h"
#include "platform/tables/rowFor.h"

enum class RsvpSession::Action {
    sendPath,
    resendPath,
    sendResv,
    confirmIfAsked,
    sendPathErr,
    sendPathTear,
    sendResvTear,
    startTimeout,
    cancelTimeout,
    startPeriodic,
    cancelPeriodic,
    periodicIfRetrying,
    markReserved,
    markUnreserved,
    checkMtu,
};

namespace {

using enum RsvpSession::Action;
using enum RsvpState;
using enum RsvpEvent;

// The values are indexes into `holds` in dispatch(), so both must keep the same order.
enum Condition { always, pathRefused, asReceiver, retrying };

// A row matches if the event is equal, the current state is in `from`, and the condition holds.
// Rows with a special condition must stand before the `always` row for the same event and state,
// or they are never reached.
struct Transition {
    RsvpEvent event;
    std::vector<RsvpState> from;
    Condition condition;
    std::vector<RsvpSession::Action> actions;
    RsvpState to;
};

// The first matching row applies. An event without a row is ignored.
// clang-format off
const Transition TRANSITIONS[] = {
    {CallSetup,   {NoCall},                              always,      {sendPath, startTimeout, startPeriodic, markUnreserved}, PathMessageSent},
    {Path,        {NoCall, BBECall, ResvMessageSent, ResvMessageRefresh, ReservedCall}, pathRefused, {sendPathErr, cancelTimeout}, BBECall},
    {Path,        {NoCall, BBECall},                     always,      {sendResv, startTimeout}, ResvMessageSent},
    {Path,        {ResvMessageSent},                     always,      {sendResv}, ResvMessageSent},
    {Path,        {ResvMessageRefresh},                  always,      {sendResv}, ResvMessageRefresh},
    {Path,        {ReservedCall},                        always,      {sendResv, startTimeout}, ResvMessageRefresh},
    {Resv,        {PathMessageSent},                     always,      {checkMtu, confirmIfAsked, cancelTimeout, startPeriodic, markReserved}, ReservedCall},
    {Resv,        {PathMessageRefresh},                  always,      {checkMtu, confirmIfAsked, cancelTimeout, startPeriodic}, ReservedCall},
    {ResvConf,    {ResvMessageSent, ResvMessageRefresh}, always,      {startTimeout}, ReservedCall},
    {ResvErr,     {ResvMessageSent, ResvMessageRefresh}, always,      {sendResvTear, cancelTimeout}, BBECall},
    {PathErr,     {PathMessageSent},                     always,      {sendPathTear, cancelTimeout, periodicIfRetrying}, BBECall},
    {PathErr,     {PathMessageRefresh},                  always,      {sendPathTear, cancelTimeout, periodicIfRetrying, markUnreserved}, BBECall},
    {ResvTear,    {PathMessageSent},                     always,      {sendPathTear, cancelTimeout, periodicIfRetrying}, BBECall},
    {ResvTear,    {PathMessageRefresh},                  always,      {sendPathTear, cancelTimeout, periodicIfRetrying, markUnreserved}, BBECall},
    {ResvTear,    {ReservedCall},                        asReceiver,  {}, ReservedCall},
    {ResvTear,    {ReservedCall},                        retrying,    {markUnreserved}, BBECall},
    {ResvTear,    {ReservedCall},                        always,      {cancelPeriodic, markUnreserved}, BBECall},
    {PathTear,    {ResvMessageSent, ResvMessageRefresh}, always,      {sendResvTear, cancelTimeout}, BBECall},
    {PathTear,    {ReservedCall},                        asReceiver,  {cancelTimeout}, BBECall},
    {Periodic,    {PathMessageSent},                     always,      {resendPath, startPeriodic}, PathMessageSent},
    {Periodic,    {PathMessageRefresh},                  always,      {resendPath, startPeriodic}, PathMessageRefresh},
    {Periodic,    {BBECall},                             retrying,    {resendPath, startTimeout, startPeriodic}, PathMessageSent},
    {Periodic,    {ReservedCall},                        always,      {resendPath, startTimeout, startPeriodic}, PathMessageRefresh},
    {Timeout,     {PathMessageSent},                     always,      {periodicIfRetrying}, BBECall},
    {Timeout,     {PathMessageRefresh},                  always,      {periodicIfRetrying, markUnreserved}, BBECall},
    {Timeout,     {ResvMessageSent, ReservedCall},       always,      {}, BBECall},
    {Timeout,     {ResvMessageRefresh},                  always,      {sendResvTear}, BBECall},
    {CallRelease, {ResvMessageSent, ResvMessageRefresh, BBECall, ReservedCall}, asReceiver, {sendResvTear}, NoCall},
    {CallRelease, {PathMessageSent, ReservedCall},       always,      {sendPathTear}, NoCall},
    {CallRelease, {PathMessageRefresh},                  always,      {sendPathTear, markUnreserved}, NoCall},
    {CallRelease, {BBECall},                             always,      {sendResvTear, sendPathTear}, NoCall},
};
// clang-format on

bool VerifyPath(const RsvpRecord& record) {
    constexpr uint32_t MAX_LATENCY = 500;
    // One of the two services is enough. The largest packet must fit the path: 1500 octets on an
    // MTU of 1400 are refused. A latency of exactly 500 still passes.
    return (record.guaranteed || record.controlledLoad) && record.traffic.largestPacket <= record.mtu &&
           record.latency <= MAX_LATENCY;
}

// A random time between half and one and a half times the refresh rate, in whole seconds.
uint32_t NextRefreshInterval(std::chrono::seconds rate) {
    std::random_device random;
    // A rate of 30 s gives 15000 to 45000 ms, and a rate of 1 s gives 1000 ms. The rate must be at
    // least 1 s, because 0 would put the upper bound below the lower one.
    return 1000 * std::uniform_int_distribution<uint32_t>(std::max<int64_t>(rate.count() / 2, 1),
                                                          rate.count() * 3 / 2)(random);
}

// A reservation survives the loss of five refreshes in a row.
std::chrono::milliseconds lifetimeAt(std::chrono::milliseconds refresh) {
    // Multiplies before dividing, to keep the quarter: 30000 ms become 157500 ms, whereas 21 / 4
    // on its own would be 5.
    return refresh * 21 / 4;
}

}  // namespace

// The callbacks are kept by pointer and must outlive the session. The configuration is copied, so
// a later update does not reach a session that exists already. The random refresh interval is
// drawn once for the session, not for each refresh.
RsvpSession::RsvpSession(RsvpCallbacks& callbacks, const QosConfig& config, const RsvpEndpoint& session,
                         bool isReceiver)
    : m_callbacks(&callbacks),
      m_config(config),
      m_isReceiver(isReceiver),
      m_record{.session = session,
               .ownAddress = setting<eDATA_IPADD>(),
               .refreshMilliseconds = NextRefreshInterval(config.rsvpRefreshRate)} {}

// A session is named by the destination of its stream, hence the far end here and the phone's own
// endpoint in ofReceiver().
RsvpSession RsvpSession::ofSender(RsvpCallbacks& callbacks, const QosConfig& config, const RsvpEndpoint& farEnd,
                                  uint16_t ownPort, uint32_t audioFormat) {
    RsvpSession session(callbacks, config, farEnd, false);
    RsvpRecord& record = session.m_record;
    record.sender = {record.ownAddress, ownPort};
    record.traffic = trafficOfFormat(audioFormat);
    // Routers on the way lower bandwidth and MTU to what they can offer, so both start at their
    // largest values.
    record.bandwidth = std::numeric_limits<float>::infinity();
    record.mtu = UINT16_MAX;
    record.guaranteed = config.rsvpGuaranteedService;
    return session;
}

// The traffic, filter and flow are still empty here. They come from the Path message that starts
// the reservation.
RsvpSession RsvpSession::ofReceiver(RsvpCallbacks& callbacks, const QosConfig& config, const RsvpEndpoint& own) {
    constexpr uint32_t FIXED_FILTER = 10;
    RsvpSession session(callbacks, config, own, true);
    // Asks for the confirmation to be sent to the phone. A ResvConf is what takes a waiting
    // receiver to ReservedCall.
    session.m_record.confirmTo = session.m_record.ownAddress;
    session.m_record.style = FIXED_FILTER;
    return session;
}

// An event without a matching row leaves the record, the state and the timers as they were, even
// if its objects have been parsed.
void RsvpSession::dispatch(RsvpEvent event, OctetView objects) {
    // The conditions need the received values before it is known whether a row applies, so parsing
    // fills a copy.
    RsvpRecord received = m_record;
    // PathErr and ResvTear are not parsed; for them the event alone decides.
    if (event == Path || event == Resv || event == ResvConf || event == ResvErr || event == PathTear)
        ParseObjects(objects, received);
    // The path is judged by the values just received, not by those of the previous message.
    const bool holds[] = {true, !VerifyPath(received), m_isReceiver, m_config.rsvpRetry};
    const auto* row = std::ranges::find_if(TRANSITIONS, [&](const Transition& one) {
        return one.event == event && std::ranges::count(one.from, m_state) && rowFor(holds, one.condition);
    });
    if (row == std::end(TRANSITIONS))
        return;
    m_record = received;
    // The actions run in the order of the row and still see the old state. A callback must not
    // call dispatch(), since the state that it reached would be overwritten below.
    for (const Action action : row->actions)
        perform(action);
    m_state = row->to;
    // The end of a call stops both timers, which is why no row for CallRelease cancels them.
    if (m_state == NoCall)
        m_periodic = m_timeout = Deadline::never();
}

Deadline RsvpSession::runTimers() {
    // Timeout goes first. If both are due in PathMessageSent, it gives up the reservation and
    // restarts or cancels the periodic timer, so the stale refresh is not sent.
    for (const auto& [timer, event] : {std::pair{&m_timeout, Timeout}, {&m_periodic, Periodic}})
        if (timer->passed()) {
            *timer = Deadline::never();
            // The timer is cleared before this call because the actions may start it again;
            // clearing it afterwards would lose the new deadline.
            dispatch(event);
        }
    return earlier(m_timeout, m_periodic);
}

int RsvpSession::StatusCode() const {
    enum { NOT_IN_USE = 0, PENDING = 2, FAILED = 3, RESERVED = 4 };
    if (m_state == NoCall)
        return NOT_IN_USE;
    if (m_state == BBECall)
        return FAILED;
    // A reservation stays in force while it is being renewed, so PathMessageRefresh gives 4, but
    // PathMessageSent gives 2.
    return m_state == PathMessageSent || m_state == ResvMessageSent ? PENDING : RESERVED;
}

void RsvpSession::perform(Action action) {
    const std::chrono::milliseconds refresh(m_record.refreshMilliseconds);
    switch (action) {
        case sendPath:
            // Keeps the octets for resendPath, which repeats them as they are. What later messages
            // change in the record does not get into a refresh.
            m_lastPath = composeRsvp(RsvpType::Path, m_record);
            [[fallthrough]];
        case resendPath:
            return m_callbacks->send(RsvpType::Path, m_lastPath, m_record.session.address);
        case sendResv:
            return send(RsvpType::Resv);
        case confirmIfAsked:
            if (m_record.confirmationRequested)
                send(RsvpType::ResvConf);
            return;
        case sendPathErr:
            return send(RsvpType::PathErr);
        case sendPathTear:
            return send(RsvpType::PathTear);
        case sendResvTear:
            return send(RsvpType::ResvTear);
        case startTimeout:
            // A receiver goes by the interval in its record, which the far end may have set, and a
            // sender by the configured rate.
            m_timeout = Deadline::in(lifetimeAt(m_isReceiver ? refresh : m_config.rsvpRefreshRate));
            return;
        case cancelTimeout:
            m_timeout = Deadline::never();
            return;
        case startPeriodic:
            m_periodic = Deadline::in(std::max<std::chrono::milliseconds>(refresh, 1s));  // the far end may send 0
            return;
        case cancelPeriodic:
            m_periodic = Deadline::never();
            return;
        case periodicIfRetrying:
            // With retries, the next Periodic event takes BBECall back to PathMessageSent. Without
            // them, no timer is left to do so.
            return perform(m_config.rsvpRetry ? startPeriodic : cancelPeriodic);
        // Needed when PathMessageSent ends in a reservation. A renewal finds the audio marked
        // already.
        case markReserved:
            return m_callbacks->markAudio(setting<eDATA_DSCPAUD>());
        case markUnreserved:
            return m_callbacks->markAudio(m_config.bbeDscp);
        case checkMtu:
            // A mismatch is logged, and the reservation goes ahead all the same.
            if (m_record.traffic.smallestPacket > m_record.flow.largestPacket)
                logWarning("RsvpMessage: VerifyMTU failed");
            return;
    }
}

// Composes the message from the current record and chooses the address by its direction. If that
// address is 0, as while the previous hop is unknown, nothing is sent. So a release in BBECall can
// ask for both tears without knowing which of them has a destination.
void RsvpSession::send(RsvpType type) {
    if (const uint32_t address = travelsToReceiver(type) ? m_record.session.address : m_record.previousHop)
        m_callbacks->send(type, composeRsvp(type, m_record), address);
}
