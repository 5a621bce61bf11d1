// Finds the files of the phone on this machine: on a PC they all lie below one folder.
#pragma once

#include <concepts>
#include <string>
#include <string_view>

// The place of a phone's file on this machine, for open() and the like. On a PC the phone's file
// "/etc/snmpd.conf" may lie in "/home/anna/phone/etc/snmpd.conf". Only phonePath makes a MachinePath, so a function
// that wants one cannot touch the machine's own files by mistake. It can be used as any string.
class MachinePath : public std::string {
public:
    MachinePath() = default;  // names no file

    // Converts to std::filesystem::path. This is a template so that the header of that class need not be included.
    template <typename Path>
    requires requires { Path::preferred_separator; }
    operator Path() const { return Path(c_str()); }

    template <std::convertible_to<std::string_view> Text>
    friend MachinePath operator+(MachinePath path, Text&& ending) {
        path.append(std::string_view(ending));
        return path;
    }

private:
    friend MachinePath phonePath(std::string_view path);
    explicit MachinePath(std::string path) : std::string(std::move(path)) {}
};

// Where the phone's file with this absolute path lies on this machine, for example
// "/VelorDir/customerdata/config.ini". All files of a phone lie below its root, and ".." does not lead out of it. The
// environment variable PHONE_ROOT names the root. Without it, the root is "phone" in the folder where the phone was
// started; on the board it is "/".
MachinePath phonePath(std::string_view path);

// Reserves the root for this process until it ends. False only if another phone uses it: the two would overwrite each
// other's files.
bool claimPhoneRoot();

// For tests: uses another root from now on.
void setPhoneRoot(std::string root);
