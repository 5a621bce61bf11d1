// Reads the small-office server's descriptions of lines, soft keys and forms into the record. Under "Dsem".
#pragma once

#include "application/53xx/phone/buttons/buttonSet.h"
#include "application/53xx/phone/remoteApp/remoteAppData.h"
#include "core/timers/messageTimer.h"
#include "platform/octets/octetReader.h"

class RemoteAppDecoder {
public:
    explicit RemoteAppDecoder(const TerminalModel& model) : m_model(model) {}

    void DcpSoftKeyMsg(OctetView command, bool utf8);
    void DcpTemplateTextMsg(OctetView text, bool utf8);
    void DcpRemoteAppMsg(OctetView form);

private:
    // Where a text goes, also the rest of one that its message has not finished.
    struct Target {
        int line = 0;  // 0: only the soft key `field`
        size_t field = 0;
    };

    void setLayout(RemoteAppData& data, uint8_t letter);
    void scroll(RemoteAppData& data, bool up);
    void defineLine(RemoteAppData& data, OctetReader& octets, bool utf8);
    void readTexts(RemoteAppData& data, OctetReader& octets, bool utf8);
    bool obeyCommand(RemoteAppData& data, OctetView text, bool utf8);
    void writeLongText(RemoteAppData& data, const std::u16string& text);
    void reportLine(const RemoteAppData& data) const;
    int softKeyLine(const RemoteAppData& data) const;
    int lastLine(const RemoteAppData& data) const;

    const TerminalModel m_model;
    Target m_target;
    MessageTimer m_formTimer;
};

RemoteAppDecoder& remoteAppDecoder();
