#include "application/contacts/views/contactsView.h"

#include <algorithm>

#include "application/53xx/phone/screen/phoneScreen.h"
#include "application/contacts/book/contactBook.h"
#include "core/keys/keyCodes.h"
#include "core/messages/taskNumbers.h"
#include "manager/graphics/display/displayState.h"
#include "manager/graphics/display/iconIds.h"
#include "manager/graphics/screen/scrollPanel.h"
#include "manager/graphics/screen/viewManager.h"
#include "platform/tables/rowFor.h"

namespace {

constexpr int ICON_WORK_NUMBER = 29, ICON_GENERAL_NUMBER = 31, ICON_HOME_NUMBER = 41;

constexpr struct {
    int textId;
    int icon;
} NUMBER_LOOKS[] = {
    {TEXT_GENERAL, ICON_GENERAL_NUMBER},
    {TEXT_WORK, ICON_WORK_NUMBER},
    {TEXT_MOBILE, ICON_MOBILE_NUMBER},
    {TEXT_HOME, ICON_HOME_NUMBER},
};

}  // namespace

int iconOf(NumberType type) {
    return rowFor(NUMBER_LOOKS, type).icon;
}

int textIdOf(NumberType type) {
    return rowFor(NUMBER_LOOKS, type).textId;
}

bool ContactChoice::refresh() {
    const ContactListPointer current = ContactBook::instance().contactsInUse();
    if (current == list)
        return isValid();
    const std::optional<int> newIndex = isValid() ? current->indexOf(contact()) : std::nullopt;
    list = current;
    index = newIndex.value_or(std::clamp(index, 0, std::max(0, list->size() - 1)));
    return newIndex.has_value();
}

ContactsView::ContactsView(ViewId id, ContactChoice& choice)
    : m_choice(choice),
      m_panel(*CViewManager::getInstance()->getPanel(TASK_ADDRBK, static_cast<int>(id), 0)),
      m_id(id) {
    m_panel.setScrollInterface(this);
}

ContactsView::~ContactsView() {
    m_panel.setScrollInterface(nullptr);
}

void ContactsView::show(const Page& page) {
    m_panel.suspendPaint();
    m_panel.setTitleMLS(SK_CONTACTS);
    m_panel.setPromptMLS(page.prompt);
    m_panel.setSubTitleMLS(page.subTitle);
    showAgentTitle();
    m_panel.deleteSoftKeys();
    setSoftKeys(page.softKeys);
    m_panel.setNumOfLines(page.lines, LINE_TEXT, false);
    m_panel.invalidateScreen();
    m_panel.selectLine(page.selected, false);
    m_panel.resumePaint(true);
    CViewManager::getInstance()->setCurrentScrollPanel(TASK_ADDRBK, static_cast<int>(m_id), 0);
    CViewManager::getInstance()->showScreen(TASK_ADDRBK);
}

void ContactsView::showAgentTitle() {
    const int question = m_id == ViewId::deletion ? PROMPT_PRESS_DELETE_AGAIN_TO_CONFIRM : NO_TEXT_ID;
    if (displayState.callCentreMode() && m_id != ViewId::list)
        m_panel.setTitleLineData(CPhoneScreen::GetInstance().agentTitle(false, question));
}

void ContactsView::setSoftKeys(const std::vector<D_SOFTKEY>& keys) {
    m_panel.setSoftKeys(keys.data(), static_cast<int>(keys.size()));
}

D_SOFTKEY ContactsView::softKey(int textId, bool shown) {
    return shown ? D_SOFTKEY{.nType = SOFTKEY_TEXT_ID, .labelId = textId} : D_SOFTKEY{};
}

bool ContactsView::isMediumDisplay() const {
    return m_panel.layout().kind == DisplayLayout::medium;
}

ContactsView::SoftKeyPress ContactsView::pressSoftKey(int key) {
    D_SOFTKEY record;
    const int action = m_panel.handleKey(key - KEY_Sk1, nullptr, &record);
    return {action, action == SOFTKEY_TEXT ? record.labelId : NO_TEXT_ID};
}

bool ContactsView::scroll(int key) {
    if (key == KEY_NavUp || key == KEY_NavDown)
        m_panel.scroll(key == KEY_NavUp ? CScrollPanel::SCROLL_UP : CScrollPanel::SCROLL_DOWN, 1, true);
    else if (key == KEY_NavUpPage)
        m_panel.pageUp(true);
    else if (key == KEY_NavDownPage)
        m_panel.pageDown(true);
    else
        return false;
    return true;
}

// The small displays have keys on both sides of a row.
bool ContactsView::selectLineBeside(int lineKey) {
    const int rows = m_panel.getScreenLineCount();
    const int key = keyIndex(lineKey);
    const int row = m_panel.layout().isLarge() ? key : key % DisplayLayout::LINE_KEYS_PER_SIDE;
    const int line = m_panel.getFirstVisibleLine() + row;
    if (row >= rows || line >= m_panel.getLineCount())
        return false;
    m_panel.selectLine(line, true);
    return true;
}

std::optional<StatusLineRecord> ContactsView::cbLineUpdate(int, int, int line) {
    return lineAt(line);
}
