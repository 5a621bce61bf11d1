// Maps paths of the phone to paths on this machine: on a PC, all files of a phone are in one folder.
#pragma once

#include <concepts>
#include <string>
#include <string_view>

// The path of one of the phone's files on this machine, for open() and the like. On a PC, the phone's file
// "/etc/snmpd.conf" may be "/home/anna/phone/etc/snmpd.conf". Only phonePath creates a MachinePath, so a function with
// such a parameter cannot touch the machine's own files by mistake. It can be used like any string.
class MachinePath : public std::string {
public:
    MachinePath() = default;  // empty

    // Converts to std::filesystem::path. A template, so that <filesystem> need not be included here.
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

// Returns the path on this machine for an absolute path of the phone, such as "/VelorDir/customerdata/config.ini". All
// files of a phone are below its root, which ".." cannot leave. The environment variable PHONE_ROOT sets the root. The
// default is "phone" in the current directory at startup; on the board it is "/".
MachinePath phonePath(std::string_view path);

// Returns false if the root is "/". On a PC, the phone must then not create or replace device files, since these would
// be the machine's own.
bool phoneHasOwnRoot();

// Locks the root until this process exits. Returns false only if another phone uses it: the two would overwrite each
// other's files.
bool claimPhoneRoot();

// For tests: changes the root.
void setPhoneRoot(std::string root);
