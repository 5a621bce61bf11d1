// The certificates that the authentication server shows in EAP-TLS, kept in a file: whether they have been revoked can
// only be asked once the network has let the phone in.
#pragma once

#include <map>
#include <string>

#include "manager/digcert/certificate.h"

constexpr char DOT1X_SERVER_CHAIN[] = "/tmp/dot1xServer.crt";  // in PEM, the server's own first

class ServerChain {
public:
    ServerChain();                        // forgets that of an earlier log-in
    void take(const std::string& event);  // any of the supplicant's

private:
    std::map<int, Certificate> m_byDepth;  // they come root first, and some twice
};
