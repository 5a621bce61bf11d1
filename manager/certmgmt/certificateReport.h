// Logs events that concern a certificate.
#pragma once

#include <openssl/types.h>

#include <string>

#include "core/log/eventLog.h"

std::string nameInLog(const X509* certificate);  // "certificate with subject ..., issuer ..., serial number ..."

// Logs the text `what`, followed by nameInLog().
void cmt_get_cert_info(const X509* certificate, const char* what, LogLevel level);

void reportRevoked(
    const X509* certificate);  // only logs that a connection ends because OCSP has not accepted the certificate
