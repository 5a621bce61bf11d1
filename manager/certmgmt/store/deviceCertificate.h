// The phone's own certificate with its key. Any task may call.
//
// There are two sources: a SCEP server, whose certificate this file stores, and a PKCS#12 file, which
// importedCertificate.h stores.
#pragma once

#include <optional>
#include <string>

#include "manager/digcert/certificate.h"

// An entry is never changed, only replaced by another one.
struct MyCertEntry {
    PrivateKey key;
    Certificate certificate;
    Certificates chain;        // the issuers' certificates
    std::string url;           // of the SCEP server that renews it; empty: the certificate comes from a PKCS#12 file
    std::string caIdentifier;  // the name of the authority at that server; may be empty
};

std::shared_ptr<const MyCertEntry> cmt_get_mycert();  // the present certificate; null: the phone has none

// --- For a certificate from a SCEP server ---
// Makes the stored certificate the present one. If none can be read, the phone then has no certificate. Call it at the
// start, and when a PKCS#12 file can no longer be used.
void retrieve_mycerts();
bool store_mycerts(const MyCertEntry& entry);  // stores it, and makes it the present one. False: the old one stays
// Deletes the stored certificate. The phone then has no present one, even if a PKCS#12 file is stored.
void cmt_clear_mycerts();

// --- For a certificate from a PKCS#12 file ---
// Replaces the present certificate in memory only. None: the phone then has no certificate.
void setMyCertInMemory(std::optional<MyCertEntry> entry);

// Decodes the content of a PKCS#12 file. None: the password is wrong, or the file is damaged or incomplete. `url` and
// `caIdentifier` come from its friendly name, where store_mycerts() puts them: clear them for any other file.
std::optional<MyCertEntry> readMyCert(std::string_view pkcs12, const std::string& password);
