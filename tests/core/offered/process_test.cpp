/*
 * Checks that tarExtract restores an archive faithfully, that it refuses archives which are
 * damaged or reach outside the target, and that overlong shell commands are not run. The archives
 * are made with the system's tar program, below a temporary directory that also serves as the
 * phone root. Paths given to tarExtract are therefore relative to that directory, while the shell
 * commands use the real ones.
 */
#include <gtest/gtest.h>

#include <fstream>

#include "core/offered/process/shellCommand.h"
#include "core/offered/process/tarArchive.h"
#include "platform/files/phonePath.h"
#include "tests/support/temporaryRoot.h"

namespace {

class TarArchive : public testing::Test {
protected:
    // The member m_root is already constructed when this body runs, although it is declared at the
    // end of the class.
    TarArchive() { setPhoneRoot(m_root.path()); }

    void write(const std::string& name, const std::string& text) {
        std::filesystem::create_directories((m_root.path() / name).parent_path());
        std::ofstream(m_root.path() / name) << text;
    }
    bool exists(const std::string& name) { return std::filesystem::exists(m_root.path() / name); }

    TemporaryRoot m_root;
};

TEST_F(TarArchive, GivesItsFiles) {
    // 1000 bytes take two tar blocks of 512, the second one partly filled, while the empty file
    // has no data block at all.
    write("in/deep/file", std::string(1000, 'x'));
    write("in/empty", "");
    const std::string in = m_root.path() / "in", archive = m_root.path() / "good.tar";
    ASSERT_EQ(std::system(("tar -C " + in + " -cf " + archive + " .").c_str()), 0);
    EXPECT_EQ(tarExtract("/good.tar", false, "/out/", "/out/"), 0);
    EXPECT_EQ(std::system(("diff -r " + in + " " + (m_root.path() / "out").string()).c_str()), 0);
}

TEST_F(TarArchive, WritesNothingOutsideItsPlace) {
    write("in/file", "x");
    // With -P, tar keeps leading slashes and ".." in the names, which it would otherwise strip.
    // The transformations then produce names that lead out of the target.
    const std::string tar = "tar -C " + (m_root.path() / "in").string() + " -cf " + m_root.path().string();
    ASSERT_EQ(std::system((tar + "/up.tar -P --transform 's|^|out/../../|' file").c_str()), 0);
    ASSERT_EQ(std::system((tar + "/root.tar -P --transform 's|^|/|' file").c_str()), 0);
    ASSERT_EQ(std::system((tar + "/damaged.tar file").c_str()), 0);
    // Overwrites the first byte of the header, so that its checksum no longer fits.
    std::fstream(m_root.path() / "damaged.tar").put('X');

    EXPECT_EQ(tarExtract("/up.tar", false, "/a/b/", "/a/b/"), -1);
    EXPECT_EQ(tarExtract("/root.tar", false, "", ""), -1);
    EXPECT_EQ(tarExtract("/damaged.tar", false, "/a/", "/a/"), -1);
    // Not even the target directory exists: the refusal comes before anything is created.
    EXPECT_FALSE(exists("a") || exists("file"));

    ASSERT_EQ(std::system((tar + "/cut.tar file").c_str()), 0);
    // Keeps the 512-byte header and drops the data it announces. The existing file must survive
    // such an archive, so it may not be overwritten before the new content is complete.
    std::filesystem::resize_file(m_root.path() / "cut.tar", 512);
    write("b/file", "old");
    EXPECT_EQ(tarExtract("/cut.tar", false, "/b/", "/b/"), -1);
    std::string kept;
    std::ifstream(m_root.path() / "b/file") >> kept;
    EXPECT_EQ(kept, "old");
}

TEST(ShellCommand, IsRefusedRatherThanCut) {
    // With the five characters of "true " this makes 4083, the longest command that is run. One
    // more gives -1.
    EXPECT_EQ(run_command("true ", std::string(4078, 'x')), 0);
    EXPECT_EQ(run_command("true ", std::string(4079, 'x')), -1);
}

}  // namespace
