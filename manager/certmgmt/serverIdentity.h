// Checks whether a server with a trusted certificate is also the one that the phone wanted to reach.
#pragma once

#include <openssl/types.h>

#include <span>
#include <string>

// True when the certificate names the host or address `name`, when TLSSRVRVERIFYID is 0, or when the chain ends in the
// maker's root. `verifiedChain` begins with the server's certificate; an empty chain always gives false. Within a
// verification callback of OpenSSL call the second function.
bool IsServerValid(std::span<X509* const> verifiedChain, const std::string& name);
bool IsServerValid(X509_STORE_CTX* check, const std::string& name);

// Compares `name` with the certificate's alternative names and common names. In those a "*" stands for the rest of one
// label, as in "*.example.com".
bool CheckMatchingCertName(const X509* certificate, const std::string& name);
