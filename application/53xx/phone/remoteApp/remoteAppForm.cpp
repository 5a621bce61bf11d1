/*
 * Edits a private copy of the form's lines, so later changes to the shared data do not disturb the
 * user. Keys that edit go to the panel's editor first; its text is then copied to the selected
 * line, and only after that may the selection move or the values be sent. Sending and cancelling
 * both end in close(), which gives up the dial pad and clears the shared flag.
 */
#include "application/53xx/phone/remoteApp/remoteAppForm.h"

#include <algorithm>
#include <utility>

#include "application/uimgr/services/focusRequests.h"
#include "core/keys/keyCodes.h"
#include "core/messages/applicationIds.h"
#include "core/text/utf8Text.h"
#include "manager/graphics/screen/scrollPanel.h"

namespace {

constexpr size_t MAX_PIECE = 3;  // octets of one form answer

// The mask keeps the index within the four entries. Kind 3 starts as an ordinary text line, but
// line() gives it an extra soft key.
int lineModeOf(int kind) {
    constexpr int MODES[] = {LINE_REMOTE_EDIT_TEXT, LINE_REMOTE_EDIT_NUMBER, LINE_REMOTE_EDIT_PASSWORD,
                             LINE_REMOTE_EDIT_TEXT};
    return MODES[kind & 3];
}

}  // namespace

void RemoteAppForm::open(const RemoteAppData& data) {
    m_lines.assign(data.editLines.begin(),
                   data.editLines.begin() + std::min(data.editLineCount, RemoteAppData::FORM_LINES));
    m_id = data.messageId;
    m_selected = 0;
    m_panel.selectLine(m_selected, false);  // the panel still has the selection of the previous form
    m_isOpen = true;
    claimDialPad();
}

void RemoteAppForm::claimDialPad() const {
    requestTextMode(UIAPP_REMOTEAPP, true);
}

void RemoteAppForm::close() {
    // Only the first call after open() has an effect, so callers need not check whether a form is
    // open.
    if (!std::exchange(m_isOpen, false))
        return;
    m_panel.setEditMode(CPanel::EDIT_OFF);
    m_panel.discardEditedLine();
    requestTextMode(UIAPP_REMOTEAPP, false);
    LockedRemoteAppData()->formIsOpen = false;
}

StatusLineRecord RemoteAppForm::line(int number) const {
    const RemoteAppData::EditLine& edited = m_lines.at(number);
    constexpr int CHANGES_TYPE = 3;
    StatusLineRecord record;
    record.lineMode = lineModeOf(edited.kind);
    record.fields[0].setText(edited.label.c_str());
    record.fields[1].setText(edited.value.c_str());
    const auto add = [&](int key) {
        record.softKeys[record.softKeyCount++] = {.nType = key, .bHighlighted = key == SOFTKEY_SAVE};
    };
    // While a required line is empty, SOFTKEY_NONE holds the second place, so that the keys after
    // it do not move when Save appears.
    for (const int key : {SOFTKEY_BACKSPACE, isComplete() ? SOFTKEY_SAVE : SOFTKEY_NONE, SOFTKEY_CANCEL, SOFTKEY_CLEAR})
        add(key);
    if (edited.kind == CHANGES_TYPE)
        add(SOFTKEY_EDIT_TYPE);
    return record;
}

bool RemoteAppForm::isComplete() const {
    return std::ranges::none_of(m_lines, [](const auto& line) { return line.required && line.value.empty(); });
}

bool RemoteAppForm::hasRoom() const {
    // Measures the text in the editor, because the stored value is only updated after a key has
    // been handled.
    return !m_isOpen || std::ssize(m_panel.getEditText()) < m_lines.at(m_selected).maxChars;
}

void RemoteAppForm::storeText() {
    if (!m_lines.empty() && m_panel.isEditMode() > CPanel::EDIT_OFF)
        m_lines.at(m_selected).value = m_panel.getEditText();
}

void RemoteAppForm::select(int number) {
    m_selected = std::clamp(number, 0, std::max(0, lineCount() - 1));
    m_panel.selectLine(m_selected, true);
}

bool RemoteAppForm::handleKey(int key) {
    if (key == KEY_A_MENU || key == KEY_NavUpPage || key == KEY_NavDownPage)
        return true;  // otherwise the caller would send the key to the server, for its list
    claimDialPad();
    const bool isSoftKey = keyClass(key) == KEY_CLASS_SOFT;
    int result = CPanel::EDIT_DONE;
    if (isSoftKey)
        result = m_panel.handleKey(keyIndex(key));
    else if (isDialKey(key) || key == KEY_NavLeft || key == KEY_NavRight)
        m_panel.handleEditKey(key);
    else if (key != KEY_NavUp && key != KEY_NavDown && key != KEY_NavOk && keyClass(key) != KEY_CLASS_LINE)
        return false;
    if (isSoftKey && result == SOFTKEY_CANCEL) {
        cancel();
        return true;
    }
    // Must come before select() and send(): the editor then leaves this line, and isComplete() and
    // send() read m_lines only.
    storeText();
    if (key == KEY_NavUp || key == KEY_NavDown)
        select(m_selected + (key == KEY_NavDown ? 1 : -1));
    else if (keyClass(key) == KEY_CLASS_LINE)
        select(keyIndex(key) % m_panel.getScreenLineCount());
    else if (key == KEY_NavOk || (isSoftKey && result == SOFTKEY_SAVE))
        send();
    return true;
}

void RemoteAppForm::cancel() {
    ccms_send_form_answer(m_id, FormStatus::cancelled, {});
    close();
}

void RemoteAppForm::send() {
    constexpr char BETWEEN_VALUES = 0x1F;
    if (!isComplete())
        return;
    std::string values;
    // An empty optional value keeps its separator, so the position still identifies the line: "A",
    // "" and "B" become A, 0x1F, 0x1F, B.
    for (const RemoteAppData::EditLine& line : m_lines)
        values += (&line == &m_lines.front() ? "" : std::string(1, BETWEEN_VALUES)) + toUtf8(line.value);
    size_t sent = 0;
    // The strict comparison leaves one to three octets for the final piece: 7 octets go as 3, 3
    // and 1, and 6 as 3 and 3. If all is empty, only an empty final piece is sent. A cut may fall
    // inside a UTF-8 character, so the pieces must be joined before decoding.
    for (; sent + MAX_PIECE < values.size(); sent += MAX_PIECE)
        ccms_send_form_answer(m_id, FormStatus::moreFollows, std::string_view(values).substr(sent, MAX_PIECE));
    ccms_send_form_answer(m_id, FormStatus::complete, std::string_view(values).substr(sent));
    close();
}
