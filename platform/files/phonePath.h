// Where a file of the phone lies on this machine.
#pragma once

#include <concepts>
#include <string>
#include <string_view>

// A path that this machine's own calls can open, as against one of the phone's file system. Only phonePath makes one,
// so a routine that takes it cannot be led out of the phone's root by oversight. It reads as any string.
class MachinePath : public std::string {
public:
    MachinePath() = default;  // of no file

    // To std::filesystem::path, whose header not everybody should have to read.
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

// The given absolute path of the phone's file system ("/VelorDir/customerdata/config.ini") below the one root that
// holds all of this phone's files: PHONE_ROOT, read once at first use. Without it, "phone" in the folder where the
// phone was started, or the whole machine on the board. No path leaves the root by "..".
MachinePath phonePath(std::string_view path);

// Takes the root for this process until it ends. False when another phone has it: each would undo the other's files.
bool claimPhoneRoot();

// Tests and tools: another root from now on.
void setPhoneRoot(std::string root);
