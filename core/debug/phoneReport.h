// A report for the maker's support: the modules tell about themselves, and tools/phone/phone-report packs that with the
// logs. Any task may call; it takes a moment.
#pragma once

#include <optional>
#include <string>

enum class PhoneReportKind { phone, audio };  // the second also has what GenerateAudioReport has just written

// The archive, which also stays in /tmp. To keep within the limit it leaves out the older logs.
std::optional<std::string> makePhoneReport(PhoneReportKind kind, size_t mostBytes = 390000);

std::optional<std::string> reportFileName(PhoneReportKind kind,
                                          const std::string& extension);  // none for no plain name
bool saveReportOnFlash(PhoneReportKind kind,
                       const std::string& extension);  // the last one made, into /VelorDir/var/log
