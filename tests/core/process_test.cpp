#include <gmock/gmock.h>
#include <gtest/gtest.h>
#include <sys/stat.h>
#include <sys/wait.h>
#include <unistd.h>

#include <fstream>

#include "core/debug/dumper.h"
#include "core/debug/invoker.h"
#include "core/debug/trace.h"
#include "core/log/formatText.h"
#include "core/messages/sendToTask.h"
#include "core/messages/taskNumbers.h"
#include "core/messages/to/everyTask.h"
#include "core/process/childReaper.h"
#include "core/process/directories.h"
#include "core/process/fileStore.h"
#include "platform/files/phonePath.h"
#include "platform/tasks/taskLib.h"
#include "tests/support/soon.h"
#include "tests/support/temporaryRoot.h"

namespace {

class PhoneFiles : public testing::Test {
protected:
    PhoneFiles() { setPhoneRoot(m_root.path()); }

    void write(const std::string& name, const std::string& text) {
        std::filesystem::create_directories((m_root.path() / name).parent_path());
        std::ofstream(m_root.path() / name) << text;
    }
    bool exists(const std::string& name) { return std::filesystem::exists(m_root.path() / name); }

    TemporaryRoot m_root;
};

TEST_F(PhoneFiles, AreLoadedAsSaved) {
    EXPECT_EQ(make_directory("/store"), 0);
    EXPECT_EQ(TFFS::Save("tone.wav", std::string("\0wave", 5)), 0);
    std::string data;
    EXPECT_EQ(TFFS::Load("tone.wav", data), 0);
    EXPECT_EQ(data, std::string("\0wave", 5));

    EXPECT_EQ(readWholeFile("/store/", "tone.wav", true), data);
    EXPECT_FALSE(exists("store/tone.wav"));
    EXPECT_EQ(readWholeFile("/store/", "tone.wav", false), std::nullopt);
}

TEST_F(PhoneFiles, StayWhenANameMeansMoreThanAFile) {
    write("store/kept", "x");
    write("secret", "x");
    make_directory("/store");
    for (const char* name : {"", ".", "..", "../secret", "a b"}) {
        DeleteFile("/store/", name);
        std::string data;
        EXPECT_EQ(TFFS::Load(name, data), -1) << name;
        EXPECT_EQ(tffsRemovePath(name), std::string(name) == "a b" ? 0 : -1) << name;
    }
    DeleteFile("", "*");
    EXPECT_EQ(tffsRemovePath(std::string(".\0", 2)), -1);
    EXPECT_EQ(TFFS::Save("../secret", "changed"), -1);
    EXPECT_EQ(remove_tree(""), -1);
    EXPECT_EQ(remove_tree("/store/.."), -1);
    EXPECT_TRUE(exists("store/kept") && exists("secret"));
}

TEST_F(PhoneFiles, AreReadAndDeletedByTheirExactName) {
    for (const char* name : {"store/*", "store/kept", "store/folder/inside"})
        write(name, "x");
    EXPECT_EQ(readWholeFile("/store/", "*", true), "x");
    EXPECT_FALSE(exists("store/*"));
    make_directory("/store");
    EXPECT_EQ(tffsReplaceDir({"folder"}), 0);
    EXPECT_TRUE(exists("store/kept"));
    std::string data;
    EXPECT_EQ(TFFS::Load("folder", data), -1);
}

TEST_F(PhoneFiles, AreSavedWhereTheirOwnTaskWantsThem) {
    make_directory("/tones");
    const auto inAnotherTask = [](TaskBody body) { taskJoin(taskSpawn("other", 100, 0, 0, body), WAIT_FOREVER); };
    inAnotherTask([] { return make_directory("/languages"); });
    inAnotherTask([] { return TFFS::Save("de", "x"); });
    TFFS::Save("bell", "x");
    EXPECT_TRUE(exists("tones/bell") && exists("languages/de"));
}

TEST_F(PhoneFiles, AreDeletedByPattern) {
    for (const char* name : {"store/a1.jpg", "store/a2.jpg", "store/b1.jpg", "store/a3/inside"})
        write(name, "x");
    DeleteFile("/store/", "a?*");
    EXPECT_FALSE(exists("store/a1.jpg") || exists("store/a2.jpg") || exists("store/a3"));
    EXPECT_TRUE(exists("store/b1.jpg"));
}

TEST_F(PhoneFiles, RunDebugCommandsOnlyFromTheirOwner) {
    write("tmp/invoke.dat", "dbgLevelAdd 0x13 NULL\nnoSuchCommand 1 NULL\ndbgLevelAdd 3 4 5 6\nNULL\ndbgLevelAdd 9");
    const auto file = m_root.path() / "tmp/invoke.dat";
    std::filesystem::permissions(file, std::filesystem::perms(0666));
    debug_invoke_from_file(12);
    EXPECT_EQ(dbgLevelFind(19), -1);

    std::filesystem::permissions(file, std::filesystem::perms(0644));
    debug_invoke_from_file(12);
    EXPECT_EQ(dbgLevelFind(19), 1);
    EXPECT_EQ(dbgLevelFind(3), 0);
    EXPECT_EQ(dbgLevelFind(9), -1);
}

TEST_F(PhoneFiles, OfDebugCommandsNeitherCrashNorHangThePhone) {
    static int32_t word = 0;
    write("tmp/invoke.dat",
          formatText("debugSetInt 0x10 1\ndebugShowInt 0\ndebugSetInt %p 42", static_cast<void*>(&word)));
    const auto file = m_root.path() / "tmp/invoke.dat";
    std::filesystem::permissions(file, std::filesystem::perms(0644));
    debug_invoke_from_file(12);
    EXPECT_EQ(word, 42);

    std::filesystem::remove(file);
    ASSERT_EQ(mkfifo(file.c_str(), 0644), 0);
    debug_invoke_from_file(12);
}

TEST(ChildReaper, ForgetsChildrenThatHaveEnded) {
    setTaskMsgQId(TASK_PIDWAITER, msgQCreate(10));
    const pid_t child = ::fork();
    if (child == 0)
        ::_exit(0);
    siginfo_t ended;
    ::waitid(P_PID, child, &ended, WEXITED | WNOWAIT);
    testing::internal::CaptureStdout();
    EXPECT_EQ(PidWaiter_addPid(child, NO_WAIT), 0);
    EXPECT_EQ(PidWaiter_addPid(::getpid(), NO_WAIT), 0);  // not a child of this process
    EXPECT_EQ(PidWaiter_addPid(-1, NO_WAIT), -1);
    const int task = taskSpawn("PIDWaiter", 200, 0, 0, tPidWaiter);
    EXPECT_TRUE(soon([&] { return ::kill(child, 0) != 0; }));
    sendToTask(TASK_PIDWAITER, SHUTDOWN);
    EXPECT_EQ(taskJoin(task, 10s), 0);
    const std::string output = testing::internal::GetCapturedStdout();
    EXPECT_THAT(output, testing::HasSubstr("pid " + std::to_string(child) + " terminated"));
    EXPECT_THAT(output, testing::HasSubstr("ERROR: PidWaiter: error No child processes"));

    const TemporaryRoot root;
    setPhoneRoot(root.path());
    EXPECT_EQ(CDumper::instance().dumpAll(), 0);
    EXPECT_THAT(*readWholeFile("/tmp/logs/", "53x1_dump", false),
                testing::EndsWith("handled 1 child processes so far.\n"));
}

}  // namespace
