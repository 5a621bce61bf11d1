/*
 * Plays and records sound files, each in a spawned task that owns the opened sound device.
 * Playback and capture each have one Stream, whose activity admits one task at a time. It goes
 * from idle to running in start(), to stopping if Alsa_Stop is called, and back to idle when the
 * task has finished its work and released the device.
 */
#include "manager/audio/audio/greeting/greetingRecorder.h"

#include <atomic>
#include <functional>

#include "core/log/eventLog.h"
#include "manager/audio/audio/audioDelegates.h"
#include "manager/audio/audio/audioQueries.h"
#include "manager/audio/audio/soundFile.h"
#include "manager/audio/audioAdaptor.h"
#include "platform/tasks/taskLib.h"

namespace {

constexpr int PRIORITY = 150;
constexpr size_t PERIOD = SoundDevice::PERIOD_SAMPLES;
constexpr size_t MAX_SAMPLES = 999 * PERIOD;

enum class Activity { idle, running, stopping };

struct Stream {
    const char* taskName;
    SoundDevice::Direction direction;
    std::atomic<Activity> activity{Activity::idle};

    bool shouldContinue() const { return activity == Activity::running; }
};

Stream playback{"talsaPlayer", SoundDevice::Direction::playback};
Stream capture{"talsaRec", SoundDevice::Direction::capture};

Stream& streamOf(AlsaStream which) {
    return which == AlsaStream::playback ? playback : capture;
}

bool start(Stream& stream, int deviceIndex, std::function<void(SoundDevice&)> work) {
    // Checks and claims the stream in one atomic step, so that of two simultaneous callers only
    // one goes on. Each later failure must set it back to idle.
    if (Activity idle = Activity::idle; !stream.activity.compare_exchange_strong(idle, Activity::running)) {
        logWarning("%s is already at work", stream.taskName);
        return false;
    }
    std::shared_ptr<SoundDevice> device =
        SoundDevice::open(audioAdaptor().GetAlsaDevice(deviceIndex), stream.direction);
    // Noted now because `device` is empty once it has been moved into the task's body.
    const bool opened = device != nullptr;
    auto body = [&stream, device = std::move(device), work = std::move(work)]() mutable {
        work(*device);
        // The device is released before the stream becomes idle; otherwise the next start() could
        // find it still open.
        device.reset();
        stream.activity = Activity::idle;
        callsForAudio->redrawPhoneScreen();
        return 0;
    };
    if (opened && taskSpawn(stream.taskName, PRIORITY, 0, 0, std::move(body)) > 0)
        return true;
    logFailure("%s: Device Initialization Error", stream.taskName);
    stream.activity = Activity::idle;
    return false;
}

void alsaPlay(SoundDevice& device, const Samples& sound) {
    callsForAudio->redrawPhoneScreen();
    // False after a stop or a failed write: the audio still buffered is then dropped, whereas a
    // complete playback is drained to its last sample.
    if (!playInChunks(sound, [&](auto chunk) { return playback.shouldContinue() && device.write(chunk); }))
        return device.drop();
    device.drain();
    if (!audioIsStarted())
        audioAdaptor().HeadsetInactive();
}

void alsaRecord(SoundDevice& device, const std::string& path, size_t maxSamples) {
    Samples sound;
    // Adds whole periods, so a limit of 2.5 periods records three. MAX_SAMPLES is a multiple of
    // PERIOD and is not exceeded. A stop or a failed read ends the loop, and what was read so far
    // is still saved.
    for (int16_t period[PERIOD]; sound.size() < maxSamples && capture.shouldContinue() && device.read(period);)
        sound.insert(sound.end(), std::begin(period), std::end(period));
    if (!saveSound(path, sound))
        logFailure("The recording cannot be saved as %s", path.c_str());
}

}  // namespace

bool Alsa_Play(int device, const std::string& path) {
    std::optional<Samples> sound = loadSound(path);
    if (!sound) {
        logWarning("Alsa_Play: File open error: %s", path.c_str());
        return false;
    }
    return !isAlsaActive(AlsaStream::capture) &&
           start(playback, device, [sound = std::move(*sound)](SoundDevice& opened) { alsaPlay(opened, sound); });
}

bool Alsa_Record(int device, const std::string& path, std::chrono::seconds length) {
    const size_t samples = std::min<size_t>(length.count() * DSP_RATE, MAX_SAMPLES);
    return start(capture, device, [path, samples](SoundDevice& opened) { alsaRecord(opened, path, samples); });
}

void Alsa_Stop(AlsaStream stream) {
    // Only a running stream may become stopping. An idle one has no task to set it back to idle,
    // and would refuse every later start.
    Activity running = Activity::running;
    streamOf(stream).activity.compare_exchange_strong(running, Activity::stopping);
}

bool isAlsaActive(AlsaStream stream) {
    return streamOf(stream).activity != Activity::idle;
}
