// Reads the fields of a certificate, as strings and numbers.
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
std::string cmt_cert_digest(const X509* certificate);  // the SHA-1 fingerprint, with colons

// --- Times, in seconds since 1970, or -1 if malformed ---
int64_t ASN1_TIME2tm(const ASN1_TIME* time);  // despite its name, returns no `tm`; 0 if `time` is nullptr
int64_t validFrom(const X509* certificate);
int64_t validUntil(const X509* certificate);
std::string cmt_asn1_time_to_text(const ASN1_TIME* time);  // "Jan  2 03:04 1950 GMT", or "Bad time value"

// --- Keys ---
enum class KeyUsage { digitalSignature = 0, keyEncipherment = 2 };
bool hasKeyUsage(const X509* certificate, KeyUsage usage);      // false if the certificate names no usages
bool matchesKey(const X509* certificate, const EVP_PKEY* key);  // whether they are a pair
int keyBits(const X509* certificate);                           // the length of its key; 0 if it is malformed

bool sameCert(const Certificate& one, const Certificate& other);  // compares the content; neither may be null
