#include <openssl/evp.h>

#include <fstream>

#include "manager/audio/tuning/tuningDocument.h"
#include "platform/octets/octetReader.h"
#include "tests/manager/audio/tunedPhone.h"
#include "tests/support/fuzz.h"

namespace {

using Values = CAudioParameter::Values;

CTuningParams handsetFrom(const std::string& parts, const std::string& hardware = "") {
    CTuningDeviceSet devices;
    ParseTuningDocument(tuningOf("wired_handset", parts), hardware, devices);
    return devices.handset;
}

Values valueOf(const CAudioParameter& record, std::string_view name) {
    return record[*std::ranges::find(fieldsOf(record.type), name, &Field::name)];
}

TEST(TuningDocument, ReadsEachFormOfField) {
    const struct {
        std::string block, field;
        std::vector<std::string> texts;  // contents of consecutive elements with this key
        Values expected;
    } CASES[] = {
        {"ACL", "MODE", {}, {20}},
        {"ACL", "MODE", {"7", " 0x10x"}, {16}},
        {"ACL", "MODE", {"0800"}, {0}},
        {"ACL", "MODE", {"0xF1328000"}, {0xFFFF}},
        {"ADD", "mode", {"0xF1328000"}, {0xF1328000}},
        {"ADD", "mode", {"0x1F1328000"}, {0xFFFFFFFF}},
        {"V2", "VOL", {"5", "6"}, {5, 6}},
        {"V2", "VOL", {"5", stepsOf({1, 2, 3})}, {1, 2, 3}},
        {"V2", "VOL", {"5", stepsOf({}), "<list><hex>1</hex></list>"}, {5}},
        {"EEQ", "Coef_ptr", {"1 2 3", "10\n0x20 -1"}, {0x10, 0x20, 0xFFFFFFFF}},
        {"EAC", "DENS_IMD_att_buf", {"1 2 3 4 5", "a"}, {10, 2, 3}},
    };
    for (const auto& row : CASES) {
        std::string blocks = "<" + row.block + " inst='1'/>";
        for (const std::string& text : row.texts)
            blocks +=
                "<" + row.block + " inst='1'><" + row.field + ">" + text + "</" + row.field + "></" + row.block + ">";
        const BandedRecords records =
            handsetFrom("<WBHF><Profile>" + blocks + "</Profile></WBHF>").profiles.at(0).records;
        const auto& list =
            (row.block == "EEQ" ? records.band[NARROW_BAND] : records.common).at(*blockTypeNamed(row.block));
        ASSERT_EQ(list.size(), 1u);
        EXPECT_EQ(valueOf(list[0], row.field), row.expected) << blocks;
    }
}

TEST(TuningDocument, TakesTheFirstElementThatFitsTheHardware) {
    const std::string parts = R"(
        <WBHF><Profile>
          <ACL inst="1" audio_hw_ver="V2"><MODE>2</MODE></ACL> <ACL inst="1" audio_hw_ver="V0"><MODE>0</MODE></ACL>
        </Profile></WBHF>
        <AFE><Profile><AFEOUTGC audio_hw_ver="V2">2</AFEOUTGC> <AFEOUTGC>0</AFEOUTGC></Profile></AFE>)";
    for (const auto& [hardware, expected] : {std::pair{"V3", 2u}, {"V2", 2}, {"V1", 0}, {"3", 0}, {"", 0}}) {
        const CTuningParams handset = handsetFrom(parts, hardware);
        EXPECT_EQ(valueOf(handset.profiles.at(0).records.common.at(BlockType::ACL).at(0), "MODE"), Values{expected})
            << hardware;
        ASSERT_EQ(handset.afeProfiles.at(0).m_outgc.size(), 1u);
        EXPECT_EQ(handset.afeProfiles[0].m_outgc[0].value, static_cast<int>(expected)) << hardware;
    }
}

TEST(Fuzz, TuningDocuments) {
    const std::string unit =
        "<WBHF><tones><richRingOffset>3</richRingOffset></tones><FIR inst='1' BW='WB'><Coef_ptr>1 2</Coef_ptr></FIR>"
        "<Profile name='a'><V2 inst='1' audio_hw_ver='V1'><VOL>" +
        stepsOf({1, 2}) + "</VOL></V2><ring_path><ACL/></ring_path></Profile></WBHF>";
    fuzz({tuningOf("handsfree", unit), tuningOf("wired_handset", "<AFE><AFEIN inst='1'>3</AFEIN></AFE>")}, 2000,
         [](std::string_view text) {
             CTuningDeviceSet devices;
             ParseTuningDocument(text, "V1", devices);
         });
}

