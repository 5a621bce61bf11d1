// The form in which the user answers the small-office server: up to three lines, which go back in one text.
#pragma once

#include "application/53xx/phone/remoteApp/remoteAppData.h"
#include "manager/graphics/line/statusLineRecord.h"
#include "manager/ras/uplink/ccmsUplink.h"

class CScrollPanel;

class RemoteAppForm {
public:
    explicit RemoteAppForm(CScrollPanel& panel) : m_panel(panel) {}

    void open(const RemoteAppData& data);
    void close();
    bool isOpen() const { return m_isOpen; }
    void takeDialPad() const;  // which goes with the screen, and with a call
    void answer(FormStatus status) const { ccms_send_form_answer(m_id, status, {}); }

    // False: no key of a form. The form may be closed after it.
    bool takeKey(int key);
    StatusLineRecord line(int number) const;
    int lineCount() const { return static_cast<int>(m_lines.size()); }
    bool hasRoom() const;  // for another character in the selected line

private:
    bool isWhole() const;  // whatever must be there is
    void keepText();
    void select(int number);
    void send();

    CScrollPanel& m_panel;
    std::vector<RemoteAppData::EditLine> m_lines;
    int m_selected = 0;
    uint8_t m_id = 0;
    bool m_isOpen = false;
};
