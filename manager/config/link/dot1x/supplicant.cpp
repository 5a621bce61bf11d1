#include "manager/config/link/dot1x/supplicant.h"

#include <sys/socket.h>

#include "core/log/eventLog.h"
#include "core/process/directories.h"
#include "manager/data/setting.h"
#include "platform/board/phoneClock.h"
#include "platform/files/atomicWrite.h"
#include "platform/files/phonePath.h"
#include "platform/network/localSocket.h"
#include "platform/network/socket.h"
#include "platform/octets/hexDigits.h"
#include "platform/tasks/taskLib.h"

namespace {

std::optional<SupplicantEvent> meaningOf(const std::string& event) {
    const auto has = [&event](const char* word) { return event.find(word) != event.npos; };
    if (has("CTRL-EVENT-EAP-METHOD"))
        return SupplicantEvent::Challenged;
    if (has("CTRL-EVENT-EAP-SUCCESS"))
        return SupplicantEvent::Accepted;
    if (has("CTRL-EVENT-EAP-FAILURE"))
        return SupplicantEvent::Refused;
    if (has("CTRL-REQ-PASSWORD") || has("CTRL-REQ-IDENTITY"))
        return SupplicantEvent::PasswordMissing;
    return std::nullopt;
}

// In hexadecimal, no character that the user has entered can have a special meaning for the program.
std::string hexadecimal(const std::string& text) {
    return hexDigits(octetsOf(text));
}

// Allows the same algorithms as the phone's other TLS connections. These may include SHA-1, with which a SCEP server
// may have signed the phone's certificate.
MachinePath writeConfiguration() {
    constexpr char FILE_NAME[] = "/run/supplicant.conf";
    mkdirParents(FILE_NAME);
    atomicWrite(phonePath(FILE_NAME), setting<eDATA_TLS_VERSION>() == 0 ? "openssl_ciphers=DEFAULT:@SECLEVEL=0\n"
                                                                        : "openssl_ciphers=DEFAULT:@SECLEVEL=1\n");
    return phonePath(FILE_NAME);
}

}  // namespace

Supplicant::Supplicant(const std::string& interface) {
    const MachinePath directory = phonePath("/run/supplicant");
    m_program =
        ChildProgram({"wpa_supplicant", "-D", "wired", "-i", interface, "-C", directory, "-c", writeConfiguration()});
    constexpr int TENTHS = 50;
    for (int tenth = 0; tenth < TENTHS && m_program.isRunning(); ++tenth) {
        if (connect(directory + "/" + interface))
            return;
        if (taskDelay(100ms) != 0)
            return;
    }
    logFailure("The 802.1X supplicant does not answer");
    m_program.terminate();
}

// "heldPeriod" shortens the program's pause after a failure, or after three attempts without an answer from the switch,
// from a minute to 15 seconds.
bool Supplicant::connect(const std::string& path) {
    m_control = connectLocalSocket(path, SOCK_DGRAM);
    return m_control && ask("ATTACH") == "OK\n" && ask("SET EAPOL::heldPeriod 15") == "OK\n" &&
           ask("AP_SCAN 0") == "OK\n" && ask("ADD_NETWORK") == "0\n";
}

bool Supplicant::logIn(const Dot1xAccount& account) {
    if (!isRunning())
        return false;
    bool accepted = ask("DISABLE_NETWORK 0") == "OK\n";
    m_events.clear();  // these belong to the previous account
    accepted = accepted && ask("SET_NETWORK 0 key_mgmt IEEE8021X") == "OK\n" &&
               ask("SET_NETWORK 0 eapol_flags 0") == "OK\n" && ask("SET_NETWORK 0 eap " + account.method) == "OK\n" &&
               set("identity", account.identity);
    if (account.method == "TLS")
        accepted = accepted && set("ca_cert", account.trustedCas) && set("client_cert", account.certificate) &&
                   set("private_key", account.privateKey) &&
                   set("phase1", IsSystemTimeSet() ? "tls_disable_time_checks=0" : "tls_disable_time_checks=1");
    else if (!account.password.empty())
        accepted = accepted && set("password", account.password);
    return accepted && ask("SELECT_NETWORK 0") == "OK\n";
}

void Supplicant::logInAgain() {
    ask("REASSOCIATE");
}

std::optional<SupplicantEvent> Supplicant::waitForEvent(Deadline deadline) {
    while (!m_events.empty()) {
        const std::string event = std::move(m_events.front());
        m_events.pop_front();
        if (const auto meaning = meaningOf(event))
            return meaning;
    }
    const auto event = receive(deadline);
    return event ? meaningOf(*event) : std::nullopt;
}

bool Supplicant::set(const std::string& variable, const std::string& value) {
    if (ask("SET_NETWORK 0 " + variable + " " + hexadecimal(value)) == "OK\n")
        return true;
    logFailure("The 802.1X supplicant does not take this %s", variable.c_str());
    return false;
}

std::string Supplicant::ask(const std::string& command) {
    if (send(m_control.get(), command.data(), command.size(), MSG_NOSIGNAL) == -1)
        return {};
    constexpr auto TIMEOUT = 5s;
    while (auto message = receive(TIMEOUT)) {
        if (!message->starts_with('<'))
            return *message;
        m_events.push_back(std::move(*message));
    }
    return {};
}

std::optional<std::string> Supplicant::receive(Deadline deadline) {
    if (waitReadable(m_control.get(), deadline) != 1)
        return std::nullopt;
    char buffer[16384];  // an event may contain a certificate in hexadecimal
    const ssize_t length = recv(m_control.get(), buffer, sizeof buffer, 0);
    if (length <= 0)
        return std::nullopt;
    const std::string message(buffer, length);
    m_serverChain.handle(message);
    return message;
}
