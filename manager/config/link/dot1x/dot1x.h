// 802.1X: the phone proves to the switch who it is, before the switch lets its frames pass.
#pragma once

#include <string>

#include "platform/questions/question.h"

// The method of every log-in from now on: "MD5" or "TLS". 0, or -1 for any other, which changes nothing.
int IPTdot1xEapsInit(const std::string& methods);
enum Dot1xMethod { DOT1X_METHOD_NOT_SET = -1, DOT1X_MD5, DOT1X_TLS };
Dot1xMethod dot1xMethod();

// Any task may start and stop it. Without a method it takes that of the settings.
int IPTdot1xSuppStart();  // 0, or -1 where the phone has no business on the link; goes on by itself
void dot1xSuppStop();     // answers IPTdot1xSuppStop
bool dot1xIsPending();    // it runs, and the network has not accepted the phone

// For EAP-TLS, whoever keeps the certificates says in which files they are. Without them the phone does not log in.
struct Dot1xCertificates {
    std::string certificate, privateKey, trustedCas;
};
inline Question<Dot1xCertificates()> dot1xCertificates{"dot1xCertificates"};
void IPTdot1xRenewCertCallback();  // they have changed
