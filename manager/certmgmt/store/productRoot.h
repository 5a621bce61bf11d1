// The maker's own certification authority, and the certificates that it has given the product.
#pragma once

#include <span>

#include "manager/digcert/certificate.h"

Certificate builtInRoot();  // trusted until the administrator names others

// What it has issued passes without a look at names, dates or revocation. So only the top of a chain that verification
// has built may be asked about: a peer can send a certificate of any name.
bool isProductRoot(const X509* certificate);
bool isVelorServerCert(std::span<X509* const> verifiedChain);

Certificates cmt_load_product_certs();  // none where the board's image has no such file
