// Draws every kind of line with texts like those of the applications. To save the pictures:
//     LINE_SHEETS=/tmp ctest --test-dir build/test -R LineSheet
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <QPainter>
#include <cstdlib>
#include <map>
#include <vector>

#include "manager/graphics/line/appLine.h"
#include "manager/graphics/surface/shownTexts.h"
#include "tests/support/displayPicture.h"

namespace {

// The template list is included here with LINE and EDIT both expanding to one id and name pair, so
// a template added to the list appears in this map by itself. The test then insists on a sample
// for it. Because the map is sorted, the sheet runs in the order of the ids.
const std::map<int, const char*> TEMPLATE_NAMES = {
#define LINE(id, name, ...) {id, #name},
#define EDIT LINE
#include "manager/graphics/line/lineTemplates.def"
#undef EDIT
#undef LINE
};

// Has a text for each field, or "#" and its value: an icon, a level or a text id.
struct Sample {
    // Templates stand together here when one set of fields suits them all, such as the left and
    // right variants of a line.
    std::vector<int> templates;
    // The position in the list is the number of the field, so a field that is to stay blank needs
    // an empty text to keep the later ones in place. Fields after the end of the list keep the
    // defaults of the record.
    std::vector<QString> fields;
};
// The order of the texts follows the field numbers, not the places on the display:
// LINE_NUMBER_SETTING_RIGHT_TO_LEFT has its value in field 0 and its label in field 1, the reverse
// of LINE_NUMBER_SETTING.
const std::vector<Sample> SAMPLES = {
    {{LINE_TEXT, LINE_CENTRED, LINE_PROMPT, LINE_PROMPT_FIELD, LINE_MESSAGE}, {"All settings are correct"}},
    {{LINE_TEXT_ID}, {"#455"}},
    {{LINE_STATUS}, {"4711", "#-1", "#-1", "#-1", "#-1", "#-1", "Anna", "", "#22", "3/03", "", "14:05"}},
    {{LINE_ICON_RIGHT_TEXT}, {"#31", "Primary"}},
    {{LINE_INFO}, {"Sales queue 4 waiting", "#-1"}},
    {{LINE_ENTRY}, {"", "Soup of the day"}},
    {{LINE_CANDIDATES}, {"[ A B C 2 ]"}},
    {{LINE_TITLE, LINE_TITLE_TOUCH, LINE_TITLE_SUBTITLE_LEFT, LINE_TITLE_SUBTITLE_RIGHT},
     {"History", "", "Missed", "0:42", "#34"}},
    {{LINE_TITLE_MEDIUM, LINE_TITLE_SUBTITLE_LEFT_MEDIUM, LINE_TITLE_SUBTITLE_RIGHT_MEDIUM, LINE_TITLE_PHONE_MEDIUM},
     {"History", "", "#173", "Missed", "0:42", "#34"}},
    {{LINE_TITLE_AGENT, LINE_TITLE_AGENT_MEDIUM}, {"#271", "Available", "", "#274", "#263", "#266", "#268", "", "#34"}},
    {{LINE_TITLE_AGENT_TOUCH}, {"#271", "Available", "", "0:42", "#274", "#263", "#266", "#268"}},
    {{LINE_TITLE_ICONS_TOUCH}, {"Phone", "", "Idle", "#22", "#24", "#20", "0:42"}},
    {{LINE_CALL, LINE_CALL_LEFT, LINE_CALL_RIGHT}, {"#10", "", "Anna Berg 4712", "12:07"}},
    {{LINE_CALL_OF_CONTACT}, {"#11", "#7", "Anna Berg", "0:42"}},
    {{LINE_APPEARANCE, LINE_APPEARANCE_LEFT}, {"#-1", "a=4711"}},
    {{LINE_TEAM_BUTTON}, {"#67", "Team Anna"}},
    {{LINE_FEATURE, LINE_FEATURE_LEFT}, {"Call Forward"}},
    {{LINE_LOGGED_CALL}, {"#27", "Anna", "4712", "3", "10:23am"}},
    {{LINE_DETAIL_NAME_ICON}, {"Anna Berg", "#27"}},
    {{LINE_DETAIL_TEXT, LINE_CONTACT_NAME}, {"Anna Berg"}},
    {{LINE_DETAIL_NUMBER}, {"+49 30 1234567", "3"}},
    {{LINE_DETAIL_TIME}, {"9:23am 10/09", "0:04:17"}},
    {{LINE_DETAIL_BRIDGED}, {"CALL FOR:", "Reception"}},
    {{LINE_CONTACT, LINE_CONTACT_MEDIUM}, {"Anna Berg", "030 123456", "#30"}},
    {{LINE_CONTACT_NUMBER}, {"+49 30 1234567", "#29"}},
    {{LINE_EDIT_NAME, LINE_EDIT_NAME_MEDIUM}, {"", "Name:", "", "", "Anna Berg"}},
    {{LINE_EDIT_NUMBER, LINE_EDIT_NUMBER_MEDIUM}, {"", "Number 1:", "", "", "030 123456"}},
    {{LINE_NUMBER_TYPE, LINE_NUMBER_TYPE_MEDIUM}, {"", "Type:", "", "#30", "Mobile"}},
    {{LINE_MENU_ITEM}, {"Screen & Sound Options..."}},
    {{LINE_VALUE}, {"192.168.100.200"}},
    {{LINE_LABEL_VALUE}, {"Log Bridged Calls", "Yes"}},
    {{LINE_TEXT_SIZE}, {"Text Size", "Normal"}},
    {{LINE_LABEL_TWO_VALUES}, {"Ethernet", "Auto:", "100Mbps full"}},
    {{LINE_CHOICE, LINE_CHOICE_RIGHT_TO_LEFT}, {"Log:", "Emergencies", "#34"}},
    {{LINE_MARKED_ITEM, LINE_MARKED_ITEM_RIGHT_TO_LEFT}, {"Ring Pattern 1", "#10003"}},
    {{LINE_BRIGHTNESS, LINE_CONTRAST}, {"Module 1:", "#33", "#3", "#32"}},
    {{LINE_LANGUAGE, LINE_LANGUAGE_MEDIUM}, {"Russian", "Russian", "Русский", "English", "#10003"}},
    {{LINE_TEXT_IN_FONT, LINE_LONG_TEXT_IN_FONT}, {"Russian", "Вы уверены?", "English"}},
    {{LINE_GREETING_CHOICE, LINE_GREETING}, {"1. Good morning", "#242"}},
    {{LINE_GREETING_TIME}, {"Seconds remaining:", "0:07"}},
    {{LINE_GREETING_VALUE}, {"Label:", "Good morning"}},
    {{LINE_GREETING_TYPE}, {"Type:", "Manual", "Change"}},
    {{LINE_GREETING_MATCH}, {"Type Data:", "Anywhere/4711"}},
    {{LINE_PROGRESS_BAR}, {"#100"}},
    {{LINE_EDIT_GREETING_LABEL}, {"Label:", "Good morning"}},
    {{LINE_EDIT_MATCH_STRING}, {"String to match:", "4711"}},
    {{LINE_CURRENT_LABEL}, {"Current label:", "Call Forward"}},
    {{LINE_EDIT_LABEL}, {"New label:", "Call Forward"}},
    {{LINE_REALM}, {"Realm:", "Canteen"}},
    {{LINE_EDIT_USER}, {"User ID:", "aberg"}},
    {{LINE_EDIT_EXTENSION, LINE_EDIT_EXTENSION_VPN}, {"Extension:", "4711"}},
    {{LINE_EDIT_USER_PASSWORD, LINE_EDIT_PASSWORD, LINE_EDIT_PASSWORD_VPN}, {"Password:", "123456"}},
    {{LINE_EDIT_ACCESS_CODE}, {"Access Code:", "876"}},
    {{LINE_NUMBER_SETTING}, {"New address:", "192.168.100.200"}},
    {{LINE_IPV6_SETTING}, {"New address:", "2001:DB8:0:0:1"}},
    {{LINE_TEXT_SETTING}, {"Current setting:", "vpn.example"}},
    {{LINE_SECRET_SETTING}, {"New setting:", "secret"}},
    {{LINE_NUMBER_SETTING_RIGHT_TO_LEFT}, {"4094", "New setting:"}},
    {{LINE_NUMBER_ENTRY}, {"192.168.100.200"}},
    {{LINE_PROGRESS_DOTS}, {"#9"}},
    {{LINE_LOCAL_TEXT}, {"Program", "starting"}},
    {{LINE_LOCAL_ENTRY, LINE_LOCAL_ENTRY_PLAIN}, {"Code:", "", "27238"}},
    {{LINE_REMOTE_94, LINE_REMOTE_88, LINE_REMOTE_92_SMALL}, {"Anna Berg 4711", "#34"}},
    {{LINE_REMOTE_80, LINE_REMOTE_34, LINE_REMOTE_80_SMALL, LINE_REMOTE_90}, {"Calls", "0:04:17"}},
    {{LINE_REMOTE_6, LINE_REMOTE_4_SMALL}, {"#22", "Anna Berg", "4711"}},
    {{LINE_REMOTE_30, LINE_REMOTE_30_32, LINE_REMOTE_24_32_SMALL, LINE_REMOTE_24_SMALL}, {"4711", "3 Mar", "14:05"}},
    {{LINE_REMOTE_66, LINE_REMOTE_58, LINE_REMOTE_56_SMALL}, {"Anna Berg", "4711", "#34"}},
    {{LINE_REMOTE_EDIT_TEXT, LINE_REMOTE_EDIT_NUMBER, LINE_REMOTE_EDIT_PASSWORD}, {"Name:", "Anna"}},
};

// Turns the table around, from one entry for several templates to one entry for each id. If an id
// stood in two samples, the later one would win. The map is built anew at each call, so a caller
// may change the texts it gets.
std::map<int, std::vector<QString>> samplesByTemplate() {
    std::map<int, std::vector<QString>> all;
    for (const Sample& sample : SAMPLES)
        for (const int id : sample.templates)
            all[id] = sample.fields;
    return all;
}

// Builds the record that a row is filled with, going by the first character of each sample text.
// The kind of the field is not known here, which is why the samples carry the "#" mark.
StatusLineRecord recordOf(const std::vector<QString>& fields) {
    StatusLineRecord record;
    for (size_t i = 0; i < fields.size(); ++i) {
        LineField& field = record.fields[i];
        if (fields[i].startsWith('#')) {
            // Both members are set because the progress dots take their number from lastDot and
            // the other kinds from value. "#455" gives 455 and "#-1" gives -1; the number has to
            // fit into a short, as 10003 does, or the conversion yields 0.
            field.value = field.lastDot = fields[i].mid(1).toShort();
            continue;
        }
        field.setText(fields[i].toStdU16String().c_str());
        // In "[ A B C 2 ]" index 4 is the B, so the mark covers that one character.
        if (fields[i].startsWith('[')) {  // the candidate characters of a key
            field.markStart = 4;
            field.markLength = 1;
        }
    }
    return record;
}

// Passwords are shown as asterisks, and fonts are not shown.
std::string readableForm(const QString& sample, int kind) {
    // An empty text is part of any string, so the search for it succeeds and icons, levels, text
    // ids and fonts pass without a check of their text.
    if (sample.startsWith('#') || kind == UI_FIELD_FONT)
        return {};
    // The password "123456" must be found as six asterisks. Other texts are compared as UTF-8,
    // which matters for the Russian samples.
    return kind == UI_FIELD_PASSWORD ? std::string(sample.size(), '*') : sample.toStdString();
}

// Gathers the pictures of the rows in one large picture, filling its three columns from top to
// bottom, with the name and id of the template to the left of each row.
class Sheet {
public:
    // The number of rows is rounded up so that the last lines find a place: 100 lines give (100 +
    // 2) / 3 = 34 rows. At least one line is needed, since add() divides by the number of rows.
    Sheet(const DisplayLayout& layout, int lines)
        : m_rowHeight(layout.listLine[0].height() + 4),
          m_columnWidth(layout.width + NAME_WIDTH),
          m_rows((lines + COLUMNS - 1) / COLUMNS),
          m_picture(COLUMNS * m_columnWidth, m_rows * m_rowHeight, QImage::Format_RGB32),
          m_painter(&m_picture) {
        m_picture.fill(Qt::lightGray);
        QFont font;
        font.setPixelSize(10);
        m_painter.setFont(font);
    }
    void add(int id, const QImage& line) {
        // With 34 rows, the line with count 35 goes to column 35 / 34 = 1 and row 35 % 34 = 1. The
        // column must be worked out first, because the next statement already advances the count.
        const int x = m_count / m_rows * m_columnWidth;
        const int y = m_count++ % m_rows * m_rowHeight;
        m_painter.drawText(QRect(x, y, NAME_WIDTH - 4, line.height()), Qt::AlignRight | Qt::AlignVCenter,
                           QString("%1  %2").arg(TEMPLATE_NAMES.at(id)).arg(id));
        m_painter.drawImage(x + NAME_WIDTH, y, line);
    }
    void save(const std::string& file) { m_picture.save(QString::fromStdString(file)); }

private:
    static constexpr int COLUMNS = 3;
    static constexpr int NAME_WIDTH = 230;
    // Members are initialised in the order of their declaration, whatever the constructor's list
    // says. The sizes therefore have to stay above the picture that is made from them.
    int m_rowHeight, m_columnWidth, m_rows, m_count = 0;
    QImage m_picture;
    // The painter must come after the picture it draws on: it is then made later and destroyed
    // earlier.
    QPainter m_painter;
};

// Checks each pair of fields once, so three fields give the pairs 1-0, 2-0 and 2-1. The row has to
// be painted before, as its fields are placed by then.
void expectFieldsApart(const CLine& row, const LineTemplate& line) {
    for (int i = 0; i < line.fieldCount; ++i)
        for (int other = 0; other < i; ++other) {
            // A space shows nothing, so another field may reach into it.
            const bool space = line.fields[i].kind == UI_FIELD_SPACE || line.fields[other].kind == UI_FIELD_SPACE;
            EXPECT_TRUE(space || row.fieldRect(i).intersected(row.fieldRect(other)).isEmpty()) << i << " and " << other;
        }
}

// The parameter is the model of the phone, from which both the display and its layout follow.
class LineSheet : public testing::TestWithParam<int> {};

// Fills a fresh row for each template, paints it, puts it on the sheet and then checks two things:
// that its fields do not cover each other and that the sample texts appear in full among the shown
// texts.
TEST_P(LineSheet, EveryTemplateShowsItsTextsWhole) {
    DisplayPicture display(GetParam());
    const DisplayLayout& layout = displayLayout(GetParam(), ScreenStyle::ordinary);
    const auto samples = samplesByTemplate();
    // There is room for all templates, so a display that leaves out the medium ones ends up with
    // empty places at the end of its sheet.
    Sheet sheet(layout, static_cast<int>(TEMPLATE_NAMES.size()));
    for (const auto& [id, name] : TEMPLATE_NAMES) {
        SCOPED_TRACE(name);
        // This comes before medium templates are skipped, so a missing sample is reported for each
        // model, even one that would not draw the template.
        ASSERT_TRUE(samples.contains(id));
        if (std::string_view(name).ends_with("_MEDIUM") && layout.kind != DisplayLayout::medium)
            continue;
        const LineTemplate& line = lineTemplate(id);
        auto row = makeWidget<CAppLine>(0, layout);
        CQTSurface::getInstance()->AddItem(row.get());
        // The highlight goes first because the row takes it into account when it receives its
        // data. Passwords are still expected as asterisks here, since the highlight lets the line
        // hold the plain text but not paint it.
        row->setHighlight(line.editField >= 0);
        row->setLineData(recordOf(samples.at(id)), id);
        const CRect place = row->rect();
        // Painting has to happen before the checks below, which read the places and texts that it
        // leaves behind.
        sheet.add(id, display.paint().copy(place.left, place.top, place.width(), place.height()));

        expectFieldsApart(*row, line);
        const std::string shown = shownTexts();
        // The field number runs along with the samples, so each text is judged by the kind of its
        // own field.
        for (int field = 0; const QString& sample : samples.at(id))
            EXPECT_THAT(shown, testing::HasSubstr(readableForm(sample, line.fields[field++].kind)));
    }
    // Without the variable no file is written. The width in the name keeps the sheets of displays
    // of different widths apart.
    if (const char* folder = std::getenv("LINE_SHEETS"))
        sheet.save(std::string(folder) + "/lines-" + std::to_string(layout.width) + ".png");
}

// Gives field 0 a text far too long for the row and expects the other fields to keep their room.
// Field 0 itself is not checked, because it may be cut.
TEST_P(LineSheet, ALabelOfAnyLengthLeavesRoomForTheRest) {
    DisplayPicture display(GetParam());
    for (const int id : {LINE_EDIT_EXTENSION, LINE_LOCAL_ENTRY, LINE_CHOICE, LINE_CHOICE_RIGHT_TO_LEFT,
                         LINE_MARKED_ITEM, LINE_MARKED_ITEM_RIGHT_TO_LEFT}) {
        SCOPED_TRACE(TEMPLATE_NAMES.at(id));
        std::vector<QString> fields = samplesByTemplate().at(id);
        // The label becomes 50 times the letter W, one of the widest, whatever it was before.
        fields[0].fill('W', 50);
        auto row = makeWidget<CAppLine>(0, displayLayout(GetParam(), ScreenStyle::ordinary));
        CQTSurface::getInstance()->AddItem(row.get());
        row->setLineData(recordOf(fields), id);
        display.paint();
        for (size_t i = 1; i < fields.size(); ++i) {
            EXPECT_THAT(shownTexts(), testing::HasSubstr(readableForm(fields[i], lineTemplate(id).fields[i].kind)));
            // For icons the text search above cannot fail, so this rectangle is what shows that
            // they kept their place.
            EXPECT_FALSE(row->fieldRect(i).isEmpty()) << i;
        }
    }
}

// Both tests run once for each of the three models.
INSTANTIATE_TEST_SUITE_P(Displays, LineSheet, testing::Values(MODELTYPE5308, MODELTYPE5311, MODELTYPE5341));

// The addresses are compared, not the contents: an id without a template must lead to the very
// same object as LINE_TEXT. The ids lie below the range, in a gap within it, just past its end and
// far beyond.
TEST(LineTemplates, AnIdWithoutOneGivesPlainText) {
    for (const int id : {-1000, -1, 3, LINE_TEMPLATES, 70000})
        EXPECT_EQ(&lineTemplate(id), &lineTemplate(LINE_TEXT)) << id;
}

}  // namespace
