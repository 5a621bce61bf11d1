/*
 * Checks how the one shared CQTSurface chooses font sizes, cuts texts to a width and places
 * pictures, and then the picture cache and the icon names that lead to pictures. Tests that depend
 * on the phone model hold a DisplayPicture for it while they run. Drawing needs a DisplayLock and
 * a painter handed over with SetPainter, which is taken back with nullptr before that painter goes
 * away. The language font is shared by the whole process, so the fixture selects English again
 * after each of its tests.
 */
#include "manager/graphics/surface/qtSurface.h"

#include <gtest/gtest.h>

#include <QPainter>
#include <set>

#include "manager/graphics/display/displayLock.h"
#include "manager/graphics/display/displayState.h"
#include "manager/graphics/display/iconIds.h"
#include "manager/graphics/line/iconContainer.h"
#include "manager/graphics/surface/pictureCache.h"
#include "manager/graphics/surface/pictureDecoder.h"
#include "manager/graphics/surface/textFit.h"
#include "manager/resources/resourceManager.h"
#include "platform/tasks/taskLib.h"
#include "tests/support/displayPicture.h"

namespace {

class Surface : public testing::Test {
protected:
    // The surface outlives the test, so a large or Thai font left selected here would change the
    // sizes that later tests measure.
    ~Surface() override { surface.SelectLanguageFont("English"); }
    CQTSurface& surface = *CQTSurface::getInstance();
};

// Codes from 0 down to -7 stand for sizes of this model, while a positive code is the size itself:
// -1 gives 37 pixels and 12 gives 12.
TEST_F(Surface, FontSizesFollowTheModelUnlessTheLargeFontIsChosen) {
    DisplayPicture display(MODELTYPE5321);
    const struct {
        int code, size;
    } cases[] = {{0, 21}, {-1, 37}, {-2, 21}, {-3, 17}, {-4, 21}, {-5, 20}, {-7, 24}, {12, 12}};
    for (const auto& [code, size] : cases) {
        surface.SetFontSize(code);
        EXPECT_EQ(surface.GetFontPixelSize(), size) << code;
    }
    // The large font overrides the requested 12 with 32 pixels. The two selections after it change
    // the size at once, to 20 and 21, without another call of SetFontSize.
    surface.SelectLanguageFont("Large");
    surface.SetFontSize(12);
    EXPECT_EQ(surface.GetFontPixelSize(), 32);
    surface.SelectLanguageFont("Quicktouch");
    EXPECT_EQ(surface.GetFontPixelSize(), 20);
    surface.SelectLanguageFont("English");
    EXPECT_EQ(surface.GetFontPixelSize(), 21);
    EXPECT_FALSE(surface.IsFontFamily());
}

// The language is shared by all tasks, whereas each task sets its size for itself. The other task
// gets its 17 pixels, then 32 once it selects the large font, and afterwards this task finds the
// large font selected too.
TEST_F(Surface, ALanguageReachesEveryTaskButNotTheSizes) {
    DisplayPicture display(MODELTYPE5341);
    surface.SetFontSize(13);
    int sizes[2] = {};
    const int before = taskSpawn("tOther", 200, 0, 0, [&] {
        surface.SetFontSize(17);
        sizes[0] = surface.GetFontPixelSize();
        surface.SelectLanguageFont("Large");
        sizes[1] = surface.GetFontPixelSize();
        return 0;
    });
    // The other task writes to sizes on this stack, so it has to end before they are read.
    taskJoin(before, WAIT_FOREVER);
    EXPECT_EQ(sizes[0], 17);
    EXPECT_EQ(sizes[1], 32);
    EXPECT_TRUE(surface.IsFontFamily());

    // A font that is chosen while painting applies only to the current widget.
    QImage picture(10, 10, QImage::Format_RGB32);
    QPainter painter(&picture);
    DisplayLock lock;
    surface.SetPainter(&painter);
    surface.SelectLanguageFont("Thai");
    EXPECT_FALSE(surface.IsFontFamily());
    surface.SelectLanguageFontByName(u"");
    EXPECT_TRUE(surface.IsFontFamily());
    surface.SelectLanguageFontByName(u"Thai");
    // Handing over a painter again begins a new widget. That drops the Thai font chosen while
    // painting, and the shared large font counts again.
    surface.SetPainter(&painter);
    EXPECT_TRUE(surface.IsFontFamily());
    surface.SetPainter(nullptr);
}

// The text has 13 units: five narrow letters, five wide ones and three spaces. unitsThatFit counts
// from the start, unitsToSkip counts what must go at the start so that the end fits.
TEST_F(Surface, TextsAreCutWhereTheyFit) {
    DisplayPicture display(MODELTYPE5341);
    const std::u16string text = u"iiiiiWWWWW   ";
    const int width = TextWidth(u"iiiiiWW");
    EXPECT_EQ(unitsThatFit(text, width), 7);
    EXPECT_EQ(unitsThatFit(text, 10000), 13);
    EXPECT_EQ(unitsThatFit(text, 1), 0);
    // With true the spaces at the end take no room, so WWW remains after 7 skipped units. With
    // false they count, and the width has to include them for the same result.
    EXPECT_EQ(unitsToSkip(text, TextWidth(u"WWW"), true), 7);
    EXPECT_EQ(unitsToSkip(text, TextWidth(u"WWW   "), false), 7);
    // This character takes two UTF-16 units. One pixel too few gives 0, not 1, which would leave
    // half a surrogate pair.
    EXPECT_EQ(unitsThatFit(u"\U0001f4de", TextWidth(u"\U0001f4de") - 1), 0);  // never splits a character
    // The word is two letters with two marks each. Being one pixel too wide costs the whole first
    // group of 3 units.
    EXPECT_EQ(unitsToSkip(u"ที่นี่", TextWidth(u"ที่นี่") - 1, false), 3);            // or a letter from its marks
}

// The box runs from 0 to 199 and from 0 to 99 inclusive, thus 200 x 100 pixels. The result is the
// width of the picture, but 16 for a name that does not exist, 0 for no icon and 1 without a
// painter.
TEST_F(Surface, PicturesAreAlignedInTheirBox) {
    DisplayPicture display(MODELTYPE5311);
    const std::string name = "res://5311/icon/icon_handset.jpg";
    int width = 0, height = 0;
    ASSERT_TRUE(surface.GetImageSize(name, &width, &height));
    QImage picture(200, 100, QImage::Format_RGB32);
    picture.fill(Qt::white);
    QPainter painter(&picture);
    DisplayLock lock;
    surface.SetPainter(&painter);
    EXPECT_EQ(surface.DrawImageAligned(name, ALIGN_RIGHT, {0, 0, 199, 99}), width);
    EXPECT_EQ(surface.DrawImageAligned("res://no/such.jpg", ALIGN_RIGHT, {0, 0, 199, 99}), 16);
    EXPECT_EQ(surface.DrawIconAligned(ICON_NONE, ALIGN_LEFT, {0, 0, 199, 99}, false), 0);
    surface.SetPainter(nullptr);
    EXPECT_EQ(surface.DrawImageAligned(name, ALIGN_RIGHT, {0, 0, 199, 99}), 1);
    // Drawing has to be finished before the pixels are copied and compared.
    painter.end();

    // A copy keeps the size and format of the picture, so a comparison can differ only in the
    // pixels.
    const QImage blank = [&] {
        QImage empty = picture.copy();
        empty.fill(Qt::white);
        return empty;
    }();
    // Aligned right and centred vertically: a picture of 40 x 20 pixels would be expected at 160,
    // 40.
    const QRect place(200 - width, (100 - height) / 2, width, height);
    EXPECT_NE(picture.copy(place), blank.copy(place));
    // Everything to the left must still be white, otherwise the picture begins too early.
    EXPECT_EQ(picture.copy(0, 0, 200 - width, 100), blank.copy(0, 0, 200 - width, 100));
}

// The cache is filled to its limit, so each new name pushes out the one not used for longest.
TEST(PictureCache, ForgetsThePictureUnusedForLongest) {
    CPixmapCache cache;
    const QImage small(1, 1, QImage::Format_RGB32);
    for (size_t i = 0; i < CPixmapCache::MAX_PICTURES; ++i)
        cache.insert(std::to_string(i), small);
    // A lookup counts as use. From here on the oldest picture is 1, and that is the one which
    // gives way to the next insertion.
    EXPECT_TRUE(cache.lookup("0"));
    cache.insert("another", small);
    EXPECT_TRUE(cache.lookup("0"));
    EXPECT_FALSE(cache.lookup("1"));
    cache.insert("0", QImage(2000, 2700, QImage::Format_RGB32));  // too large for the cache
    EXPECT_FALSE(cache.lookup("0"));
    // The refused picture also removed the old one stored under its name, so the cache is one
    // below its limit.
    EXPECT_EQ(cache.count(), CPixmapCache::MAX_PICTURES - 1);
}

TEST(IconContainer, EveryIconOfADisplayHasItsPicture) {
    for (const int model : {MODELTYPE5308, MODELTYPE5311, MODELTYPE5341}) {
        DisplayPicture display(model);
        // Collects icons that have a name but whose decoded picture lacks an alpha channel. Icons
        // without a name are skipped, and a set lists an icon once even if both states fail.
        std::set<int> without;
        for (int icon = 0; icon < CIconContainer::ICONS; ++icon)
            for (const bool state : {false, true}) {
                const int kind = displayLayout(model, ScreenStyle::ordinary).kind;
                const std::string name = CIconContainer::getIconImageNameByType(icon, state, kind);
                if (!name.empty() && !decodeNamedPicture(name).hasAlphaChannel())
                    without.insert(icon);
            }
        EXPECT_EQ(without, (model == MODELTYPE5311 ? std::set{7, 15} : std::set{99, 100})) << model;
    }
}

// A small button module shows the black-and-white icons while the display uses larger ones.
TEST(IconContainer, OnlyTheDisplayGetsTheLargerForm) {
    DisplayPicture display(MODELTYPE5341);
    const std::string name = CIconContainer::getInstance()->getIconImageName(ICON_CALL_ACTIVE, false);
    const Resource held = CResourceManager::getInstance().getResource(name);
    // The stored bytes hold the small form. Only decoding by name while this display is in use
    // gives the larger one.
    EXPECT_EQ(decodePicture(held.bytes.data(), held.bytes.size()).size(), QSize(13, 13));
    EXPECT_EQ(decodeNamedPicture(name).size(), QSize(24, 24));
}

TEST(IconContainer, NamesThePictureOfAnIcon) {
    const auto colour = CIconContainer::get5311IconImageName;
    const auto plain = CIconContainer::getIconImageName;
    const auto module = CIconContainer::getModuleIconImageName;
    // The three functions share one signature, so a single table can test them. An icon unknown to
    // the colour set gives an empty name, as does the index just past the last icon, while the
    // module falls back to its empty picture for 270.
    const struct {
        std::string (*container)(int, bool);
        int icon;
        bool state;
        const char* name;
    } cases[] = {
        {colour, ICON_CHECK_BOX_ON, true, "res://5311/icon/icon_browser_chkboxon_SEL.jpg"},
        {colour, ICON_CHECK_BOX_ON, false, "res://5311/icon/icon_browser_chkboxon.jpg"},
        {colour, ICON_ARROWS_BOTH_WAYS, true, "res://5311/icon/icon_arrow_rightleft_APP_SEL.jpg"},
        {colour, ICON_FIRST_VOLUME + 6, false, "res://5311/common/topline/bar_topline_volume6_gr.jpg"},
        {colour, 1, false, ""},
        {colour, CIconContainer::ICONS, false, ""},
        {plain, 1, false, "res://icons/53xx/bw/icon_empty_off.jpg"},
        {plain, ICON_HEADSET, false, "res://icons/53xx/bw/icon_headset.jpg"},
        {plain, ICON_HEADSET, true, "res://icons/53xx/bw/icon_headset_on.jpg"},
        {plain, ICON_CALL_ALERTING, true, "res://icons/53xx/bw/icon_ringing_on.jpg"},
        {plain, 270, false, "res://icons/53xx/bw/CallCenter/icon_status_aux_on.jpg"},
        {plain, ICON_NONE, false, ""},
        {module, ICON_CALL_ALERTING, false, "res://icons/RVK24/icon_ringing_off.jpg"},
        {module, 270, false, "res://icons/RVK24/icon_empty_off.jpg"},
    };
    for (const auto& [container, icon, state, name] : cases)
        EXPECT_EQ(container(icon, state), name) << icon;
    // This mode is global. It makes the selected icon use its ordinary picture, and it has to be
    // switched off again for the tests that follow.
    isZpxMode = true;
    EXPECT_EQ(colour(ICON_ARROWS_BOTH_WAYS, true), "res://5311/icon/icon_arrow_rightleft.jpg");
    isZpxMode = false;
}

}  // namespace
