/*
 * Implements SoundStream on PulseAudio's asynchronous API without a thread. Connecting advances in
 * small steps: each iterate() handles the events that are pending, creates the stream once the
 * context is ready, and translates the state into 0, -EAGAIN or -ENODEV. start() and
 * queuedSamples() call it first, so a caller that polls them once per period keeps the connection
 * alive. Recorded sound is moved from the library into m_recorded, from which read() takes whole
 * frames; playback goes straight to the library.
 */
#include <pulse/pulseaudio.h>

#include "platform/dsp/engine/sampleQueue.h"
#include "platform/dsp/engine/soundStream.h"
#include "platform/tasks/deadline.h"

namespace {

constexpr uint32_t SAMPLE_BYTES = sizeof(int16_t);

// PulseAudio takes nullptr, not an empty string, as its default. The result points into `name`, so
// it is valid only as long as that string is unchanged.
const char* orDefault(const std::string& name) {
    return name.empty() ? nullptr : name.c_str();
}

// The library's main loop has no thread of its own: it runs only in these functions.
class PulseStream : public SoundStream {
public:
    PulseStream(const std::string& server, std::string device, bool isCapture)
        : m_device(std::move(device)), m_isCapture(isCapture) {
        pa_context_connect(m_context, orDefault(server), PA_CONTEXT_NOFLAGS, nullptr);
        waitForServer();
    }
    // The main loop goes last, because the context and the stream use its API until they are
    // released.
    ~PulseStream() override {
        pa_context_disconnect(m_context);
        if (m_stream)
            pa_stream_unref(m_stream);
        pa_context_unref(m_context);
        pa_mainloop_free(m_loop);
    }

    long start() override {
        if (const int error = iterate(); error < 0)
            return error;
        m_recorded.clear();
        return 0;
    }

    long queuedSamples() override {
        if (const int error = iterate(); error < 0)
            return error;
        const long queued = m_isCapture ? readRecorded() : unplayedSamples();
        // More than ten periods recorded but unread count as an overrun, and a playback queue that
        // has run empty as an underrun. Both give -EPIPE, which makes the caller start again.
        return (m_isCapture ? queued > BUFFER_SAMPLES : queued <= 0) ? -EPIPE : queued;
    }

    long write(std::span<const Frame> sound) override {
        if (pa_stream_writable_size(m_stream) < sound.size_bytes())
            return -EAGAIN;  // a stalled server would queue the audio, and play it later
        if (pa_stream_write(m_stream, sound.data(), sound.size_bytes(), nullptr, 0, PA_SEEK_RELATIVE) < 0)
            return -ENODEV;
        // pa_stream_write has copied the sound; running the loop now sends it to the server
        // instead of leaving it until the next period.
        return iterate();
    }

    long read(std::span<Frame> sound) override {
        for (Frame& frame : sound)
            frame = m_recorded.nextFrame();
        return 0;
    }

    // For capture, adds what waits in m_recorded to the library's latency; for playback that queue
    // is empty. If the latency is not known yet, it counts as 0. A latency of 20,000 µs becomes
    // DSP_RATE / 50 samples.
    long delayInSamples() const override {
        pa_usec_t delay = 0;
        int isNegative = 0;
        const bool isKnown = pa_stream_get_latency(m_stream, &delay, &isNegative) >= 0 && !isNegative;
        return static_cast<long>(m_recorded.size() + (isKnown ? delay * DSP_RATE / PA_USEC_PER_SEC : 0));
    }

private:
    // Waits a moment for the server, so that a short tone is not cut off at its start. It usually answers within a few
    // milliseconds.
    void waitForServer() {
        // Each round sleeps at most 5 ms, or less if the server answers. After two periods the
        // constructor gives up waiting, and later calls of start() continue the connection.
        for (const Deadline end = 2 * PERIOD_TIME; iterate() == -EAGAIN && !end.passed();) {
            pa_mainloop_prepare(m_loop, std::chrono::microseconds(5ms).count());
            pa_mainloop_poll(m_loop);
            pa_mainloop_dispatch(m_loop);
        }
    }

