// The certificates of the phone's manufacturer.
#pragma once

#include <span>

#include "manager/digcert/certificate.h"

Certificate builtInRoot();  // the manufacturer's root certificate: trusted until other CAs are downloaded

// While the manufacturer's root is trusted, certificates issued under it are accepted regardless of their name, and are
// not checked for revocation. For HTTPS, they are accepted even if they have expired.
//
// isProductRoot only compares names, and a peer can send a certificate with any name: pass only the last certificate of
// a chain that has already been verified.
bool isProductRoot(const X509* certificate);
bool isVelorServerCert(std::span<X509* const> verifiedChain);  // whether the chain ends in the manufacturer's root

// Reads the manufacturer's certificates from the board's image, which may have none. They are not used to verify
// connections: the phone only warns before the first certificate of the list expires.
Certificates cmt_load_product_certs();
