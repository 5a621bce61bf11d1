// What a certificate says, as texts and numbers.
#pragma once

#include <cstdint>
#include <string>

#include "manager/digcert/certificate.h"

// --- Names ---
std::string oneLine(const X509_NAME* name);                   // "/C=US/O=Org/CN=host"
std::vector<std::string> commonNames(const X509_NAME* name);  // in UTF-8; one with a zero byte is left out
std::string subjectName(const X509* certificate);             // the first common name, or empty
std::string issuerName(const X509* certificate);
bool isSelfIssued(const X509* certificate);
std::string serialNumber(const X509* certificate);  // in capital hexadecimal digits

// --- Times, in seconds since 1970: 0 for none, -1 for a damaged one ---
int64_t validFrom(const X509* certificate);
int64_t validUntil(const X509* certificate);

// --- Keys ---
enum class KeyUsage { digitalSignature = 0, keyEncipherment = 2 };
bool hasKeyUsage(const X509* certificate, KeyUsage usage);  // false without that extension
bool fitsKey(const X509* certificate, const EVP_PKEY* key);
int keyBits(const X509* certificate);

bool sameCert(const Certificate& one, const Certificate& other);
