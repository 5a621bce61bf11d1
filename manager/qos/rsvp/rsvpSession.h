// One reservation, from the side of the stream's sender or of its receiver.
#pragma once

#include "manager/qos/qosConfig.h"
#include "manager/qos/rsvp/rsvpMessages.h"
#include "platform/tasks/deadline.h"

// What a reservation does to the world.
class RsvpEffects {
public:
    virtual ~RsvpEffects() = default;
    // `message` is a view, so an implementation that needs the octets after the call must copy
    // them.
    virtual void send(RsvpType type, OctetView message, uint32_t address) = 0;
    virtual void markAudio(int dscp) = 0;
};

enum class RsvpState {
    NoCall,
    PathMessageSent,
    ResvMessageSent,
    PathMessageRefresh,
    ResvMessageRefresh,
    BBECall,
    ReservedCall
};

// The first seven are the messages that arrive.
enum class RsvpEvent {
    // Starts at 1 so that the first seven values equal those of RsvpType. The order of both must
    // stay the same.
    Path = 1,
    Resv,
    PathErr,
    ResvErr,
    PathTear,
    ResvTear,
    ResvConf,
    // From here on, the events have no counterpart in RsvpType and bring no objects.
    CallSetup,
    CallRelease,
    Periodic,
    Timeout
};

class RsvpSession {
public:
    static RsvpSession ofSender(RsvpEffects& effects, const QosConfig& config, const RsvpEndpoint& farEnd,
                                uint16_t ownPort, uint32_t audioFormat);
    static RsvpSession ofReceiver(RsvpEffects& effects, const QosConfig& config, const RsvpEndpoint& own);

    void dispatch(RsvpEvent event, OctetView objects = {});
    Deadline doWhatIsDue();

    RsvpState state() const { return m_state; }
    int StatusCode() const;  // as RTCP reports it
    const RsvpRecord& record() const { return m_record; }
    bool awaitsRefresh() const { return !m_periodic.isNever(); }
    bool awaitsTimeout() const { return !m_timeout.isNever(); }

    // Declared without its values, which is enough for the signature of perform().
    enum class Action;

private:
    RsvpSession(RsvpEffects& effects, const QosConfig& config, const RsvpEndpoint& session, bool isReceiver);
    void perform(Action action);
    void send(RsvpType type);

    // Not owned; it must outlive the session. Unlike a reference, a pointer keeps the session
    // assignable.
    RsvpEffects* m_effects;
    // A copy, so later changes to the caller's configuration do not reach this session.
    QosConfig m_config;
    bool m_isReceiver;
    RsvpRecord m_record;
    std::vector<uint8_t> m_lastPath;
    RsvpState m_state = RsvpState::NoCall;
    // A timer that is not running is set to never, which is what awaitsRefresh() and
    // awaitsTimeout() test.
    Deadline m_periodic = Deadline::never(), m_timeout = Deadline::never();
};
