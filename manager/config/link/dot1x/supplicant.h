// The machine's 802.1X supplicant program on one interface, driven through its control socket.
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
    std::string password;                             // for MD5; empty: nobody has typed one yet
    std::string certificate, privateKey, trustedCas;  // for TLS: files
};

enum class SupplicantEvent { Challenged, Accepted, Refused, PasswordMissing };

class Supplicant {
public:
    explicit Supplicant(const std::string& interface);  // waits some seconds until the program is ready

    bool runs() { return m_program.runs(); }
    bool logIn(const Dot1xAccount& account);                 // with this one from now on, whenever the switch asks
    void logInAgain();                                       // after the link was down
    std::optional<SupplicantEvent> next(Deadline deadline);  // none in that time

private:
    bool connect(const std::string& path);
    std::string ask(const std::string& command);  // its answer, empty when there is none
    bool set(const std::string& variable, const std::string& value);
    std::optional<std::string> receive(Deadline deadline);

    Descriptor m_control;
    ServerChain m_serverChain;
    std::deque<std::string> m_events;  // those that came while an answer was awaited
    ChildProgram m_program;
};