    // Runs the main loop once. Returns 0 if the stream is ready, otherwise an error.
    int iterate() {
        // The 0 means not to block. The loop ends when a pass has dispatched nothing, or on an
        // error, which the state checks below report.
        while (pa_mainloop_iterate(m_loop, 0, nullptr) > 0) {
        }
        if (!m_stream && pa_context_get_state(m_context) == PA_CONTEXT_READY)
            connectStream();
        // The "good" states include those of connecting, so this is true only after a failure or a
        // disconnection. An unfinished connection gives -EAGAIN.
        if (!PA_CONTEXT_IS_GOOD(pa_context_get_state(m_context)) ||
            (m_stream && !PA_STREAM_IS_GOOD(pa_stream_get_state(m_stream))))
            return -ENODEV;
        return m_stream && pa_stream_get_state(m_stream) == PA_STREAM_READY ? 0 : -EAGAIN;
    }

    void connectStream() {
        constexpr uint32_t PERIOD_BYTES = PERIOD_SAMPLES * SAMPLE_BYTES;
        constexpr pa_sample_spec FORMAT{.format = PA_SAMPLE_S16NE, .rate = DSP_RATE, .channels = 1};
        // tlength and prebuf matter for playback, fragsize for capture. With a prebuf of one
        // period, playback begins as soon as one period has been written.
        constexpr pa_buffer_attr BUFFER{.maxlength = UINT32_MAX,
                                        .tlength = BUFFER_SAMPLES * SAMPLE_BYTES,
                                        .prebuf = PERIOD_BYTES,
                                        .minreq = PERIOD_BYTES,
                                        .fragsize = PERIOD_BYTES};
        constexpr auto FLAGS = static_cast<pa_stream_flags_t>(PA_STREAM_AUTO_TIMING_UPDATE |
                                                              PA_STREAM_INTERPOLATE_TIMING | PA_STREAM_EARLY_REQUESTS);
        m_stream = pa_stream_new(m_context, m_isCapture ? "Microphone" : "Loudspeaker", &FORMAT, nullptr);
        if (m_isCapture)
            pa_stream_connect_record(m_stream, orDefault(m_device), &BUFFER, FLAGS);
        else
            pa_stream_connect_playback(m_stream, orDefault(m_device), &BUFFER, FLAGS, nullptr, nullptr);
    }

    long unplayedSamples() const {
        // The server may choose another tlength than the one requested, so the actual value is
        // read back. With a target of ten periods and room for eight, two are unplayed.
        const long room = static_cast<long>(pa_stream_writable_size(m_stream));
        return (static_cast<long>(pa_stream_get_buffer_attr(m_stream)->tlength) - room) / SAMPLE_BYTES;
    }

    long readRecorded() {
        const void* sound = nullptr;
        // Each fragment must be dropped before the next can be peeked, also a gap, which has a
        // size but no data. An empty buffer has 0 bytes and must not be dropped.
        for (size_t bytes = 0; pa_stream_peek(m_stream, &sound, &bytes) >= 0 && bytes > 0; pa_stream_drop(m_stream))
            if (sound)  // nullptr for a gap
                m_recorded.put({static_cast<const int16_t*>(sound), bytes / SAMPLE_BYTES});
        return static_cast<long>(m_recorded.size());
    }

    std::string m_device;
    bool m_isCapture;
    // Must stay declared before m_context, whose initializer uses it.
    pa_mainloop* m_loop = pa_mainloop_new();
    pa_context* m_context = pa_context_new(pa_mainloop_get_api(m_loop), "deskphone");
    pa_stream* m_stream = nullptr;  // nullptr until the server has answered
    SampleQueue m_recorded;
};

}  // namespace

std::unique_ptr<SoundStream> openPulseStream(const std::string& server, const std::string& device, bool isCapture) {
    return std::make_unique<PulseStream>(server, device, isCapture);
}
