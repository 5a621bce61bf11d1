/*
 * Runs the task that owns the QoS configuration and at most one RTCP session. Messages about
 * streams create and end the session, and the inbox serves its timers and its socket in between.
 * Each change of the configuration is copied to `qosInForce` for the other tasks.
 */
#include "manager/qos/qosTask.h"

#include "core/messages/inbox.h"
#include "manager/audio/audio/session/srtpSem.h"
#include "manager/qos/rtcp/rtcpSession.h"

int tQOS() {
    QosConfig config;
    config.LoadServerList();
    qosInForce.update(config);
    std::optional<RTCPSession> session;

    const auto handle = [&](const TaskMessage& message) {
        if (const auto update = message.get(QOS_UPDATE)) {
            config.apply(*update);
            qosInForce.update(config);
        } else if (const auto started = message.get(MEDIA_STREAM_STARTED)) {
            config.LoadServerList();  // the monitor's name may have been resolved in the meantime
            qosInForce.update(config);
            // A second start before a stop keeps the session of the first.
            if (config.rtcpEnabled && !session)
                session.emplace(*started, config);
        } else if (const auto stopped = message.get(MEDIA_STREAM_STOPPED)) {
            // The semaphore is given last, when the session and the stream's keys are gone.
            session.reset();
            releaseCryptoContexts(farEndOf(*stopped));
            semGive(srtpSem());
        } else {
            return false;
        }
        return true;
    };
    return Inbox(TASK_QOS).serve({
        .handle = handle,
        .runTimers = [&] { return session ? session->runTimers() : Deadline::never(); },
        .descriptors = [&] { return session ? std::vector{session->descriptor()} : std::vector<int>{}; },
        .read = [&](int) { session->receive(); },
    });
}
