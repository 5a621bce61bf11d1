// The board's permission library: what developers may do with this phone. On a desk machine the permissions are a file,
// and at first nothing is allowed.
#pragma once

#include <string>
#include <string_view>

enum class Permission {
    SERIAL_MODES,       // how the serial line may be used: 0 as it is, 1 in any way but as a console, 2 in any way
    PRODUCTION_TEST,    // 1: a test station may work the phone
    UNSIGNED_FIRMWARE,  // 1: the phone may install software without a signature
};
int permissionFor(Permission what);  // 0: not allowed, or not known
bool takePermissionsBack();          // forbids everything again

// What the serial line is used for. Each answers 0, or -1 when it fails.
int AuthFile_GetSerialMode(int& mode);
int AuthFile_SetSerialMode(int mode);

// On a desk machine: grants a permission by its name. False: there is no such permission, or it cannot have this value.
bool permit(std::string_view name, std::string_view value);
std::string permissionList();  // the permissions with their values, a line for each
