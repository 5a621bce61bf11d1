// Draws titles, prompts, rows, the candidate strip and the symbol picker in every script, on every display. To save the
// pictures:
//     DISPLAY_PICTURES=/tmp ctest --test-dir build/test -R Scripts
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <QGlyphRun>
#include <QPainter>
#include <QTextLayout>
#include <cstdlib>

#include "manager/graphics/display/iconIds.h"
#include "manager/graphics/display/languageTexts.h"
#include "manager/graphics/line/symbolLine.h"
#include "manager/graphics/panel/panel.h"
#include "manager/graphics/surface/shownTexts.h"
#include "manager/graphics/surface/taskFont.h"
#include "tests/support/displayPicture.h"
#include "tests/support/ink.h"

namespace {

// One row of texts for a script. Its `font` is the name given to SelectLanguageFont, and it also
// labels failures, so it has to stay unique to be of use in a trace.
struct Script {
    const char* font;
    const char16_t* title;
    const char16_t* prompt;
    const char16_t* name;
    const char16_t* extremes;  // the tallest letters and those with the deepest descenders
    // Only Hebrew and Arabic set this. The other rows leave it out and get false.
    bool rightToLeft = false;
};

// clang-format off
constexpr Script SCRIPTS[] = {
    {"English", u"Kontakte", u"Mit ◄► Eintrag wählen", u"Zoë Ångström", u"ÅÉÇgjy"},
    {"Greek", u"Επαφές", u"Επιλέξτε μια επαφή", u"Ελένη Παπά", u"ΆΪΐξψφ"},
    {"Russian", u"Контакты", u"Выберите контакт", u"Йосиф Щукин", u"ЙЁЩДруф"},
    {"Hebrew", u"אנשי קשר", u"בחר איש קשר", u"משה כהן", u"לךןףץק", true},
    {"Arabic", u"جهات الاتصال", u"اختر جهة اتصال", u"محمد علي", u"أ آ إ ي ج غ", true},
    {"Thai", u"รายชื่อ", u"เลือกผู้ติดต่อที่นี่", u"สมชาย ใจดี", u"ที่ ปั๊ ผู้ ฏุ โ"},
    {"Chinese", u"联系人", u"请选择一个联系人", u"王小明 会议室", u"警瞻赢量"},
    {"Japanese", u"連絡先", u"連絡先を選択してください", u"山田太郎", u"議響機ポ"},
    {"Korean", u"연락처", u"연락처를 선택하십시오", u"김철수 회의실", u"뷁똠흙활"},
    {"Large", u"Contacts", u"Select one", u"Zoë Berg", u"ÅÉgjy"},
};
// clang-format on

class Scripts : public testing::TestWithParam<int> {
protected:
    // The surface is a singleton that outlives the test, so the first script is restored here.
    // Otherwise the next test would start with the font and direction of the last script.
    ~Scripts() override { speak(SCRIPTS[0]); }

    // Direction and font are stored in different places, so both are set together. Calling only
    // one of them would mix, for example, the Arabic font with a left-to-right layout.
    void speak(const Script& script) {
        setLanguageTexts(std::make_shared<LanguageTexts>(LanguageTexts{.rightToLeft = script.rightToLeft}));
        surface.SelectLanguageFont(script.font);
    }

