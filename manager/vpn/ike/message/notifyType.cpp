#include "manager/vpn/ike/message/notifyType.h"

#include <array>

namespace {
constexpr std::array<const char*, 29> ERRORS{"",
                                             "Invalid payload",
                                             "DOI Not Supported",
                                             "Situation Not Supported",
                                             "Invalid Cookie",
                                             "Invalid major version",
                                             "Invalid minor version",
                                             "Invalid exchange type",
                                             "Invalid flags",
                                             "Invalid message id",
                                             "Invalid protocol id",
                                             "Invalid spi",
                                             "Invalid transform id",
                                             "Attributes not supported",
                                             "No proposal chosen",
                                             "Bad proposal syntax",
                                             "Payload malformed",
                                             "Invalid key info",
                                             "Invalid id info",
                                             "Invalid cert encoding",
                                             "Invalid cert",
                                             "Bad cert request syntax",
                                             "Invalid cert authentication",
                                             "Invalid hash info",
                                             "Authorization failed",
                                             "Invalid signature",
                                             "Address notification",
                                             "Notify SA lifetime",
                                             "Certificate unavailable"};
}  // namespace

const char* notifyText(uint16_t type) {
    if (type < ERRORS.size())
        return ERRORS[type];
    switch (type) {
        case RESPONDER_LIFETIME:
            return "Responder lifetime";
        case REPLAY_STATUS:
            return "Replay enabled";
        case INITIAL_CONTACT:
            return "Initial contact";
        case VOVORA_CHAP:
            return "Authentication required";
        case VOVORA_ADDRESS_CONFLICT:
            return "Address conflict";
        default:
            return "";
    }
}
