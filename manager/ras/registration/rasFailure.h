// Why a registration failed or ended.
#pragma once

// The numbers up to RAS_PASSWORD_ERROR are those that the tables of the status screens use.
enum RasFailure : int {
    RAS_USER_LOGGED_IN = 1,    // another phone has the extension
    RAS_USER_ON_CALL = 2,      // the same, and it is in a call
    RAS_INVALID_SET_TYPE = 3,  // the extension is for another model of phone
    RAS_TRANSPORT_NOT_SUPPORTED = 4,
    RAS_SECURITY_DENIAL = 5,
    RAS_TERMINAL_EXCLUDED = 6,  // the server does not know the extension
    RAS_UNDEFINED_REASON = 9,
    RAS_TTL_EXPIRED = 10,
    RAS_REREGISTRATION_REQUIRED = 11,
    RAS_RESOURCE_UNAVAILABLE = 13,
    RAS_INTERNAL_FAILURE = 14,
    RAS_INVALID_REVISION = 15,
    RAS_GK_RESOURCE_UNAVAILABLE = 18,  // refused at discovery, and not only at registration
    RAS_INVALID_RAS_ADDRESS = 19,
    RAS_ENDPOINT_LIMIT_REACHED = 20,
    RAS_NOT_VALID_PRODUCT_ID = 21,
    RAS_INCOMPATIBLE_EMERGENCY_OPTION = 22,
    RAS_UNKNOWN_REASON = 23,
    RAS_DISCOVERY_REQUIRED = 24,  // the server has forgotten the phone
    RAS_DUPLICATE_ALIAS = 25,     // another phone has the extension
    RAS_INVALID_ALIAS = 26,
    RAS_PRODUCT_LIMIT_REACHED = 27,
    RAS_INVALID_TERMINAL_TYPE = 28,
    RAS_INVALID_CALL_SIGNAL_ADDRESS = 29,
    RAS_CALL_NOT_PRESENT = 30,  // the server does not know of the call that the phone is in
    RAS_PASSWORD_ERROR = 31,

    // What the phone itself finds. GRQ, RRQ: requests of discovery and of registration; RCF: the answer to the latter.
    RAS_RRQ_RETRY_EXHAUSTED = 32,  // no answer
    RAS_RCF_NSD_INVALID = 35,      // the part with the server's own data cannot be read
    RAS_RCF_NSD_MISSING = 36,      // the answer has no such part
    RAS_GRQ_RETRY_EXHAUSTED = 38,  // no answer
    RAS_PORT_MISMATCH = 39,        // a router on the way has changed the port that the phone sends from
    RAS_GRQ_SEND_FAILED = 46,      // the network has refused the request, or the phone could make no keys for it
};

// What is wrong with a server's certificate. DATE: it is not valid at this time, but the phone's clock may be wrong.
enum class CertificateFault { DATE, OTHER };
