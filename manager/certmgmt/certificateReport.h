// Events about a certificate, for the administrator.
#pragma once

#include <openssl/types.h>

#include <string>

#include "core/log/eventLog.h"

// Logs "WHAT certificate with subject ..., issuer ..., serial number ...".
void cmt_get_cert_info(const X509* certificate, const char* what, LogLevel level);

void reportRevoked(const X509* certificate);  // a connection was refused for it
