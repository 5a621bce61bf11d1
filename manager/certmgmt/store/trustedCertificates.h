// The certificates that the phone trusts. There are two lists: the certification authorities (TRUSTCERTS), and the
// signers of OCSP answers (OCSP_TRUSTCERTS). Each list is stored with the names of the files that it was downloaded
// from.
//
// Any task may call. Readers get a copy of a list.
#pragma once

#include <optional>
#include <string>

#include "manager/digcert/certificate.h"

enum class TrustList { authorities, ocspResponders };
constexpr size_t MAX_TRUSTED = 6;

using FileNames = std::vector<std::string>;
FileNames tc_fname_str2list(std::string_view text);  // names with commas or line ends between them
// The same for a setting that is a server list: there "0.0.0.0" means no name. None: a name begins with a blank.
std::optional<FileNames> wellFormedNames(std::string_view setting);
bool cmt_list_compare(const FileNames& one, const FileNames& other);  // true: the same names, in any order

Certificates cmt_get_trustcerts_list(TrustList list);
std::optional<FileNames> retrieve_tc_fnames(TrustList list);  // none: no list has been downloaded

// Loads both lists; call it at the start. Until authorities are downloaded, their list has the maker's root.
void retrieve_trustcerts();

// Replaces a list. Only the first six different certificates count. False: it cannot be written, and nothing has
// changed.
bool store_trustcerts(TrustList list, const Certificates& certificates, const FileNames& names);
// Deletes the downloaded list. Without downloaded authorities, the phone trusts the maker's root again.
void cmt_clear_trustcerts(TrustList list);

// True: the authorities have come by TLS, from a file server that the phone knew or that was a new phone's first. Then
// scripts must come by TLS, too. False: anybody may have sent them, or none have been downloaded.
bool haveAuthoritiesByTls();
void recordAuthoritiesByTls(bool haveComeByTls);  // call it when cmt_process_tc_fnames() has succeeded for authorities
