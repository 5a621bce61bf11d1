// 802.1X: the phone proves to the switch who it is, before the switch lets its frames pass.
#pragma once

#include <string>

#include "platform/network/linkSocket.h"
#include "platform/question.h"

int IPTdot1xSuppStart();  // 0, or -1 where the phone has no business on the link; goes on by itself
void dot1xSuppStop();     // answers IPTdot1xSuppStop

// For EAP-TLS, whoever keeps the certificates says in which files they are. Without them the phone does not log in.
struct Dot1xCertificates {
    std::string certificate, privateKey, trustedCas;
};
inline Question<Dot1xCertificates()> dot1xCertificates{"dot1xCertificates"};
void IPTdot1xRenewCertCallback();  // they have changed

// Logs the computer at the phone's PC port off, which the switch does not see leave.
bool sendProxyLogoff(const MacAddress& computer);
