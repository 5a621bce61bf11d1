#include "application/browser/page/cardLayout.h"

#include <algorithm>

#include "application/uimgr/services/status/statusScreenContent.h"
#include "core/text/utf8Text.h"
#include "manager/graphics/display/displayLayout.h"

namespace {

using Mark = CardRow::Mark;

constexpr char letterOf(Alignment alignment) {
    return alignment == ALIGN_CENTRE ? 'C' : alignment == ALIGN_RIGHT ? 'R' : 'L';
}

Mark markOf(const WBLink& link) {
    const WBGo* go = std::get_if<WBGo>(link.task.get());
    const std::string_view href = go ? std::string_view(go->href) : "";
    return href.find("wtai://wp/mc;") != href.npos   ? Mark::call
           : href.find("wtai://wp/ap;") != href.npos ? Mark::contact
                                                     : Mark::none;
}

// Fills in the row for each type of line.
struct RowMaker {
    void operator()(const WBText& text) { row.text.text = page.variables.expandShown(text.text); }
    void operator()(const WBLink& link) {
        row.text.text = link.text;
        row.mark = markOf(link);
        row.text.underlined = row.mark == Mark::none;
    }
    void operator()(const WBImage& image) {
        if (const DeckPicture* picture = page.picture(image)) {
            row.mark = Mark::picture;
            row.image = picture->image();
            row.image.verticalSpace = image.verticalSpace;
            row.image.horizontalSpace = image.horizontalSpace;
            return;
        }
        row.text.text = page.variables.expandShown(image.alt);
        if (row.text.text.empty())
            row.text.text = ScreenText(TEXT_IMAGE_NOT_RENDERED).inCurrentLanguage();
    }
    void operator()(const Input& input) {
        static constexpr std::u16string_view NOTHING_TYPED = u"          ";
        std::u16string typed = fromUtf8(page.variables.get(input.name));
        if (input.isPassword)
            typed.assign(typed.size(), u'*');
        if (typed.empty())
            typed = input.hint.empty() ? NOTHING_TYPED : input.hint;
        row.text.text = u'[' + typed + u']';
        row.text.oneLine = true;
    }
    void operator()(const Option& option) {
        row.text.text = page.variables.expandShown(option.text);
        row.mark = page.card().selects.at(option.select).isMultiple ? Mark::checkBox : Mark::radioButton;
        row.isSelected = page.isSelected(option);
    }
    void operator()(const OptGroup& group) { row.text.text = page.variables.expandShown(group.text); }

    const PageState& page;
    CardRow& row;
};

int lineCountOf(const CardRow& row) {
    return row.mark == Mark::picture ? row.image.lineCount() : browserRowLines(row.text, row.mark != Mark::none);
}

void drawRow(const CardRow& row) {
    switch (row.mark) {
        case Mark::none:
            DrawBrowserTextRow(row.text);
            return;
        case Mark::call:
            DrawBrowserIconRow(row.text);
            return;
        case Mark::contact:
            DrawBrowserRow(row.text);
            return;
        case Mark::radioButton:
            DrawBrowserCheckRow(row.text, row.isSelected);
            return;
        case Mark::checkBox:
            DrawBrowserFlagRow(row.text, row.isSelected);
            return;
        case Mark::picture:
            row.image.draw(PageState::NO_LINE);
            return;
    }
}

}  // namespace

const CardRow* CardLayout::rowAt(int line) const {
    if (line < 0 || line >= lineCount)
        return nullptr;
    const auto after = std::ranges::upper_bound(rows, line, {}, [](const CardRow& row) { return row.text.line; });
    return &*std::prev(after);
}

CardLayout layOutCard(const PageState& page) {
    const bool hasStyles = ordinaryLayout().kind != DisplayLayout::small;
    CardLayout layout;
    if (hasStyles)
        layout.background = page.card().colours.background;
    const std::vector<CardLine>& lines = page.card().lines;
    for (size_t i = 0; i < lines.size() && layout.lineCount < BROWSER_LINES; ++i) {
        CardRow row{.content = i};
        row.text.line = layout.lineCount;
        row.text.alignment = letterOf(lines[i].alignment);
        row.text.oneLine = !lines[i].wraps;
        if (hasStyles) {
            row.text.textColour = lines[i].colours.text;
            row.text.background = lines[i].colours.background;
        }
        std::visit(RowMaker{page, row}, lines[i].content);
        row.image.alignment = row.text.alignment;
        row.image.firstLine = layout.lineCount;
        row.lineCount = std::min(lineCountOf(row), BROWSER_LINES - layout.lineCount);
        layout.lineCount += row.lineCount;
        layout.rows.push_back(std::move(row));
    }
    return layout;
}

void drawCard(const CardLayout& layout) {
    ClearScreenArea(layout.background);
    std::ranges::for_each(layout.rows, drawRow);
}

void drawFocus(const CardLayout& layout, int line, bool isFocused) {
    const CardRow* row = layout.rowAt(line);
    if (!row)
        return;
    if (row->mark == Mark::picture)
        row->image.draw(isFocused ? line : PageState::NO_LINE);
    else
        DrawImageInverted(line, isFocused, row->text.textColour, row->text.background);
}
