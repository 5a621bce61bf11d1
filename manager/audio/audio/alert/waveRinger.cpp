#include "manager/audio/audio/alert/waveRinger.h"

#include <mutex>

#include "core/log/eventLog.h"
#include "manager/audio/audio/audioQueries.h"
#include "manager/audio/audio/audioStatus.h"
#include "manager/audio/audioAdaptor.h"
#include "platform/lifetime/neverDestroyed.h"
#include "platform/tasks/mutex.h"
#include "platform/tasks/taskLib.h"

namespace {

constexpr int PLAYER_PRIORITY = 150, LOADER_PRIORITY = 226;
constexpr int MAX_REPETITIONS = 1000;

// The ring that the player should play. Each ring has a number, and the player continues only while this is the current
// number: so a stop can neither be lost nor affect the next ring.
struct CurrentRing {
    const int wakeUp = semBCreate(SEM_Q_FIFO, SEM_EMPTY);
    std::atomic<uint32_t> number{0};  // 0: silence. Changed under the mutex
    Mutex mutex;
    uint32_t lastNumber = 0;
    WaveRing ring;

    void stop() {
        if (number.exchange(0) != 0 && ring.continuous)
            audioAdaptor().MarkContinuousRing(false);
    }
};

CurrentRing& currentRing() {
    static NeverDestroyed<CurrentRing> instance;
    return *instance;
}

// Returns whether the user has gone off hook since the ring began. `before` is the transducer at that time, since a
// headset may already have been in use.
bool hasGoneOffHook(Transducer before) {
    return !audioIsStarted() && audioIsOffHook() && audioStatus.transducer != before;
}

void play(const WaveRing& ring, uint32_t number) {
    const auto write = [number](std::span<const int16_t> chunk) {
        return currentRing().number == number && audioAdaptor().WritePcm(PcmDevice::waveRinger, chunk);
    };
    if (ring.intro && !playInChunks(soundOf(*ring.intro), write))
        return;
    Samples sound = soundOf(ring.tune);
    if (ring.maxDuration)
        sound.resize(DSP_RATE * *ring.maxDuration / 1s);
    if (ring.continuous || ring.maxDuration) {
        for (int left = ring.continuous ? MAX_REPETITIONS : 1; left > 0 && playInChunks(sound, write);)
            --left;
        return;
    }
    const Transducer before = audioStatus.transducer;
    playInChunks(sound, [&](auto chunk) { return write(chunk) && !hasGoneOffHook(before); });
}

int wavPlay() {
    while (semTake(currentRing().wakeUp, WAIT_FOREVER) == 0) {
        std::unique_lock lock(currentRing().mutex);
        const WaveRing ring = currentRing().ring;
        const uint32_t number = currentRing().number;
        if (number == 0)
            continue;
        lock.unlock();
        if (audioAdaptor().ConfigureWaveToneResources()) {
            play(ring, number);
            audioAdaptor().ReleaseWaveToneResources();
        } else {
            logFailure("Configuring WaveTone Resouces Failed");
        }
        lock.lock();
        if (currentRing().number == number)
            currentRing().stop();
    }
    return 0;
}

}  // namespace

void waveRingStart(const WaveRing& ring) {
    const std::lock_guard lock(currentRing().mutex);
    if (isWaveRingerStarted() && ring.continuous && ring == currentRing().ring)
        return;
    currentRing().ring = ring;
    currentRing().number = ++currentRing().lastNumber;
    audioAdaptor().MarkContinuousRing(ring.continuous);
    semGive(currentRing().wakeUp);
}

void waveRingStop() {
    const std::lock_guard lock(currentRing().mutex);
    currentRing().stop();
}

bool isWaveRingerStarted() {
    return currentRing().number != 0;
}

WavePlayer::WavePlayer()
    : m_player(taskSpawn("tWavPlayer", PLAYER_PRIORITY, 0, 0, wavPlay)),
      m_loader(taskSpawn("twavRingerLoadFiletoTFFS", LOADER_PRIORITY, 0, 0, wavRingerLoadFiletoTFFS)) {}

WavePlayer::~WavePlayer() {
    waveRingStop();
    for (const int task : {m_player, m_loader}) {
        taskDelete(task);
        taskJoin(task, WAIT_FOREVER);
    }
}
