// Octets for keys and other secrets: they are wiped from memory when the object is destroyed. Only the octets that it
// then holds are wiped, so reserve enough room before it grows, and do not shrink it.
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
