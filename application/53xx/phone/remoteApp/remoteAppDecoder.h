// Decodes the lines, soft keys and forms of the small-office server into the RemoteAppData, and notifies the remote
// application of the changes. Call under the lock "Dsem".
#pragma once

#include "application/53xx/phone/buttons/buttonSet.h"
#include "application/53xx/phone/remoteApp/remoteAppData.h"
#include "core/timers/messageTimer.h"
#include "platform/octets/octetReader.h"

class RemoteAppDecoder {
public:
    explicit RemoteAppDecoder(const TerminalModel& model) : m_model(model) {}

    // Handles a command that selects the layout, describes a line or a soft key, or scrolls the list. Without `utf8`,
    // the texts are in the server's own character set (dcpCharacters.h).
    void DcpSoftKeyMsg(OctetView command, bool utf8);
    void DcpTemplateTextMsg(OctetView text, bool utf8);  // the rest of a text that did not fit into the last message
    void DcpRemoteAppMsg(OctetView form);                // one line of an input form

private:
    // Where the next text is stored.
    struct Target {
        int line = 0;      // counted from 1; 0 for the label of a soft key
        size_t field = 0;  // the index of the field in the line, or of the soft key
    };

    void setLayout(RemoteAppData& data, uint8_t letter);
    void scroll(RemoteAppData& data, bool up);
    void defineLine(RemoteAppData& data, OctetReader& octets, bool utf8);
    void readTexts(RemoteAppData& data, OctetReader& octets, bool utf8);
    // Returns false if `text` is not a command but a text to display.
    bool executeCommand(RemoteAppData& data, OctetView text, bool utf8);
    void writeLongText(RemoteAppData& data, const std::u16string& text);
    void reportLine(const RemoteAppData& data) const;
    int softKeyLine(const RemoteAppData& data) const;  // the number of the line with the labels of the soft keys
    int lastLine(const RemoteAppData& data) const;     // -1 if this model does not support the layout

    const TerminalModel m_model;
    Target m_target;
    MessageTimer m_formTimer;  // runs while parts of a form are missing
};

RemoteAppDecoder& remoteAppDecoder();
