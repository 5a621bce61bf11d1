// Lets a test mount file systems and set up a network that nobody else sees, also as an ordinary user:
//
//     if (rerunInOwnNamespaces())
//         return;
#pragma once

#include <gtest/gtest.h>
#include <sys/mount.h>

#include <filesystem>
#include <fstream>
#include <string>

#include "platform/programs/program.h"
#include "tests/support/ownProcess.h"

// Runs the present test a second time, as the superuser of new user, mount and network namespaces, and takes over the
// result. True in the first run, which then has nothing left to do; false in the second run, which must do the test.
// Where this user may not make namespaces, it skips the test and returns true. In the new network even "lo" is down.
inline bool rerunInOwnNamespaces() {
    if (isInOwnProcess())
        return false;
    const auto inside = [](std::vector<std::string> command) {
        command.insert(command.begin(), {"unshare", "--map-root-user", "--mount", "--net"});
        return command;
    };
    if (runProgram(inside({"mount", "-t", "tmpfs", "none", "/tmp"})) != 0) {
        [] { GTEST_SKIP() << "this user may not make namespaces"; }();
        return true;
    }
    return rerunInOwnProcess(inside({"env", "PATH=/usr/sbin:/usr/bin:/sbin:/bin"}));
}

// Mounts an empty file system of four memory pages on a folder: for a test in its own namespaces that needs a full
// disk.
class TinyFileSystem {
public:
    explicit TinyFileSystem(const std::filesystem::path& folder) : m_folder(folder) {
        EXPECT_EQ(mount("none", m_folder.c_str(), "tmpfs", 0, "nr_blocks=4"), 0);
    }
    ~TinyFileSystem() { umount(m_folder.c_str()); }
    TinyFileSystem(const TinyFileSystem&) = delete;
    TinyFileSystem& operator=(const TinyFileSystem&) = delete;

    void fill() { std::ofstream(m_folder / "filler") << std::string(1 << 20, 'x'); }
    void makeRoom() { std::filesystem::remove(m_folder / "filler"); }

private:
    std::filesystem::path m_folder;
};
