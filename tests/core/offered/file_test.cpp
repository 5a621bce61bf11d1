/*
 * Checks CFile through its life on a real temporary file: calls before opening, writing, reading
 * back, closing and reopening. The second test covers an error that shows up late, when buffered
 * data is written out.
 */
#include "core/offered/files/file.h"

#include <gtest/gtest.h>

#include "tests/support/temporaryRoot.h"

using Utils::CFile;

namespace {

TEST(File, ReadsWhatItWrote) {
    TemporaryRoot directory;
    const MachinePath path = directory.file("text");
    CFile file;
    EXPECT_EQ(file.Write("x", 1), -1);
    EXPECT_EQ(file.Seek(0, CFile::FROM_END), 0);
    EXPECT_EQ(file.Open({}, CFile::WRITE), -1);
    EXPECT_EQ(CFile::Exists(path), 0);

    ASSERT_EQ(file.Open(path, CFile::TRUNCATE_READ_WRITE), 0);
    // The file takes one byte for a character. The euro sign does not fit and is dropped, so three
    // of the four characters are written.
    EXPECT_EQ(file.WriteString(L"aé€b"), 3);
    EXPECT_EQ(file.SeekToBegin(), 1);
    EXPECT_EQ(file.ReadAll(), L"aéb");
    EXPECT_EQ(file.Close(), 0);
    EXPECT_EQ(file.GetSize(), 3);
    EXPECT_EQ(CFile::Exists(path), 1);
    EXPECT_EQ(Utils::CFileStatus(path).size, 3);

    ASSERT_EQ(file.Open(path, CFile::APPEND), 0);
    // A failed Open also closes the file that was open before.
    EXPECT_EQ(file.Open(path + ".missing", CFile::READ), -1);
    EXPECT_FALSE(file.IsOpen());
}

TEST(File, TellsThatTheDeviceIsFull) {
    CFile file;
    const TemporaryRoot directory;
    // Linux lets /dev/full be opened but fails each write to it for lack of space, so the error
    // appears when Close flushes the buffer.
    std::filesystem::create_symlink("/dev/full", directory.file("full"));
    ASSERT_EQ(file.Open(directory.file("full"), CFile::WRITE), 0);
    EXPECT_EQ(file.Write("x", 1), 1);  // only into the buffer
    EXPECT_EQ(file.Close(), -1);
}

}  // namespace
