// Fetches the certificates that the administrator wants the phone to trust.
#pragma once

#include "manager/certmgmt/store/trustedCertificates.h"

enum class TrustDownload {
    done,
    refused,  // the names are no list of at most six files
    awaited,  // a file is missing, or no certificate: the list stays as it is, and it is worth asking again
};

// The names, with commas, of files of the file server; they are fetched when they differ from those of the last time or
// the list has been lost. No names give the list up, and a new phone without one believes everybody.
//
// What a script says that has come by TLS is the whole list. Once there is such a list any other script only adds to
// it, until the next one by TLS: it may be anybody's.
TrustDownload cmt_process_tc_fnames(const std::string& names, TrustList list, bool haveComeByTls,
                                    bool isAskedAgain = false);
