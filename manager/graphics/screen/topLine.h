// The status line at the top of the display. It shows the state of the selected call, small signs, a message, a timer,
// the extension and the date.
//
// When there is no room for all texts, a long message is shortened, and what does not fit is left out.
#pragma once

#include <array>
#include <string>

#include "manager/graphics/line/line.h"
#include "platform/delegates/delegate.h"

// The alerter (manager/audio) answers whether the user may switch the ringer off. If not, SIGN_RINGER_OFF is off.
inline Delegate<bool()> ringerMayBeOff{"ringerMayBeOff", true};

class CTopLine : public CLine {
public:
    explicit CTopLine(const DisplayLayout& layout);

    // --- The phone application calls these for the selected call. Null or 0: show nothing ---
    void setCallIndicator(int indicator, bool repaintNow);  // the call's state, by an IconId such as ICON_CALL_HELD
    void setInfoText(const UNICODE_CHAR* text);             // who the other party is
    void setTimerText(const UNICODE_CHAR* text);            // how long the call lasts, or is on hold

    // --- Nothing in the phone calls these ---
    void setIcon(int iconId, bool repaintNow);  // as setCallIndicator, by a WidgetIcon such as WIDGET_ICON_TOP_HELD
    // `on`: other colours, so that the line stands out. They show at once; the usual ones only do so with `redraw`.
    void setDisplayMode(bool on, bool redraw);
    void setTestState(bool on);    // true: the line shows nothing until a call with false
    int getMuteIndicator() const;  // 1: the sign for the muted microphone shows; 0: it does not

    // --- The alerter calls this ---
    // -1: the ringer is off; 0: on. Do not call it under the display lock.
    void setRingerOffIndicator(int indicator);

    // --- The task "tTopLine" calls these ---
    enum Text {
        // The message is the first of these texts that is not empty.
        RESTORE_TEXT,   // how a restore of the user's data goes on
        PROGRESS_TEXT,  // how other work in the background goes on
        DISPLAY_TEXT,   // from the call server, a web page or a push
        CALL_INFO,      // who the other party of the selected call is
        // The timer is the first of these two that is not empty.
        SHORT_TEXT,  // any short text, from the message TOP_LINE_SHORT_TEXT
        CALL_TIMER,  // how long the selected call lasts, or is on hold

        EXTENSION,  // or the id of an agent
        DATE,       // time and date
        TEXTS       // the number of texts
    };
    void setText(Text text, const UNICODE_CHAR* shown);  // null: no text
    // Shows a small-office server's line in place of all texts, except while there is a RESTORE_TEXT or a
    // PROGRESS_TEXT. Null: removes that line, and the texts show again.
    void showRemoteLine(const StatusLineRecord* record);

    // In the order from the right end of the line.
    enum Sign {
        SIGN_RECORDED,    // the phone's packets, and so its calls, are being captured
        SIGN_CONTROLLED,  // somebody controls the phone from afar
        SIGN_MUTED,
        SIGN_RINGER_OFF,  // only for setRingerOffIndicator()
        SIGN_MISSED_CALLS,
        SIGN_FORWARDED,
        SIGN_EXTENDED,      // calls also ring on another phone
        SIGN_GOOD_QUALITY,  // the call has wideband speech
        SIGN_POOR_QUALITY,  // the call suffers from losses or delays
        SIGN_UNNAMED,       // the phone is registered without a user
        SIGNS               // the number of signs
    };
    void setSign(Sign sign, int value);  // 0: off. For the missed calls the value is their number
    void updateRingerSign();             // asks ringerMayBeOff again. Do not call it under the display lock

    enum AudioPath { HEADSET, HANDSET, SPEAKER };
    // Shows a volume in place of everything else, until hideVolume(). `level`: 0 to DisplayLayout::volumeLevels.
    void showVolume(AudioPath path, int level);
    void hideVolume();

protected:
    void layoutFields() override;
    int getFillColor() const override;
    int getTextColor() const override;

private:
    // Each draws its part and makes the room smaller by it.
    void drawCallState(CRect& room);
    void drawSigns(CRect& room);
    void drawTexts(CRect room);
    void drawRemoteLine(const CRect& room);
    void drawVolume(CRect room);
    int drawText(std::u16string_view text, int alignment, const CRect& room);  // returns the width used
    const std::u16string& shownText(Text first, Text last) const;  // the first text in this range that is not empty

    std::array<std::u16string, TEXTS> m_texts;
    std::array<int, SIGNS> m_signs{};
    int m_callState = 0;  // as for setCallIndicator
    bool m_ringerOff = false;
    bool m_remoteLineShown = false;
    bool m_reversed = false;
    bool m_testState = false;
    bool m_volumeShown = false;
    AudioPath m_volumePath = HANDSET;
    int m_volume = 0;
};
