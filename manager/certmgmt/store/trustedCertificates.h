// Whom the phone believes: two lists of certificates, each kept in a file with the names of the downloads it came from.
//
// Any task may read a list at any time and gets a copy; a change replaces it as a whole.
#pragma once

#include <optional>
#include <string>

#include "manager/digcert/certificate.h"

enum class TrustList { authorities, ocspResponders };
constexpr size_t MOST_TRUSTED = 6;

using FileNames = std::vector<std::string>;
FileNames tc_fname_str2list(std::string_view text);                   // parted by commas or line ends
std::optional<FileNames> wellFormedNames(std::string_view setting);   // none if a name begins with a blank
bool cmt_list_compare(const FileNames& one, const FileNames& other);  // true: the same, in whatever order

Certificates cmt_get_trustcerts_list(TrustList list);
std::optional<FileNames> retrieve_tc_fnames(TrustList list);  // none: the administrator has never named any

// At the start. Without names the authorities hold the built-in root.
void retrieve_trustcerts();

// The first six different ones. False: the file could not be written, and nothing has changed.
bool store_trustcerts(TrustList list, const Certificates& certificates, const FileNames& names);
void cmt_clear_trustcerts(TrustList list);

// Whether the authorities have come by TLS, from a file server that the phone knew. Else they may be anybody's.
bool haveAuthoritiesByTls();
void noteAuthoritiesByTls(bool haveComeByTls);
