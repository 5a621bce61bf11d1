// Checks whether a server's trusted certificate was issued for the host that the phone connects to.
#pragma once

#include <openssl/types.h>

#include <span>
#include <string>

// Returns true if the certificate names the host or address `name`, if TLSSRVRVERIFYID is 0, or if the chain ends in
// the manufacturer's root. `verifiedChain` begins with the server's certificate; the result is false if it is empty.
// The second overload is for OpenSSL verification callbacks.
bool IsServerValid(std::span<X509* const> verifiedChain, const std::string& name);
bool IsServerValid(X509_STORE_CTX* check, const std::string& name);

// Compares `name` with the certificate's subject alternative names and common names. A "*" in those matches the rest of
// one label, as in "*.example.com".
bool CheckMatchingCertName(const X509* certificate, const std::string& name);
