// Whether a server whose chain is trusted is also the one that the phone meant to reach.
#pragma once

#include <openssl/types.h>

#include <span>
#include <string>

// The chain as verification has built it, the server's certificate first. True without a look at the name when
// TLSSRVRVERIFYID is 0, and for the maker's own servers.
bool IsServerValid(std::span<X509* const> verifiedChain, const std::string& name);
bool IsServerValid(X509_STORE_CTX* check, const std::string& name);  // within a verification callback

// By an alternative name or a common name. A "*" stands for the rest of one label.
bool CheckMatchingCertName(const X509* certificate, const std::string& name);
