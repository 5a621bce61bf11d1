// Fetches the certificates that the administrator wants the phone to trust.
#pragma once

#include "manager/certmgmt/store/trustedCertificates.h"

// The names, with commas, of files of the file server. They are fetched only when they differ from those of the last
// time or the list has been lost, and replace it only when all have come. No names give the list up, and a new phone
// without one believes everybody. False: the list is not as wanted.
bool cmt_process_tc_fnames(const std::string& names, TrustList list);
