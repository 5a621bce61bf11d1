// Decodes random, truncated and malformed messages. None may crash the decoder, hang it or use more memory than its
// length justifies.
//
// The inputs are the same in every run. tools/fuzz searches for new ones, with the same target and corpus.
#include <gtest/gtest.h>

#include <filesystem>
#include <fstream>
#include <iterator>
#include <random>
#include <set>
#include <vector>

#include "tests/platform/h323/fuzzTarget.h"
#include "tests/support/fuzz.h"

namespace {

using Octets = std::vector<std::uint8_t>;

std::vector<Octets> corpus() {
    std::set<Octets> messages;  // sorted, so that the order does not depend on the file system
    for (const auto& entry : std::filesystem::directory_iterator(TEST_DATA "/corpus")) {
        std::ifstream file(entry.path(), std::ios::binary);
        messages.emplace(std::istreambuf_iterator<char>(file), std::istreambuf_iterator<char>());
    }
    return {messages.begin(), messages.end()};
}

void examine(const Octets& octets) {
    const Octets exact = octets;  // without spare capacity, so that the sanitizer reports reads beyond the end
    LLVMFuzzerTestOneInput(exact.data(), exact.size());
}

TEST(DamagedMessages, DoNoHarm) {
    constexpr int roundsForEach = 30;
    const std::vector<Octets> messages = corpus();
    ASSERT_FALSE(messages.empty());
    std::mt19937 random;
    for (const Octets& message : messages) {
        examine(message);
        for (int round = 0; round < roundsForEach; ++round) {
            Octets octets = message;
            for (unsigned changes = 1 + random() % 4; changes > 0; --changes)
                damage(octets, messages[random() % messages.size()], random);
            examine(octets);
        }
    }
}

TEST(DamagedMessages, NorDoesNoise) {
    std::mt19937 random;
    for (std::size_t round = 0; round < 5000; ++round) {
        Octets noise(round % 200);
        for (std::uint8_t& octet : noise)
            octet = static_cast<std::uint8_t>(random());
        examine(noise);
    }
}

}  // namespace
