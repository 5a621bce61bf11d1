// Logs events that concern a certificate, which must not be null.
#pragma once

#include <openssl/types.h>

#include <string>

#include "core/log/eventLog.h"

std::string nameInLog(const X509* certificate);  // "certificate with subject ..., issuer ..., serial number ..."

// Logs the text `what`, a blank and nameInLog().
void cmt_get_cert_info(const X509* certificate, const char* what, LogLevel level);

// Logs that a connection ends because OCSP has not accepted the certificate. The caller ends the connection.
void reportRevoked(const X509* certificate);
