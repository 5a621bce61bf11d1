#include <alsa/asoundlib.h>

#include "platform/dsp/engine/soundStream.h"

namespace {

// Silences the library, which otherwise prints eight lines for each attempt to open a missing card.
void ignoreError(const char*, int, const char*, int, const char*, ...) {}

class AlsaStream : public SoundStream {
public:
    AlsaStream(const std::string& name, bool isCapture) : m_isCapture(isCapture) {
        const snd_pcm_stream_t stream = isCapture ? SND_PCM_STREAM_CAPTURE : SND_PCM_STREAM_PLAYBACK;
        m_error = snd_pcm_open(&m_device, name.c_str(), stream, SND_PCM_NONBLOCK);
        if (m_error >= 0)
            m_error = configure();
    }
    ~AlsaStream() override {
        if (m_device)
            snd_pcm_close(m_device);
    }

    long start() override {
        if (m_error < 0)
            return m_error;
        const int result = snd_pcm_state(m_device) == SND_PCM_STATE_PREPARED ? 0 : snd_pcm_prepare(m_device);
        return result >= 0 && m_isCapture ? snd_pcm_start(m_device) : result;
    }

    long queuedSamples() override {
        const long available = snd_pcm_avail(m_device);
        return m_isCapture || available < 0 ? available : static_cast<long>(m_bufferSamples) - available;
    }

    long write(std::span<const Frame> sound) override {
        return snd_pcm_writei(m_device, sound.data(), sound.size() * FRAME_SAMPLES);
    }

    long read(std::span<Frame> sound) override {
        return snd_pcm_readi(m_device, sound.data(), sound.size() * FRAME_SAMPLES);
    }

    long delayInSamples() const override {
        snd_pcm_sframes_t delay = 0;
        return snd_pcm_delay(m_device, &delay) < 0 ? 0 : delay;
    }

private:
    int configure() {
        snd_pcm_uframes_t period = PERIOD_SAMPLES;
        snd_pcm_hw_params_t* hardware = nullptr;
        snd_pcm_hw_params_alloca(&hardware);
        int error = 0;
        if ((error = snd_pcm_hw_params_any(m_device, hardware)) < 0 ||
            (error = snd_pcm_hw_params_set_access(m_device, hardware, SND_PCM_ACCESS_RW_INTERLEAVED)) < 0 ||
            (error = snd_pcm_hw_params_set_format(m_device, hardware, SND_PCM_FORMAT_S16)) < 0 ||
            (error = snd_pcm_hw_params_set_channels(m_device, hardware, 1)) < 0 ||
            (error = snd_pcm_hw_params_set_rate(m_device, hardware, DSP_RATE, 0)) < 0 ||
            (error = snd_pcm_hw_params_set_period_size_near(m_device, hardware, &period, nullptr)) < 0 ||
            (error = snd_pcm_hw_params_set_buffer_size_near(m_device, hardware, &m_bufferSamples)) < 0)
            return error;
        return snd_pcm_hw_params(m_device, hardware);
    }

    bool m_isCapture;
    snd_pcm_t* m_device = nullptr;
    snd_pcm_uframes_t m_bufferSamples = BUFFER_SAMPLES;
    int m_error;
};

std::string textOf(snd_config_t* definition, const char* key) {
    snd_config_t* entry = nullptr;
    const char* text = nullptr;
    const bool hasText = snd_config_search(definition, key, &entry) >= 0 && snd_config_get_string(entry, &text) >= 0;
    return hasText && text ? text : "";
}

}  // namespace

std::unique_ptr<SoundStream> openSoundStream(const std::string& device, bool isCapture) {
    snd_lib_error_set_handler(ignoreError);
    snd_config_t* found = nullptr;
    if (snd_config_update() < 0 || snd_config_search_definition(snd_config, "pcm", device.c_str(), &found) < 0)
        return std::make_unique<AlsaStream>(device, isCapture);
    const std::unique_ptr<snd_config_t, decltype(&snd_config_delete)> definition(found, snd_config_delete);
    if (textOf(found, "type") == "pulse")
        return openPulseStream(textOf(found, "server"), textOf(found, "device"), isCapture);
    return std::make_unique<AlsaStream>(device, isCapture);
}
