#include "manager/resources/resourceManager.h"

#include <gtest/gtest.h>

#include <fstream>
#include <string>
#include <vector>

#include "platform/files/phonePath.h"
#include "tests/support/temporaryRoot.h"

namespace {

Resource get(std::string_view name) {
    return CResourceManager::getInstance().getResource(name);
}

std::string text(const Resource& resource) {
    return {resource.bytes.begin(), resource.bytes.end()};
}

class ResourceManager : public testing::Test {
protected:
    ResourceManager() { setPhoneRoot(root.path()); }
    ~ResourceManager() override { setPhoneRoot(""); }

    void write(const std::string& name, const std::string& contents) {
        std::ofstream(root.path() / name, std::ios::binary) << contents;
    }

    TemporaryRoot root;
};

}  // namespace

TEST_F(ResourceManager, PicturesByTheirExactName) {
    EXPECT_TRUE(text(get("res://logo/logo_5308.jpg")).starts_with("\x89PNG"));
    for (const char* unknown : {"", "res:/", "res://", "RES://logo/logo_5308.jpg", "logo/logo_5308.jpg",
                                "res://logo/logo_5308", "res://5311/icon/icon_ringing.jpg", "res://zzz"})
        EXPECT_FALSE(get(unknown)) << unknown;
}

TEST_F(ResourceManager, FilesAreReadAgainWhenTheyChangeAndOutliveTheCache) {
    write("a", "first");
    const Resource first = get("file:///a");
    EXPECT_EQ(text(first), "first");
    EXPECT_EQ(get("file:///a").bytes.data(), first.bytes.data());

    write("a", "second");
    std::filesystem::last_write_time(root.path() / "a",
                                     std::filesystem::file_time_type::clock::now() + std::chrono::hours(1));
    EXPECT_EQ(text(get("file:///a")), "second");
    for (const char* name : {"b", "c", "d", "e"}) {
        write(name, name);
        EXPECT_EQ(text(get("file:///" + std::string(name))), name);
    }
    EXPECT_EQ(text(first), "first");

    write("empty", "");
    for (const char* unreadable : {"file:///empty", "file:///missing", "file:///"})
        EXPECT_FALSE(get(unreadable)) << unreadable;
}
