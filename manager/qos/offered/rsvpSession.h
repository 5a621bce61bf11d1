// One reservation. The phone is either the sender or the receiver of its stream.
#pragma once

#include "manager/qos/offered/rsvpMessages.h"
#include "manager/qos/qosConfig.h"
#include "platform/tasks/deadline.h"

// The callbacks of a reservation.
class RsvpCallbacks {
public:
    virtual ~RsvpCallbacks() = default;
    // `address` is IPv4, in host byte order.
    virtual void send(RsvpType type, OctetView message, uint32_t address) = 0;
    virtual void markAudio(int dscp) = 0;  // sets the DSCP of the call's packets
};

enum class RsvpState {
    NoCall,
    PathMessageSent,     // the phone sends the stream, and has announced it
    ResvMessageSent,     // the phone receives the stream, and has asked for the reservation
    PathMessageRefresh,  // reserved; the announcement has been repeated, to renew the reservation
    ResvMessageRefresh,  // reserved; the phone has asked again, to renew the reservation
    BBECall,             // the call has no reservation ("better than best effort")
    ReservedCall         // reserved
};

// The first seven are received messages; their values are those of RsvpType.
enum class RsvpEvent {
    Path = 1,
    Resv,
    PathErr,
    ResvErr,
    PathTear,
    ResvTear,
    ResvConf,
    CallSetup,  // only for a sender; a receiver begins with Path
    CallRelease,
    Periodic,  // the reservation is due for a refresh
    Timeout    // the far end has not replied in time
};

class RsvpSession {
public:
    // `audioFormat` is an AudioFormat::id, which determines the bandwidth.
    static RsvpSession ofSender(RsvpCallbacks& callbacks, const QosConfig& config, const RsvpEndpoint& farEnd,
                                uint16_t ownPort, uint32_t audioFormat);
    static RsvpSession ofReceiver(RsvpCallbacks& callbacks, const QosConfig& config, const RsvpEndpoint& own);

    void dispatch(RsvpEvent event, OctetView objects = {});  // `objects`: those of a received message
    Deadline runTimers();                                    // returns when to call it again

    RsvpState state() const { return m_state; }
    // The state for a report to the RTCP monitor. 0: no call; 2: a reservation has been requested; 3: not reserved; 4:
    // reserved.
    int StatusCode() const;
    const RsvpRecord& record() const { return m_record; }
    bool awaitsRefresh() const { return !m_periodic.isNever(); }
    bool awaitsTimeout() const { return !m_timeout.isNever(); }

    enum class Action;  // only for rsvpSession.cpp

private:
    RsvpSession(RsvpCallbacks& callbacks, const QosConfig& config, const RsvpEndpoint& session, bool isReceiver);
    void perform(Action action);
    void send(RsvpType type);

    RsvpCallbacks* m_callbacks;
    QosConfig m_config;
    bool m_isReceiver;
    RsvpRecord m_record;
    std::vector<uint8_t> m_lastPath;
    RsvpState m_state = RsvpState::NoCall;
    Deadline m_periodic = Deadline::never(), m_timeout = Deadline::never();
};
