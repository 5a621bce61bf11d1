#include <gtest/gtest.h>

#include "core/text/widenedText.h"
#include "manager/backup_restore/merge.h"
#include "manager/backup_restore/storedData.h"

namespace {

// "Bo1 Cy2" creates two contacts with a number each.
UserData withContacts(const std::string& names) {
    UserData data;
    for (size_t i = 0; i + 3 <= names.size(); i += 4)
        data.contacts.push_back({widened(names.substr(i, 2)), {{{widened(names.substr(i + 2, 1))}}}});
    return data;
}

std::string namesIn(const UserData& data) {
    std::string names;
    for (const ContactRecord& contact : data.contacts)
        names += (names.empty() ? "" : " ") + narrowed(contact.name) + narrowed(contact.numbers[0].digits);
    return names;
}

const std::vector<FileVersion> LAST{{7, 3}, {5, 9}}, SINCE{{8, 1}, {7, 3}, {5, 9}}, EARLIER{{7, 2}, {5, 9}},
    ON_TOP_OF_EARLIER{{8, 1}, {7, 2}, {5, 9}};

TEST(StoredData, IsJoinedWithWhatTheServerHas) {
    const struct {
        std::string common, phones;
        std::vector<FileVersion> versions;
        std::string servers, joined;
        bool isComplete = true;
    } rows[] = {
        {"Bo1 Cy2", "Bo1", SINCE, "Bo1 Cy2 Di3", "Bo1 Di3"},
        {"Bo1 Cy2", "Bo1 Cy2 Di3", SINCE, "Cy2", "Cy2 Di3"},
        {"Bo1 Cy2", "Bo4 Cy2", SINCE, "Bo1 Cy5", "Bo4 Cy5"},
        {"Bo1", "Bo2", SINCE, "Bo3", "Bo2"},
        {"Bo1", "", SINCE, "Bo3", "Bo3"},
        {"Bo1", "Bo2", SINCE, "", "Bo2"},
        {"Bo1 Cy2", "Bo1 Cy2", EARLIER, "Bo1 Ed3", "Bo1 Cy2"},
        {"Bo1 Cy2", "Bo1", ON_TOP_OF_EARLIER, "Di3", "Bo1 Di3"},
        {"Bo1 Cy2 Ed3", "Bo1 Cy2 Ed3", {}, "Bo1 Cy4", "Bo1 Cy4"},
        {"Bo1 Cy2 Ed3", "Bo1 Cy2 Ed3", {}, "Bo1 Cy4", "Bo1 Cy4 Cy2 Ed3", false},
        {"", "Bo1", SINCE, "Cy2", "Bo1 Cy2"},
    };
    for (const auto& row : rows) {
        const StoredData kept{.phoneFile = {.data = withContacts(row.phones), .versions = LAST},
                              .commonFile = {.data = withContacts(row.common), .versions = LAST}};
        const UserFile servers{
            .data = withContacts(row.servers), .versions = row.versions, .isComplete = row.isComplete};
        EXPECT_EQ(namesIn(kept.mergedForCurrentUser(servers)), row.joined)
            << row.common << " | " << row.phones << " | " << row.servers;
    }
}

TEST(StoredData, OfWhoHasLeftGivesWayToWhatHeHasChangedElsewhere) {
    const StoredData kept{.commonFile = {.data = withContacts("Bo1"), .versions = LAST},
                          .pendingUpload = UserFile{.data = withContacts("Bo2 Cy4"), .versions = LAST}};
    const UserFile servers{.data = withContacts("Bo3"), .versions = SINCE};
    EXPECT_EQ(namesIn(kept.mergedForAbsentUser(servers).data), "Bo3 Cy4");
}

TEST(UserData, HasACallOfBothPhonesOnceAndTheNewestFirst) {
    constexpr uint16_t DAY_FIRST = 4;
    const UserData phones{.calls = {{.name = u"Bo", .date = u"03/04/26", .time = u"14:05"}}};
    const UserData servers{.calls = {{.name = u"Cy", .date = u"05/03/26", .time = u"09:10"},
                                     {.name = u"Bo", .date = u"04/03/26", .time = u"14:05"}},
                           .dateFormat = DAY_FIRST};
    const std::vector<CallLogBackupRecord> both{{.name = u"Cy", .date = u"03/05/26", .time = u"09:10"},
                                                phones.calls.front()};
    EXPECT_TRUE(merged({}, phones, servers).calls == both);
}

// The user works at a phone that is switched off every night, and returns to another phone after weeks.
TEST(UserFile, KnowsWhatWasWrittenManyStartsAgo) {
    const UserFile first{.versions = {{1, 1}}};
    UserFile file = first;
    for (uint32_t day = 2; day <= 40; ++day) {
        file.addVersion({day, 100});
        file = readUserFile(contentOf(file)).value();
        EXPECT_EQ(file.versions.front().writerId, day);
    }
    EXPECT_TRUE(file.includes(first));
}

TEST(StoredData, ComesBackFromItsTextUnlessThatIsCutOff) {
    const StoredData kept{.phoneFile = {.data = withContacts("Bo1"), .name = "a", .versions = LAST},
                          .commonFile = {.data = withContacts("Cy2"), .versions = SINCE}};
    const std::string text = textOf(kept);
    EXPECT_EQ(textOf(storedDataIn(text).value()), text);
    for (const std::string& cut : {std::string(), text.substr(0, 9), text.substr(0, 40)})
        EXPECT_FALSE(storedDataIn(cut));
}

}  // namespace