class TuningPatch : public TunedPhone {
protected:
    static std::string withKeyLevel(int level) {
        return tuningOf("handsfree", "<WBHF><tones><dtmfFeedbackOffset>" + std::to_string(level) +
                                         "</dtmfFeedbackOffset></tones></WBHF>");
    }
    static int keyLevel() { return getAudioTuning()->speaker.tones.dtmfFeedbackOffset; }
    static MachinePath copy(const std::string& name) { return phonePath("/VelorDir/customerdata/" + name); }
};

TEST_F(TuningPatch, ItsNameIsItsVersion) {
    const int builtIn = keyLevel();
    EXPECT_TRUE(patch("/tuning/one.xml", withKeyLevel(1)));
    EXPECT_TRUE(IsPatchLoaded());
    loadBuiltInTuning();
    EXPECT_TRUE(patch("one.xml", withKeyLevel(9)));
    EXPECT_EQ(std::pair(keyLevel(), downloads), std::pair(1, 1));

    for (const auto& wrong : {std::optional<std::string>(), std::optional<std::string>("<html>Not found</html>")}) {
        loadBuiltInTuning();
        EXPECT_TRUE(patch("two.xml", wrong));
        EXPECT_EQ(keyLevel(), 1) << "the one before it stays";
    }
    EXPECT_TRUE(patch("two.xml", withKeyLevel(2)));
    EXPECT_EQ(keyLevel(), 2);
    EXPECT_FALSE(std::filesystem::exists(copy("one.xml")));
    EXPECT_TRUE(patch("three.xml", tuningOf("handsfree", "")));
    EXPECT_EQ(keyLevel(), builtIn) << "of the one before it nothing is left";

    EXPECT_FALSE(patch("", withKeyLevel(9)));
    EXPECT_FALSE(std::filesystem::exists(copy("three.xml")));
    EXPECT_EQ(setting<eDATA_NVTUNING_FILE>(), "");
}

TEST_F(TuningPatch, LeavesThePhonesOwnFilesAlone) {
    std::ofstream(copy("FBUSR.TXT")) << "labels";
    for (const char* name : {"FBUSR.TXT", "/FBUSR.TXT", "http://files/x/FBUSR.TXT", "x/..", "x/"})
        EXPECT_FALSE(patch(name, withKeyLevel(1))) << name;
    setSetting<eDATA_NVTUNING_FILE>("FBUSR.TXT");
    EXPECT_TRUE(patch("one.xml", withKeyLevel(1)));
    EXPECT_EQ(std::filesystem::file_size(copy("FBUSR.TXT")), 6u);
}

TEST_F(TuningPatch, IsDecipheredOnlyWholeAndWithItsKey) {
    const std::string plain = withKeyLevel(1);
    const std::vector<uint8_t> key(16, 0x11), vector(16, 0x22);
    std::vector<uint8_t> cipher(plain.size() / 16 * 16 + 16);
    int length = 0;
    EVP_CIPHER_CTX* context = EVP_CIPHER_CTX_new();
    EVP_EncryptInit(context, EVP_aes_128_cbc(), key.data(), vector.data());
    EVP_EncryptUpdate(context, cipher.data(), &length, octetsOf(plain).data(), static_cast<int>(plain.size()));
    EVP_EncryptFinal(context, cipher.data() + length, &length);
    EVP_CIPHER_CTX_free(context);
    const std::string file(textOf(cipher));

    setSetting<eDATA_TUNING_FILE_IV>(std::string(32, '2'));
    for (const std::string& wrongKey : {std::string(), std::string(30, '1'), std::string(32, '3')}) {
        setSetting<eDATA_TUNING_FILE_KEY>(wrongKey);
        EXPECT_FALSE(patch("one.xml", file));
    }
    setSetting<eDATA_TUNING_FILE_KEY>(std::string(32, '1'));
    EXPECT_FALSE(patch("one.xml", file + "x"));
    EXPECT_FALSE(patch("one.xml", R"(<?xml version="1.0"?>)"));
    EXPECT_FALSE(IsPatchLoaded());
    EXPECT_TRUE(patch("one.xml", file));
    EXPECT_EQ(keyLevel(), 1);
}

}  // namespace
