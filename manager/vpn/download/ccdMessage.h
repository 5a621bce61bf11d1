// The messages by which a phone downloads the configuration of its tunnel from a gateway (see clientConfiguration.h).
#pragma once

#include <optional>
#include <string>
#include <vector>

#include "platform/octets/octetReader.h"

struct CcdMessage {
    enum class Kind { notice, passwordRequest, status, policy, list, end, unknown };
    Kind kind = Kind::unknown;
    uint8_t id = 0;
    uint8_t reason = 0;           // with `status`
    std::string text;             // with `notice`, for the user
    std::vector<uint8_t> policy;  // with `policy`; ccdPolicy.h reads it
};

// To read a message, first read so many octets, and then as many as ccdLength says.
constexpr size_t CCD_HEADER = 11;
std::optional<size_t> ccdLength(OctetView header);  // of the whole message; none: this is no such message
std::optional<CcdMessage> readCcdMessage(OctetView message);

struct CcdLogin {
    std::string user;
    std::string password;
    std::array<uint8_t, 6> phoneMac{};
};
std::vector<uint8_t> ccdRequest(const CcdLogin& login, uint8_t answeredId);
