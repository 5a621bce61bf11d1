/*
 * Checks how the module levels are read from a configuration text and how LMM_Log applies them.
 * The first test parses a stream directly and looks at the levels and the complaints. The second
 * goes through the configuration file below the phone root: a first log call creates it, and later
 * versions take effect through LMM_Reload. Output is judged by what arrives on standard output.
 */
#include "core/log/moduleLogger.h"

#include <gtest/gtest.h>

#include <fstream>
#include <sstream>

#include "core/log/moduleLevels.h"
#include "platform/files/phonePath.h"
#include "tests/support/ownProcess.h"
#include "tests/support/temporaryRoot.h"

namespace {

// The capture must end before another begins, since googletest allows one capture of standard
// output at a time.
std::string printed(const std::function<void()>& action) {
    testing::internal::CaptureStdout();
    action();
    return testing::internal::GetCapturedStdout();
}

TEST(ModuleLevels, NameTheFaultyLineAndKeepTheOthers) {
    std::istringstream file(
        "Section CNG\n FLAG 1\nEndSection\n"
        "Section Logger\n"
        "2 RAS 3\n"
        "# a remark\n"
        "7 TOOHIGH 0\n"
        "2 AGAIN 0\n"
        "Section Other\n 3 IGNORED 0\nEndSection\n"
        "4 STRAY 0\n");
    ModuleLevels levels;
    const std::string complaints = printed([&] { levels = readModuleLevels(file); });
    // The first declaration of id 2 stays in force; the repeated one with level 0 is refused.
    EXPECT_EQ(levels[2]->minimumPriority, 3);
    // Id 3 stands in an unknown section and id 4 outside any section, so neither gets a level.
    EXPECT_FALSE(levels[3] || levels[4]);
    for (const char* expected :
         {"Illegal id for TOOHIGH", "LOGGER 7: Invalid", "Illegal id for AGAIN", "LOGGER 8: Invalid",
          "LMM:Error - 9 Uknown Section", "LMM:Error - 12: Invalid declaration in none section"})
        EXPECT_NE(complaints.find(expected), std::string::npos) << expected << "\n" << complaints;
}

TEST(ModuleLogger, PrintsFromTheModulesLeastPriorityOn) {
    if (rerunInOwnProcess())  // the logger creates its file on first use
        return;
    TemporaryRoot root;
    setPhoneRoot(root.path());
    const auto log = [](int priority, const char* text) { LMM_Log(LMM_RAS_ID, priority, "%s", text); };
    const std::string first = printed([&] { log(LMM_PRIO_TRACE, "everything at first"); });
    EXPECT_NE(first.find("default Configuration file will be created"), std::string::npos);
    EXPECT_NE(first.find("\neverything at first\n"), std::string::npos);
    // The level in force at first lets trace messages through but not those of LMM_PRIO_WIRE.
    EXPECT_EQ(printed([&] { log(LMM_PRIO_WIRE, "what a peer says"); }), "");

    // The temporary stream is destroyed at the end of this statement, which writes the file out
    // before LMM_Reload reads it.
    std::ofstream(root.path() / "VelorDir/customerdata/LMM.config") << "Section CNG\nA 1\nSection Logger\n2 RAS 3\n";
    printed([] { LMM_Reload(1); });
    // Level 3 stops the information and admits the warning. A module without an entry in the file
    // prints nothing, even at critical priority.
    EXPECT_EQ(printed([&] {
                  log(LMM_PRIO_INFO, "information");
                  log(LMM_PRIO_WARN, "a warning");
                  LMM_Log(LMM_LOGTXT_ID, LMM_PRIO_CRITICAL, "of a module that the file does not name");
              }),
              "a warning\n");

    // A level of -1 reaches down to LMM_PRIO_WIRE, which the first configuration kept back.
    std::ofstream(root.path() / "VelorDir/customerdata/LMM.config") << "Section CNG\nA 1\nSection Logger\n2 RAS -1\n";
    printed([] { LMM_Reload(1); });
    EXPECT_EQ(printed([&] { log(LMM_PRIO_WIRE, "what a peer says"); }), "what a peer says\n");
}

}  // namespace
