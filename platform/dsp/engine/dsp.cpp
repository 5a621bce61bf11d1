#include "platform/dsp/engine/dsp.h"

#include "platform/lifetime/neverDestroyed.h"
#include "platform/tasks/taskLib.h"

namespace {

constexpr int CLOCK_PRIORITY = 12, EVENT_PRIORITY = 30;

bool hasEndedMelody(const Unit& unit) {
    return std::ranges::any_of(unit.generators, [](const auto& entry) { return entry.second.hasEnded(); });
}

}  // namespace

Dsp::Dsp() : m_clockStarts(semBCreate(SEM_Q_FIFO, SEM_EMPTY)), m_melodyEnds(semBCreate(SEM_Q_FIFO, SEM_EMPTY)) {}

Dsp& Dsp::instance() {
    static NeverDestroyed<Dsp> dsp;
    return *dsp;
}

bool Dsp::start() {
    const std::lock_guard guard(m_mutex);
    if (!m_isStarted)
        m_isStarted = taskSpawn("tDspEvents", EVENT_PRIORITY, 0, 0, [this] { return runEvents(); }) > 0 &&
                      taskSpawn("tDsp", CLOCK_PRIORITY, 0, 0, [this] { return runClock(); }) > 0;
    return m_isStarted;
}

SoundTime Dsp::now() const {
    return m_isSimulated ? m_nextFrame : SoundTime::clock::now();
}

SoundTime Dsp::Access::timeOfNextFrame() const {
    m_dsp.startClockIfBusy();
    return m_dsp.m_nextFrame;
}

bool Dsp::Access::waitUntil(const std::function<bool()>& condition) const {
    m_dsp.startClockIfBusy();
    while (!taskStopRequested()) {
        if (condition())
            return true;
        m_dsp.m_frameProcessed.wait(m_dsp.m_mutex, 10 * FRAME_TIME);
    }
    return false;
}

// The first frame is due after 10 ms, so that it includes all requests that belong together.
void Dsp::startClockIfBusy() {
    if (m_isClockRunning || m_isSimulated || !m_path.isBusy())
        return;
    m_isClockRunning = true;
    m_idleFrames = 0;
    m_nextFrame = now() + FRAME_TIME;
    semGive(m_clockStarts);
}

bool Dsp::stopClockIfIdle() {
    const std::lock_guard guard(m_mutex);
    if (m_idleFrames >= 2s / FRAME_TIME && !m_path.isBusy())
        m_isClockRunning = false;
    return !m_isClockRunning;
}

void Dsp::useSimulatedTime(bool simulated) {
    const Access access(*this);
    m_isSimulated = simulated;
    m_isClockRunning = false;
}

// Wakes up once per period of 20 ms, not for each packet.
int Dsp::runClock() {
    SoundCard card;
    while (semTake(m_clockStarts, nextTick()) == 0 || !taskStopRequested()) {
        deliverPackets();
        for (int periods = periodsDue(); periods > 0; --periods)
            runPeriod(card);
        if (stopClockIfIdle())
            card.close();
        isLoudspeakerOpen = card.isLoudspeakerOpen();
        isMicrophoneOpen = card.isMicrophoneOpen();
    }
    return 0;
}

Deadline Dsp::nextTick() {
    const std::lock_guard guard(m_mutex);
    return m_isClockRunning ? Deadline::at(m_nextFrame) : Deadline::never();
}

// Returns how many periods must be processed now. After a stall, all but the last few are skipped.
int Dsp::periodsDue() {
    constexpr int MAX_BATCH = 3;
    const std::lock_guard guard(m_mutex);
    const auto late = now() - m_nextFrame;
    if (!m_isClockRunning || late < 0ms)
        return 0;
    const auto due = 1 + late / PERIOD_TIME, skipped = std::max<int64_t>(0, due - MAX_BATCH);
    m_nextFrame += skipped * PERIOD_TIME;
    return static_cast<int>(due - skipped);
}

void Dsp::runPeriod(SoundCard& card) {
    const bool usesMicrophone = lock()->usesMicrophone();
    if (!usesMicrophone)
        card.closeMicrophone();
    const Period microphone = usesMicrophone ? card.record() : Period{};
    const auto roundTrip = card.roundTrip();
    Period sound;
    std::ranges::transform(microphone, sound.begin(),
                           [&](const Frame& frame) { return processFrame(frame, roundTrip).sum(); });
    card.play(sound);
}

Transducers Dsp::processFrame(const Frame& microphone, std::optional<std::chrono::milliseconds> cardRoundTrip) {
    std::unique_lock guard(m_mutex);
    const SignalPath::Output output = m_path.step({microphone, m_nextFrame, cardRoundTrip});
    m_nextFrame += FRAME_TIME;
    m_idleFrames = m_path.isBusy() ? 0 : m_idleFrames + 1;
    const bool hasEnded = hasEndedMelody(m_path.units[UT_WBHF]);
    guard.unlock();

    m_frameProcessed.notifyAll();
    if (hasEnded)
        semGive(m_melodyEnds);
    if (const auto callback = packetEncoded.load(); callback && !output.packet.empty())
        callback(output.packet);
    return output;
}

void Dsp::deliverPackets() {
    constexpr int MAX_BATCH = 64;  // so that a flood of packets does not delay the audio
    RtpSocket::Buffer buffer;
    for (int taken = 0; taken < MAX_BATCH; ++taken) {
        const std::optional<RtpSocket::ReceivedPacket> arrival = lock()->socket.receive(buffer);
        if (!arrival)
            return;
        if (const auto callback = packetReceived.load(); callback && !arrival->packet.empty())
            callback(arrival->packet, arrival->time);
    }
}

int Dsp::runEvents() {
    while (semTake(m_melodyEnds, Deadline::never()) == 0) {
        for (const Generator generator :
             {GENERATOR_VOICE_PATH, GENERATOR_RING, GENERATOR_FEEDBACK, GENERATOR_HEADSET}) {
            const bool hasEnded = lock()->units[UT_WBHF].generators[generator].takeEnd();
            if (const auto callback = melodyEnded.load(); callback && hasEnded)
                callback(generator);
        }
    }
    return 0;
}
