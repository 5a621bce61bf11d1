/*
 * Checks that settings survive restarts, damaged files, full storage and sudden kills. The usual
 * path is to set values, commit, disturb the file or the process, then call start(), which plays a
 * restart, and read the values again. The result of commit() is the promise under test: after true
 * the values must come back, and after false the old file must still serve while the new values
 * wait for the next commit. The last two tests form a pair, in which one process counts and the
 * other kills it.
 */
#include "manager/data/store/settingsFile.h"

#include <fcntl.h>
#include <signal.h>
#include <sys/resource.h>
#include <sys/wait.h>
#include <unistd.h>

#include <filesystem>
#include <functional>
#include <random>

#include "manager/data/settingBindings.h"
#include "manager/data/store/settingTraces.h"
#include "platform/programs/program.h"
#include "tests/manager/data/storeFixture.h"
#include "tests/support/ownNamespaces.h"

namespace {

constexpr char FILE_NAME[] = "/VelorDir/customerdata/config.ini";
// Holds the last number whose commit succeeded, written by the counting process and read by the
// one that kills it.
constexpr char ANSWERED[] = "/answered";

// Adds helpers that work on the raw files, behind the back of the store.
class SettingsFileTest : public StoreFixture {
protected:
    static void damage(const char* name) {
        std::string bytes = readFile(name);
        // Flips a single bit and keeps the size, so only a check of the contents can notice it.
        // The file must not be empty.
        bytes.back() ^= 1;
        writeFile(name, bytes);
    }
    // Searches each file in the folder and not just the current one, because copies and files
    // moved aside could hold the text as well.
    static bool anyFileHolds(std::string_view text) {
        const std::string folder = "/VelorDir/customerdata/";
        for (const auto& entry : std::filesystem::directory_iterator(phonePath(folder)))
            if (readFile(folder + entry.path().filename().string()).find(text) != std::string::npos)
                return true;
        return false;
    }
};

TEST_F(SettingsFileTest, bringsBackWhatWasSetAndNothingElse) {
    // Covers the different kinds of value, with edge cases such as 0, all 32 bits set, non-Latin
    // text and a negative array element.
    const std::pair<DATA_TAG, SettingValue> values[] = {
        {eDATA_L2QUEUEMODE, 0u},
        {eDATA_GENERICOPTIONS, 0x80u},
        {eDATA_NVIKEP1LIFESEC, 700u},
        {eDATA_BTDEVICESERVICEM01, 0xFFFFFFFFu},
        {eDATA_NVGIPADD, 0x0A000001u},
        {eDATA_NVPHONEXT, std::string("4711")},
        {eDATA_, std::string("nameless")},
        {eDATA_NVLANGNAME, std::u16string(u"\u0420\u0443\u0441")},
        {eDATA_NVOLDSID, SettingArray{-1, 0, 3}},
        {eDATA_NVIPADDV6, *parseIPv6("2001:db8::5")},
    };
    for (const auto& [tag, value] : values)
        store->storeValue(tag, value);
    // Not a stored setting: it must be missing from the file and be back at its default of 46
    // after the restart.
    store->setValue_ushort(eDATA_DSCPAUD, 1, SET_BY_APP);
    ASSERT_TRUE(store->commit());
    EXPECT_EQ(readSettingsFile()->size(), std::size(values)) << "defaults and volatile settings are not written";
    start();
    for (const auto& [tag, value] : values)
        EXPECT_TRUE(store->storedValue(tag) == value) << std::hex << tag;
    EXPECT_EQ(store->getValue_ushort(eDATA_DSCPAUD), 46);
    auto permissions = std::filesystem::status(phonePath(FILE_NAME)).permissions();
    EXPECT_EQ(permissions, std::filesystem::perms(0600)) << "it holds passwords";
}

TEST_F(SettingsFileTest, writesOnlyWhenSomethingWaits) {
    ASSERT_TRUE(store->commit());
    // With the file gone, a needless write would show itself by creating it again.
    std::filesystem::remove(phonePath(FILE_NAME));
    EXPECT_TRUE(store->commit());
    EXPECT_FALSE(std::filesystem::exists(phonePath(FILE_NAME)));
    // A reset counts as a change that waits to be written, even though no new value was set.
    store->reinit(eDATA_NVPHONEPSWD);
    EXPECT_TRUE(store->commit());
    EXPECT_TRUE(std::filesystem::exists(phonePath(FILE_NAME)));
}

TEST_F(SettingsFileTest, takesTheLastGoodFileForADamagedOne) {
    store->setValue_str(eDATA_NVPHONEXT, "4711", SET_BY_APP);
    ASSERT_TRUE(store->commit());
    // The second round damages the file again without a commit in between, so the first recovery
    // must itself have left both a good file and a spare.
    for (int time = 1; time <= 2; ++time) {
        damage(FILE_NAME);
        start();
        EXPECT_EQ(store->getValue_str(eDATA_NVPHONEXT), "4711") << time;
    }
    EXPECT_EQ(std::filesystem::status(phonePath(FILE_NAME)).permissions(), std::filesystem::perms(0600));
}

TEST_F(SettingsFileTest, neverWritesOverAFileThatCouldNotBeRead) {
    // The file is a symbolic link that temporarily forms a loop, so that it cannot be opened even by root.
    const MachinePath medium = phonePath("/medium");
    std::filesystem::create_symlink(medium, medium);
    std::filesystem::create_symlink(medium, phonePath(FILE_NAME));
    start();
    // Several saves, because a file that was moved aside at first could still be overwritten by a
    // later one.
    for (const char* extension : {"1", "2", "3"}) {
        store->setValue_str(eDATA_NVPHONEXT, extension, SET_BY_APP);
        ASSERT_TRUE(store->commit());
    }
    std::filesystem::remove(medium);
    // With the loop gone, the link leads to readable contents again, wherever the store has put it
    // by now.
    writeFile("/medium", "what it held");
    EXPECT_TRUE(anyFileHolds("what it held"));
}

TEST_F(SettingsFileTest, leavesNoOldSecretInAnyFile) {
    // Each way of getting rid of the value has to reach the older copies too, not only the current
    // file.
    const std::pair<const char*, std::function<void()>> ways[] = {
        {"clear", [&] { store->reset(CDataMgr::RESET_CLEAR); }},
        {"reset values", [&] { store->reset(CDataMgr::RESET_VALUES); }},
        {"log-off", [&] { store->reinit(eDATA_NVOLDPHONEPSWD); }},
        {"emptied", [&] { store->setValue_str(eDATA_NVOLDPHONEPSWD, "", SET_BY_APP); }},
    };
    for (const auto& [name, reset] : ways) {
        store->setValue_str(eDATA_NVOLDPHONEPSWD, "8675309", SET_BY_APP);
        ASSERT_TRUE(store->commit());
        // The changed bit leaves the secret readable in the damaged file, so after the restart
        // more than one file may hold it.
        damage(FILE_NAME);
        start();  // moves the file aside
        ASSERT_EQ(store->getValue_str(eDATA_NVOLDPHONEPSWD), "8675309");
        reset();
        ASSERT_TRUE(store->commit());
        EXPECT_FALSE(anyFileHolds("8675309")) << name;
    }
}

TEST_F(SettingsFileTest, savesTheResetOfOneSetting) {
    store->setValue_ushort(eDATA_SPEAKERVOLUME, 9, SET_BY_APP);
    ASSERT_TRUE(store->commit());
    ASSERT_TRUE(store->reset(eDATA_SPEAKERVOLUME) && store->commit());
    start();
    EXPECT_EQ(store->getValue_ushort(eDATA_SPEAKERVOLUME), 4);
}

TEST_F(SettingsFileTest, keepsTheResultOfTheSelfTestThroughTheBoot) {
    store->setValue_ushort(eDATA_FIPSTEST, 1, SET_BY_APP);
    store->loadDefaults();
    EXPECT_EQ(store->getValue_ushort(eDATA_FIPSTEST), 1);
}

TEST_F(SettingsFileTest, passesOverRecordsThatAreNoValues) {
    // The last two are positions in the array keys, not storage keys.
    constexpr uint32_t UNKNOWN_KEY = 0x0001FFFF, SPEAKER_VOLUME = 0, LANGUAGE = 1;
    uint32_t keys[2];
    store->setValue_ushort(eDATA_SPEAKERVOLUME, 9, SET_BY_APP);
    store->setValue_ushort(eDATA_DISPLAYLANG, 2, SET_BY_APP);
    ASSERT_TRUE(store->commit());
    auto settings = *readSettingsFile();
    // The order of records in the file is not relied on: the record with the value 9 is the
    // volume, and the other is the language.
    for (int i : {0, 1})
        keys[settings[i].value == SettingValue(9u) ? SPEAKER_VOLUME : LANGUAGE] = settings[i].tlvTag;
    // 16 is out of range for the volume, which therefore falls back to its default of 4. The good
    // record comes last, to show that the bad ones do not end the reading.
    writeSettingsFile(
        {{keys[SPEAKER_VOLUME], USHORT_DATA, 16u}, {UNKNOWN_KEY, USHORT_DATA, 1u}, {keys[LANGUAGE], USHORT_DATA, 2u}});
    start();
    EXPECT_EQ(store->getValue_ushort(eDATA_SPEAKERVOLUME), 4);
    EXPECT_EQ(store->getValue_ushort(eDATA_DISPLAYLANG), 2);
    ASSERT_TRUE(store->writeFlash());
    // Only the language is written again; the rejected volume and the unknown key are not carried
    // along.
    EXPECT_EQ(readSettingsFile()->size(), 1u);
}

TEST_F(SettingsFileTest, losesNothingOnAFullFileSystem) {
    if (rerunInOwnNamespaces())
        return;
    TinyFileSystem flash(phonePath("/VelorDir/customerdata"));
    store->setValue_str(eDATA_NVPHONEXT, "4711", SET_BY_APP);
    ASSERT_TRUE(store->commit());
    // Otherwise the space that it takes would be enough for the save.
    std::filesystem::remove(phonePath("/VelorDir/customerdata/config_bkup.ini"));
    flash.fill();
    store->setValue_str(eDATA_NVPHONEXT, "4712", SET_BY_APP);
    EXPECT_FALSE(store->commit());
    // Had the first failure dropped the waiting value, this call would find nothing to do and
    // return true.
    EXPECT_FALSE(store->commit());

    // A second store sees only what is in the files, while the first one still holds 4712 in
    // memory.
    CDataMgr restarted;
    restarted.init();
    EXPECT_EQ(restarted.getValue_str(eDATA_NVPHONEXT), "4711");

    flash.makeRoom();
    EXPECT_TRUE(store->commit());
    start();
    EXPECT_EQ(store->getValue_str(eDATA_NVPHONEXT), "4712");
}

TEST_F(SettingsFileTest, keepsTheOldFileAndTheNewValuesAfterAShortWrite) {
    store->setValue_str(eDATA_NVPHONEXT, "4711", SET_BY_APP);
    ASSERT_TRUE(store->commit());
    std::string old = readFile(FILE_NAME);

    // Writing past the size limit raises this signal, which would end the process; ignored, it
    // lets the write fail with an error instead.
    signal(SIGXFSZ, SIG_IGN);
    rlimit limit;
    getrlimit(RLIMIT_FSIZE, &limit);
    // At 20 bytes, a write can begin but not finish. The hard limit stays as it was, because an
    // unprivileged process could not raise it again.
    rlimit full{20, limit.rlim_max};
    store->setValue_str(eDATA_NVPHONEXT, "4712", SET_BY_APP);
    setrlimit(RLIMIT_FSIZE, &full);
    // The result is checked only after the limit is lifted, since the limit applies to any file
    // that the process writes, including test output sent to one.
    bool written = store->commit();
    setrlimit(RLIMIT_FSIZE, &limit);

    EXPECT_FALSE(written);
    EXPECT_EQ(readFile(FILE_NAME), old);
    EXPECT_TRUE(store->commit()) << "the value still waits";
    start();
    EXPECT_EQ(store->getValue_str(eDATA_NVPHONEXT), "4712");
}

TEST_F(SettingsFileTest, tracesNoSecret) {
    tlvSetting.bind(settingOfRecord);
    storeDebugLevel = 3;
    testing::internal::CaptureStdout();
    store->setValue_str(eDATA_NVPHONEPSWD, "4711", SET_BY_APP);
    store->setValue_str(eDATA_NVVVPNRNDBUFFER1, "4711", SET_BY_APP);
    // Contains the text searched for below, so a trace of this value would be found too.
    store->setValue_str(eDATA_NVVVPNRNDBUFFER2, "4711x", SET_BY_APP);
    store->setValue_str(eDATA_PROCPSWD, "4711", SET_BY_APP);
    store->commit();
    start();
    // Masking must affect the traces alone and leave the stored value intact.
    EXPECT_EQ(store->getValue_str(eDATA_NVPHONEPSWD), "4711");
    storeDebugLevel = 0;
    std::string traces = testing::internal::GetCapturedStdout();
    EXPECT_EQ(traces.find("4711"), traces.npos);
    // These lines prove that tracing was on; without them, silence would pass the search above.
    for (const char* masked : {"eTAG_DATA_NVPHONEPSWD", "value for NVPHONEPSWD =~*****~",
                               "Writing to flash: NVPHONEPSWD", "Read from flash: NVPHONEPSWD"})
        EXPECT_NE(traces.find(masked), traces.npos) << masked;
}

TEST_F(SettingsFileTest, usesTheVlanLeftForOneStartOnce) {
    store->setValue_ushort(eDATA_NVL2QVLAN, 7, SET_BY_APP);
    ASSERT_TRUE(store->commit());
    // The first line is used. The lines behind it, with a number beyond the valid VLAN IDs and
    // with other text, must not disturb it.
    writeFile("/VelorDir/l2qvlan", "42\n4095\nx 9");
    start();
    EXPECT_EQ(store->getValue_ushort(eDATA_L2QVLAN), 42);
    // During this start the value from the file acts as the default, so a reset returns to 42 and
    // not to the stored 7.
    store->reinit(eDATA_L2QVLAN);
    EXPECT_EQ(store->getValue_ushort(eDATA_L2QVLAN), 42);
    start();
    // Nobody has removed the file here, yet it no longer counts.
    EXPECT_EQ(store->getValue_ushort(eDATA_L2QVLAN), 7);
    writeFile("/VelorDir/l2qvlan", "");
    start();
    EXPECT_EQ(store->getValue_ushort(eDATA_L2QVLAN), 7) << "a file cut short names no VLAN";
}

// Increments two settings, and records each number after the commit has succeeded. The next test runs this in a process
// that it kills.
TEST(KilledPhone, DISABLED_counts) {
    CDataMgr store;
    store.init();
    // Not truncated, so the last number of an earlier run stays until a new one replaces it.
    int answered = open(phonePath(ANSWERED).c_str(), O_WRONLY | O_CREAT, 0600);
    // Goes on from the stored number, so the count rises across all the kills.
    for (uint16_t number = store.getValue_ushort(eDATA_NVHIGHRTPPORT) + 1;; ++number) {
        store.setValue_ushort(eDATA_NVHIGHRTPPORT, number, SET_BY_APP);
        store.setValue_str(eDATA_NVPHONEXT, std::to_string(number), SET_BY_APP);
        // The commit comes first, so a recorded number is never ahead of the stored one. It is
        // written in place at offset 0, and the file holds nothing else.
        if (!store.commit() || pwrite(answered, &number, sizeof number, 0) != sizeof number)
            return;
    }
}

// Split into several series, so that each finishes in time on a busy machine.
class KilledPhoneTest : public StoreFixture, public testing::WithParamInterface<int> {};
// Six series with 50 rounds each make 300 kills.
INSTANTIATE_TEST_SUITE_P(Series, KilledPhoneTest, testing::Range(0, 6));

// Starts the counting test as a separate process, kills it at a random moment and restarts the
// store on what is left. No number recorded as committed may be lost, and the two settings must
// come from the same commit.
TEST_P(KilledPhoneTest, losesNothing) {
    constexpr int ROUNDS = 50, MAX_MICROSECONDS = 20'000;
    constexpr uint16_t FIRST = 10000;
    // If there is no file yet, the read leaves the number at FIRST.
    auto lastAnswer = [] {
        uint16_t number = FIRST;
        std::ifstream(phonePath(ANSWERED), std::ios::binary).read(reinterpret_cast<char*>(&number), sizeof number);
        return number;
    };
    // Each series has its own fixed seed, so its sequence of delays can be repeated.
    std::mt19937 random(GetParam());
    // The child inherits this and so works on the files of this test.
    setenv("PHONE_ROOT", phonePath("").c_str(), 1);
    int silence = open("/dev/null", O_WRONLY);
    for (int round = 0; round < ROUNDS; ++round) {
        uint16_t before = lastAnswer();
        pid_t phone = startProgram(
            {"/proc/self/exe", "--gtest_filter=KilledPhone.*", "--gtest_also_run_disabled_tests", "--gtest_brief=1"},
            silence);
        // In every fourth round the kill does not wait for a first commit, so it can strike while
        // the phone is still loading its settings.
        bool whileStarting = round % 4 == 0;
        while (!whileStarting && lastAnswer() == before) {
            // With WNOHANG, waitpid() returns 0 as long as the child is running.
            ASSERT_EQ(waitpid(phone, nullptr, WNOHANG), 0) << "it has ended by itself";
            usleep(1000);
        }
        usleep(random() % MAX_MICROSECONDS);
        kill(phone, SIGKILL);
        waitpid(phone, nullptr, 0);
        start();
        uint16_t stored = store->getValue_ushort(eDATA_NVHIGHRTPPORT);
        // The stored number may be higher, because the kill can fall between the commit and the
        // record of it.
        ASSERT_GE(stored, lastAnswer());
        // Both settings changed in one commit, so 10007 must come with "10007". At FIRST nothing
        // has been saved yet, and the extension is empty.
        ASSERT_EQ(store->getValue_str(eDATA_NVPHONEXT), stored == FIRST ? "" : std::to_string(stored));
    }
    close(silence);
}

}  // namespace
