// Reads single facts from a certificate, as texts and numbers.
#pragma once

#include <cstdint>
#include <string>

#include "manager/digcert/certificate.h"

// --- Names ---
std::string oneLine(const X509_NAME* name);                   // "/C=US/O=Org/CN=host"
std::string cmt_name_to_text(const X509_NAME* name);          // "C=US, O=Org, CN=host"
std::vector<std::string> commonNames(const X509_NAME* name);  // in UTF-8; leaves out names with a zero byte
std::string subjectName(const X509* certificate);             // the first common name; may be empty
std::string issuerName(const X509* certificate);              // the issuer's first common name; may be empty
bool isSelfIssued(const X509* certificate);                   // subject and issuer have the same name

// --- Numbers, in capital hexadecimal digits ---
std::string serialNumber(const X509* certificate);
std::string cmt_cert_digest(const X509* certificate);  // the SHA-1 hash of the certificate, with colons

// --- Times, in seconds since 1970. -1: the time is damaged ---
int64_t ASN1_TIME2tm(const ASN1_TIME* time);  // converts to seconds, not to a `tm`. 0: `time` is null
int64_t validFrom(const X509* certificate);
int64_t validUntil(const X509* certificate);
std::string cmt_asn1_time_to_text(const ASN1_TIME* time);  // "Jan  2 03:04 1950 GMT", or "Bad time value"

// --- Keys ---
enum class KeyUsage { digitalSignature = 0, keyEncipherment = 2 };
bool hasKeyUsage(const X509* certificate, KeyUsage usage);   // false if the certificate names no usages
bool fitsKey(const X509* certificate, const EVP_PKEY* key);  // true: they are a pair
int keyBits(const X509* certificate);                        // the length of its key. 0: the key cannot be read

bool sameCert(const Certificate& one, const Certificate& other);  // the same content. Neither may be null
