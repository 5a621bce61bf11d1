// The input form of a small-office server, which is a call server that draws its own screens on the phone. The user
// fills in up to three lines, which are sent to the server as one text.
#pragma once

#include "application/53xx/phone/remoteApp/remoteAppData.h"
#include "manager/graphics/line/statusLineRecord.h"
#include "manager/ras/uplink/ccmsUplink.h"

class CScrollPanel;

class RemoteAppForm {
public:
    explicit RemoteAppForm(CScrollPanel& panel) : m_panel(panel) {}

    // The caller must also set RemoteAppData::formIsOpen, and then draws the form with line() and lineCount().
    void open(const RemoteAppData& data);
    void close();  // also clears RemoteAppData::formIsOpen, but does not notify the server
    bool isOpen() const { return m_isOpen; }
    // Requests the dial pad for an open form. Call it again after a call or another application has used the dial pad.
    void claimDialPad() const;

    // Only for an open form. Sending or cancelling the form closes it. Returns false if the form does not use the key.
    bool handleKey(int key);
    StatusLineRecord line(int number) const;  // counted from 0
    int lineCount() const { return static_cast<int>(m_lines.size()); }
    bool hasRoom() const;  // for another character in the selected line; also true if no form is open

private:
    bool isComplete() const;  // every required line has a text
    void storeText();         // copies the text from the editor to the selected line
    void select(int number);
    void send();    // sends the texts, if isComplete(), and closes the form
    void cancel();  // notifies the server, and closes the form

    CScrollPanel& m_panel;
    std::vector<RemoteAppData::EditLine> m_lines;
    int m_selected = 0;
    uint8_t m_id = 0;
    bool m_isOpen = false;
};
