#include "core/log/circularLogFile.h"

#include <gtest/gtest.h>

#include <fstream>

#include "core/log/blackBox.h"
#include "platform/files/phonePath.h"
#include "tests/support/temporaryRoot.h"

namespace {

std::string shape(const CircularLogFile& log) {
    return std::to_string(log.count()) + " " + std::to_string(log.first()) + " " + std::to_string(log.last());
}

TEST(CircularLogFile, ReplacesTheOldestRecordWhenFull) {
    TemporaryRoot root;
    const MachinePath path = root.file("log");
    CircularLogFile log(path);
    log.clear();
    for (int i = 1; i <= 501; i++)
        log.append("event " + std::to_string(i));
    EXPECT_EQ(shape(log), "500 2 1");
    EXPECT_EQ(log.read(0), "event 501");
    EXPECT_EQ(log.read(1), "event 2");
    EXPECT_EQ(log.read(500), std::nullopt);
    for (int i = 502; i <= 1000; i++)
        log.append(std::string(300, 'x'));
    EXPECT_EQ(shape(log), "500 1 500");
    EXPECT_EQ(log.read(499), std::string(255, 'x'));

    CircularLogFile again(path);
    EXPECT_TRUE(again.load());
    EXPECT_EQ(shape(again), "500 1 500");
    EXPECT_EQ(std::filesystem::file_size(path), 127512u);
}

TEST(CircularLogFile, RefusesADamagedFile) {
    TemporaryRoot root;
    const MachinePath path = root.file("log");
    std::ofstream(path, std::ios::binary) << std::string(12, '\x7f');
    CircularLogFile log(path);
    EXPECT_FALSE(log.load());
    EXPECT_EQ(shape(log), "0 1 1");
}

TEST(BlackBox, KeepsTheEventsOfTheLastRun) {
    TemporaryRoot root;
    setPhoneRoot(root.path());
    const auto folder = phonePath("/VelorDir/application/LogFiles/");
    std::filesystem::create_directories(folder);
    for (const char* name : {"logevt", "logstartup"}) {
        CircularLogFile log(folder + name);
        log.clear();
        log.append("before");
    }

    CBlackBox& blackBox = CBlackBox::getInstance();
    EXPECT_EQ(blackBox.ReadResetRecord(0), "before");
    EXPECT_EQ(blackBox.GetRecentCount(), 0);

    MaintReportMsg message{.argument = -1, .text = "now", .task = "tPhone"};
    blackBox.WriteStartupRecord(message);
    EXPECT_EQ(blackBox.ReadStartupRecord(0), "before");
    EXPECT_EQ(blackBox.ReadStartupRecord(1), "Dec 99 23:59:59:tPhone:now -1");
}

}  // namespace
