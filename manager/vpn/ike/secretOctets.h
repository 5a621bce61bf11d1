// Octets for keys and other secrets: they are wiped from memory when the object is destroyed. Do not let it grow: the
// smaller buffer before is not wiped.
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
