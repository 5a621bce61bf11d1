#include "platform/dsp/engine/soundCard.h"

#include <alsa/asoundlib.h>

#include <span>
#include <utility>

#include "platform/console/console.h"

namespace {

constexpr long FRAME = FRAME_SAMPLES, PERIOD = FRAME * std::tuple_size_v<Period>;

// Without a card the library would print eight lines for each attempt.
void sayNothing(const char*, int, const char*, int, const char*, ...) {}

// The length of the buffer, or the library's negative error.
long configure(snd_pcm_t* device) {
    snd_pcm_uframes_t period = PERIOD, buffer = 10 * PERIOD;
    snd_pcm_hw_params_t* hardware = nullptr;
    snd_pcm_hw_params_alloca(&hardware);
    int error = 0;
    if ((error = snd_pcm_hw_params_any(device, hardware)) < 0 ||
        (error = snd_pcm_hw_params_set_access(device, hardware, SND_PCM_ACCESS_RW_INTERLEAVED)) < 0 ||
        (error = snd_pcm_hw_params_set_format(device, hardware, SND_PCM_FORMAT_S16)) < 0 ||
        (error = snd_pcm_hw_params_set_channels(device, hardware, 1)) < 0 ||
        (error = snd_pcm_hw_params_set_rate(device, hardware, DSP_RATE, 0)) < 0 ||
        (error = snd_pcm_hw_params_set_period_size_near(device, hardware, &period, nullptr)) < 0 ||
        (error = snd_pcm_hw_params_set_buffer_size_near(device, hardware, &buffer)) < 0 ||
        (error = snd_pcm_hw_params(device, hardware)) < 0)
        return error;
    return static_cast<long>(buffer);
}

long queuedSamples(snd_pcm_t* device) {
    snd_pcm_sframes_t delay = 0;
    return snd_pcm_delay(device, &delay) < 0 ? 0 : delay;
}

}  // namespace

void SoundCard::Closer::operator()(snd_pcm_t* device) const {
    snd_pcm_close(device);
}

// A second of it is no burst of the sound server, but drift or the remains of a stall.
bool SoundCard::Direction::staysTooLong(bool isTooLong) {
    periodsTooLong = isTooLong ? periodsTooLong + 1 : 0;
    return periodsTooLong > std::chrono::seconds(1) / PERIOD_TIME;
}

SoundCard::SoundCard() {
    const char* name = std::getenv("PHONE_AUDIO");
    m_name = name && *name ? name : "default";
    snd_lib_error_set_handler(sayNothing);
}

bool SoundCard::ensureOpen(Direction& direction) {
    if (direction.device || direction.hasFailed || m_name == "none")
        return direction.device != nullptr;
    snd_pcm_t* device = nullptr;
    const snd_pcm_stream_t stream = direction.isCapture ? SND_PCM_STREAM_CAPTURE : SND_PCM_STREAM_PLAYBACK;
    const int opened = snd_pcm_open(&device, m_name.c_str(), stream, SND_PCM_NONBLOCK);
    direction.device.reset(opened < 0 ? nullptr : device);
    direction.bufferSamples = opened < 0 ? opened : configure(device);
    if (direction.bufferSamples < 0)
        fail(direction, "cannot be opened", direction.bufferSamples);
    else
        restart(direction);
    return direction.device != nullptr;
}

void SoundCard::restart(Direction& direction) {
    static constexpr std::array<Frame, LONGEST_LEAD> SILENCE{};
    snd_pcm_t* device = direction.device.get();
    direction.periodsTooLong = 0;
    long result = snd_pcm_state(device) == SND_PCM_STATE_PREPARED ? 0 : snd_pcm_prepare(device);
    if (result >= 0)
        result = direction.isCapture ? snd_pcm_start(device) : snd_pcm_writei(device, SILENCE.data(), m_lead * FRAME);
    if (result < 0 && result != -EAGAIN)
        fail(direction, "has failed", result);
}

void SoundCard::recover(Direction& direction, long error) {
    if (error >= 0 || error == -EAGAIN || error == -EINTR)
        return;
    if (error != -EPIPE && error != -ESTRPIPE)
        return fail(direction, "has failed", error);
    if (!direction.isCapture)
        m_lead = std::min(m_lead + 1, LONGEST_LEAD);
    restart(direction);
}

void SoundCard::fail(Direction& direction, const char* what, long error) {
    direction.device.reset();
    direction.hasFailed = true;
    if (!std::exchange(m_hasComplained, true))
        printLine("No sound: ALSA device \"%s\" %s (%s). PHONE_AUDIO names another.", m_name.c_str(), what,
                  snd_strerror(static_cast<int>(error)));
}

void SoundCard::play(const Period& sound) {
    constexpr int TOLERATED_FRAMES = 2;
    if (!ensureOpen(m_playback))
        return;
    const long room = snd_pcm_avail(m_playback.device.get());
    if (room < 0)
        return recover(m_playback, room);
    const bool dropsFrame =
        m_playback.staysTooLong(m_playback.bufferSamples - room >= (m_lead + TOLERATED_FRAMES) * FRAME);
    const auto played = std::span(sound).subspan(dropsFrame ? 1 : 0);
    recover(m_playback, snd_pcm_writei(m_playback.device.get(), played.data(), played.size() * FRAME));
}

Period SoundCard::record() {
    constexpr int TOLERATED_FRAMES = 2;
    Period sound{};
    if (!ensureOpen(m_capture))
        return sound;
    snd_pcm_t* device = m_capture.device.get();
    long result = snd_pcm_avail(device);
    if (m_capture.staysTooLong(result >= PERIOD + TOLERATED_FRAMES * FRAME))
        snd_pcm_readi(device, sound.data(), FRAME);
    if (result >= PERIOD)
        result = snd_pcm_readi(device, sound.data(), PERIOD);
    recover(m_capture, result);
    return sound;
}

void SoundCard::close() {
    m_playback = {.isCapture = false};
    m_capture = {.isCapture = true};
    m_lead = FIRST_LEAD;
}

std::optional<std::chrono::milliseconds> SoundCard::roundTrip() const {
    if (!isPlaying() || !isRecording())
        return std::nullopt;
    return FRAME_TIME * (queuedSamples(m_playback.device.get()) + queuedSamples(m_capture.device.get())) / FRAME;
}
