/*
 * Writes records to a file, reads them back and damages them, to pin down the file format. A
 * record is an 8-byte header, with a 4-byte tag and a 4-byte length in little-endian order,
 * followed by its value. The root is itself such a record and holds the others. Writing puts a
 * checksum record at the end of the root, and fileRead() refuses a file whose checksum or record
 * lengths do not fit. The last two tests make a write fail and expect the earlier file to be
 * intact.
 */
#include "core/files/tlvBuf.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>
#include <sys/resource.h>
#include <sys/stat.h>

#include <csignal>
#include <fstream>

#include "tests/support/ownNamespaces.h"
#include "tests/support/temporaryRoot.h"

namespace {

// The low half is the same in all four, so the high half alone tells the kinds apart: a char, a
// terminated char text, 16-bit units and 32-bit numbers.
constexpr TLV_Tag BYTE = 0x00000005, TEXT = 0x40000005, UNITS = 0x40010005, ARRAY = 0x40020005;

std::string fileBytes(const std::string& path) {
    std::ifstream file(path, std::ios::binary);
    return {std::istreambuf_iterator<char>(file), {}};
}

void setFileBytes(const std::string& path, const std::string& bytes) {
    std::ofstream(path, std::ios::binary) << bytes;
}

class TlvFile : public testing::Test {
protected:
    TemporaryRoot directory;
    MachinePath path = directory.file("records.tlv");
    CTlvBuf buffer;

