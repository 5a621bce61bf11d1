// Collects the certificates of the authentication server during an 802.1X log-in by TLS, and writes them into a file.
// Once the network has let the phone in, checkDot1xServer() asks whether they have been revoked.
#pragma once

#include <map>
#include <string>

#include "manager/digcert/certificate.h"

constexpr char DOT1X_SERVER_CHAIN[] = "/tmp/dot1xServer.crt";  // in PEM, the server's own certificate first

class ServerChain {
public:
    ServerChain();  // deletes the file of an earlier log-in
    // Call it with each event of the supplicant program. Adds the certificate in the event, if any, to the file. The
    // first one of a log-in replaces all former ones.
    void handle(const std::string& event);

private:
    std::map<int, Certificate> m_byDepth;  // 0 is the server's own; they come from the root down, and some come twice
};
