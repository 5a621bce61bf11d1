// The board's permission library: what developers may do with this phone. On a PC the permissions are a file,
// and at first nothing is allowed.
#pragma once

#include <string>
#include <string_view>

// The serial line has a mode: 0 for button modules, 1 for a console, 2 for nothing.
enum class Permission {
    SERIAL_MODES,       // which modes may be set. 0: only that for button modules. 1: any but the console. 2: any
    PRODUCTION_TEST,    // 1: a test station may work the phone
    UNSIGNED_FIRMWARE,  // 1: the phone may install software without a signature
};
int permissionFor(Permission what);  // one of the numbers above. 0 also when nothing is stored
// Forbids everything again, and sets the mode of the serial line to 0. False: this could not be stored.
bool revokePermissions();

// Read and store the mode of the serial line. Each function answers 0, or -1 when it fails. AuthFile_SetSerialMode does
// not check the permission.
int AuthFile_GetSerialMode(int& mode);
int AuthFile_SetSerialMode(int mode);

// On a PC: changes a permission by its name, "serial", "test" or "firmware". False: there is no such
// permission, it cannot have this value, or it could not be stored.
bool permit(std::string_view name, std::string_view value);
std::string permissionList();  // the permissions with their values, a line for each
