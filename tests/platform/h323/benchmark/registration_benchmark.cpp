// How long a full registration request takes on its way through the coder.
#include <benchmark/benchmark.h>

#include "tests/platform/h323/phoneRequests.h"

namespace {

void encodeAndDecodeRegistration(benchmark::State& state) {
    const h225::RasMessage request = phoneRequests::registrationRequest();
    std::vector<std::uint8_t> octets;
    h225::RasMessage received;
    for (auto _ : state) {
        if (asn1_encode_pdu(request, octets) != stackSuccess ||
            asn1_decode_pdu(std::span(std::as_const(octets)), received) != stackSuccess)
            state.SkipWithError("not coded");
        benchmark::DoNotOptimize(received);
    }
}
BENCHMARK(encodeAndDecodeRegistration);

}  // namespace
