// Downloads the certificates that the phone must trust.
#pragma once

#include "manager/certmgmt/store/trustedCertificates.h"

// Replaces a list with the certificates in the files `names`, a comma-separated list of files on the file server.
// - Nothing is downloaded if the names have not changed and the phone still has the certificates.
// - The list is replaced only after all files have been downloaded. It keeps their first six certificates.
// - If there are no names, the downloaded list is deleted. Without downloaded CAs the phone trusts the manufacturer's
//   root, and accepts any issuer for its file server (httpsTrust.h).
// Returns false and keeps the old list if a file is not available or malformed, if there are more than six names or one
// begins with a space, or if the new list cannot be stored.
bool cmt_process_tc_fnames(const std::string& names, TrustList list);
