// Functions of optional parts of the phone that registration calls. Each part binds its functions at startup. Without
// the part, they do nothing, and return false or std::nullopt.
#pragma once

#include <cstdint>
#include <optional>
#include <string>

#include "platform/delegates/delegate.h"

// --- The VPN ---
enum class RegistrationEvent {
    LOGGING_IN,           // the phone starts to register a user
    SERVER_REACHED,       // a server has confirmed a discovery
    REGISTERED,           // a server has accepted a registration, or confirmed a keep-alive
    LOGGED_IN_ELSEWHERE,  // another phone has the extension
    LOGGED_OFF,           // the user is being logged off
};
// Notifies the VPN of the progress of the registration. While the user is logged off, the VPN does not restore its
// tunnel if the call server does not answer.
inline Delegate<void(RegistrationEvent)> VPNNotifyRAS{"VPNNotifyRAS"};
// Notifies the VPN that no call server answers, so that it can test its tunnel and restore it. Returns true while it
// does so: even if no server answers, the phone must not restart then.
inline Delegate<bool()> VPNNotifyLostGKContact{"VPNNotifyLostGKContact"};
// Returns true if the phone has restarted to restore its tunnel, but only on the first call. The phone must then take
// its extension over, since the server may still hold the registration from the phone's previous address.
inline Delegate<bool()> VPNNotifyRASFailover{"VPNNotifyRASFailover"};

// --- Logging in with a USB drive ---
struct UsbLoginProfile {
    std::string extension;
    std::string password;
    uint32_t server = 0;  // an IPv4 address in host byte order; 0 for any server of the phone
};
// Returns the login on a USB drive, or std::nullopt if there is no valid one. Called once, when registration starts.
// Later logins with a drive use changeUser().
inline Delegate<std::optional<UsbLoginProfile>()> usbLoginProfile{"usbLoginProfile"};

// --- The backup of the user's data ---
enum class BackupFileEvent {
    AT_REGISTRATION,  // the name has arrived with the registration
    CHANGED           // the name has arrived later: the phone also restores the user's data at once
};
// Sets the name of the user's backup file, which the call server has sent. If `name` is empty, or the phone is not in a
// small office (isZpxMode), the file is named after the extension.
inline Delegate<void(const std::string& name, BackupFileEvent)> setCallServerBackupFile{"setCallServerBackupFile"};
// Call when the registration ends. If a backup or restore is waiting for the user to type a login for the file server,
// cancels it. A running transfer continues.
inline Delegate<void()> dropWaitingBackup{"dropWaitingBackup"};

// --- Management ---
// Makes the SNMP agent reload its settings. Call after changing them.
inline Delegate<void()> applySnmpSettings{"applySnmpSettings"};
