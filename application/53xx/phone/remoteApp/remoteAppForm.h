// The entry form of the small-office server. The user fills in up to three lines, which go back to the server as one
// text.
#pragma once

#include "application/53xx/phone/remoteApp/remoteAppData.h"
#include "manager/graphics/line/statusLineRecord.h"
#include "manager/ras/uplink/ccmsUplink.h"

class CScrollPanel;

class RemoteAppForm {
public:
    explicit RemoteAppForm(CScrollPanel& panel) : m_panel(panel) {}

    // The caller also sets RemoteAppData::formIsOpen, and then draws the form by line() and lineCount().
    void open(const RemoteAppData& data);
    void close();  // also clears RemoteAppData::formIsOpen, but does not tell the server
    bool isOpen() const { return m_isOpen; }
    void claimDialPad() const;  // for an open form: asks for the dial pad again, after a call or another application

    // For an open form. False: the key is for the caller. The key may send or cancel the form, which closes it.
    bool handleKey(int key);
    StatusLineRecord line(int number) const;  // counted from 0
    int lineCount() const { return static_cast<int>(m_lines.size()); }
    bool hasRoom() const;  // the selected line takes another character, or no form is open

private:
    bool isComplete() const;  // every line that the server requires has a text
    void storeText();         // from the editor of the selected line
    void select(int number);
    void send();  // sends the texts, if isComplete(), and closes the form
    // Tells the server how the form has ended, without what the user has typed.
    void answer(FormStatus status) const { ccms_send_form_answer(m_id, status, {}); }

    CScrollPanel& m_panel;
    std::vector<RemoteAppData::EditLine> m_lines;
    int m_selected = 0;
    uint8_t m_id = 0;
    bool m_isOpen = false;
};
