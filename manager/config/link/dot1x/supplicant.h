// Runs the machine's 802.1X supplicant program, wpa_supplicant, on one interface, and controls it through its control
// socket.
#pragma once

#include <deque>
#include <optional>
#include <string>

#include "manager/config/link/dot1x/serverChain.h"
#include "platform/files/descriptor.h"
#include "platform/programs/childProgram.h"
#include "platform/tasks/deadline.h"

struct Dot1xAccount {
    std::string method;  // "MD5" or "TLS"
    std::string identity;
    std::string password;                             // only for MD5; empty if the user has not entered one yet
    std::string certificate, privateKey, trustedCas;  // only for TLS: paths of files
};

enum class SupplicantEvent {
    Challenged,       // the switch has started an authentication; normally its result follows
    Accepted,         // the authentication has succeeded
    Refused,          // the authentication has failed
    PasswordMissing,  // the switch has started an authentication, but the account has no password or no identity
};

class Supplicant {
public:
    // Starts the program, and waits for its control socket. isRunning() returns false if there is no answer in time.
    explicit Supplicant(const std::string& interface);

    bool isRunning() { return m_program.isRunning(); }
    // Starts to authenticate with this account, now and whenever the switch requests it. waitForEvent() returns the
    // result. Returns false if the program has ended or rejects the account.
    bool logIn(const Dot1xAccount& account);
    void logInAgain();  // call when the link is up again, or when no result has arrived
    // Returns std::nullopt if there is no event yet or the program has ended. May return before the deadline.
    std::optional<SupplicantEvent> waitForEvent(Deadline deadline);

private:
    bool connect(const std::string& path);
    std::string ask(const std::string& command);  // returns the program's reply, or an empty string if there is none
    bool set(const std::string& variable, const std::string& value);
    std::optional<std::string> receive(Deadline deadline);

    Descriptor m_control;
    ServerChain m_serverChain;
    std::deque<std::string> m_events;  // events that arrived while `ask` was waiting for a reply
    ChildProgram m_program;
};
