// Creates a report about the phone for the manufacturer's support: an archive of the logs and a dump of all modules
// (dumper.h), which the program tools/phone/phone-report packs. This takes some seconds. Thread-safe.
#pragma once

#include <optional>
#include <string>

enum class PhoneReportKind {
    phone,
    audio,  // includes the state of the audio. Call GenerateAudioReport (manager/audio/audioAdaptor.h) first
};

// Returns the archive, which also remains in /tmp, or std::nullopt on failure. Omits older logs if the archive would
// exceed `maxBytes`.
std::optional<std::string> makePhoneReport(PhoneReportKind kind, size_t maxBytes = 390000);

// Returns the name for uploading the report of this extension. Returns std::nullopt if the extension is empty or cannot
// be part of a file name.
std::optional<std::string> reportFileName(PhoneReportKind kind, const std::string& extension);

// Copies the last report of this kind to /VelorDir/var/log in flash. The extension becomes part of the file's name, and
// may be empty. Returns false if there is no report, the extension cannot be part of a file name, or the flash is full.
bool storePhoneReport(PhoneReportKind kind, const std::string& extension);
