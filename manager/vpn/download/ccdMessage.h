// The messages of the client configuration download (CCD), with which the phone gets the configuration of its tunnel
// from a gateway (clientConfiguration.h).
#pragma once

#include <optional>
#include <string>
#include <vector>

#include "platform/octets/octetReader.h"

// A message from the gateway. The gateway sends the first message of a download.
struct CcdMessage {
    enum class Kind {
        notice,           // a text for the user; the phone replies with its request
        passwordRequest,  // the phone replies with its request, and a password that the user has typed
        status,           // a refusal, depending on `reason`
        policy,           // the configuration of the tunnel
        list,             // sent instead of a policy; the phone ends the download
        end,              // everything has been sent
        unknown,          // ignored
    };
    Kind kind = Kind::unknown;
    uint8_t id = 0;               // repeated in the phone's request
    uint8_t reason = 0;           // of a `status`: one of REFUSALS in clientConfiguration.cpp, or no refusal
    std::string text;             // of a `notice`; not shown, but may contain a script (clientConfiguration.h)
    std::vector<uint8_t> policy;  // of a `policy`; see ccdPolicy.h
};

// To receive a message, first read CCD_HEADER octets. ccdLength then returns the length of the complete message. Both
// functions return std::nullopt for malformed data.
constexpr size_t CCD_HEADER = 11;
std::optional<size_t> ccdLength(OctetView header);
std::optional<CcdMessage> readCcdMessage(OctetView message);

struct CcdLogin {
    std::string user;
    std::string password;
    std::array<uint8_t, 6> phoneMac{};
};
// Returns the phone's request for the configuration. `answeredId` is the id of the gateway's message that it answers.
std::vector<uint8_t> ccdRequest(const CcdLogin& login, uint8_t answeredId);
