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

// The ring that the player is to play. Each ring has a number, and the player goes on only while this is the number: so
// a stop can neither get lost nor end the next ring.
struct Wanted {
    const int wakeUp = semBCreate(SEM_Q_FIFO, SEM_EMPTY);
    std::atomic<uint32_t> number{0};  // 0: silence. Changed under the mutex
    Mutex mutex;
    uint32_t lastNumber = 0;
    WaveRing ring;

    void end() {
        if (number.exchange(0) != 0 && ring.continuous)
            audioAdaptor().MarkContinuousRing(false);
    }
};

Wanted& wanted() {
    static NeverDestroyed<Wanted> instance;
    return *instance;
}

// Whether the user has gone off hook since the ring began. A headset may have been in use before.
bool hasTakenATransducer(Transducer before) {
    return !audioIsStarted() && audioIsOffHook() && audioStatus.transducer != before;
}

void play(const WaveRing& ring, uint32_t number) {
    const auto write = [number](std::span<const int16_t> piece) {
        return wanted().number == number && audioAdaptor().WritePcm(PcmDevice::waveRinger, piece);
    };
    if (ring.burst && !playInPieces(soundOf(*ring.burst), write))
        return;
    Samples sound = soundOf(ring.tune);
    if (ring.only)
        sound.resize(DSP_RATE * *ring.only / 1s);
    if (ring.continuous || ring.only) {
        for (int left = ring.continuous ? MAX_REPETITIONS : 1; left > 0 && playInPieces(sound, write);)
            --left;
        return;
    }
    const Transducer before = audioStatus.transducer;
    playInPieces(sound, [&](auto piece) { return write(piece) && !hasTakenATransducer(before); });
}

int wavPlay() {
    while (semTake(wanted().wakeUp, WAIT_FOREVER) == 0) {
        std::unique_lock lock(wanted().mutex);
        const WaveRing ring = wanted().ring;
        const uint32_t number = wanted().number;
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
        if (wanted().number == number)
            wanted().end();
    }
    return 0;
}

}  // namespace

void waveRingStart(const WaveRing& ring) {
    const std::lock_guard lock(wanted().mutex);
    if (isWaveRingerStarted() && ring.continuous && ring == wanted().ring)
        return;
    wanted().ring = ring;
    wanted().number = ++wanted().lastNumber;
    audioAdaptor().MarkContinuousRing(ring.continuous);
    semGive(wanted().wakeUp);
}

void waveRingStop() {
    const std::lock_guard lock(wanted().mutex);
    wanted().end();
}

bool isWaveRingerStarted() {
    return wanted().number != 0;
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