    CQTSurface& surface = *CQTSurface::getInstance();
    DisplayPicture display{GetParam()};
    const DisplayLayout& layout = displayLayout(GetParam(), ScreenStyle::smallOffice);
};
INSTANTIATE_TEST_SUITE_P(Displays, Scripts,
                         testing::Values(MODELTYPE5308, MODELTYPE5311, MODELTYPE5321, MODELTYPE5341));

// Makes a widget, attaches it to its parent and only then starts it. The caller has to keep the
// returned pointer for as long as the widget is to be shown.
template <typename Widget, typename... Arguments>
WidgetPointer<Widget> putOn(CWidget& parent, Arguments&&... arguments) {
    auto widget = makeWidget<Widget>(std::forward<Arguments>(arguments)...);
    widget->setParentItem(&parent);
    widget->start();
    return widget;
}

// Shows a screen with all kinds of lines, and the same screen while a character is chosen.
class SampleScreen {
public:
    // Builds the screen from the top down: title, prompt, then three rows. The extreme letters go
    // into the subtitle and into the highlighted row, so that letters which are cut off would be
    // noticed in both places.
    SampleScreen(const Script& script, const DisplayLayout& layout) : m_panel(makeWidget<CPanel>(0, 0, layout)) {
        CQTSurface::getInstance()->AddItem(m_panel.get());
        m_panel->start();
        m_panel->setTitle(script.title);
        m_panel->setSubTitle(script.extremes);
        m_panel->getTitleLine()->setTitleIconType(CTitleLine::ARROWS_BOTH_WAYS);
        m_prompt = putOn<CPromptLine>(*m_panel, layout);
        m_prompt->setFieldText(script.prompt, 0);
        addRow(ICON_CALL_ACTIVE, script.name, u"12:34");
        addRow(ICON_OUTGOING_CALL, script.extremes, u"0:07").setHighlight(true);
        addRow(ICON_CHECK_MARK, script.prompt, u"");
        m_panel->repaint();
    }

    // Changes the screen from reading to choosing: the prompt line is given up, then the candidate
    // strip and the picker are added to the same panel. `rowsDown` is the number of steps that the
    // mark in the picker moves down, so that different scripts picture different parts of it.
    void chooseCharacter(std::u16string_view candidates, int rowsDown) {
        m_prompt.reset();
        m_strip = putOn<CSymbolLine>(*m_panel);
        m_strip->setCandidates(candidates, false);
        m_strip->setCandidateMark(1, true);
        m_picker = putOn<CSymbolOverlay>(*m_panel, m_panel->layout());
        m_picker->moveRight(true);
        for (int i = 0; i < rowsDown; ++i)
            m_picker->moveDown();
    }

private:
    // Fills one row, with the icon in field 0, the text in field 1 and the timer in field 3. The
    // number of rows so far serves as the row's index, because it is read before the new row is
    // stored: the first row gets 0, the next 1. The reference returned is to the widget and not to
    // the vector's element, so it survives the growth of the vector.
    CAppLine& addRow(int icon, const char16_t* text, const char16_t* timer) {
        StatusLineRecord record;
        record.fields[0].value = icon;
        record.fields[1].setText(text);
        record.fields[3].setText(timer);
        m_rows.push_back(putOn<CAppLine>(*m_panel, static_cast<int>(m_rows.size()), m_panel->layout()));
        m_rows.back()->setLineData(record, LINE_CALL);
        return *m_rows.back();
    }

