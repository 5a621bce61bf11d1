/*
 * Checks how language files are read, listed, downloaded and shown. A test writes files into the
 * phone's directory, names them in settings and tells the CMultiLingual singleton about it, then
 * reads the result from texts, settings or the display. Settings and singleton outlive a test, so
 * the fixture installs Hebrew as language 0 and German as language 1 each time, and tests clear
 * the further settings that they have made.
 */
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <cstdlib>
#include <fstream>

#include "application/uimgr/services/language/languageDownload.h"
#include "application/uimgr/services/language/multiLingual.h"
#include "application/uimgr/services/offered/softKeyLine.h"
#include "core/messages/messages.h"
#include "core/messages/taskNumbers.h"
#include "manager/data/phoneUser.h"
#include "manager/data/setting.h"
#include "manager/graphics/display/displayState.h"
#include "manager/graphics/display/languageTexts.h"
#include "manager/graphics/screen/scrollPanel.h"
#include "manager/graphics/screen/viewManager.h"
#include "manager/resources/texts/textIds.h"
#include "platform/files/phonePath.h"
#include "platform/tasks/taskLib.h"
#include "tests/application/uimgr/screenText.h"
#include "tests/support/displayPicture.h"
#include "tests/support/temporaryRoot.h"

namespace {

// The lines end in CR LF here and in LF in the German file, and both must load. The last entry has
// an identifier that the phone does not know, which must not spoil the file.
constexpr const char* HEBREW =
    "Hebrew\r\nNATIVE=עברית\r\nCODE=he\r\nFONT=Hebrew\r\nLANGUAGE_HEBREW=עברית\r\nTEXT_CONFIRMATION=אישור\r\n"
    "TEXT_YES=כן\r\nTEXT_NO=לא\r\nSK_BACK=חזור\r\nPROMPT_ARE_YOU_SURE=האם אתה בטוח?\r\nTEXT_OF_A_LATER_PHONE=x\r\n";
// Has no TEXT_YES, so tests can see the English text take its place.
constexpr const char* GERMAN = "German\nNATIVE=Deutsch\nCODE=de\nTEXT_CONFIRMATION=Bestätigung\nSK_BACK=Zurück\n";

class Languages : public testing::Test {
protected:
    Languages() {
        static const TemporaryRoot root;  // the settings stay in this directory until the process exits
        setPhoneRoot(root.path());
        std::filesystem::create_directories(phonePath("/VelorDir/customerdata/lang"));
        // One of the broken files below is written to nvdata by a relative path, so the directory
        // has to exist.
        std::filesystem::create_directories(phonePath("/VelorDir/nvdata/etc"));
        install(eDATA_LANG1FILE, "mls_hebrew.txt", HEBREW);
        install(eDATA_LANG2FILE, "mls_german.txt", GERMAN);
        // Comes last, when both files and the settings that name them are in place.
        languages.onLanguageSetting(eDATA_LANGSYS);
    }
    ~Languages() override { CViewManager::getInstance()->reset(); }

    static void install(DATA_TAG setting, const std::string& name, const std::string& text) {
        // Binary mode keeps the bytes as they are, including CR LF and text that is not valid
        // UTF-8. The file is written before the setting names it.
        std::ofstream(phonePath("/VelorDir/customerdata/lang/" + name), std::ios::binary) << text;
        setSettingFromText(setting, name, SET_BY_SETTINGS_FILE);
    }

    CMultiLingual& languages = *CMultiLingual::getInstance();
};

// A screen with a list of texts.
class TextList : public CInterfaceScrollPanel {
public:
    // The panel belongs to the view manager and outlives this object, but keeps a pointer to it as
    // the source of its lines. The owner of a TextList must therefore take the pointer away before
    // the list is destroyed.
    TextList() : panel(*CViewManager::getInstance()->getPanel(TASK_OPTIONS, 0, 0)) {
        panel.setScrollInterface(this);
        panel.setTitleMLS(TEXT_CONFIRMATION);
        // The count must match the four entries of the array in cbLineUpdate, which is indexed
        // without a check.
        panel.setNumOfLines(4, 0, false);
        const D_SOFTKEY back = {.nType = SOFTKEY_TEXT_ID, .labelId = SK_BACK};
        panel.setSoftKeys(&back, 1, false);
        CViewManager::getInstance()->setCurrentScrollPanel(TASK_OPTIONS, 0, 0);
        CViewManager::getInstance()->showScreen(TASK_OPTIONS);
    }
    std::optional<StatusLineRecord> cbLineUpdate(int, int, int line) override {
        StatusLineRecord record;
        // Passes the identifier and not the text, so the line can follow a change of language
        // without a new list.
        record.lineMode = LINE_TEXT_ID;
        record.fields[0].value = std::array{PROMPT_ARE_YOU_SURE, TEXT_YES, TEXT_NO, TEXT_ETHERNET}[line];
        return record;
    }

