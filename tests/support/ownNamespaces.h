// Lets a test mount file systems and set up a network in its own namespaces, even for an unprivileged user:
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

// Runs the current test a second time, as root in new user, mount and network namespaces, and returns true after
// adopting the result. The test must then return. In the second run it returns false. If the user may not create
// namespaces, it skips the test and returns true. In the new network namespace even "lo" is down.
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

// Mounts an empty file system of four memory pages on a folder, for tests that need a full disk. Needs its own
// namespaces.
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
