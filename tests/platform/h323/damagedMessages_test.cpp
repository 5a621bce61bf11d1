// Random, cut and damaged messages: none may crash, hang or take more memory than its length justifies.
//
// Runs for two seconds, or as long as FUZZ_SECONDS says. A failure names the seed of its round; FUZZ_SEED repeats it.
#include <gtest/gtest.h>

#include <chrono>
#include <cstdlib>
#include <random>

#include "platform/h323/messages/h245.h"
#include "platform/h323/messages/srtp.h"
#include "tests/platform/h323/phoneRequests.h"
#include "tests/platform/h323/serverMessages.h"

// Of the address sanitizer; null without it, and memory is not looked at.
extern "C" std::size_t __sanitizer_get_current_allocated_bytes() __attribute__((weak));

namespace {

using Octets = std::vector<std::uint8_t>;

std::size_t allocatedBytes() {
    return __sanitizer_get_current_allocated_bytes ? __sanitizer_get_current_allocated_bytes() : 0;
}

template <class Message>
void examine(const Octets& octets) {
    const std::size_t before = allocatedBytes();
    Message message;
    const StackStatus status = asn1_decode_pdu(std::span(octets), message);
    ASSERT_LE(allocatedBytes() - before, 32768 + 64 * octets.size());

    // What was understood is sent as something that is understood again.
    Octets again;
    if (status != stackSuccess || asn1_encode_pdu(message, again) != stackSuccess)
        return;
    Message second;
    Octets last;
    ASSERT_EQ(asn1_decode_pdu(std::span(again), second), stackSuccess);
    ASSERT_EQ(asn1_encode_pdu(second, last), stackSuccess);
    ASSERT_EQ(last, again);
}

using Examination = void (*)(const Octets& octets);
struct Seed {
    Octets octets;
    Examination examination;
};

std::vector<Seed> corpus() {
    using namespace serverMessages;
    std::vector<Seed> seeds;
    const auto add = [&](Examination examination, std::initializer_list<const char*> messages) {
        for (const char* message : messages)
            seeds.push_back({serverMessages::octets(message), examination});
    };
    add(examine<h225::RasMessage>,
        {gatekeeperConfirmFull, gatekeeperConfirmBare, gatekeeperRejectNoVoip, registrationConfirmFull,
         registrationRejectAlias, unregistrationRequest, unregistrationConfirm, unregistrationReject, admissionConfirm,
         admissionReject, nonStandardMessage, requestInProgress, infoRequest, laterMessage});
    add(examine<h225::H323_UserInformation>, {connect, information, releaseComplete, progressOnly});
    add(examine<h245::OpenLogicalChannel>, {receiveChannel});
    add(examine<h235::H235Key>, {mediaKey});
    add(examine<srtp::SrtpKeys>, {srtpKeys});
    add(examine<nsd::NonStandardDataMessage>, {loginAccepted, loginDenied, snmpUpdate, groupUpdate, forgetUpdate});
    for (const h225::RasMessage& request : phoneRequests::all())
        seeds.push_back({phoneRequests::encoded(request), examine<h225::RasMessage>});
    return seeds;
}

void damage(Octets& octets, const std::vector<Seed>& seeds, std::mt19937& random) {
    const auto place = [&] { return octets.begin() + random() % (octets.size() + 1); };
    switch (octets.empty() ? 4 : random() % 6) {
        case 0:
            octets[random() % octets.size()] ^= 1 << random() % 8;
            break;
        case 1:
            octets[random() % octets.size()] = random() % 2 ? random() : 0xFF;  // a length, often enough
            break;
        case 2:
            octets.erase(place(), octets.end());
            break;
        case 3:
            octets.erase(octets.begin() + random() % octets.size());
            break;
        case 4:
            octets.insert(place(), random() % 4, static_cast<std::uint8_t>(random()));
            break;
        case 5: {
            const Octets& other = seeds[random() % seeds.size()].octets;
            octets.insert(place(), other.begin() + random() % (other.size() + 1), other.end());
            break;
        }
    }
}

TEST(DamagedMessages, DoNoHarm) {
    const std::vector<Seed> seeds = corpus();
    const char* seconds = std::getenv("FUZZ_SECONDS");
    const char* onlySeed = std::getenv("FUZZ_SEED");
    const auto end = std::chrono::steady_clock::now() + std::chrono::seconds(seconds ? std::atoi(seconds) : 2);
    std::uint32_t seed = onlySeed ? std::strtoul(onlySeed, nullptr, 10) : std::random_device()();
    do {
        std::mt19937 random(seed);
        const Seed& origin = seeds[random() % seeds.size()];
        Octets octets = origin.octets;
        for (unsigned change = random() % 8; change > 0; --change)
            damage(octets, seeds, random);
        origin.examination(octets);
        ASSERT_FALSE(HasFatalFailure()) << "with FUZZ_SEED=" << seed;
        ++seed;
    } while (!onlySeed && std::chrono::steady_clock::now() < end);
}

}  // namespace
