// The board's permission library: what developers may do with this phone. On a PC, the permissions are stored in a
// file, and nothing is allowed by default.
#pragma once

#include <string>
#include <string_view>

// The modes of the serial line are 0 (button modules), 1 (console) and 2 (unused).
enum class Permission {
    SERIAL_MODES,       // which modes may be set. 0: only button modules. 1: all but the console. 2: all
    PRODUCTION_TEST,    // 1: a test station may control the phone
    UNSIGNED_FIRMWARE,  // 1: the phone may install unsigned software
};
int permissionFor(Permission what);  // returns one of the numbers above; 0 by default
// Revokes all permissions, and sets the mode of the serial line to 0. Returns false if this could not be stored.
bool revokePermissions();

// The mode of the serial line. Both functions return 0, or -1 on failure. AuthFile_SetSerialMode does not check
// Permission::SERIAL_MODES.
int AuthFile_GetSerialMode(int& mode);
int AuthFile_SetSerialMode(int mode);

// On a PC: sets a permission by its name, "serial", "test" or "firmware". Returns false if the name or the value is
// invalid, or if the permission could not be stored.
bool permit(std::string_view name, std::string_view value);
std::string permissionList();  // one line per permission, with its name and value
