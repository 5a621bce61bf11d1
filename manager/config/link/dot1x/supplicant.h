// Runs the machine's 802.1X supplicant program, wpa_supplicant, on one interface, and controls it through its socket.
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
    std::string password;                             // only for MD5; empty: nobody has typed one yet
    std::string certificate, privateKey, trustedCas;  // only for TLS: the paths of the files
};

enum class SupplicantEvent {
    Challenged,       // the switch has asked for the log-in; normally a verdict follows
    Accepted,         // the phone is logged in
    Refused,          // the log-in has failed
    PasswordMissing,  // the switch asks for the log-in, but the account has no password or no identity
};

class Supplicant {
public:
    // Starts the program, and waits until it answers. If it does not in time, isRunning() is false.
    explicit Supplicant(const std::string& interface);

    bool isRunning() { return m_program.isRunning(); }
    // Begins to log in with this account, now and whenever the switch asks. waitForEvent() tells the result. False: the
    // program has ended, or does not take the account.
    bool logIn(const Dot1xAccount& account);
    void logInAgain();  // call it when the link is up again, or when no verdict has come
    // None: no event yet, or the program has ended. The wait may end before the deadline.
    std::optional<SupplicantEvent> waitForEvent(Deadline deadline);

private:
    bool connect(const std::string& path);
    std::string ask(const std::string& command);  // the program's answer; empty: there was none
    bool set(const std::string& variable, const std::string& value);
    std::optional<std::string> receive(Deadline deadline);

    Descriptor m_control;
    ServerChain m_serverChain;
    std::deque<std::string> m_events;  // came while `ask` was waiting for an answer
    ChildProgram m_program;
};
