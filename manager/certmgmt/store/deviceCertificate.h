// The phone's own certificate with its key. Any task may ask for it at any time; an entry never changes.
#pragma once

#include <optional>
#include <string>

#include "manager/digcert/certificate.h"

struct MyCertEntry {
    PrivateKey key;
    Certificate certificate;
    Certificates chain;
    std::string url;  // of the SCEP server that it came from
    std::string caIdentifier;
};

std::shared_ptr<const MyCertEntry> cmt_get_mycert();  // null: the phone has none

void retrieve_mycerts();                           // at the start
bool store_mycerts(const MyCertEntry& entry);      // false: it could not be written, and the old one stays
void cmt_clear_mycerts();                          // with its file
void useMyCert(std::optional<MyCertEntry> entry);  // until the next start: it is kept elsewhere

std::optional<MyCertEntry> readMyCert(std::string_view pkcs12, const std::string& password);
