// The messages by which a gateway configures a phone that knows no more than the gateway's address and its user.
#pragma once

#include <optional>
#include <string>
#include <vector>

#include "platform/octets/octetReader.h"

struct CcdMessage {
    enum class Kind { notice, passwordRequest, status, policy, list, end, unknown };
    Kind kind = Kind::unknown;
    uint8_t id = 0;
    uint8_t reason = 0;           // of a status
    std::string text;             // of a notice, for the user
    std::vector<uint8_t> policy;  // see ccdPolicy.h
};

// A message is read in two steps: its first octets tell how many it has.
constexpr size_t CCD_HEADER = 11;
std::optional<size_t> ccdLength(OctetView header);  // none: this is no such message
std::optional<CcdMessage> readCcdMessage(OctetView message);

struct CcdLogin {
    std::string user;
    std::string password;
    std::array<uint8_t, 6> phoneMac{};
};
std::vector<uint8_t> ccdRequest(const CcdLogin& login, uint8_t answeredId);
