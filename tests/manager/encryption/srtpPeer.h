// A libsrtp stream, and the packets that both sides exchange.
#pragma once

#include <srtp2/srtp.h>

#include <array>
#include <cstdint>
#include <stdexcept>
#include <vector>

using Packet = std::vector<uint8_t>;

constexpr uint32_t SSRC = 0xCAFE1234;
// Both sides derive their session keys from this key and salt, so a difference would make them
// reject each other's packets.
constexpr std::array<uint8_t, 16> MASTER_KEY = {0xE1, 0xF9, 0x7A, 0x0D, 0x3E, 0x01, 0x8B, 0xE0,
                                                0xD6, 0x4F, 0xA3, 0x2C, 0x06, 0xDE, 0x41, 0x39};
constexpr std::array<uint8_t, 14> MASTER_SALT = {0x0E, 0xC6, 0x75, 0xAD, 0x49, 0x8A, 0xFE,
                                                 0xEB, 0xB6, 0x96, 0x0B, 0x3A, 0xAB, 0xE6};
constexpr size_t RTP_HEADER = 12;
constexpr size_t RTCP_HEADER = 8;

// Returns a packet with 20 ms of G.711.
inline Packet rtpPacket(uint16_t sequence) {
    // Version 2, payload type 0 (G.711 mu-law), the sequence number with its high byte first, and
    // a timestamp that stays 1.
    Packet packet = {0x80, 0, static_cast<uint8_t>(sequence >> 8), static_cast<uint8_t>(sequence), 0, 0, 0, 1};
    for (int shift = 24; shift >= 0; shift -= 8)
        packet.push_back(static_cast<uint8_t>(SSRC >> shift));
    // 20 ms at 8000 samples a second are 160 bytes, which makes 172 with the header. The filling
    // depends on the sequence number, so neighbouring packets differ.
    while (packet.size() < RTP_HEADER + 160)
        packet.push_back(static_cast<uint8_t>(packet.size() + sequence));
    return packet;
}

// A receiver report. Its length field counts 32-bit words less one: 4 stands for 20 bytes. Bytes 4
// to 7 are the SSRC.
inline Packet rtcpPacket() {
    return {0x80, 201, 0, 4, 0xCA, 0xFE, 0x12, 0x34, 1, 2, 3, 4, 5, 6, 7, 8, 9, 10, 11, 12};
}

class SrtpPeer {
public:
    explicit SrtpPeer(size_t tagLength, srtp_sec_serv_t rtcpServices = sec_serv_conf_and_auth) {
        // Runs once in the process, however many peers are made; the stored result is checked for
        // each of them below.
        static const srtp_err_status_t ready = srtp_init();
        std::array<uint8_t, 30> key;
        // The inner copy returns the position after the key, so the salt follows it: 16 + 14 = 30
        // bytes.
        std::copy(MASTER_SALT.begin(), MASTER_SALT.end(), std::copy(MASTER_KEY.begin(), MASTER_KEY.end(), key.begin()));
        srtp_policy_t policy{};
        // 80 bits are 10 bytes. Any other length selects the tag of 4 bytes. SRTCP has 10 in both
        // cases.
        if (tagLength == 10)
            srtp_crypto_policy_set_aes_cm_128_hmac_sha1_80(&policy.rtp);
        else
            srtp_crypto_policy_set_aes_cm_128_hmac_sha1_32(&policy.rtp);
        srtp_crypto_policy_set_aes_cm_128_hmac_sha1_80(&policy.rtcp);
        // Set after the default policy, which would overwrite it.
        policy.rtcp.sec_serv = rtcpServices;
        policy.ssrc = {ssrc_specific, SSRC};
        policy.key = key.data();
        policy.window_size = 64;
        if (ready != srtp_err_status_ok || srtp_create(&m_session, &policy) != srtp_err_status_ok)
            throw std::runtime_error("no SRTP session");
    }
    ~SrtpPeer() { srtp_dealloc(m_session); }
    // A copy would release the same session twice.
    SrtpPeer(const SrtpPeer&) = delete;
    SrtpPeer& operator=(const SrtpPeer&) = delete;

    srtp_err_status_t protect(Packet& packet) { return apply(srtp_protect, packet); }
    srtp_err_status_t unprotect(Packet& packet) { return apply(srtp_unprotect, packet); }
    srtp_err_status_t protectControl(Packet& packet) { return apply(srtp_protect_rtcp, packet); }
    srtp_err_status_t unprotectControl(Packet& packet) { return apply(srtp_unprotect_rtcp, packet); }

private:
    template <typename Operation>
    srtp_err_status_t apply(Operation operation, Packet& packet) {
        // libsrtp works in place and changes the length. The packet first grows by the largest
        // trailer, so that a tag fits, and is then cut to the length reported back.
        int length = static_cast<int>(packet.size());
        packet.resize(packet.size() + SRTP_MAX_TRAILER_LEN);
        const srtp_err_status_t status = operation(m_session, packet.data(), &length);
        packet.resize(length);
        return status;
    }

    srtp_t m_session = nullptr;
};
