// Collects the certificates of the authentication server during 802.1X authentication by EAP-TLS, and writes them to a
// file. After the authentication, checkDot1xServer() checks whether they have been revoked.
#pragma once

#include <map>
#include <string>

#include "manager/digcert/certificate.h"

constexpr char DOT1X_SERVER_CHAIN[] = "/tmp/dot1xServer.crt";  // in PEM; the server's own certificate is first

class ServerChain {
public:
    ServerChain();  // deletes the file of an earlier authentication
    // Call for each event of the supplicant program. Adds the certificate in the event, if any, to the file. The first
    // certificate of an authentication replaces those of the previous one.
    void handle(const std::string& event);

private:
    // 0 is the server's own certificate. The certificates arrive from the root down, some of them twice.
    std::map<int, Certificate> m_byDepth;
};
