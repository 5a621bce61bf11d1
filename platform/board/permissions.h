// The board's permission library: which ways into the phone are open to developers. Without a board it is a file, which
// allows nothing at first.
#pragma once

#include <string>
#include <string_view>

enum class Permission {
    SERIAL_MODES,       // how much of the serial line may be changed: 0 nothing, 1 all but a console, 2 all
    PRODUCTION_TEST,    // whether a test station may work the phone
    UNSIGNED_FIRMWARE,  // whether the phone may install it
};
int permissionFor(Permission what);  // 0 also when the library cannot tell
bool takePermissionsBack();

// What the serial line is used for. 0, or -1 on failure.
int AuthFile_GetSerialMode(int& mode);
int AuthFile_SetSerialMode(int mode);

// The hand of whoever uses the phone on a desk: a permission by its name. False: there is none, or not of that value.
bool permit(std::string_view name, std::string_view value);
std::string permissionList();  // a line each
