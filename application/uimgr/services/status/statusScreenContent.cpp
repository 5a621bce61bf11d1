#include "application/uimgr/services/status/statusScreenContent.h"

namespace {

constexpr int TEXT_LINE = 0;
constexpr int TEXT_ID_LINE = 2;

int typedField(const StatusLineRecord& line) {
    constexpr int BESIDE_LABEL = 1;
    const int field = lineTemplate(line.lineMode).editField;
    return field >= 0 && field < StatusLineRecord::FIELDS ? field : BESIDE_LABEL;
}

}  // namespace

StatusLineRecord lineOf(const ScreenText& label) {
    StatusLineRecord line;
    line.lineMode = label.textId == 0 ? TEXT_LINE : TEXT_ID_LINE;
    line.fields[0].setText(label.text.c_str());
    line.fields[0].value = label.textId;
    return line;
}

ScreenText labelOf(const StatusLineRecord& line) {
    return line.lineMode == TEXT_ID_LINE ? ScreenText(line.fields[0].value) : ScreenText(line.fields[0].text);
}

std::u16string typedTextOf(const StatusLineRecord& line) {
    return line.fields[typedField(line)].text;
}

void setTypedText(StatusLineRecord& line, const std::u16string& text) {
    line.fields[typedField(line)].setText(text.c_str());
}
