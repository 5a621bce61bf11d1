// Measures ESP for 20 ms of G.711 with its headers, which is 200 octets.
#include <benchmark/benchmark.h>

#include "manager/vpn/packet/esp.h"

namespace {

const IpsecSa AGREED{.spi = 0x1234,
                     .cipher = EspCipher::aes,
                     .hash = IpsecHash::sha1,
                     .cipherKey = Octets(16, 7),
                     .hashKey = Octets(20, 9)};

void sealsVoice(benchmark::State& state) {
    const auto sa = SaInUse::of(AGREED, PacketCipher::ENCRYPT);
    const Octets voice(200, 0x45);
    PacketBuffer packet;
    for (auto _ : state) {
        uint8_t protocol = PROTOCOL_IPV4;
        packet.assign(voice);
        if (!sealEsp(packet, protocol, *sa))
            state.SkipWithError("not sealed");
    }
}
BENCHMARK(sealsVoice);

void opensVoice(benchmark::State& state) {
    const auto sender = SaInUse::of(AGREED, PacketCipher::ENCRYPT),
               receiver = SaInUse::of(AGREED, PacketCipher::DECRYPT);
    PacketBuffer sealed, packet;
    uint8_t protocol = PROTOCOL_IPV4;
    sealed.assign(Octets(200, 0x45));
    sealEsp(sealed, protocol, *sender);
    for (auto _ : state) {
        receiver->replayWindow.restart();
        packet.assign(sealed.view());
        if (openEsp(packet, protocol, *receiver, SequenceCheck::perform))
            state.SkipWithError("not opened");
    }
}
BENCHMARK(opensVoice);

}  // namespace