    // Gives each test an empty root, so the lengths expected below count just the records that the
    // test adds.
    void SetUp() override { buffer.reset(eTAG_SYSDATA); }
};

TEST_F(TlvFile, KeepsItsBytes) {
    buffer.addPrimTLV(BYTE, 'x');
    buffer.addPrimTLV(UNITS, u"\u20ACa");
    // The root's length 0x23 is 35: 9 bytes for the char record, 14 for the two units with their
    // terminator, and 12 for the checksum record. With the root's own header the file has 43
    // bytes. The literal is split before "a" because \x20a would be read as a single escape.
    ASSERT_TRUE(buffer.fileWrite(path));

    // The checksum was computed with another implementation.
    const std::string expected(
        "\x03\0\0\x80\x23\0\0\0"
        "\x05\0\0\0\x01\0\0\0x"
        "\x05\0\x01\x40\x06\0\0\0\xAC\x20"
        "a\0\0\0"
        "\x01\0\x02\0\x04\0\0\0"
        "\x2D"
        "\xDC"
        "\x6D"
        "\x1F",
        43);
    EXPECT_EQ(fileBytes(path), expected);
    struct stat status = {};
    ASSERT_EQ(stat(path.c_str(), &status), 0);
    // The file may be read and written by its owner and by nobody else.
    EXPECT_EQ(status.st_mode & 0777, 0600u);
}

TEST_F(TlvFile, ReadsBackEveryKindOfValue) {
    const std::vector<uint32_t> array = {1, 0xFFFFFFFF};
    buffer.addPrimTLV(TEXT, "name");
    buffer.addPrimTLV(ARRAY, array);
    buffer.addPrimTLV(eTAG_AB_FAVORITES, short{-2});
    buffer.addPrimTLV(TEXT, "");
    ASSERT_TRUE(buffer.fileWrite(path));
    ASSERT_TRUE(buffer.fileWrite(path));  // writing again does not add a second checksum

    const auto read = fileRead(path);
    ASSERT_TRUE(read);
    const CTlv root = read->root();
    // The search includes the record it starts from, so the root finds itself.
    EXPECT_EQ(findTLV(root, eTAG_SYSDATA), root);
    EXPECT_EQ(findTLV(root, TEXT).text(), "name");
    // Occurrences count from 1. The second text is empty, and its length of 1 is the terminator.
    EXPECT_EQ(findTLVn(root, TEXT, 2).length(), 1u);
    EXPECT_FALSE(findTLVn(root, TEXT, 3));
    // Searching by value passes over "name" and stops at the empty text.
    EXPECT_EQ(findTLV(root, TEXT, ""), findTLVn(root, TEXT, 2));
    EXPECT_EQ(findTLV(root, ARRAY).longValue(1), 0xFFFFFFFF);
    EXPECT_EQ(findTLV(root, ARRAY).longValue(3), 0u);  // beyond the value
    EXPECT_EQ(findTLV(root, eTAG_AB_FAVORITES).signedShortValue(), -2);
    EXPECT_FALSE(findTLVn(root, eTAG_TLV_CHECKSUM, 2));
}

TEST_F(TlvFile, RefusesWhatIsDamaged) {
    buffer.addPrimTLV(TEXT, "name");
    ASSERT_TRUE(buffer.fileWrite(path));
    const std::string good = fileBytes(path);
    std::string changed = good;
    // Byte 17 is the "a" of "name", after two headers of 8 bytes and the "n". All lengths stay
    // right, so the checksum alone can reveal the change.
    changed[17] ^= 1;
    // In turn: no bytes, less than one header, a cut within the first record's header, one byte
    // more than the root's length covers, and a changed value.
    for (const std::string& bad : {std::string(), good.substr(0, 7), good.substr(0, 12), good + '\0', changed}) {
        setFileBytes(path, bad);
        EXPECT_FALSE(fileRead(path)) << bad.size();
    }
    EXPECT_FALSE(fileRead(path + ".missing"));
}

TEST_F(TlvFile, RefusesRecordsThatDoNotFillTheRoot) {
    buffer.addPrimTLV(TEXT, "name");
    // Lengths that reach beyond the end of the root, or leave less than a header after them. The root is rejected even
    // if its checksum is correct.
    for (const char length : {'\xFF', '\x0A'}) {
        auto bytes = std::string(buffer.bytes().begin(), buffer.bytes().end());
        // Byte 12 is the lowest byte of the text record's length, which was 5. Once the checksum
        // record is added the root holds 25 bytes. A length of 10 makes the text record 18 bytes
        // and leaves 7, one too few for a header, and 255 reaches far past the end.
        bytes[12] = length;
        // The checksum is taken over the root's value, without the root's header, and after the
        // length was changed, so that it matches the altered bytes.
        const uint32_t checksum = tlvChecksum(reinterpret_cast<const uint8_t*>(bytes.data()) + 8,
                                              reinterpret_cast<const uint8_t*>(bytes.data()) + bytes.size());
        // Makes room for the checksum record of 8 + 4 bytes: the root's length goes from 13 to 25.
        bytes[4] = static_cast<char>(bytes[4] + 12);
        bytes.append("\x01\0\x02\0\x04\0\0\0", 8).append(reinterpret_cast<const char*>(&checksum), 4);
        setFileBytes(path, bytes);
        // Reading without the checks shows that the checksum is right, so the refusal below must
        // come from the lengths.
        const auto unchecked = fileReadNS(path);
        ASSERT_TRUE(unchecked);
        EXPECT_TRUE(validateChecksum(unchecked->root()));
        EXPECT_FALSE(fileRead(path)) << int{length};
    }
}

TEST_F(TlvFile, InsertsAndRemovesWithinContainers) {
    CTlv first = buffer.addEncapsTLV(eTAG_AB_ENTRY);
    buffer.addPrimTLV(first, eTAG_AB_NAME, u"Ann");
    CTlv second = buffer.addEncapsTLV(eTAG_AB_ENTRY);
    buffer.addPrimTLV(second, eTAG_AB_NAME, u"Bob");
    first = findTLV(buffer.root(), eTAG_AB_ENTRY);
    // This goes into the first entry while a second one follows it, so the second has to move up
    // and still be found.
    buffer.addPrimTLV(first, eTAG_AB_NUMBER_1_TYPE, uint16_t{7});

    // The name takes 8 + 8 bytes, for three letters and a terminator of 2 bytes each, and the
    // number type 8 + 2.
    EXPECT_EQ(first.length(), 16u + 10u);
    EXPECT_EQ(findTLVn(buffer.root(), eTAG_AB_NAME, 2).shortValue(), u'B');

    // Removal returns the size of the whole record, header included, and the lengths of both the
    // entry and the root shrink with it.
    EXPECT_EQ(buffer.removeTLV(findTLV(buffer.root(), eTAG_AB_NAME)), 16u);
    EXPECT_EQ(findTLV(buffer.root(), eTAG_AB_ENTRY).length(), 10u);
    // The first entry is left with 8 + 10 bytes, and the second has 8 + 16.
    EXPECT_EQ(buffer.root().length(), 18u + 24u);
    EXPECT_EQ(findTLV(buffer.root(), eTAG_AB_NAME).shortValue(), u'B');
    // A tag for plain text cannot be a container, so nothing is added.
    EXPECT_FALSE(buffer.addEncapsTLV(TEXT));
}

TEST_F(TlvFile, AFullFileSystemLeavesTheOldFile) {
    if (rerunInOwnNamespaces())
        return;
    const TinyFileSystem flash(directory.path());
    ASSERT_TRUE(buffer.fileWrite(path));
    const std::string old = fileBytes(path);
    buffer.addPrimTLV(TEXT, std::string(1 << 20, 'x'));
    EXPECT_FALSE(buffer.fileWrite(path));
    EXPECT_EQ(fileBytes(path), old);
}

TEST_F(TlvFile, AFailedWriteLeavesTheOldFile) {
    ASSERT_TRUE(buffer.fileWrite(path));
    const std::string old = fileBytes(path);
    buffer.addPrimTLV(TEXT, std::string(100000, 'x'));

    rlimit unlimited = {};
    getrlimit(RLIMIT_FSIZE, &unlimited);
    // The default action of SIGXFSZ ends the process. While it is ignored, a write beyond the
    // limit fails with an error instead.
    const auto previous = std::signal(SIGXFSZ, SIG_IGN);
    // Keeps the hard limit, because a process without privileges could not raise it again
    // afterwards.
    const rlimit small = {50000, unlimited.rlim_max};
    setrlimit(RLIMIT_FSIZE, &small);  // like a full file system: the first write is short, the next one fails
    const bool written = buffer.fileWrite(path);
    // The limit and the signal's action belong to the whole process, so both are put back before
    // the results are checked.
    setrlimit(RLIMIT_FSIZE, &unlimited);
    std::signal(SIGXFSZ, previous);

    EXPECT_FALSE(written);
    EXPECT_EQ(fileBytes(path), old);
    // One entry means that the failed write has left no partial file beside the old one.
    EXPECT_EQ(std::distance(std::filesystem::directory_iterator(directory.path()), {}), 1);
}

}  // namespace
