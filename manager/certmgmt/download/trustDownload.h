// Fetches the certificates that the administrator wants the phone to trust.
#pragma once

#include "manager/certmgmt/store/trustedCertificates.h"

// The names, with commas, of files of the file server. They are fetched only when they differ from those of the last
// time or the list has been lost, and replace it only when all have come. No names give the list up, and a new phone
// without one believes everybody. False: the list is not as wanted.
//
// What a script says that has come by TLS is the whole list. Once there is such a list any other script only adds to
// it, until the next one by TLS: it may be anybody's.
bool cmt_process_tc_fnames(const std::string& names, TrustList list, bool haveComeByTls);
