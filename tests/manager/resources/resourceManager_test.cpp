#include "manager/resources/resourceManager.h"

#include <gtest/gtest.h>

#include <fstream>
#include <string>
#include <vector>

#include "manager/resources/offered/jpegSize.h"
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

TEST(JpegSize, FromTheBaselineFrameOnly) {
    const std::vector<uint8_t> picture = {0xFF, 0xD8, 0xFF, 0xE0, 0, 16, 'J', 'F', 'I',  'F',  0,   1,
                                          1,    0,    0,    1,    0, 1,  0,   0,   0xFF, 0xDB, 0,   4,
                                          0,    0,    0xFF, 0xC0, 0, 17, 8,   0,   33,   0,    150, 3};
    uint16_t width = 0;
    uint16_t height = 0;
    EXPECT_TRUE(GetJpegImageSize(picture, width, height));
    EXPECT_EQ(width, 150);
    EXPECT_EQ(height, 33);

    auto progressive = picture;
    progressive[27] = 0xC2;
    EXPECT_FALSE(GetJpegImageSize(progressive, width, height));
    for (size_t length = 0; length < picture.size() - 1; ++length) {
        const std::vector<uint8_t> cut(picture.begin(), picture.begin() + length);
        EXPECT_FALSE(GetJpegImageSize(cut, width, height)) << length;
    }
}
