/*
 * Turns the cause of a failed attempt into a failure for the screen, an action and a log text, by
 * searching one constant table. The overloads of rejectionFor() wrap their argument in a Cause,
 * which remembers its type, and lookUp() compares it with the rows from the top. A cause without a
 * row gets the first row of its type, so the caller receives a result in either case. Nothing here
 * carries out the action or keeps state.
 */
#include "manager/ras/failover/rejections.h"

#include <algorithm>
#include <variant>

namespace {

using GRJ = h225::GatekeeperRejectReason;
using RRJ = h225::RegistrationRejectReason;
using Denied = nsd::LoginDeniedReason;
using Cause = std::variant<GRJ, RRJ, Denied, RasFailure>;
using enum RecoveryAction;

// The type of the cause is part of the key, since reasons of different messages can share a name
// but need different actions. For example, securityDenial leads to NEXT_ADDRESS in a GRJ, but to
// PROMPT_FOR_PASSWORD in an RRJ.
struct Row {
    // Must be unique in the table: the search stops at the first match, so a second row with the
    // same cause would have no effect.
    Cause cause;
    // The failure in it does not determine the action: GRJ::invalidRevision and
    // GRJ::neededFeatureNotSupported both give RAS_INVALID_REVISION, but the first leads to
    // NEXT_SERVER and the second to BACKUP_SERVER.
    Rejection rejection;
};

// The first row of each type of cause is for all causes of this type that have no row of their own.
// clang-format off
constexpr Row ROWS[] = {
    {GRJ{},                                 {RAS_UNKNOWN_REASON,                NEXT_SERVER,             "GRJ: unknown reject reason"}},
    {GRJ::resourceUnavailable,              {RAS_GK_RESOURCE_UNAVAILABLE,       NEXT_ADDRESS,            "GRJ: resourceUnavailable"}},
    {GRJ::terminalExcluded,                 {RAS_TERMINAL_EXCLUDED,             EXCLUDE_SERVER,          "GRJ: terminal excluded"}},
    {GRJ::invalidRevision,                  {RAS_INVALID_REVISION,              NEXT_SERVER,             "GRJ: invalid revision"}},
    {GRJ::undefinedReason,                  {RAS_UNKNOWN_REASON,                NEXT_SERVER,             "GRJ: undefined reason"}},
    {GRJ::securityDenial,                   {RAS_SECURITY_DENIAL,               NEXT_ADDRESS,            "GRJ: security denial"}},
    {GRJ::neededFeatureNotSupported,        {RAS_INVALID_REVISION,              BACKUP_SERVER,           "GRJ: needed Feature Not Supported"}},
    {GRJ::noVoip,                           {RAS_GK_RESOURCE_UNAVAILABLE,       SAME_ADDRESS_TWICE,      "GRJ: NoVoIP"}},

    {RRJ{},                                 {RAS_UNKNOWN_REASON,                BACK_TO_MAIN_SERVER,     "RRJ reject reason: unknown reject reason"}},
    {RRJ::discoveryRequired,                {RAS_DISCOVERY_REQUIRED,            REDISCOVER,              "RRJ reject reason: discovery required"}},
    {RRJ::fullRegistrationRequired,         {RAS_DISCOVERY_REQUIRED,            REDISCOVER,              "RRJ reject reason: discovery required"}},
    {RRJ::invalidRevision,                  {RAS_INVALID_REVISION,              NEXT_SERVER,             "RRJ reject reason: invalid revision"}},
    {RRJ::invalidCallSignalAddress,         {RAS_INVALID_CALL_SIGNAL_ADDRESS,   NEXT_SERVER,             "RRJ reject reason: invalid call signal address. Packet error"}},
    {RRJ::invalidRASAddress,                {RAS_INVALID_RAS_ADDRESS,           NEXT_SERVER,             "RRJ reject reason: invalid RAS address"}},
    {RRJ::duplicateAlias,                   {RAS_DUPLICATE_ALIAS,               WAIT_IN_BACKGROUND,      "RRJ reject reason: duplicate alias. Ext. in use."}},
    {RRJ::invalidTerminalType,              {RAS_INVALID_TERMINAL_TYPE,         NEXT_SERVER,             "RRJ reject reason: invalid terminal type"}},
    {RRJ::undefinedReason,                  {RAS_UNDEFINED_REASON,              NEXT_SERVER,             "RRJ reject reason: undefined reason"}},
    {RRJ::transportNotSupported,            {RAS_TRANSPORT_NOT_SUPPORTED,       NEXT_SERVER,             "RRJ reject reason: transport not supported"}},
    {RRJ::transportQOSNotSupported,         {RAS_TRANSPORT_NOT_SUPPORTED,       NEXT_SERVER,             "RRJ reject reason: transport QOS not supported"}},
    {RRJ::resourceUnavailable,              {RAS_RESOURCE_UNAVAILABLE,          BACK_TO_MAIN_SERVER,     "RRJ reject reason: resource unavailable"}},
    {RRJ::invalidAlias,                     {RAS_INVALID_ALIAS,                 SAME_ADDRESS,            "RRJ reject reason: invalid alias. Extension error."}},
    {RRJ::securityDenial,                   {RAS_SECURITY_DENIAL,               PROMPT_FOR_PASSWORD,     "RRJ reject reason: security denial"}},

    {Denied::undefinedReason,               {RAS_UNKNOWN_REASON,                BACK_TO_MAIN_SERVER,     "Login denied: undefined reason"}},
    {Denied::internalFailure,               {RAS_INTERNAL_FAILURE,              BACK_TO_MAIN_SERVER,     "Login denied: internal failure"}},
    {Denied::userLoggedIn,                  {RAS_USER_LOGGED_IN,                WAIT_IN_BACKGROUND,      "Login denied: user logged in"}},
    {Denied::userOnCall,                    {RAS_USER_ON_CALL,                  WAIT_IN_BACKGROUND,      "Login denied: user on call"}},
    {Denied::invalidSetType,                {RAS_INVALID_SET_TYPE,              WRONG_SET_TYPE,          "Login denied: invalid set type"}},
    {Denied::ipProductSpecificLimitReached, {RAS_PRODUCT_LIMIT_REACHED,         NEXT_SERVER,             "Login denied: product limit reached"}},
    {Denied::ipEndpointLimitReached,        {RAS_ENDPOINT_LIMIT_REACHED,        NEXT_SERVER,             "Login denied: endpoint limit reached"}},
    {Denied::notValidProductId,             {RAS_NOT_VALID_PRODUCT_ID,          NEXT_SERVER,             "Login denied: product id not valid"}},
    {Denied::incompatibleEmergencyOption,   {RAS_INCOMPATIBLE_EMERGENCY_OPTION, NEXT_SERVER,             "Login denied: incompatible emergency option"}},
    {Denied::callNotPresent,                {RAS_CALL_NOT_PRESENT,              WAIT_FOR_END_OF_CALL,    "processRRJ: Call is unknown to server"}},

    {RAS_UNKNOWN_REASON,                    {RAS_UNKNOWN_REASON,                BACK_TO_MAIN_SERVER,     "the TCP socket closed -> unregister/registerWithNextGk"}},
    {RAS_GRQ_SEND_FAILED,                   {RAS_GRQ_SEND_FAILED,               NEXT_ADDRESS_OR_RESTART, "sendGRQ failed"}},
    {RAS_GRQ_RETRY_EXHAUSTED,               {RAS_GRQ_RETRY_EXHAUSTED,           NEXT_ADDRESS_OR_RESTART, "GRQ timeout - register with next gatekeeper"}},
    {RAS_PORT_MISMATCH,                     {RAS_PORT_MISMATCH,                 NEXT_SERVER,             "Server-perceived RAS port is different from the local RAS port"}},
    {RAS_RRQ_RETRY_EXHAUSTED,               {RAS_RRQ_RETRY_EXHAUSTED,           NEXT_ADDRESS_OR_SERVER,  "Initial RRQ retries are exhausted."}},
    {RAS_INVALID_CALL_SIGNAL_ADDRESS,       {RAS_INVALID_CALL_SIGNAL_ADDRESS,   NEXT_SERVER,             "*** Unhandled call signal type ***"}},
    {RAS_RCF_NSD_MISSING,                   {RAS_RCF_NSD_MISSING,               NEXT_SERVER,             "ERROR: RAS : processRCF: RCF without non-standard message."}},
    {RAS_RCF_NSD_INVALID,                   {RAS_RCF_NSD_INVALID,               NEXT_SERVER,             "RCF ignored: could not process RCF nsd"}},
};
// clang-format on

const Rejection& lookUp(const Cause& cause) {
    // Two variants are equal only if they hold the same type and the same value, so a GRJ cannot
    // match an RRJ that has the same number.
    const Row* row = std::ranges::find(ROWS, cause, &Row::cause);
    // index() is the position of the type in Cause, for example 3 for a RasFailure.
    // RAS_DUPLICATE_ALIAS has no row as a cause, so it ends at the row of RAS_UNKNOWN_REASON, and
    // the result names that failure instead of the one passed in.
    if (row == std::end(ROWS))
        row = std::ranges::find_if(ROWS, [&](const Row& other) { return other.cause.index() == cause.index(); });
    // The second search succeeds because each of the four types has a row. A type added to Cause
    // needs one too, or this would read beyond the table. The table is static, so callers may keep
    // the reference.
    return row->rejection;
}

}  // namespace

// A reason without a row leads to NEXT_SERVER, just as GRJ::undefinedReason does.
const Rejection& rejectionFor(h225::GatekeeperRejectReason reason) {
    return lookUp(reason);
}

// A reason without a row leads to BACK_TO_MAIN_SERVER, whereas RRJ::undefinedReason has its own
// row with NEXT_SERVER.
const Rejection& rejectionFor(h225::RegistrationRejectReason reason) {
    return lookUp(reason);
}

// The row of undefinedReason is the first of its type, so it also serves the reasons that are not
// listed.
const Rejection& rejectionFor(nsd::LoginDeniedReason reason) {
    return lookUp(reason);
}

// In the rows for this type, the failure returned equals the one looked up, so only the action and
// the text are new.
const Rejection& rejectionFor(RasFailure failure) {
    return lookUp(failure);
}
