// Makes a report about the phone for the maker's support. The modules write their state into it (dumper.h), and the
// program tools/phone/phone-report packs that with the logs. It takes some seconds. Any task may call.
#pragma once

#include <optional>
#include <string>

enum class PhoneReportKind {
    phone,
    audio,  // also has the state of the sound. Call GenerateAudioReport (manager/audio/audioAdaptor.h) just before
};

// Returns the packed report, which also stays in /tmp. Older logs are left out if it would be longer than `mostBytes`.
// No value: the report could not be made.
std::optional<std::string> makePhoneReport(PhoneReportKind kind, size_t mostBytes = 390000);

// The name under which a server gets the report of that extension. No value: the extension is empty, or cannot be part
// of a file name.
std::optional<std::string> reportFileName(PhoneReportKind kind, const std::string& extension);

// Copies the last report of this kind into /VelorDir/var/log on the flash. The extension becomes part of the file's
// name; it may be empty. False: there is no report, the extension cannot be part of a file name, or the flash is full.
bool saveReportOnFlash(PhoneReportKind kind, const std::string& extension);
