// The certificates that the phone trusts, in two lists: the CAs (TRUSTCERTS), and the signers of OCSP responses
// (OCSP_TRUSTCERTS). Each list is stored with the names of the files from which it was downloaded. Thread-safe.
#pragma once

#include <optional>
#include <string>

#include "manager/digcert/certificate.h"

enum class TrustList { authorities, ocspResponders };
constexpr size_t MAX_TRUSTED = 6;

using FileNames = std::vector<std::string>;
FileNames tc_fname_str2list(std::string_view text);  // splits at commas and line breaks
// Splits the value of a setting such as TRUSTCERTS, and omits "0.0.0.0", which means no name. Returns std::nullopt if a
// name begins with a space.
std::optional<FileNames> parseFileNames(std::string_view setting);
bool cmt_list_compare(const FileNames& one, const FileNames& other);  // whether both have the same names, in any order

Certificates cmt_get_trustcerts_list(TrustList list);         // returns a copy
std::optional<FileNames> retrieve_tc_fnames(TrustList list);  // std::nullopt if no list has been downloaded

// Loads both lists. Call at startup. Until CAs are downloaded, their list contains the manufacturer's root.
void retrieve_trustcerts();

// Replaces a list with the first six different certificates. Returns false and keeps the old list if it cannot be
// written.
bool store_trustcerts(TrustList list, const Certificates& certificates, const FileNames& names);
// Deletes the downloaded list. Without downloaded CAs, the phone trusts the manufacturer's root again.
void cmt_clear_trustcerts(TrustList list);

// Returns true if the CAs were downloaded by TLS, from a file server that the phone already trusted or from a new
// phone's first one. Scripts must then also be downloaded by TLS. Returns false if anybody may have sent the CAs, or if
// none have been downloaded.
bool wereCasDownloadedByTls();
void recordCaDownload(bool byTls);  // call after cmt_process_tc_fnames() has succeeded for the CAs
