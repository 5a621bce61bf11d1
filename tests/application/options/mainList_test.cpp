#include "application/options/menus/mainList.h"

#include <gtest/gtest.h>

namespace {

const AdminMenuItem LINK = {MenuEntry::webLink, "http://intranet/menu.wml", u"Canteen"};

// Returns a letter for each entry, by its type.
std::string listOf(const AdminMenu& menu, const std::string& homePage = "") {
    std::string letters;
    for (const MenuEntry& entry : administeredEntries(menu, homePage))
        letters += "?wsoagpG"[entry.type];
    return letters;
}

TEST(AdministeredMenu, KeepsUsableLinksAndCompletesThePhonesOwnEntries) {
    const AdminMenuItem logOut = {MenuEntry::logOut};
    EXPECT_EQ(listOf({logOut, LINK, {99}, logOut}), "woGsgap");
    EXPECT_EQ(listOf({LINK, LINK, LINK, LINK, LINK, LINK, LINK, LINK, LINK, LINK}, "http://home"), "wwwwwwwwwGsgoap");
    EXPECT_EQ(
        listOf({logOut, {MenuEntry::webLink, "http://a ", u"Blank"}, {MenuEntry::webLink, "http://b"}}, "http://home"),
        "");
}

}  // namespace
