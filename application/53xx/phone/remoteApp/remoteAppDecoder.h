// Reads the small-office server's lines, soft keys and forms into the RemoteAppData, and tells the remote application
// what has changed. The caller holds the lock "Dsem".
#pragma once

#include "application/53xx/phone/buttons/buttonSet.h"
#include "application/53xx/phone/remoteApp/remoteAppData.h"
#include "core/timers/messageTimer.h"
#include "platform/octets/octetReader.h"

class RemoteAppDecoder {
public:
    explicit RemoteAppDecoder(const TerminalModel& model) : m_model(model) {}

    // Chooses the layout, describes a line or a soft key, or moves the list. Without `utf8`, the texts are in the
    // server's own characters (dcpCharacters.h).
    void DcpSoftKeyMsg(OctetView command, bool utf8);
    void DcpTemplateTextMsg(OctetView text, bool utf8);  // the rest of a text that did not fit into the last message
    void DcpRemoteAppMsg(OctetView form);                // one line of an entry form

private:
    // Where the next text goes.
    struct Target {
        int line = 0;      // counted from 1; 0: the text is the label of a soft key
        size_t field = 0;  // the field of that line, or the soft key; both count from 0
    };

    void setLayout(RemoteAppData& data, uint8_t letter);
    void scroll(RemoteAppData& data, bool up);
    void defineLine(RemoteAppData& data, OctetReader& octets, bool utf8);
    void readTexts(RemoteAppData& data, OctetReader& octets, bool utf8);
    bool executeCommand(RemoteAppData& data, OctetView text, bool utf8);  // false: `text` is to be shown
    void writeLongText(RemoteAppData& data, const std::u16string& text);
    void reportLine(const RemoteAppData& data) const;
    int softKeyLine(const RemoteAppData& data) const;  // the number of the line with the labels of the soft keys
    int lastLine(const RemoteAppData& data) const;     // -1: this model cannot show the layout

    const TerminalModel m_model;
    Target m_target;
    MessageTimer m_formTimer;  // tells the remote application when a form is not complete after a second
};

RemoteAppDecoder& remoteAppDecoder();
