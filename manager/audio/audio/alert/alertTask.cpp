#include "manager/audio/audio/alert/alertTask.h"

#include <algorithm>

#include "core/messages/inbox.h"
#include "core/messages/to/alert.h"
#include "manager/audio/audio/alert/waveRinger.h"
#include "manager/audio/audioAdaptor.h"
#include "manager/data/setting.h"

namespace {

constexpr int FIRST_WAVE_TONE = 9, LAST_WAVE_TONE = 14;
constexpr auto PING = 600ms;

constexpr struct ClassicRing {
    RingKind kind;
    int alertType;
    bool hasPatterns;  // alertType is the first of eight
} CLASSIC_RINGS[] = {
    {RingKind::inside, 58, true},   {RingKind::outside, 66, true},       {RingKind::priority, 74, true},
    {RingKind::intercom, 82, true}, {RingKind::manualSignal, 90, false}, {RingKind::ping, 91, false},
};

void stopRinging() {
    waveRingStop();
    audioAdaptor().StopAlert();
}

void ringClassic(const RingRequest& request) {
    const ClassicRing& ring = *std::ranges::find(CLASSIC_RINGS, request.kind, &ClassicRing::kind);
    if (request.kind != RingKind::manualSignal)
        waveRingStop();
    audioAdaptor().PlayAlertAdvanced(ring.alertType + (ring.hasPatterns ? request.pattern : 0), !request.once);
}

WaveRing waveRingOf(const RingRequest& request) {
    const int tune = request.ringTone <= LAST_WAVE_TONE ? request.ringTone - FIRST_WAVE_TONE : 0;
    WaveRing ring{.tune = static_cast<RingTune>(tune), .continuous = !request.once};
    if (request.kind == RingKind::intercom)
        ring.tune = RingTune::intercom;
    if (request.kind == RingKind::priority)
        ring.intro = RingTune::priority;
    if (request.kind == RingKind::ping)
        ring.maxDuration = PING;
    return ring;
}

class Ringer {
public:
    void ring(const RingRequest& request);
    void stop();
    Deadline stopIfDue();

private:
    // The call server may stop a ping immediately, but the user should hear it: the stop is deferred until the ping has
    // ended.
    Deadline m_pingEnd = 0s;
    bool m_stopIsPending = false;
};

void Ringer::ring(const RingRequest& request) {
    m_stopIsPending = false;
    m_pingEnd = request.kind == RingKind::ping ? PING : 0ms;
    if (alerterGetRingVolume() <= 0)
        return stopRinging();
    if (request.ringTone < FIRST_WAVE_TONE || request.kind == RingKind::manualSignal)
        return ringClassic(request);
    if (!isWaveRingerStarted())
        audioAdaptor().StopAlert();
    waveRingStart(waveRingOf(request));
}

void Ringer::stop() {
    m_stopIsPending = true;
    stopIfDue();
}

Deadline Ringer::stopIfDue() {
    if (m_stopIsPending && m_pingEnd.passed()) {
        m_stopIsPending = false;
        stopRinging();
    }
    return m_stopIsPending ? m_pingEnd : Deadline::never();
}

void playIf(bool enabled, FeedbackTone tone) {
    if (enabled)
        audioAdaptor().PlayFeedbackTone(tone);
}

bool handle(Ringer& ringer, const TaskMessage& message) {
    if (const auto request = message.get(START_RING))
        ringer.ring(*request);
    else if (message.is(STOP_RING))
        ringer.stop();
    else if (message.is(ALERT_CLICK))
        playIf(setting<eDATA_OPTCLICKS>(), FeedbackTone::keyClick);
    else if (message.is(ALERT_ERROR_TONE))
        playIf(setting<eDATA_OPTERRORTONE>(), FeedbackTone::error);
    else if (message.is(ALERT_FEEDBACK))
        audioAdaptor().PlayFeedbackTone(FeedbackTone::confirmation);
    else
        return false;
    return true;
}

}  // namespace

int tAlert() {
    Ringer ringer;
    std::optional<WavePlayer> player;
    return Inbox(TASK_ALERT)
        .serve({.initialise = [&] { player.emplace(); },
                .handle = [&](const TaskMessage& message) { return handle(ringer, message); },
                .runTimers = [&] { return ringer.stopIfDue(); },
                .requiresInit = true});
}