    // Declared before the widgets that have it as their parent. Members are destroyed in reverse
    // order, so the panel goes last.
    WidgetPointer<CPanel> m_panel;
    WidgetPointer<CPromptLine> m_prompt;
    std::vector<WidgetPointer<CAppLine>> m_rows;
    WidgetPointer<CSymbolLine> m_strip;
    WidgetPointer<CSymbolOverlay> m_picker;
};

TEST_P(Scripts, EveryTextOfAScreenCanBeRead) {
    // Two pictures for each script, with the number of rows rounded up: ten scripts make 20
    // pictures, and (20 + 3) / 4 gives 5 rows.
    constexpr int COLUMNS = 4, ROWS = (2 * std::size(SCRIPTS) + COLUMNS - 1) / COLUMNS;
    // The four extra pixels leave a grey gap between neighbouring pictures.
    const QSize cell(layout.width + 4, layout.height + 4);
    QImage sheet(COLUMNS * cell.width(), ROWS * cell.height(), QImage::Format_RGB32);
    sheet.fill(Qt::gray);
    int count = 0;
    // Paints the display and places the picture in the next free cell, from left to right and then
    // down. Picture 5 lands in column 1 of row 1. The painter is a temporary that ends with its
    // statement, so nothing is painting on the sheet when it is saved.
    const auto keep = [&] {
        QPainter(&sheet).drawImage(count % COLUMNS * cell.width(), count / COLUMNS * cell.height(), display.paint());
        ++count;
    };
    for (const Script& script : SCRIPTS) {
        SCOPED_TRACE(script.font);
        speak(script);
        SampleScreen screen(script, layout);
        keep();
        for (const char16_t* text : {script.title, script.prompt, script.name, script.extremes})
            EXPECT_THAT(shownTexts(), testing::HasSubstr(QString::fromUtf16(text).toStdString()));
        // `count` is 1 only during the first script, which therefore gets Latin candidates while
        // the others use the letters of their title. It is odd here (1, 3, 5 up to 19), so the
        // mark moves down 0, 3, 6 and at last 27 rows.
        screen.chooseCharacter(count == 1 ? u"ABC2ÀÁÂÃÄÅÇ" : script.title, (count - 1) * 3 / 2);
        keep();
        EXPECT_THAT(shownTexts(), testing::HasSubstr(" ]"));
    }
    // The number of the display is part of the name, so that the displays do not overwrite each
    // other's sheet. Without the variable nothing is written.
    if (const char* directory = std::getenv("DISPLAY_PICTURES"))
        sheet.save(QString("%1/scripts-%2.png").arg(directory).arg(GetParam()));
}

// Draws the extreme letters into a box as high as a real line, with empty space above and below,
// and looks for ink in all three areas. Ink is required inside the box, since a text that was not
// drawn at all would otherwise pass.
TEST_P(Scripts, NoLetterReachesBeyondItsLine) {
    constexpr int MARGIN = 20;
    struct TextInTheOpen : CWidget {
        using CWidget::CWidget;
        void draw() override {
            m_surface->FitFont(box);
            drawFieldText(0, ALIGN_LEFT, false, box, COLOUR_BLACK);
        }
        CRect box;
    };
    // The widget covers the panel and not just the box, which leaves room around the box where
    // stray ink can show.
    auto widget = makeWidget<TextInTheOpen>(layout.panel);
    surface.AddItem(widget.get());
    widget->start();
    for (const Script& script : SCRIPTS)
        for (const CRect& line : {layout.titleLine, layout.promptLine, layout.listLine[0]}) {
            SCOPED_TRACE(std::string(script.font) + " in " + std::to_string(line.height()) + " pixels");
            speak(script);
            widget->box = CRect::ofSize(0, MARGIN, layout.width, line.height());
            widget->setFieldText(script.extremes, 0);
            widget->repaint();
            const QImage picture = display.paint();
            EXPECT_TRUE(hasInk(picture, widget->box));
            // This area is as high as the line and directly below it: for a line of 30 pixels the
            // box covers 20 to 50, and 50 to 80 must be empty.
            EXPECT_FALSE(hasInk(picture, widget->box.movedBy(0, line.height())));
            EXPECT_FALSE(hasInk(picture, CRect::ofSize(0, 0, layout.width, MARGIN)));
        }
}

// Lays the text out without drawing it and asks which font supplied each run of glyphs. Qt
// silently takes a letter from another font if the chosen one lacks it, so a picture alone would
// not tell.
TEST_P(Scripts, TheFontsHaveEveryLetter) {
    for (const Script& script : SCRIPTS) {
        speak(script);
        DisplayLock lock;
        // The signs at the end are added for every script, since they must be available whichever
        // language is chosen.
        QTextLayout text(inLegibleForms(script.prompt) + QString::fromUtf16(script.extremes) + "✓▲▼↕",
                         TaskFont::ofCaller().font());
        // The layout has no glyph runs to return until a line has been created between these two
        // calls.
        text.beginLayout();
        text.createLine();
        text.endLayout();
        for (const QGlyphRun& run : text.glyphRuns()) {
            // Only the beginning is compared, because the families for single scripts add a suffix
            // to this name.
            EXPECT_THAT(run.rawFont().familyName().toStdString(), testing::StartsWith("Noto Sans")) << script.font;
            // Glyph 0 is the one that a font shows in place of a letter it does not have.
            EXPECT_FALSE(run.glyphIndexes().contains(0)) << script.font;
        }
    }
}

}  // namespace
