#include "application/browser/view/pageDisplay.h"

#include <algorithm>

#include "application/uimgr/services/status/statusScreenContent.h"
#include "manager/graphics/display/displayLayout.h"

namespace {

std::u16string orElse(const std::u16string& text, int textId) {
    return text.empty() ? ScreenText(textId).inCurrentLanguage() : text;
}

// Returns the hint for the selected line.
std::u16string promptOf(const CardLine& line, const Card& card, bool isEdited) {
    const int howToSelect =
        ordinaryLayout().isLarge() ? PROMPT_PRESS_OK_OR_THE_LINE_BUTTON_TO_SELECT : PROMPT_USE_BUTTON_TO_SELECT;
    if (const auto* link = std::get_if<WBLink>(&line.content))
        return orElse(link->title, howToSelect);
    if (const auto* image = std::get_if<WBImage>(&line.content))
        return image->alt;
    if (const auto* option = std::get_if<Option>(&line.content))
        return orElse(option->title, howToSelect);
    if (const auto* group = std::get_if<OptGroup>(&line.content))
        return orElse(card.selects.at(group->select).title, howToSelect);
    if (const auto* input = std::get_if<Input>(&line.content))
        return orElse(input->title, isEdited ? PROMPT_ENTER_TEXT_WITH_DIALPAD : howToSelect);
    return {};
}

constexpr int arrowsOf(bool back, bool forward) {
    return back && forward ? CTitleLine::ARROWS_BOTH_WAYS
           : back          ? CTitleLine::ARROWS_LEFT
           : forward       ? CTitleLine::ARROWS_RIGHT
                           : CTitleLine::ARROWS_NONE;
}

}  // namespace

int PageDisplay::screenLines() {
    return ordinaryLayout().listLineCount;
}

void PageDisplay::show(const PageState& page, const Situation& situation) {
    m_layout = layOutCard(page);
    if (!m_panel)
        return;
    m_panel->suspendPaint();
    drawCard(m_layout);
    drawFocus(m_layout, page.focusedLine, true);
    m_panel->setScrollPosition(page.firstLine, m_layout.lineCount);
    showTitleAndKeys(page, situation);
    m_panel->resumePaint(true);
}

void PageDisplay::showTitleAndKeys(const PageState& page, const Situation& situation) {
    if (!m_panel)
        return;
    m_arrows = arrowsOf(situation.canGoBack, situation.canGoForward);
    showCaption(page, situation.isLoading);
    if (situation.hasPageKeys)
        m_keys.show(*m_panel, page, situation.hasHome, situation.isLoading);
}

// On most displays the prompt covers the title, so the title must be set first.
void PageDisplay::showCaption(const PageState& page, bool isLoading) {
    m_hasWarned = false;
    if (!m_panel)
        return;
    const std::u16string card = isLoading ? u"" : page.variables.expandShown(page.card().title);
    m_panel->setPrompt(nullptr);
    m_panel->setTitle(orElse(page.deck().title, SK_BROWSER).c_str());
    const bool isEdited = m_panel->isEditMode() != CPanel::EDIT_OFF;
    if (!isEdited)  // while text is edited, the title shows the input mode
        m_panel->setTitleIconType(m_arrows);
    m_panel->setSubTitle(orElse(card, isLoading ? TEXT_LOADING : TEXT_UNTITLED_PAGE).c_str(), true);
    const CardLine* line = focusedLine(page);
    const std::u16string prompt = line && !isLoading ? promptOf(*line, page.card(), isEdited) : u"";
    if (!prompt.empty())
        m_panel->setPrompt(page.variables.expandShown(prompt).c_str(), ALIGN_LEFT, true);
}

void PageDisplay::warn(int textId) {
    m_hasWarned = true;
    if (m_panel)
        m_panel->setPromptMLS(textId, ALIGN_LEFT, true);
}

void PageDisplay::removeWarning(const PageState& page) {
    if (m_hasWarned)
        showCaption(page);
}

void PageDisplay::moveFocus(PageState& page, int line) {
    drawFocus(m_layout, page.focusedLine, false);
    page.focusedLine = line;
    drawFocus(m_layout, line, true);
    if (line >= 0)
        page.firstLine = std::clamp(page.firstLine, std::max(line - screenLines() + 1, 0), line);
    if (m_panel)
        m_panel->setScrollPosition(page.firstLine, m_layout.lineCount);
    showCaption(page);
}

const CardLine* PageDisplay::focusedLine(const PageState& page) const {
    const CardRow* row = m_layout.rowAt(page.focusedLine);
    return row ? &page.card().lines[row->content] : nullptr;
}

std::optional<int> PageDisplay::lineAbove(const PageState& page) const {
    const int line = page.focusedLine;
    if (line < 0)
        return std::nullopt;
    const CardRow* row = m_layout.rowAt(line);
    const int top = row && row->mark == CardRow::Mark::picture ? std::max(row->text.line, page.firstLine) : line;
    return top < line ? top : line - 1;
}

std::optional<int> PageDisplay::lineBelow(const PageState& page) const {
    const int line = page.focusedLine;
    if (line >= m_layout.lineCount - 1)
        return std::nullopt;
    if (line < 0)
        return page.firstLine;
    const CardRow* row = m_layout.rowAt(line);
    const int end = row && row->mark == CardRow::Mark::picture
                        ? std::min(row->text.line + row->lineCount, page.firstLine + screenLines())
                        : 0;
    return std::max(end - 1, line + 1);
}

const WBDo* PageDisplay::pressSoftKey(int position) {
    int index = -1;
    m_panel->handleKey(position, &index);
    return m_keys.at(index);
}
