// Every kind of line with such texts as its users put into it. To look at them all:
//   LINE_SHEETS=/tmp ctest --test-dir build/test -R LineSheet
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <QPainter>
#include <cstdlib>
#include <map>
#include <vector>

#include "manager/graphics/line/appLine.h"
#include "tests/support/displayPicture.h"
#include "tests/support/shownTexts.h"

namespace {

const std::map<int, const char*> TEMPLATE_NAMES = {
#define LINE(id, name, ...) {id, #name},
#define EDIT LINE
#include "manager/graphics/line/lineTemplates.def"
#undef EDIT
#undef LINE
};

// For each field a text, or "#" and its value: an icon, a level, a text id.
struct Sample {
    std::vector<int> templates;
    std::vector<QString> fields;
};
const std::vector<Sample> SAMPLES = {
    {{0, 1, 27, 28, 106}, {"All settings are correct"}},
    {{2}, {"#455"}},
    {{4}, {"4711", "#-1", "#-1", "#-1", "#-1", "#-1", "Anna", "", "#22", "3/03", "", "14:05"}},
    {{29}, {"#31", "Primary"}},
    {{46}, {"Sales queue 4 waiting", "#-1"}},
    {{30}, {"", "Soup of the day"}},
    {{147}, {"[ A B C 2 ]"}},
    {{12, 16, 21, 24}, {"History", "", "Missed", "0:42", "#34"}},
    {{14, 22, 25, 206}, {"History", "", "#173", "Missed", "0:42", "#34"}},
    {{13, 15}, {"#271", "Available", "", "#274", "#263", "#266", "#268", "", "#34"}},
    {{17}, {"#271", "Available", "", "0:42", "#274", "#263", "#266", "#268"}},
    {{18}, {"Phone", "", "Idle", "#22", "#24", "#20", "0:42"}},
    {{42, 181, 182}, {"#10", "", "Anna Berg 4712", "12:07"}},
    {{44}, {"#11", "#7", "Anna Berg", "0:42"}},
    {{45, 47}, {"#-1", "a=4711"}},
    {{115}, {"#67", "Team Anna"}},
    {{48, 49}, {"Call Forward"}},
    {{80}, {"#27", "Anna", "4712", "3", "10:23am"}},
    {{93}, {"Anna Berg", "#27"}},
    {{94, 62}, {"Anna Berg"}},
    {{95}, {"+49 30 1234567", "3"}},
    {{96}, {"9:23am 10/09", "0:04:17"}},
    {{97}, {"CALL FOR:", "Reception"}},
    {{55, 56}, {"Anna Berg", "030 123456", "#30"}},
    {{63}, {"+49 30 1234567", "#29"}},
    {{68, 69}, {"", "Name:", "", "", "Anna Berg"}},
    {{72, 73}, {"", "Number 1:", "", "", "030 123456"}},
    {{77, 78}, {"", "Type:", "", "#30", "Mobile"}},
    {{100}, {"Screen & Sound Options..."}},
    {{105}, {"192.168.100.200"}},
    {{108}, {"Log Bridged Calls", "Yes"}},
    {{128}, {"Text Size", "Normal"}},
    {{112}, {"Ethernet", "Auto:", "100Mbps full"}},
    {{153, 154}, {"Log:", "Emergencies", "#34"}},
    {{196, 197}, {"Ring Pattern 1", "#10003"}},
    {{117, 120}, {"Module 1:", "#33", "#3", "#32"}},
    {{124, 125}, {"Russian", "Russian", "Русский", "English", "#10003"}},
    {{127, 159}, {"Russian", "Вы уверены?", "English"}},
    {{101, 102}, {"1. Good morning", "#242"}},
    {{35}, {"Seconds remaining:", "0:07"}},
    {{39}, {"Label:", "Good morning"}},
    {{40}, {"Type:", "Manual", "Change"}},
    {{41}, {"Type Data:", "Anywhere/4711"}},
    {{38}, {"#100"}},
    {{36}, {"Label:", "Good morning"}},
    {{37}, {"String to match:", "4711"}},
    {{111}, {"Current label:", "Call Forward"}},
    {{122}, {"New label:", "Call Forward"}},
    {{129}, {"Realm:", "Canteen"}},
    {{133}, {"User ID:", "aberg"}},
    {{139, 176}, {"Extension:", "4711"}},
    {{135, 141, 177}, {"Password:", "123456"}},
    {{180}, {"Access Code:", "876"}},
    {{150}, {"New address:", "192.168.100.200"}},
    {{155}, {"New address:", "2001:DB8:0:0:1"}},
    {{178}, {"Current setting:", "vpn.example"}},
    {{179}, {"New setting:", "secret"}},
    {{151}, {"4094", "New setting:"}},
    {{152}, {"192.168.100.200"}},
    {{31}, {"#9"}},
    {{175}, {"Program", "starting"}},
    {{148, 149}, {"Code:", "", "27238"}},
    {{183, 184, 198}, {"Anna Berg 4711", "#34"}},
    {{185, 186, 200, 204}, {"Calls", "0:04:17"}},
    {{187, 201}, {"#22", "Anna Berg", "4711"}},
    {{188, 189, 202, 203}, {"4711", "3 Mar", "14:05"}},
    {{190, 191, 199}, {"Anna Berg", "4711", "#34"}},
    {{192, 193, 194}, {"Name:", "Anna"}},
};

std::map<int, std::vector<QString>> samplesByTemplate() {
    std::map<int, std::vector<QString>> all;
    for (const Sample& sample : SAMPLES)
        for (const int id : sample.templates)
            all[id] = sample.fields;
    return all;
}

StatusLineRecord recordOf(const std::vector<QString>& fields) {
    StatusLineRecord record;
    for (size_t i = 0; i < fields.size(); ++i) {
        LineField& field = record.fields[i];
        if (fields[i].startsWith('#')) {
            field.value = field.lastDot = fields[i].mid(1).toShort();
            continue;
        }
        field.setText(fields[i].toStdU16String().c_str());
        if (fields[i].startsWith('[')) {  // the candidates of a key
            field.markStart = 4;
            field.markLength = 1;
        }
    }
    return record;
}

// A password shows as stars, a font does not show.
std::string readableForm(const QString& sample, int kind) {
    if (sample.startsWith('#') || kind == UI_FIELD_FONT)
        return {};
    return kind == UI_FIELD_PASSWORD ? std::string(sample.size(), '*') : sample.toStdString();
}

class Sheet {
public:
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
    int m_rowHeight, m_columnWidth, m_rows, m_count = 0;
    QImage m_picture;
    QPainter m_painter;
};

void expectFieldsApart(const CLine& row, const LineTemplate& line) {
    for (int i = 0; i < line.fieldCount; ++i)
        for (int other = 0; other < i; ++other) {
            const bool space = line.fields[i].kind == UI_FIELD_SPACE || line.fields[other].kind == UI_FIELD_SPACE;
            EXPECT_TRUE(space || row.fieldRect(i).intersected(row.fieldRect(other)).isEmpty()) << i << " and " << other;
        }
}

class LineSheet : public testing::TestWithParam<int> {};

TEST_P(LineSheet, EveryTemplateShowsItsTextsWhole) {
    DisplayPicture display(GetParam());
    const DisplayLayout& layout = displayLayout(GetParam(), ScreenStyle::ordinary);
    const auto samples = samplesByTemplate();
    Sheet sheet(layout, static_cast<int>(TEMPLATE_NAMES.size()));
    for (const auto& [id, name] : TEMPLATE_NAMES) {
        SCOPED_TRACE(name);
        ASSERT_TRUE(samples.contains(id));
        if (std::string_view(name).ends_with("_MEDIUM") && layout.kind != DisplayLayout::medium)
            continue;
        const LineTemplate& line = lineTemplate(id);
        auto row = makeWidget<CAppLine>(0, layout);
        CQTSurface::getInstance()->AddItem(row.get());
        row->setHighlight(line.editField >= 0);
        row->setLineData(recordOf(samples.at(id)), id);
        const CRect place = row->rect();
        sheet.add(id, display.paint().copy(place.left, place.top, place.width(), place.height()));

        expectFieldsApart(*row, line);
        const std::string shown = shownTexts();
        for (int field = 0; const QString& sample : samples.at(id))
            EXPECT_THAT(shown, testing::HasSubstr(readableForm(sample, line.fields[field++].kind)));
    }
    if (const char* folder = std::getenv("LINE_SHEETS"))
        sheet.save(std::string(folder) + "/lines-" + std::to_string(layout.width) + ".png");
}

INSTANTIATE_TEST_SUITE_P(Displays, LineSheet, testing::Values(MODELTYPE5308, MODELTYPE5311, MODELTYPE5341));

TEST(LineTemplates, AnIdWithoutOneGivesPlainText) {
    for (const int id : {-1000, -1, 3, LINE_TEMPLATES, 70000})
        EXPECT_EQ(&lineTemplate(id), &lineTemplate(LINE_TEXT)) << id;
}

}  // namespace