    CScrollPanel& panel;
};

TEST_F(Languages, ChangeEveryTextAndTheDirectionAtOnce) {
    for (const int model : {MODELTYPE5308, MODELTYPE5311, MODELTYPE5341}) {
        DisplayPicture display(model);
        const auto look = [&](const std::string& name) {
            if (const char* directory = std::getenv("DISPLAY_PICTURES"))
                display.save(std::string(directory) + "/language-" + name + "-" + std::to_string(model) + ".png");
            // The copy is independent of the display, so later painting cannot change a picture
            // that is kept for comparison.
            return display.paint().copy();
        };
        {
            TextList list;
            const QImage english = look("english");
            // Only the language changes here. The list is neither rebuilt nor shown again by the
            // test, so the panel must follow by itself.
            languages.setLanguage(0);
            EXPECT_NE(look("hebrew"), english);
            // The fourth list line, TEXT_ETHERNET, has no Hebrew text in the file. The checks
            // therefore cover the texts before it and the soft key at the end.
            EXPECT_THAT(screenText(), testing::StartsWith("אישור\nהאם אתה בטוח?\nכן\nלא\n"));
            EXPECT_THAT(screenText(), testing::EndsWith("\nחזור\n"));
            EXPECT_TRUE(languageIsRightToLeft());
            EXPECT_EQ(languages.textDirection(), CMultiLingual::RIGHT_TO_LEFT);
            languages.setLanguage(1);
            look("german");
            EXPECT_FALSE(languageIsRightToLeft());
            languages.setLanguage(CMultiLingual::BUILT_IN);
            // Compares whole pictures, so anything left over from the right-to-left layout would
            // make them differ.
            EXPECT_EQ(look("english-again"), english);
            list.panel.setScrollInterface(nullptr);
        }
        // Drops the panels of this display before the next model gets its own.
        CViewManager::getInstance()->reset();
    }
}

TEST_F(Languages, AreListedByTheirNames) {
    ASSERT_EQ(languages.languageCount(), 2);
    languages.setLanguage(0);
    EXPECT_EQ(languages.loadLanguageList(0), u"עברית");
    // The list is in the current language, Hebrew, whose file names only Hebrew itself. German
    // therefore appears by its English name, while languageDisplayName returns "Deutsch" from its
    // NATIVE entry.
    EXPECT_EQ(languages.loadLanguageList(1), u"German");
    EXPECT_EQ(languages.languageDisplayName(1), u"Deutsch");
    EXPECT_EQ(languages.languageYesText(0), u"כן");
    EXPECT_EQ(languages.languageYesText(1), u"Yes");
    EXPECT_EQ(languages.languageDisplayName(CMultiLingual::BUILT_IN), u"English");
    EXPECT_EQ(languages.getText(TEXT_ETHERNET), u"Ethernet");
    EXPECT_EQ(GetLanguageCharsetMask(), 447u);
}

TEST_F(Languages, FollowUserAndPhone) {
    const auto shown = [&] { return setting<eDATA_NVLANGFILE>(); };
    install(eDATA_LANGSYS, "mls_japanese.txt", "Japanese\nCODE=ja\nFONT=Japanese\nTEXT_YES=はい\n");
    languages.onLanguageSetting(eDATA_LANGSYS);
    EXPECT_EQ(shown(), "mls_japanese.txt");
    EXPECT_TRUE(languages.isCurrentLanguageDefault());
    // The installed file with FONT=Japanese adds bit 26 to the mask of the previous test.
    EXPECT_EQ(GetLanguageCharsetMask(), 447u | 1u << 26);
    ASSERT_EQ(getLanguageCount(), 3);
    EXPECT_EQ(languages.languageFileName(2), "mls_japanese.txt");

    // Without the system language, the file name kept in eDATA_NVLANGFILE must be enough to load
    // Japanese again.
    setSetting<eDATA_LANGSYS>("", SET_BY_SETTINGS_FILE);  // as after a restart
    languages.onLanguageSetting(eDATA_NVLANGFILE);
    EXPECT_EQ(languages.getText(TEXT_YES), u"はい");
    setSetting<eDATA_LANGSYS>("mls_japanese.txt", SET_BY_SETTINGS_FILE);

    // The user's language is stored by its native name. It takes precedence over the system
    // language, which is Japanese again.
    setSetting<eDATA_NVLANGUSER>(u"Deutsch");
    languages.onLanguageSetting(eDATA_NVLANGUSER);
    EXPECT_EQ(shown(), "mls_german.txt");
    EXPECT_FALSE(languages.isCurrentLanguageDefault());
    // An unknown language leads back to the system language and not to English.
    languages.applyLanguage("xx");  // not installed
    EXPECT_EQ(setting<eDATA_NVLANGUSER>(), u"Japanese");

    languages.applyLanguage("en");
    // An empty file name stands for the built-in English. It is a choice of its own: reading it
    // again does not bring back the Japanese system language.
    EXPECT_EQ(shown(), "");
    languages.onLanguageSetting(eDATA_NVLANGFILE);  // as after a restart
    EXPECT_EQ(setting<eDATA_NVLANGNAME>(), u"English");
    setSetting<eDATA_LANGSYS>("", SET_BY_SETTINGS_FILE);
}

TEST_F(Languages, LargeFontHasShorterTexts) {
    install(eDATA_LANGLARGEFONT, "large.txt", "English\nTEXT_CONFIRMATION=Confirm\n");
    setSetting<eDATA_OPTTEXTSIZE>(0);
    // The text is copied while the lock is held, since the return value is built before the lock
    // is released.
    const auto confirmation = [] {
        DisplayLock lock;
        return std::u16string(languageText(TEXT_CONFIRMATION));
    };
    languages.onLanguageSetting(eDATA_NVLANGFILE);
    EXPECT_EQ(confirmation(), u"Confirm");
    // The file for the large font replaces texts of the built-in English only, so German keeps its
    // long word at the same text size.
    languages.setLanguage(1);
    EXPECT_EQ(confirmation(), u"Bestätigung");
    // The language is set after the size, so that the texts are chosen for the new size. Size 1
    // does without the shorter ones.
    setSetting<eDATA_OPTTEXTSIZE>(1);
    languages.setLanguage(CMultiLingual::BUILT_IN);
    EXPECT_EQ(confirmation(), u"Confirmation");
    setSetting<eDATA_LANGLARGEFONT>("", SET_BY_SETTINGS_FILE);
}

TEST_F(Languages, ComeFromTheServerUnlessTheyAreBroken) {
    // Static, because the lambda below captures nothing. It is cleared in case the test runs more
    // than once in a process.
    static std::vector<std::string> asked;
    asked.clear();
    fetchLanguageFile.bind([](const std::string& name, const LanguageReader& read) {
        asked.push_back(name);
        const bool isGerman = name == "mls_german.txt";
        // Plays a server that has a good German file and answers other names with an error page.
        // The reader must accept the first and reject the second.
        EXPECT_EQ(read(isGerman ? "German\nSK_BACK=Retour\n" : "<html>Not found</html>\n"), isGerman);
        return isGerman;
    });
    // This name leads out of the language directory, so the server must not be asked for it.
    setSetting<eDATA_LANG3FILE>("../config.ini", SET_BY_SETTINGS_FILE);
    languages.setLanguage(1);
    EXPECT_TRUE(downloadLanguageFiles());
    showDownloadedLanguage();
    // The order matters: German comes first because it is the current language, although its
    // setting is the second.
    EXPECT_THAT(asked, testing::ElementsAre("mls_german.txt", "mls_hebrew.txt"));
    EXPECT_EQ(languages.getText(SK_BACK), u"Retour");
    // The Hebrew download was rejected, so the file installed before is still in use.
    EXPECT_EQ(languages.languageYesText(0), u"כן");
    fetchLanguageFile.bind(nullptr);
    setSetting<eDATA_LANG3FILE>("", SET_BY_SETTINGS_FILE);
}

TEST_F(Languages, StillReachTheUserWhoHasLoggedInBeforeTheyCame) {
    setSetting<eDATA_LANG3FILE>("mls_late.txt", SET_BY_SETTINGS_FILE);
    setSetting<eDATA_NVLANGUSER>(u"Dansk");
    userIsLoggedIn = true;
    languages.onLanguageSetting(eDATA_NVLANGUSER);
    // Danish is not installed yet, so the user sees English for now.
    EXPECT_EQ(languages.getText(SK_BACK), u"Back");
    fetchLanguageFile.bind([](const std::string& name, const LanguageReader& read) {
        return name == "mls_late.txt" && read("Dansk\nSK_BACK=Tilbage\n");
    });
    EXPECT_TRUE(downloadLanguageFiles());
    // Nobody sets the language again: the stored wish of the logged-in user must be enough once
    // the file has arrived.
    showDownloadedLanguage();
    EXPECT_EQ(languages.getText(SK_BACK), u"Tilbage");
    userIsLoggedIn = false;
    fetchLanguageFile.bind(nullptr);
    setSetting<eDATA_LANG3FILE>("", SET_BY_SETTINGS_FILE);
}

TEST_F(Languages, DecideTheLayoutOfASoftKeyLine) {
    // The label of 60 letters is wider than the whole line, for the last case below.
    install(eDATA_LANG2FILE, "mls_german.txt", "German\nSK_SLEEP=" + std::string(60, 'z') + "\n");
    // The gaps depend on the model, the text size and the language. The second and fourth cases
    // differ only in the language: the Hebrew file lacks these labels, so they stay English, but
    // the spacing changes. In the last case, the 60 letters are cut to 40 and leave no room for
    // the other labels.
    const struct {
        int model;
        int textSize;
        int language;
        std::u16string line;
    } cases[] = {
        {MODELTYPE5341, 0, CMultiLingual::BUILT_IN, u"Retry            Details           Sleep"},
        {MODELTYPE5311, 1, CMultiLingual::BUILT_IN, u"Retry                Details                Sleep"},
        {MODELTYPE5308, 0, CMultiLingual::BUILT_IN, u"Retry         Details        Sleep "},
        {MODELTYPE5311, 1, 0, u"Retry            Details         Sleep  "},
        {MODELTYPE5311, 1, 1, std::u16string(40, u'z')},
    };
    for (const auto& [model, textSize, language, line] : cases) {
        const DisplayPicture display(model);
        setSetting<eDATA_OPTTEXTSIZE>(textSize);
        languages.setLanguage(language);
        EXPECT_EQ(ComposeVPNSoftKeyLine(SK_RETRY, SK_DETAILS, SK_SLEEP), line);
    }
}

TEST_F(Languages, BrokenFileLeavesEnglishAndSaysWhy) {
    // The literal with \xfc is split because the c after it would count as a further hex digit.
    // That byte is ü in Latin-1 but invalid in UTF-8. The large file has 7 + 1048576 bytes, so it
    // exceeds a megabyte by its first line alone. The last file exists where its path leads and is
    // refused for its name.
    const std::vector<std::tuple<std::string, std::string, std::string>> files = {
        {"empty.txt", "", "its first line is not the name of a language"},
        {"latin1.txt",
         "German\nSK_BACK=Zur\xfc"
         "ck\n",
         "it is not UTF-8 text"},
        {"nameless.txt", "SK_BACK=Zurück\n", "its first line is not the name of a language"},
        {"cut.txt", "German\nSK_BACK=Zurück\nSK_EX", "line 3 has no \"=\""},
        {"textless.txt", "German\nNATIVE=Deutsch\n", "it has no texts"},
        {"large.txt", "German\n" + std::string(1024 * 1024, '\n'), "it is larger than a megabyte"},
        {"../../nvdata/german.txt", "German\n", "it has no proper file name"},
    };
    for (const auto& [name, text, reason] : files) {
        install(eDATA_LANG1FILE, name, text);
        std::string problem;
        EXPECT_FALSE(readLanguageFile(name, problem));
        EXPECT_EQ(problem, reason);
        // Even a stored choice of the broken file must end in English.
        setSetting<eDATA_NVLANGFILE>(name);
        languages.onLanguageSetting(eDATA_NVLANGFILE);
        EXPECT_EQ(setting<eDATA_NVLANGNAME>(), u"English");
        // The broken file has taken the place of the Hebrew one, so only German is left to count.
        EXPECT_EQ(languages.languageCount(), 1);
    }
}

}  // namespace
