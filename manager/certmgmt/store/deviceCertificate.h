// The phone's own certificate with its private key. Thread-safe.
//
// The certificate comes either from a SCEP server, and is then stored here, or from a PKCS#12 file, which is stored by
// importedCertificate.h.
#pragma once

#include <optional>
#include <string>

#include "manager/digcert/certificate.h"

// Immutable: a new certificate is a new entry.
struct MyCertEntry {
    PrivateKey key;
    Certificate certificate;
    Certificates chain;        // the issuers' certificates
    std::string url;           // of the SCEP server that renews it; empty if the certificate is from a PKCS#12 file
    std::string caIdentifier;  // selects the CA on that server; may be empty
};

std::shared_ptr<const MyCertEntry> cmt_get_mycert();  // the current certificate, or nullptr if the phone has none

// --- For a certificate from a SCEP server ---
// Loads the stored certificate. If it cannot be read, the phone has no certificate afterwards. Call at startup, and
// when a PKCS#12 file can no longer be used.
void retrieve_mycerts();
// Stores and uses a new certificate. Returns false and keeps the current one if it cannot be stored.
bool store_mycerts(const MyCertEntry& entry);
// Deletes the stored certificate, and stops using the current one even if that is from a PKCS#12 file.
void cmt_clear_mycerts();

// --- For a certificate from a PKCS#12 file ---
// Replaces the current certificate in memory only. std::nullopt: the phone has no certificate afterwards.
void setMyCertInMemory(std::optional<MyCertEntry> entry);

// Decodes a PKCS#12 file. Returns std::nullopt if the password is wrong, or the file is corrupt or incomplete. `url`
// and `caIdentifier` are read from the friendly name, where store_mycerts() stores them: clear them for any other file.
std::optional<MyCertEntry> readMyCert(std::string_view pkcs12, const std::string& password);
