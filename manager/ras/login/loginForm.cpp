#include "manager/ras/login/loginForm.h"

#include <algorithm>

#include "application/uimgr/services/status/statusScreenMessages.h"
#include "core/messages/sendToTask.h"
#include "core/messages/to/topLine.h"
#include "core/text/widenedText.h"
#include "manager/data/setting.h"
#include "manager/graphics/display/iconIds.h"
#include "platform/tables/rowFor.h"

namespace {

using Line = LoginForm::Line;

constexpr int MAX_HOURS = 12;

struct LineTexts {
    int label;
    int heading;
    int prompt;
};
constexpr LineTexts LINE_TEXTS[] = {
    {TEXT_EXTENSION, PROMPT_ENTER_EXTENSION, PROMPT_ENTER_EXTENSION_AND_PRESS_ENTER_OR_OK},
    {TEXT_PASSWORD, PROMPT_ENTER_PASSWORD, PROMPT_ENTER_PASSWORD_AND_PRESS_ENTER_OR_OK},
    {TEXT_LOGIN_MODE, PROMPT_ENTER_LOGIN_MODE, PROMPT_ENTER_MODE_AND_PRESS_ENTER_OR_OK},
    {TEXT_DURATION, PROMPT_ENTER_DURATION, PROMPT_ENTER_DURATION_AND_PRESS_ENTER_OR_OK},
};
constexpr int TITLES[] = {SK_LOGIN, TEXT_GUEST_LOGIN, TEXT_VISITING_USER_LOGIN};

const LineTexts& textsOf(Line line) {
    return rowFor(LINE_TEXTS, line);
}

std::u16string text(int id) {
    return ScreenText(id).inCurrentLanguage();
}

bool isChoice(Line line) {
    return line == Line::mode || line == Line::duration;
}

std::vector<Line> linesOf(LoginForm::Kind kind) {
    std::vector lines{Line::extension, Line::password};
    if (kind == LoginForm::Kind::visitingUser)
        lines.push_back(Line::mode);
    if (kind != LoginForm::Kind::ordinary)
        lines.push_back(Line::duration);
    return lines;
}

std::string withoutSpaces(std::u16string typed) {
    std::erase(typed, u' ');
    return narrowed(typed);
}

}  // namespace

bool hasSmallDisplay() {
    return setting<eDATA_MODEL4>().ends_with("10");
}

LoginForm::LoginForm(Kind kind, const std::string& extension, bool dialOut, CStatusAppScreen::KeyHandler handleKey)
    : m_kind(kind), m_lines(linesOf(kind)), m_hours(setting<eDATA_GUESTDURATION>()) {
    m_screen->setTitle(rowFor(TITLES, kind));
    for (size_t i = 0; i < m_lines.size(); ++i)
        m_screen->setLine(i, record(m_lines[i]));
    m_screen->setLineText(0, widened(extension));
    m_screen->setTextEntry(true);
    m_screen->setTextModeIndicator(false);
    m_screen->setEditCancelSK(kind == Kind::guest);
    m_screen->setSendDialKeys(true);
    m_screen->setDialOut(dialOut);
    m_screen->setKeyHandler(std::move(handleKey));
    post();
}

LoginForm::~LoginForm() {
    removeStatusAppScreenMsg(m_screen);
    if (hasSmallDisplay())
        sendToTask(TASK_TOPLINE, TOP_LINE_RESET);
}

Credentials LoginForm::credentials() const {
    return {withoutSpaces(m_screen->getLineText(0)), withoutSpaces(m_screen->getLineText(1))};
}

bool LoginForm::isFilledIn() const {
    const Credentials entry = credentials();
    return !entry.extension.empty() && (m_shownCount == 1 || !entry.password.empty());
}

// Visiting users enter a duration only if the call servers share one directory.
size_t LoginForm::lineCount() const {
    const bool unlimited = m_kind == Kind::visitingUser && !(m_asVisitingUser && setting<eDATA_DBMERGESTAT>() == 1);
    return m_lines.size() - unlimited;
}

bool LoginForm::revealNextLine() {
    if (m_selected + 1 != m_shownCount || m_shownCount == lineCount())
        return false;
    m_selected = m_shownCount++;
    post();
    return true;
}

void LoginForm::moveSelection(int step) {
    m_selected = std::clamp<int>(m_selected + step, 0, m_shownCount - 1);
    post();
}

void LoginForm::changeChoice(int step) {
    if (!isChoice(selected()))
        return;
    if (selected() == Line::mode)
        m_asVisitingUser = !m_asVisitingUser;
    else
        m_hours = (m_hours - 1 + step + MAX_HOURS) % MAX_HOURS + 1;
    m_shownCount = std::min(m_shownCount, lineCount());
    m_screen->setLine(m_selected, record(selected()));
    post();
}

StatusLineRecord LoginForm::record(Line line) const {
    const bool inVpn = m_kind == Kind::ordinary && setting<eDATA_VPNACTIVE>() == 1;
    StatusLineRecord record;
    std::u16string label = text(textsOf(line).label) + u":";
    switch (line) {
        case Line::extension:
            record.lineMode = inVpn ? LINE_EDIT_EXTENSION_VPN : LINE_EDIT_EXTENSION;
            break;
        case Line::password:
            record.lineMode = inVpn ? LINE_EDIT_PASSWORD_VPN : LINE_EDIT_PASSWORD;
            break;
        case Line::mode:
            label += u" " + text(m_asVisitingUser ? TEXT_VISITING_USER : SK_DEFAULT);
            break;
        case Line::duration:
            label += u" " + widened(std::to_string(m_hours)) + u" " + text(TEXT_HOURS);
            break;
    }
    if (isChoice(line)) {
        record.lineMode = LINE_DETAIL_TEXT;
        record.fields[1].value = ICON_ARROWS_BOTH_WAYS;
    }
    if (isChoice(line) || !hasSmallDisplay())
        record.fields[0].setText(label.c_str());
    record.subTitleMLS = textsOf(line).heading;
    record.promptMLS = textsOf(line).prompt;
    return record;
}

// Text lines have the soft keys of the text editor instead.
void LoginForm::setSoftKeys() {
    std::vector<D_SOFTKEY> keys;
    if (isChoice(selected())) {
        keys.resize(CANCEL + 1);
        if (m_kind == Kind::visitingUser || isFilledIn())
            keys[ENTER].nType = SOFTKEY_ENTER;
        if (m_kind == Kind::guest)
            keys[CANCEL].nType = SOFTKEY_CANCEL;
    } else if (m_kind == Kind::ordinary && setting<eDATA_VPNACTIVE>() == 1) {
        keys.resize(CANCEL + 1);
        keys[CANCEL].nType = SOFTKEY_SLEEP;  // a phone at home need not keep its tunnel open while nobody uses it
    }
    m_screen->setSKs(keys);
    m_screen->setEditSaveSK(m_kind != Kind::guest);
}

void LoginForm::post() {
    m_screen->setNumOfLines(m_shownCount);
    m_screen->setSelectedAppLine(m_selected);
    setSoftKeys();
    if (hasSmallDisplay())
        sendToTask(TASK_TOPLINE, TOP_LINE_DISPLAY, {.text = text(textsOf(selected()).heading)});
    displayStatusAppScreenMsg(m_screen, ScreenPriority::login);
}
