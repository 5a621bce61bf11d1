// Measures the encoding and decoding of a full registration request that contains the login.
#include <benchmark/benchmark.h>

#include "tests/platform/h323/phoneRequests.h"

namespace {

using h225::RegistrationRequest;

// The login travels as encoded octets inside the request, so it must be encoded before the request
// and can be decoded only after it. One iteration therefore measures two encodings and two
// decodings.
void encodeAndDecodeRegistration(benchmark::State& state) {
    const nsd::NonStandardDataMessage login = phoneRequests::loginRequest();
    h225::RasMessage request = phoneRequests::registrationRequest();
    for (auto _ : state) {
        // Created anew in each iteration, so that the time includes the allocations that a fresh
        // message needs.
        std::vector<std::uint8_t> octets;
        h225::RasMessage received;
        nsd::NonStandardDataMessage receivedLogin;
        if (asn1_encode_pdu(login, std::get<RegistrationRequest>(request).nonStandardData->data) != stackSuccess ||
            asn1_encode_pdu(request, octets) != stackSuccess || asn1_decode_pdu(octets, received) != stackSuccess ||
            asn1_decode_pdu(std::get<RegistrationRequest>(received).nonStandardData->data, receivedLogin) !=
                stackSuccess)
            state.SkipWithError("not coded");
        benchmark::DoNotOptimize(receivedLogin);
    }
}
BENCHMARK(encodeAndDecodeRegistration);

}  // namespace
