// What registration asks of parts that a phone can do without.
#pragma once

#include <cstdint>
#include <optional>
#include <string>

#include "platform/questions/question.h"

// --- The VPN ---
enum class RegistrationNews { LOGGING_IN, SERVER_REACHED, REGISTERED, LOGGED_IN_ELSEWHERE, LOGGED_OFF };
inline Question<void(RegistrationNews)> VPNNotifyRAS{"VPNNotifyRAS"};
inline Question<bool()> VPNNotifyLostGKContact{"VPNNotifyLostGKContact"};  // true while it mends its tunnel
inline Question<bool()> VPNNotifyRASFailover{"VPNNotifyRASFailover"};      // true after a restart for the tunnel's sake

// --- Logging in with a USB drive ---
struct UsbLoginProfile {
    std::string extension;
    std::string password;
    uint32_t server = 0;
};
inline Question<std::optional<UsbLoginProfile>()> usbLoginProfile{"usbLoginProfile"};

// --- Others ---
enum class BackupFileNews { AT_REGISTRATION, CHANGED };  // only the latter is a wish to have it restored
inline Question<void(const std::string&, BackupFileNews)> setCallServerBackupFile{"setCallServerBackupFile"};
inline Question<void()> resetBackupFlags{"resetBackupFlags"};
inline Question<void()> applySnmpSettings{"applySnmpSettings"};
