// Measures the protection of 20 ms of G.711, and compares it with libsrtp.
#include <benchmark/benchmark.h>

#include "manager/encryption/aes128CtrAlgorithm.h"
#include "manager/encryption/srtpHmacSha1Algorithm.h"
#include "tests/manager/encryption/srtpPeer.h"

// Building the packet is part of the measured time here and in the libsrtp loop, so the two
// results remain comparable.
static void phoneProtects(benchmark::State& state) {
    AES128CTRAlgorithm cipher;
    SRTPHMACSHA1Algorithm authenticater;
    cipher.setKey(MASTER_KEY, MASTER_SALT, SrtpProtocol::SRTP);
    authenticater.setKey(MASTER_KEY, MASTER_SALT, SrtpProtocol::SRTP, 10);
    uint64_t index = 0;
    for (auto _ : state) {
        // The packet takes the low 16 bits of the index. When they wrap, the index itself goes on
        // counting, as SRTP requires.
        Packet packet = rtpPacket(static_cast<uint16_t>(++index));
        const size_t length = packet.size();
        // Room for the tag is made before the spans are taken, because a resize can move the
        // bytes.
        packet.resize(length + SRTP_MAX_TRAILER_LEN);
        const std::span<uint8_t> payload = std::span(packet).subspan(RTP_HEADER, length - RTP_HEADER);
        // Encryption comes first, since the tag covers the encrypted payload. It also covers the
        // 12 header bytes, which stay readable.
        if (cipher.Encrypt(payload.data(), {SSRC, index, payload}) != 0 ||
            authenticater.tag(packet.data(), {SSRC, index, std::span(packet).first(length)}) != 0)
            state.SkipWithError("not protected");
        packet.resize(length + 10);
        benchmark::DoNotOptimize(packet.data());
    }
}
BENCHMARK(phoneProtects);

static void peerProtects(benchmark::State& state) {
    SrtpPeer peer(10);
    uint16_t sequence = 0;
    for (auto _ : state) {
        Packet packet = rtpPacket(++sequence);
        if (peer.protect(packet) != srtp_err_status_ok)
            state.SkipWithError("not protected");
        benchmark::DoNotOptimize(packet.data());
    }
}
BENCHMARK(peerProtects);
