// What registration tells or asks parts that a phone can do without. Without such a part a delegate returns false or
// none.
#pragma once

#include <cstdint>
#include <optional>
#include <string>

#include "platform/delegates/delegate.h"

// --- The VPN ---
enum class RegistrationEvent {
    LOGGING_IN,           // the phone begins to register a user
    SERVER_REACHED,       // a server has confirmed a discovery
    REGISTERED,           // a server has accepted a registration, or confirmed a keep-alive
    LOGGED_IN_ELSEWHERE,  // another phone has the extension
    LOGGED_OFF,           // the user is being logged off
};
// The VPN notes how far the registration is. While the user is logged off, it does not mend its tunnel for a silent
// call server.
inline Delegate<void(RegistrationEvent)> VPNNotifyRAS{"VPNNotifyRAS"};
// Tells the VPN that no call server answers, so that it can test its tunnel and mend it. True: work on the tunnel is
// under way, and the phone must not restart for lack of a server.
inline Delegate<bool()> VPNNotifyLostGKContact{"VPNNotifyLostGKContact"};
// True once after the phone has restarted to mend its tunnel. It then takes its extension over, which the server may
// still hold for the phone's former address.
inline Delegate<bool()> VPNNotifyRASFailover{"VPNNotifyRASFailover"};

// --- Logging in with a USB drive ---
struct UsbLoginProfile {
    std::string extension;
    std::string password;
    uint32_t server = 0;  // an IPv4 address, its first octet the most significant; 0: any server of the phone
};
// Registration asks this once, as it starts, and logs in with the result. Later logins of a drive come by changeUser().
// None: no drive has a login that can be used.
inline Delegate<std::optional<UsbLoginProfile>()> usbLoginProfile{"usbLoginProfile"};

// --- The backup of the user's data ---
enum class BackupFileEvent {
    AT_REGISTRATION,  // the name has come with the registration
    CHANGED           // the name has come later: the phone also restores the user's data at once
};
// Hands on the call server's name for the user's backup file. If `name` is empty, or the phone is not in a small office
// (isZpxMode), the file is named after the extension.
inline Delegate<void(const std::string& name, BackupFileEvent)> setCallServerBackupFile{"setCallServerBackupFile"};
// Call it when the registration ends. Drops a backup or restore that waits for the user to type a login. A running
// transfer goes on.
inline Delegate<void()> dropWaitingBackup{"dropWaitingBackup"};

// --- Management ---
// Makes the SNMP agent read its settings anew. Call it after a change.
inline Delegate<void()> applySnmpSettings{"applySnmpSettings"};
