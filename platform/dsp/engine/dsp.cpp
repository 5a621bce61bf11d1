#include "platform/dsp/engine/dsp.h"

#include <sys/timerfd.h>

#include "platform/tasks/taskLib.h"

namespace {

constexpr int CLOCK_PRIORITY = 12, EVENT_PRIORITY = 30;

bool hasEndedMelody(const Unit& unit) {
    return std::ranges::any_of(unit.generators, [](const auto& entry) { return entry.second.hasEnded(); });
}

}  // namespace

Dsp::Dsp()
    : m_timer(timerfd_create(CLOCK_MONOTONIC, TFD_CLOEXEC | TFD_NONBLOCK)),
      m_melodyEnds(semBCreate(SEM_Q_FIFO, SEM_EMPTY)) {}

Dsp& Dsp::instance() {
    static Dsp& dsp = *new Dsp;  // outlives every task
    return dsp;
}

bool Dsp::start() {
    const std::lock_guard guard(m_mutex);
    if (!m_isStarted)
        m_isStarted = m_timer && taskSpawn("tDspEvents", EVENT_PRIORITY, 0, 0, [this] { return runEvents(); }) > 0 &&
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
        m_dsp.m_frameMade.wait(m_dsp.m_mutex, 10 * FRAME_TIME);
    }
    return false;
}

// The first frame comes a frame's time later: the requests that belong to this one are in by then.
void Dsp::startClockIfBusy() {
    if (m_isTicking || m_isSimulated || !m_path.isBusy())
        return;
    m_isTicking = true;
    m_idleFrames = 0;
    m_nextFrame = now() + FRAME_TIME;
    const itimerspec ticks{.it_interval = {0, std::chrono::nanoseconds(FRAME_TIME).count()},
                           .it_value = Deadline::at(m_nextFrame).monotonicTime()};
    timerfd_settime(m_timer.get(), TFD_TIMER_ABSTIME, &ticks, nullptr);
}

bool Dsp::stopClockIfIdle() {
    const std::lock_guard guard(m_mutex);
    if (m_idleFrames < 2s / FRAME_TIME || m_path.isBusy())
        return false;
    stopClock();
    return true;
}

void Dsp::stopClock() {
    m_isTicking = false;
    const itimerspec never{};
    timerfd_settime(m_timer.get(), 0, &never, nullptr);
}

void Dsp::useSimulatedTime(bool simulated) {
    const Access access(*this);
    m_isSimulated = simulated;
    stopClock();
}

int Dsp::runClock() {
    constexpr int DATAGRAMS_PER_TICK = 3;  // the application has room for four; the rest waits in the socket
    SoundCard card;
    const int arrivals = lock()->socket.arrivals();
    int handedOver = 0;
    while (const auto ready =
               waitAnyReadable({handedOver < DATAGRAMS_PER_TICK ? arrivals : -1, m_timer.get()}, Deadline::never())) {
        for (const int descriptor : *ready) {
            if (descriptor == arrivals) {
                handedOver += handOverDatagram();
            } else {
                catchUp(card);
                handedOver = 0;
            }
        }
    }
    return 0;
}

void Dsp::catchUp(SoundCard& card) {
    constexpr uint64_t MOST_AT_ONCE = 6;
    uint64_t ticks = 0;
    if (read(m_timer.get(), &ticks, sizeof ticks) != sizeof ticks)
        return;
    if (ticks > MOST_AT_ONCE) {
        const std::lock_guard guard(m_mutex);
        m_nextFrame += (std::exchange(ticks, MOST_AT_ONCE) - MOST_AT_ONCE) * FRAME_TIME;
    }
    for (; ticks > 0; --ticks)
        runFrame(card);
    if (stopClockIfIdle())
        card.close();
    isCardPlaying = card.isPlaying();
    isCardRecording = card.isRecording();
}

void Dsp::runFrame(SoundCard& card) {
    const bool usesMicrophone = lock()->usesMicrophone();
    if (!usesMicrophone)
        card.closeMicrophone();
    const Frame microphone = usesMicrophone ? card.record() : Frame{};
    card.play(makeFrame(microphone, card.roundTrip()).sum());
}

Transducers Dsp::makeFrame(const Frame& microphone, std::optional<std::chrono::milliseconds> cardRoundTrip) {
    std::unique_lock guard(m_mutex);
    const SignalPath::Output output = m_path.step({microphone, m_nextFrame, cardRoundTrip});
    m_nextFrame += FRAME_TIME;
    m_idleFrames = m_path.isBusy() ? 0 : m_idleFrames + 1;
    const bool tellsOfEnd = hasEndedMelody(m_path.units[UT_WBHF]);
    guard.unlock();

    m_frameMade.notifyAll();
    if (tellsOfEnd)
        semGive(m_melodyEnds);
    if (const auto callback = packetMade.load(); callback && !output.packet.empty())
        callback(output.packet);
    return output;
}

bool Dsp::handOverDatagram() {
    const std::vector<uint8_t> datagram = lock()->socket.receive();
    if (const auto callback = packetArrived.load(); callback && !datagram.empty())
        callback(datagram);
    return !datagram.empty();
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
