// A contact list as an application would show it: the smallest screen that uses all features of lists.
#pragma once

#include <string>
#include <vector>

#include "core/messages/taskNumbers.h"
#include "manager/graphics/display/iconIds.h"
#include "manager/graphics/screen/scrollPanel.h"
#include "manager/graphics/screen/viewManager.h"

// Fills the panel on request: it registers itself as the panel's interface, and the panel then
// asks cbLineUpdate() for the content of a line. To change the list, alter the contacts and then
// invalidate the line or set the number of lines again. The panel refers to this object, which
// therefore has to stay at its address for as long as the panel may ask.
class ContactScreen : public CInterfaceScrollPanel {
public:
    static constexpr int SCREEN = TASK_ADDRBK;

    struct Contact {
        std::u16string name;
        std::u16string number;
    };

    explicit ContactScreen(std::vector<Contact> shown, int panelId = 0, int screenId = SCREEN)
        : contacts(std::move(shown)), panel(*CViewManager::getInstance()->getPanel(screenId, 0, panelId)) {
        panel.setScrollInterface(this);
        panel.setTitle(u"Contacts", false);
        panel.setSubTitle(u"All", false);
        const D_SOFTKEY own[] = {key(u"New"), key(u"Back")};
        panel.setSoftKeys(own, 2, false);
        // The panel keeps this count. After contacts are added or removed it has to be set again.
        panel.setNumOfLines(static_cast<int>(contacts.size()), LINE_TEXT, false);
    }

    void show() {
        // The panel is chosen first, so that the screen appears with this one if it has several.
        CViewManager::getInstance()->setCurrentScrollPanel(panel.getScreenId(), 0, panel.getPanelId());
        CViewManager::getInstance()->showScreen(panel.getScreenId());
    }

    // Contacts with a number have their own soft keys. For the others, those of the panel are shown.
    std::optional<StatusLineRecord> cbLineUpdate(int, int, int line) override {
        // The line is not checked, so the panel's count must never exceed the number of contacts.
        const Contact& contact = contacts[line];
        ++questions;
        StatusLineRecord record;
        record.lineMode = LINE_CONTACT;
        record.fields[0].setText(contact.name.c_str());
        record.fields[1].setText(contact.number.c_str());
        record.fields[2].value = contact.number.empty() ? ICON_NONE : ICON_MOBILE_NUMBER;
        if (!contact.number.empty()) {
            record.softKeyCount = 3;
            record.softKeys[0] = key(u"Call");
            record.softKeys[1] = key(u"Details");
            record.softKeys[2] = key(u"Delete");
        }
        return record;
    }

    std::vector<Contact> contacts;
    CScrollPanel& panel;
    // Counts the calls of cbLineUpdate(), which shows how many lines were asked for again.
    int questions = 0;

private:
    static D_SOFTKEY key(const char16_t* label) {
        D_SOFTKEY record;
        record.nType = SOFTKEY_TEXT;
        // Cuts a label at LABEL_LENGTH characters; copy() itself appends no zero.
        std::u16string(label).copy(record.label, D_SOFTKEY::LABEL_LENGTH);
        return record;
    }
};

// Includes scripts written from right to left and one contact without a number, for which the
// panel's own soft keys appear. The painting benchmark changes the last digit of entry 2, so that
// one needs a number.
inline std::vector<ContactScreen::Contact> contactsInManyScripts() {
    return {{u"Anna Schröder", u"+49 30 1234567"},
            {u"Ελένη Παπαδοπούλου", u"2101"},
            {u"Иван Петров", u"4711"},
            {u"Conference room", u""},
            {u"משה כהן", u"5550"},
            {u"محمد علي", u"5551"},
            {u"สมชาย ใจดี", u"5552"},
            {u"王小明", u"5553"},
            {u"山田太郎", u"5554"},
            {u"김철수", u"5555"},
            {u"Zoë Åkesson", u"99"},
            {u"Reception", u"0"}};
}
