// Events about a certificate, for the administrator.
#pragma once

#include <openssl/types.h>

#include <string>

#include "core/log/eventLog.h"

std::string nameInLog(const X509* certificate);  // "certificate with subject ..., issuer ..., serial number ..."

// Logs WHAT and that name.
void cmt_get_cert_info(const X509* certificate, const char* what, LogLevel level);

void reportRevoked(const X509* certificate);  // a connection was refused for it
