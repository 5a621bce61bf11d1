// A buffer for keys and other secrets, which is wiped when it is destroyed. Only its octets at that time are wiped:
// reserve the capacity before it grows, and do not shrink it.
#pragma once

#include <cstdint>
#include <utility>
#include <vector>

class SecretOctets : public std::vector<uint8_t> {
public:
    using std::vector<uint8_t>::vector;
    SecretOctets() = default;
    SecretOctets(std::vector<uint8_t> octets) : vector(std::move(octets)) {}
    SecretOctets(const SecretOctets&) = default;
    SecretOctets(SecretOctets&&) = default;
    SecretOctets& operator=(SecretOctets other) {
        swap(other);
        return *this;
    }
    ~SecretOctets();
};
