// Whom the phone believes: two lists of certificates, each kept in a file with the names of the downloads it came from.
// Once a file server has given a list by TLS, what others name lies beside it, as its additions.
//
// Any task may read a list at any time and gets a copy; a change replaces it as a whole.
#pragma once

#include <optional>
#include <string>

#include "manager/digcert/certificate.h"

enum class TrustList { authorities, ocspResponders };
enum class TrustPart { given, added };
constexpr size_t MOST_TRUSTED = 6;

using FileNames = std::vector<std::string>;
FileNames tc_fname_str2list(std::string_view text);                   // parted by commas or line ends
std::optional<FileNames> wellFormedNames(std::string_view setting);   // none if a name begins with a blank
bool cmt_list_compare(const FileNames& one, const FileNames& other);  // true: the same, in whatever order

Certificates cmt_get_trustcerts_list(TrustList list);  // both parts, but no more than six
Certificates trustedIn(TrustList list, TrustPart part);

// None: the administrator has never named any.
std::optional<FileNames> retrieve_tc_fnames(TrustList list, TrustPart part = TrustPart::given);
bool isGivenByTls(TrustList list);  // else all of it may be anybody's

// At the start. Without names the authorities hold the built-in root.
void retrieve_trustcerts();

// The first six different ones. False: the file could not be written, and nothing has changed.
bool store_trustcerts(TrustList list, const Certificates& certificates, const FileNames& names,
                      TrustPart part = TrustPart::given);
void cmt_clear_trustcerts(TrustList list);  // but for its additions
