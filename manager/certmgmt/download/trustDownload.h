// Downloads the certificates that the phone must trust.
#pragma once

#include "manager/certmgmt/store/trustedCertificates.h"

// Downloads the files of a setting and makes them the new list. `names` are files on the file server, with commas
// between them.
// - If the names are the same as last time, and the phone still has the certificates, nothing is downloaded.
// - The new files replace the list only when all of them have come. Together they give at most six certificates.
// - Without names the downloaded list is deleted. Without downloaded authorities the phone trusts the maker's root, and
//   for its file server any issuer (httpsTrust.h).
// False: the old list stays, because a file does not come or is damaged, because there are more than six names or one
// begins with a blank, or because the new list cannot be stored.
bool cmt_process_tc_fnames(const std::string& names, TrustList list);
