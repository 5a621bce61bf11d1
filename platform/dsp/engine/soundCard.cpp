/*
 * Drives two independent SoundStreams, one per direction, once per period. play() and record()
 * open or restart their stream on demand, check its queue, move one period and pass the result to
 * recover(), which ignores, restarts or gives up. A direction that has failed stays silent until
 * close(), while the other continues. m_prebuffer is the trade-off between latency and underruns,
 * and it grows until close() resets it.
 */
#include "platform/dsp/engine/soundCard.h"

#include <cstring>
#include <utility>

#include "platform/console/console.h"

namespace {

constexpr long FRAME = FRAME_SAMPLES, PERIOD = SoundStream::PERIOD_SAMPLES;

}  // namespace

// A busy sound server may cause a long queue for a moment. After a second, the cause is clock drift or a stall, and a
// frame must be dropped.
bool SoundCard::Direction::trackLongQueue(bool isTooLong) {
    // With periods of 20 ms the limit is 50, so the 51st long period in a row is the first to
    // return true. Further ones do, too, until the queue is short again.
    periodsTooLong = isTooLong ? periodsTooLong + 1 : 0;
    return periodsTooLong > std::chrono::seconds(1) / PERIOD_TIME;
}

SoundCard::SoundCard() {
    const char* name = std::getenv("PHONE_AUDIO");
    m_name = name && *name ? name : "default";
}

bool SoundCard::ensureRunning(Direction& direction) {
    if (direction.isRunning || direction.hasFailed || m_name == "none")
        return direction.isRunning;
    if (!direction.stream)
        direction.stream = openSoundStream(m_name, direction.isCapture);
    restart(direction);
    return direction.isRunning;
}

// Playback begins with m_prebuffer frames of silence as a reserve against late periods. On -EAGAIN
// the stream is kept but not marked as running, so ensureRunning() tries again in the next period.
void SoundCard::restart(Direction& direction) {
    static constexpr std::array<Frame, MAX_PREBUFFER> SILENCE{};
    direction.periodsTooLong = 0;
    long result = direction.stream->start();
    if (result >= 0 && !direction.isCapture)
        result = direction.stream->write(std::span(SILENCE).first(m_prebuffer));
    direction.isRunning = result >= 0;
    if (result < 0 && result != -EAGAIN)
        fail(direction, result);
}

void SoundCard::recover(Direction& direction, long error) {
    if (error >= 0 || error == -EAGAIN || error == -EINTR)
        return;
    if (error != -EPIPE && error != -ESTRPIPE)
        return fail(direction, error);
    // Each underrun adds a frame of reserve, for example from 20 to 30 ms, up to MAX_PREBUFFER.
    if (!direction.isCapture)
        m_prebuffer = std::min(m_prebuffer + 1, MAX_PREBUFFER);
    restart(direction);
}

void SoundCard::fail(Direction& direction, long error) {
    // Assigning a new Direction also destroys the stream.
    direction = {.isCapture = direction.isCapture, .hasFailed = true};
    if (!std::exchange(m_hasLoggedFailure, true))
        printLine("No sound: ALSA device \"%s\" has failed (%s). PHONE_AUDIO names another.", m_name.c_str(),
                  std::strerror(static_cast<int>(-error)));
}

void SoundCard::play(const Period& sound) {
    constexpr int TOLERATED_FRAMES = 2;
    if (!ensureRunning(m_playback))
        return;
    const long queued = m_playback.stream->queuedSamples();
    if (queued < 0)
        return recover(m_playback, queued);
    // Initially the limit is 2 + 2 frames, or 40 ms. Dropping writes the period without its first
    // frame.
    const bool dropsFrame = m_playback.trackLongQueue(queued >= (m_prebuffer + TOLERATED_FRAMES) * FRAME);
    recover(m_playback, m_playback.stream->write(std::span(sound).subspan(dropsFrame ? 1 : 0)));
}

Period SoundCard::record() {
    constexpr int TOLERATED_FRAMES = 2;
    Period sound{};
    if (!ensureRunning(m_capture))
        return sound;
    long result = m_capture.stream->queuedSamples();
    // At four frames or more, one is discarded and a full period is still left to read. A negative
    // result fails both comparisons and reaches recover().
    if (m_capture.trackLongQueue(result >= PERIOD + TOLERATED_FRAMES * FRAME))
        m_capture.stream->read(std::span(sound).first(1));
    if (result >= PERIOD)
        result = m_capture.stream->read(sound);
    recover(m_capture, result);
    return sound;
}

void SoundCard::close() {
    m_playback = {.isCapture = false};
    m_capture = {.isCapture = true};
    m_prebuffer = INITIAL_PREBUFFER;
}

std::optional<std::chrono::milliseconds> SoundCard::roundTrip() const {
    if (!isLoudspeakerOpen() || !isMicrophoneOpen())
        return std::nullopt;
    // Multiplies before dividing, to keep fractions of a frame: 3.5 frames give 35 ms, not 30.
    return FRAME_TIME * (m_playback.stream->delayInSamples() + m_capture.stream->delayInSamples()) / FRAME;
}
