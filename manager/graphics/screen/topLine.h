// The status line at the top of the display. It shows the state of the selected call, status icons, a message, a timer,
// the extension and the date.
//
// If there is no room for all texts, a long message is shortened, and other texts that do not fit are omitted.
#pragma once

#include <array>
#include <string>

#include "manager/graphics/line/line.h"
#include "platform/delegates/delegate.h"

// Implemented by the alerter (manager/audio). Returns whether the user may switch the ringer off. If not,
// SIGN_RINGER_OFF is not shown.
inline Delegate<bool()> ringerMayBeOff{"ringerMayBeOff", true};

class CTopLine : public CLine {
public:
    explicit CTopLine(const DisplayLayout& layout);

    // --- Called by the phone application for the selected call. nullptr or 0 shows nothing ---
    void setCallIndicator(int indicator, bool repaintNow);  // the state of the call: an IconId such as ICON_CALL_HELD
    void setInfoText(const UNICODE_CHAR* text);             // the other party
    void setTimerText(const UNICODE_CHAR* text);            // the duration of the call, or of the hold

    // --- Nothing in the phone calls these ---
    void setIcon(int iconId, bool repaintNow);  // like setCallIndicator, with a WidgetIcon such as WIDGET_ICON_TOP_HELD
    // True highlights the line with other colours, and repaints it. False restores the usual colours, and repaints the
    // line only with `redraw`.
    void setDisplayMode(bool on, bool redraw);
    void setTestState(bool on);    // true: the line is empty until a call with false
    int getMuteIndicator() const;  // 1 if SIGN_MUTED is set, otherwise 0

    // --- Called by the alerter ---
    // `indicator` is -1 if the ringer is off, and 0 if it is on. Do not call it under the display lock.
    void setRingerOffIndicator(int indicator);

    // --- Called by the task "tTopLine" ---
    enum Text {
        // The message is the first of these texts that is not empty.
        RESTORE_TEXT,   // the progress of restoring the user's data
        PROGRESS_TEXT,  // the progress of other work in the background
        DISPLAY_TEXT,   // from the call server, a web page or a push
        CALL_INFO,      // the other party of the selected call
        // The timer is the first of these two that is not empty.
        SHORT_TEXT,  // any short text, from the message TOP_LINE_SHORT_TEXT
        CALL_TIMER,  // the duration of the selected call, or of its hold

        EXTENSION,  // or the id of an agent
        DATE,       // time and date
        TEXTS       // the number of texts
    };
    void setText(Text text, const UNICODE_CHAR* shown);  // nullptr removes the text
    // Shows the line of a small-office call server in place of all texts, except while there is a RESTORE_TEXT or a
    // PROGRESS_TEXT. nullptr removes that line, so that the texts are shown again.
    void showRemoteLine(const StatusLineRecord* record);

    // Status icons, from right to left.
    enum Sign {
        SIGN_RECORDED,    // the phone's packets, and so its calls, are being captured
        SIGN_CONTROLLED,  // the phone is controlled remotely
        SIGN_MUTED,
        SIGN_RINGER_OFF,  // set by setRingerOffIndicator() only
        SIGN_MISSED_CALLS,
        SIGN_FORWARDED,
        SIGN_EXTENDED,      // calls also ring on another phone
        SIGN_GOOD_QUALITY,  // the call has wideband audio
        SIGN_POOR_QUALITY,  // the call suffers from packet loss or delay
        SIGN_UNNAMED,       // the phone is registered without a user
        SIGNS               // the number of signs
    };
    void setSign(Sign sign, int value);  // 0 hides it. For SIGN_MISSED_CALLS, the value is their number
    void updateRingerSign();             // calls ringerMayBeOff again. Do not call it under the display lock

    enum AudioPath { HEADSET, HANDSET, SPEAKER };
    // Shows a volume in place of everything else until hideVolume(). `level` is 0 to DisplayLayout::volumeLevels.
    void showVolume(AudioPath path, int level);
    void hideVolume();

protected:
    void layoutFields() override;
    int getFillColor() const override;
    int getTextColor() const override;

private:
    // Draw a part of the line, and remove its area from `room`.
    void drawCallState(CRect& room);
    void drawSigns(CRect& room);
    void drawTexts(CRect room);
    void drawRemoteLine(const CRect& room);
    void drawVolume(CRect room);
    int drawText(std::u16string_view text, int alignment, const CRect& room);  // returns the width used
    // Returns the first text from `first` to `last` that is not empty, or `last`.
    const std::u16string& shownText(Text first, Text last) const;

    std::array<std::u16string, TEXTS> m_texts;
    std::array<int, SIGNS> m_signs{};
    int m_callState = 0;  // see setCallIndicator
    bool m_ringerOff = false;
    bool m_remoteLineShown = false;
    bool m_reversed = false;
    bool m_testState = false;
    bool m_volumeShown = false;
    AudioPath m_volumePath = HANDSET;
    int m_volume = 0;
};
