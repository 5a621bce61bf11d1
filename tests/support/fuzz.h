// Calls a parser of untrusted input with mutated copies of valid input. Faults are reported by the sanitizers or by
// failed checks in `read`.
//
//     TEST(Fuzz, Scripts) { fuzz({"SET A 1\n"}, 2000, [](std::string_view script) { run(script); }); }
//
// The inputs are the same in every run. tools/fuzz runs a test of the suite "Fuzz" for longer, and with other random
// numbers.
#pragma once

#include <chrono>
#include <cstdio>
#include <cstdlib>
#include <functional>
#include <random>
#include <string>
#include <vector>

// Makes one random change. For example, it flips a bit, truncates the data or inserts the end of `other`.
inline void damage(std::vector<uint8_t>& octets, const std::vector<uint8_t>& other, std::mt19937& random) {
    enum { flipBit, setOctet, cut, dropOctet, addOctets, splice, kinds };
    const auto place = octets.begin() + random() % (octets.size() + 1);
    const auto octet = static_cast<std::uint8_t>(random());
    switch (place == octets.end() ? +addOctets : random() % kinds) {
        case flipBit:
            *place ^= 1 << octet % 8;
            break;
        case setOctet:
            *place = random() % 2 ? octet : 0xFF;  // many octets are lengths, and 0xFF is too long
            break;
        case cut:
            octets.erase(place, octets.end());
            break;
        case dropOctet:
            octets.erase(place);
            break;
        case addOctets:
            octets.insert(place, 1 + random() % 3, octet);
            break;
        case splice:
            octets.insert(place, other.begin() + random() % (other.size() + 1), other.end());
            break;
    }
}

// Calls `read` with `rounds` inputs, each made from one of the valid `seeds`, and continues until FUZZ_SECONDS have
// passed.
inline void fuzz(const std::vector<std::string>& seeds, int rounds, const std::function<void(std::string_view)>& read) {
    constexpr int MAX_MUTATIONS = 6;
    const auto numberIn = [](const char* name) { return std::getenv(name) ? std::atoi(std::getenv(name)) : 0; };
    const auto end = std::chrono::steady_clock::now() + std::chrono::seconds(numberIn("FUZZ_SECONDS"));
    std::mt19937 random(numberIn("FUZZ_SEED"));
    const auto anySeed = [&] {
        const std::string& seed = seeds[random() % seeds.size()];
        return std::vector<uint8_t>(seed.begin(), seed.end());
    };
    long round = 0;
    for (; round < rounds || std::chrono::steady_clock::now() < end; round++) {
        std::vector<uint8_t> octets = anySeed();
        for (int left = random() % (MAX_MUTATIONS + 1); left > 0; left--)
            damage(octets, anySeed(), random);
        // Without spare capacity, so that the sanitizer reports reads beyond the end.
        const std::vector<char> exact(octets.begin(), octets.end());
        read({exact.data(), exact.size()});
    }
    std::printf("%ld inputs\n", round);
}
