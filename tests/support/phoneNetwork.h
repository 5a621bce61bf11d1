// Connects the phone to a switch in two network namespaces, by a cable between "eth0" of the phone and "sw0" of the
// switch. At first only "sw0" is up. Nothing outside the namespaces changes. The test is skipped if the user may not
// create network namespaces. SetUp() and TearDown() of a derived class are called even then: if IsSkipped(), they must
// not change the network, which is that of the machine.
#pragma once

#include <gtest/gtest.h>
#include <sched.h>
#include <signal.h>
#include <sys/wait.h>
#include <unistd.h>

#include <cstdlib>
#include <filesystem>
#include <string>
#include <vector>

#include "platform/files/phonePath.h"
#include "platform/programs/childProgram.h"
#include "platform/programs/program.h"
#include "tests/support/soon.h"
#include "tests/support/temporaryRoot.h"

class PhoneNetwork : public testing::Test {
protected:
    using Command = std::vector<std::string>;

    void SetUp() override {
        if (geteuid() != 0 || unshare(CLONE_NEWNET) != 0)
            GTEST_SKIP() << "this user may not make a network namespace";
        setenv("PHONE_HOST", "namespace", 1);  // allows the phone to change this network (host.h)
        setPhoneRoot(m_root.path());
        for (const char* folder : {"VelorDir/customerdata", "etc", "run"})
            std::filesystem::create_directories(m_root.path() / folder);
        m_switch = startProgram({"unshare", "--net", "sleep", "infinity"});
        const auto namespaceOf = [](const std::string& process) {
            std::error_code ignored;
            return std::filesystem::read_symlink("/proc/" + process + "/ns/net", ignored);
        };
        ASSERT_TRUE(soon([&] { return namespaceOf(std::to_string(m_switch)) != namespaceOf("thread-self"); }));
        layCable("eth0", "sw0");
    }

    // Connects a new interface of the phone to a new port of the switch. The port is up, but the interface is not.
    void layCable(const std::string& interface, const std::string& port) {
        const std::string there = std::to_string(m_switch);
        ASSERT_EQ(runProgram({"ip", "link", "add", interface, "type", "veth", "peer", "name", port, "netns", there}),
                  0);
        runAtSwitch({"ip", "link", "set", port, "up"});
    }

    void TearDown() override {
        if (m_switch <= 0)
            return;
        kill(m_switch, SIGKILL);
        waitpid(m_switch, nullptr, 0);
    }

    // Returns the command that runs the given one in the network of the switch.
    Command commandAtSwitch(const Command& command) const {
        Command whole{"nsenter", "--net", "--target", std::to_string(m_switch)};
        whole.insert(whole.end(), command.begin(), command.end());
        return whole;
    }
    // Runs a command in the network of the switch, and expects it to succeed.
    void runAtSwitch(const Command& command) { ASSERT_EQ(runProgram(commandAtSwitch(command)), 0) << command[0]; }
    // Runs a command in the network of the switch, and returns its output, even if it fails.
    std::string outputAtSwitch(const Command& command) {
        std::string output;
        runProgram(commandAtSwitch(command), output);
        return output;
    }

    const std::filesystem::path& root() const { return m_root.path(); }

private:
    TemporaryRoot m_root;
    pid_t m_switch = -1;
};
