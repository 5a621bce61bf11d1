/*
 * Keeps a short history of VPN errors and derives from it what can help. vpnSetLastError() logs an
 * error and appends it, and the query functions look up its kind of recovery in the constant table
 * through infoOf(). The history is shared between threads, so each access to it holds the mutex.
 */
#include "manager/vpn/log/lastError.h"

#include <algorithm>
#include <deque>
#include <mutex>

#include "manager/resources/texts/textIds.h"
#include "manager/vpn/log/vpnLog.h"
#include "platform/tasks/mutex.h"

namespace {

// clang-format off
constexpr VpnErrorInfo ERRORS[] = {
    {VpnError::noGatewayAddress,          TEXT_NEED_GATEWAY_IP_ADDRESS,                Recovery::user},
    {VpnError::noPhase1Response,          TEXT_IKE_PHASE_1_NO_RESPONSE,                Recovery::anotherGateway},
    {VpnError::noPhase2Response,          TEXT_IKE_PHASE_2_NO_RESPONSE,                Recovery::anotherGateway},
    {VpnError::accountLocked,             TEXT_INVALID_CONFIGURATION,                  Recovery::user},
    {VpnError::wrongUser,                 TEXT_INVALID_CONFIGURATION,                  Recovery::user},
    {VpnError::wrongSecret,               TEXT_IKE_ID_PSK_INVALID,                     Recovery::time},
    {VpnError::unknownGatewayCertificate, TEXT_GATEWAY_CERTIFICATE_INVALID,            Recovery::time},
    {VpnError::accountExpired,            TEXT_INVALID_CONFIGURATION,                  Recovery::user},
    {VpnError::noPasswordGiven,           TEXT_INVALID_CONFIGURATION,                  Recovery::user},
    {VpnError::unexpectedList,            TEXT_INVALID_CONFIGURATION,                  Recovery::user},
    {VpnError::noNameServer,              TEXT_NEED_DNS_SERVER_IP_ADDRESS,             Recovery::time},
    {VpnError::certificateExpired,        TEXT_PHONE_CERTIFICATE_INVALID,              Recovery::time},
    {VpnError::wrongCertificateName,      TEXT_PHONE_CERTIFICATE_INVALID,              Recovery::time},
    {VpnError::certificateRevoked,        TEXT_FAILED_CERTIFICATE_REVOCATION_OPERATION, Recovery::time},
    {VpnError::noSecret,                  TEXT_NEED_IKE_ID_PSK,                        Recovery::user},
    {VpnError::phase1Failed,              TEXT_IKE_PHASE_1_FAILURE,                    Recovery::anotherGateway},
    {VpnError::phase2Failed,              TEXT_IKE_PHASE_2_FAILURE,                    Recovery::anotherGateway},
    {VpnError::noNameServerResponse,      TEXT_NO_DNS_SERVER_RESPONSE,                 Recovery::anotherGateway},
    {VpnError::badGatewayName,            TEXT_BAD_GATEWAY_DNS_NAME,                   Recovery::anotherGateway},
    {VpnError::noPhoneCertificate,        TEXT_NEED_PHONE_CERTIFICATE,                 Recovery::anotherGateway},
};
// clang-format on
constexpr VpnErrorInfo OTHERS{VpnError::noConfiguration, TEXT_INVALID_CONFIGURATION, Recovery::anotherGateway};

// Guards `errors`. infoOf() reads only constants and takes no lock, so it can be called with the
// mutex held.
Mutex mutex;
std::deque<VpnError> errors;  // the newest last

}  // namespace

// Errors that are not in the table share the entry OTHERS, so the `error` in the result can differ
// from the argument. Use the text and the recovery from it.
const VpnErrorInfo& infoOf(VpnError error) {
    const auto* found = std::ranges::find(ERRORS, error, &VpnErrorInfo::error);
    return found == std::end(ERRORS) ? OTHERS : *found;
}

void vpnSetLastError(VpnError error, const char* reporter, int detail, std::source_location location) {
    constexpr size_t MAX_COUNT = 31;
    // Logged before the check for repetition, so the log shows every report, even those that the
    // history leaves out.
    vpn_log_message(static_cast<int>(location.line()), location.file_name(), VpnLogLevel::error, "%s: error %d (%d)",
                    reporter, static_cast<int>(error), detail);
    const std::lock_guard lock(mutex);
    // Only direct repetitions are left out: the reports A, A, B, A are kept as A, B, A. A fault
    // that recurs at each retry thus does not push out the older errors.
    if (!errors.empty() && errors.back() == error)
        return;
    errors.push_back(error);
    // Each call adds at most one error, so removing one is enough: the 32nd pushes out the oldest
    // and 31 remain.
    if (errors.size() > MAX_COUNT)
        errors.pop_front();
}

std::optional<VpnError> vpn_last_error() {
    const std::lock_guard lock(mutex);
    return errors.empty() ? std::nullopt : std::optional(errors.back());
}

// Judges by the newest error alone. After wrongUser and then noPhase1Response it returns false,
// while vpn_has_config_error() still returns true. The mutex is taken and released within
// vpn_last_error().
bool vpn_needs_user() {
    const auto error = vpn_last_error();
    return error && infoOf(*error).recovery == Recovery::user;
}

// Afterwards both vpn_needs_user() and vpn_has_config_error() return false until another error is
// reported.
void vpn_clear_last_errors() {
    const std::lock_guard lock(mutex);
    errors.clear();
}

bool vpn_has_config_error() {
    const std::lock_guard lock(mutex);
    // Searches the whole history, and counts errors that pass with time as well as those that need
    // the user. Errors outside the table do not count, because OTHERS has
    // Recovery::anotherGateway.
    return std::ranges::any_of(errors,
                               [](VpnError error) { return infoOf(error).recovery != Recovery::anotherGateway; });
}
