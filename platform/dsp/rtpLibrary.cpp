/*
 * Controls the single voice session of the DSP and its socket, and hands packets between the
 * application and the DSP. Starting a session opens the socket and then configures packetizer and
 * receiver; an update repeats just the configuration, so the addresses stay. Packets returned by
 * the application go to the socket or to the receiver. The functions that touch the session take
 * the DSP's lock and look the session up again under it, so a packet that comes back after a stop
 * is ignored.
 */
#include "platform/dsp/rtpLibrary.h"

#include "platform/console/console.h"
#include "platform/dsp/engine/dsp.h"

namespace {

// The pointer is valid only while the caller holds `dsp`, since another task may end the session
// after that.
VoiceSession* sessionOf(const Dsp::Access& dsp, int channel) {
    return channel == VOICE_CHANNEL && dsp->session ? &*dsp->session : nullptr;
}

// Selects the codec by name, not by payload type, since encrypted calls send G.711 with a dynamic payload type.
void configure(VoiceSession& session, RtpParameters parameters) {
    const CodecKind* codec = CodecKind::named(parameters.codecName);
    // Rounds down to whole frames before limiting: 25 ms becomes 20 ms, 5 ms becomes 0 and then 10
    // ms, and 100 ms becomes 60 ms.
    parameters.packetTime = std::clamp(parameters.packetTime / FRAME_TIME * FRAME_TIME, 10ms, 60ms);
    session.packetizer.use(codec, parameters.sendPayloadType, parameters.packetTime);
    session.receiver.use(codec, parameters.receivePayloadType);
    // This comes last because it moves the codec's name away. The stored packet time is the
    // rounded one, which rtcp_app_get_ip_metrics returns.
    session.parameters = std::move(parameters);
}

void reportUnknownCodec(const RtpParameters& parameters) {
    if (!CodecKind::named(parameters.codecName))
        printLine("The DSP has no codec \"%s\": the session is silent", parameters.codecName.c_str());
}

}  // namespace

void rtp_app_register(RtpCallbacks callbacks) {
    Dsp::instance().packetEncoded = callbacks.toNetwork;
    Dsp::instance().packetReceived = callbacks.fromNetwork;
}

bool rtp_session_start(int channel, const RtpSessionRecord& record) {
    reportUnknownCodec(record.parameters);
    // Also rejects a wrong channel. It takes and releases the lock itself, before this function
    // takes it.
    if (!rtp_session_stop(channel))
        return false;
    const auto dsp = Dsp::lock();
    // The session is created only after the socket is open, so a failure leaves no session behind.
    if (!dsp->socket.open(record.local, record.remote))
        return false;
    configure(dsp->session.emplace(), record.parameters);
    return true;
}

bool rtp_session_update(int channel, const RtpParameters& parameters) {
    reportUnknownCodec(parameters);
    const auto dsp = Dsp::lock();
    VoiceSession* session = sessionOf(dsp, channel);
    if (session)
        configure(*session, parameters);
    return session != nullptr;
}

bool rtp_session_stop(int channel) {
    if (channel != VOICE_CHANNEL)
        return false;
    const auto dsp = Dsp::lock();
    dsp->session.reset();
    dsp->socket.close();
    return true;
}

void rtp_session_preinit_qos_parameters(int priority, int dscp) {
    Dsp::lock()->socket.mark(priority, dscp);
}

void rtp_pkt_send_to_network(int channel, OctetView packet) {
    if (const auto dsp = Dsp::lock(); sessionOf(dsp, channel))
        dsp->socket.send(packet);
}

void rtp_pkt_send_to_css(int channel, OctetView packet, std::optional<SoundTime> arrival) {
    const auto dsp = Dsp::lock();
    // An application that passes on the arrival time from its callback keeps its own processing
    // time out of the receiver's timing.
    if (VoiceSession* session = sessionOf(dsp, channel))
        session->receiver.put(packet, arrival.value_or(Dsp::instance().now()));
}

uint32_t rtp_dropped_packets(int channel) {
    const auto dsp = Dsp::lock();
    return sessionOf(dsp, channel) ? dsp->socket.dropped() : 0;
}

VoipStatistics rtp_event_getVoipStats(int channel) {
    const auto dsp = Dsp::lock();
    VoiceSession* session = sessionOf(dsp, channel);
    // Taking the mean starts a new interval, so a second caller would shorten the interval that
    // the first one sees.
    return session ? VoipStatistics{session->receiver.takeMeanBufferDelay(), session->receiver.interarrivalJitter()}
                   : VoipStatistics{};
}

std::chrono::milliseconds rtcp_app_get_ip_metrics(int channel) {
    const auto dsp = Dsp::lock();
    const VoiceSession* session = sessionOf(dsp, channel);
    return session ? session->parameters.packetTime : 0ms;
}
