// Compares some screens with reference pictures.
//
// If you have changed the appearance on purpose, renew the pictures, check them and commit them:
//     ninja -C build/test renew_reference_pictures
#include <gtest/gtest.h>

#include <QFontDatabase>
#include <algorithm>
#include <cstdlib>
#include <filesystem>

#include "tests/manager/graphics/reference/sampleScreens.h"
#include "tests/manager/graphics/temporarySettings.h"
#include "tests/support/displayPicture.h"

namespace {

// Tolerates slightly different antialiasing in other versions of the libraries. A missing letter or icon, or one that
// has moved by a pixel, changes more than this.
constexpr int SHADE_TOLERANCE = 48;  // out of 255, for each colour channel
constexpr int PIXELS_TOLERATED = 6;  // pixels that may differ by more than that

int pixelsThatDiffer(const QImage& one, const QImage& other) {
    int count = 0;
    for (int y = 0; y < one.height(); ++y)
        for (int x = 0; x < one.width(); ++x) {
            const QRgb a = one.pixel(x, y), b = other.pixel(x, y);
            count += std::max({std::abs(qRed(a) - qRed(b)), std::abs(qGreen(a) - qGreen(b)),
                               std::abs(qBlue(a) - qBlue(b))}) > SHADE_TOLERANCE;
        }
    return count;
}

// Must be created before Qt loads the fonts. Their cache is deleted with the temporary root.
struct OwnFontAndFiles {
    OwnFontAndFiles() {
        setenv("FONTCONFIG_FILE", REFERENCE_FOLDER "/font/fonts.conf", 1);
        setenv("XDG_CACHE_HOME", settings.root().c_str(), 1);
    }
    TemporarySettings settings;
};

struct Display {
    int model;
    const char* name;
};
void PrintTo(const Display& display, std::ostream* out) {
    *out << display.name;
}

class ReferencePictures : public testing::TestWithParam<Display> {
protected:
    void expectAsKept(const std::string& screen) {
        const std::string name = screen + "-" + GetParam().name + ".png";
        const std::string kept = REFERENCE_FOLDER "/pictures/" + name;
        if (std::getenv("RENEW_REFERENCE_PICTURES")) {
            ASSERT_TRUE(display.save(kept));
        }
        const QImage expected(QString::fromStdString(kept));
        const QImage& shown = display.paint();
        ASSERT_EQ(expected.size(), shown.size()) << kept;
        const int differences = pixelsThatDiffer(expected, shown);
        if (differences <= PIXELS_TOLERATED)
            return;
        const std::string now = std::filesystem::absolute(name);
        display.save(now);
        ADD_FAILURE() << differences << " pixels differ between " << kept << " and " << now;
    }

    OwnFontAndFiles own;
    DisplayPicture display{GetParam().model};
    SampleScreens screens;
};
INSTANTIATE_TEST_SUITE_P(Displays, ReferencePictures,
                         testing::Values(Display{MODELTYPE5308, "small"}, Display{MODELTYPE5311, "medium"},
                                         Display{MODELTYPE5341, "large"}));

TEST_P(ReferencePictures, LookAsTheyDid) {
    ASSERT_EQ(QFontDatabase::families().filter("Noto"), QStringList{"Noto Sans"}) << "the machine's fonts are in use";
    screens.calls();
    expectAsKept("calls");

    CPanel& form = screens.form(u"Ann");
    {
        DisplayLock stillTime;  // prevents the character from being committed
        form.handleEditKey(KEY_NUM_0 + 2);
        form.handleEditKey(KEY_NUM_0 + 2);
        expectAsKept("entry");
    }
    form.setCursorWidget(&form);
    form.handleEditKey(KEY_NavDown);
    expectAsKept("symbols");

    if (GetParam().model != MODELTYPE5311)
        return;
    screens.startUp();
    expectAsKept("start");
    screens.about();
    expectAsKept("about");
}

}  // namespace
