// The certificates of the phone's maker.
#pragma once

#include <span>

#include "manager/digcert/certificate.h"

Certificate builtInRoot();  // the maker's root certificate: trusted until other authorities are downloaded

// While the maker's root is trusted, certificates below it are accepted whatever their name, and are not checked for
// revocation. By HTTPS they are accepted even when they have expired.
//
// isProductRoot only compares names, and a peer can send a certificate with any name. So call it only with the last
// certificate of a chain that has already been verified.
bool isProductRoot(const X509* certificate);
bool isVelorServerCert(std::span<X509* const> verifiedChain);  // true: the chain ends in the maker's root

// Reads the maker's certificates from the board's image. Empty: it has none. No connection is checked against them: the
// phone only warns before the first certificate of the list expires.
Certificates cmt_load_product_certs();
