// Logs events about a certificate, which must not be null.
#pragma once

#include <openssl/types.h>

#include <string>

#include "core/log/eventLog.h"

std::string nameInLog(const X509* certificate);  // "certificate with subject ..., issuer ..., serial number ..."

// Logs `what`, a space and nameInLog().
void cmt_get_cert_info(const X509* certificate, const char* what, LogLevel level);

// Logs that a connection is closed because the OCSP check has not accepted the certificate. The caller closes it.
void reportRevoked(const X509* certificate);
