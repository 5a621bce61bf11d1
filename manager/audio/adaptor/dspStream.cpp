#include "manager/audio/adaptor/dspStream.h"

#include <strings.h>

#include <cstring>

#include "core/log/eventLog.h"
#include "core/net/ipMode.h"
#include "manager/audio/audioControlDelegate.h"
#include "manager/data/setting.h"
#include "platform/console/console.h"

namespace {

std::string nameOf(CodecFormat codec) {
    switch (codec) {
        case CodecFormat::g711MuLaw:
            return "pcmu/8000";
        case CodecFormat::g711ALaw:
            return "pcma/8000";
        case CodecFormat::g726:
            return "G726-32/8000";
        case CodecFormat::g729:
            return "G729/8000";
        case CodecFormat::g722:
            return "G722/8000";
        default:
            printLine("CDSPGAudio:: Payload Type not supported. CodecStr not configured %d", static_cast<int>(codec));
            return "";
    }
}

// The far end's address determines the IP version. An IPv4-mapped IPv6 address is treated as IPv4.
RtpSessionRecord addressesOf(const DspSession& session) {
    constexpr std::string_view MAPPED = "::ffff:";
    const SocketAddress unspecified = SocketAddress::any(stackConfiguredTo == IP_MODE_IPV4 ? AF_INET : AF_INET6, 0);
    SocketAddress remote = SocketAddress::of(session.remoteAddress, session.remotePort).value_or(unspecified);
    if (remote.text().starts_with(MAPPED))
        remote = SocketAddress::of(remote.text().substr(MAPPED.size()), session.remotePort).value_or(remote);
    return {remote.family() == AF_INET ? SocketAddress::ofIPv4(setting<eDATA_IPADD>(), session.localPort)
                                       : SocketAddress::any(AF_INET6, session.localPort),
            remote};
}

}  // namespace

void DspStream::attach(int voipUnit, int connection) {
    m_unit = voipUnit;
    m_channel = connection;
    rtp_app_register(
        {.toNetwork = [](OctetView packet) { audioControlDelegate->audioRtpCallbackToNetwork(packet); },
         .fromNetwork = [](OctetView packet,
                           SoundTime arrival) { audioControlDelegate->audioRtpCallbackFromNetwork(packet, arrival); }});
}

bool DspStream::isAttached(const char* caller) const {
    if (m_channel == NO_CONNECTION)
        logCritical("%s:: m_SpkConnectionId has negative value %d CORRUPTION", caller, NO_CONNECTION);
    return m_channel != NO_CONNECTION;
}

void DspStream::prepareUnit(const DspSession& session, bool isWideband) const {
    constexpr uint8_t FIRST_DYNAMIC_TYPE = 96;
    constexpr UnitParameter DYNAMIC_TYPE_SWITCHES[] = {{95, 0x108C}, {96, 0x106C}};
    p_duascsync_UnitSetReq(m_unit, "DUA_ANY", "DUA_PARAM_UMT_EXEC_GEN",
                           isWideband ? "UT_VOIP_MODE_WB" : "UT_VOIP_MODE_NB");
    if (session.receivePayloadType >= FIRST_DYNAMIC_TYPE)
        for (const UnitParameter parameter : DYNAMIC_TYPE_SWITCHES)
            p_duasync_UnitSetReq(m_unit, parameter, 1);
}

bool DspStream::start(const DspSession& session, bool isWideband) {
    if (!isAttached("startDspgAudio"))
        return false;
    prepareUnit(session, isWideband);
    if (p_duasync_UnitConnectReq(m_unit, m_channel) == NO_CONNECTION) {
        logCritical("connectDspgUnit::FAILED connect of VOIP & WBHF units.");
        return false;
    }
    RtpSessionRecord record = addressesOf(session);
    record.parameters = {nameOf(session.codec), session.sendPayloadType, session.receivePayloadType,
                         session.packetTime};
    if (!rtp_session_start(m_channel, record)) {
        logCritical("rtp_sessions_start() FAIL on port %u: %s", session.localPort, std::strerror(errno));
        p_duasync_UnitDisconnectReq(m_unit, m_channel);
        return false;
    }
    m_SessionParams = record.parameters;
    m_VoiceCodec = session.codec;
    return true;
}

bool DspStream::stop() {
    m_VoiceCodec = CodecFormat{};
    return isAttached("stopDspgAudio") && rtp_session_stop(m_channel) && p_duasync_UnitDisconnectReq(m_unit, m_channel);
}

bool DspStream::change(const std::string& codecName, std::chrono::milliseconds packetTime) {
    constexpr uint8_t MU_LAW_TYPE = 0, A_LAW_TYPE = 8;
    const auto is = [&](std::string_view name) {
        return strncasecmp(codecName.c_str(), name.data(), name.size()) == 0;
    };
    if (is("pcma"))
        return update({nameOf(CodecFormat::g711ALaw), A_LAW_TYPE, A_LAW_TYPE, packetTime});
    return update({is("pcmu") ? nameOf(CodecFormat::g711MuLaw) : "", MU_LAW_TYPE, MU_LAW_TYPE, packetTime});
}

bool DspStream::update(const RtpParameters& parameters) const {
    if (!isAttached("APush_modifyCodec"))
        return false;
    const bool updated = rtp_session_update(m_channel, parameters);
    if (!updated)
        logCritical("APush_modifyCodec call rtp_session_update() FAIL");
    return updated;
}

std::chrono::milliseconds DspStream::queryJitterBufferDelay() {
    const VoipStatistics statistics = rtp_event_getVoipStats(m_channel);
    m_VoipEventValue = statistics.interarrivalJitter;
    return statistics.jitterBufferDelay;
}
