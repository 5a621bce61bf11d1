// Why a registration failed or ended.
#pragma once

// The tables of the status screens use the numbers up to RAS_PASSWORD_ERROR.
// For those without a comment, the name is the reason why the server refuses the phone.
enum RasFailure : int {
    RAS_USER_LOGGED_IN = 1,    // another phone has the extension
    RAS_USER_ON_CALL = 2,      // another phone has the extension, and is in a call
    RAS_INVALID_SET_TYPE = 3,  // the extension is for another model of phone
    RAS_TRANSPORT_NOT_SUPPORTED = 4,
    RAS_SECURITY_DENIAL = 5,    // the password is wrong, a certificate is refused, or the server logs the user out
    RAS_TERMINAL_EXCLUDED = 6,  // the server does not know the extension
    RAS_UNDEFINED_REASON = 9,   // the server refuses a registration without a reason
    RAS_TTL_EXPIRED = 10,       // the server has ended the registration, since no keep-alive arrived in time
    RAS_REREGISTRATION_REQUIRED = 11,  // the server has ended the registration, and requires a new one
    RAS_RESOURCE_UNAVAILABLE = 13,     // the server is too busy for a registration
    RAS_INTERNAL_FAILURE = 14,         // of the server
    // The server requires another version of the protocol, or a feature that the phone lacks.
    RAS_INVALID_REVISION = 15,
    RAS_GK_RESOURCE_UNAVAILABLE = 18,  // the server is too busy for a discovery
    RAS_INVALID_RAS_ADDRESS = 19,
    RAS_ENDPOINT_LIMIT_REACHED = 20,  // the server accepts no more phones
    RAS_NOT_VALID_PRODUCT_ID = 21,
    RAS_INCOMPATIBLE_EMERGENCY_OPTION = 22,
    RAS_UNKNOWN_REASON = 23,         // the phone does not know the server's reason, or the connection has failed
    RAS_DISCOVERY_REQUIRED = 24,     // the server no longer knows the phone
    RAS_DUPLICATE_ALIAS = 25,        // another phone has the extension
    RAS_INVALID_ALIAS = 26,          // the extension is not valid
    RAS_PRODUCT_LIMIT_REACHED = 27,  // the server accepts no more phones of this kind
    RAS_INVALID_TERMINAL_TYPE = 28,
    // The server refuses the phone's address for the signalling connection, or sends none that the phone can use.
    RAS_INVALID_CALL_SIGNAL_ADDRESS = 29,
    RAS_CALL_NOT_PRESENT = 30,  // the server does not know the call that the phone is in
    RAS_PASSWORD_ERROR = 31,    // a wrong password. Only for the screen: the server refuses it with RAS_SECURITY_DENIAL

    // Failures that the phone detects itself. GRQ and RRQ are the requests of discovery and registration; RCF confirms
    // a registration.
    RAS_RRQ_RETRY_EXHAUSTED = 32,  // no answer, or the request could not be sent
    RAS_RCF_NSD_INVALID = 35,      // the non-standard data of the RCF is malformed
    RAS_RCF_NSD_MISSING = 36,      // the RCF has no non-standard data
    RAS_GRQ_RETRY_EXHAUSTED = 38,  // no answer
    RAS_PORT_MISMATCH = 39,        // a NAT has changed the phone's source port
    RAS_GRQ_SEND_FAILED = 46,      // the request could not be sent, or the phone could not generate keys for it
};

// Why TLS with a server fails.
enum class CertificateFault {
    DATE,   // the server's certificate is not valid at this time, but the phone's clock may be wrong
    OTHER,  // another problem with this certificate or the handshake, or the server refuses the phone's certificate
};
