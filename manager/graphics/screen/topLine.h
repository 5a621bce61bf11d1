// The status line at the top of the display: call state, extension, messages, date and time, and small signs.
//
// There is never room for everything: signs come first, then the message, the timer, the extension and the date.
#pragma once

#include <array>
#include <string>

#include "manager/graphics/line/line.h"
#include "platform/questions/question.h"

// Asked of the alerter: whether the alerting system in use lets the user switch the ringer off.
inline Question<bool()> ringerMayBeOff{"ringerMayBeOff", true};

class CTopLine : public CLine {
public:
    explicit CTopLine(const DisplayLayout& layout);

    // --- The call that is selected. Called by the phone application. ---
    void setIcon(int iconId, bool repaint);              // a WidgetIcon of the top line
    void setCallIndicator(int indicator, bool repaint);  // the icon id of a call state; 0: none
    void setInfoText(const UNICODE_CHAR* text);          // null: none
    void setTimerText(const UNICODE_CHAR* text);         // call or hold timer, at most 7 units

    void setDisplayMode(bool on, bool redraw);  // reversed, so that it stands out
    void setTestState(bool on);                 // empty, while the display is tested

    // --- Called by the audio tasks ---
    int getMuteIndicator() const;
    void setRingerOffIndicator(int indicator);  // -1: the ringer is off; 0: on. Not under the display lock.

    // --- Called by the task "tTopLine" ---
    // In each place of the line the first text shows that is not blank.
    enum Text {
        RESTORE_TEXT,  // message
        PROGRESS_TEXT,
        DISPLAY_TEXT,
        CALL_INFO,
        SHORT_TEXT,  // timer
        CALL_TIMER,
        EXTENSION,  // or the id of the agent
        DATE,       // time and date
        TEXTS
    };
    void setText(Text text, const UNICODE_CHAR* shown);
    // The line of the remote application, in place of all texts but the first two; null ends it.
    void showRemoteLine(const StatusLineRecord* record);

    // From the right end of the line inwards.
    enum Sign {
        SIGN_RECORDED,
        SIGN_CONTROLLED,
        SIGN_MUTED,
        SIGN_RINGER_OFF,
        SIGN_MISSED_CALLS,
        SIGN_FORWARDED,
        SIGN_EXTENDED,  // calls also ring on another phone
        SIGN_GOOD_QUALITY,
        SIGN_POOR_QUALITY,
        SIGN_UNNAMED,
        SIGNS
    };
    void setSign(Sign sign, int value);  // 0: off. The value of the missed calls is their number.
    void updateRingerSign();             // asks the alerter, so not under the display lock

    enum AudioPath { HEADSET, HANDSET, SPEAKER };
    void showVolume(AudioPath path, int level);  // over everything else, until hidden
    void hideVolume();

protected:
    void layoutFields() override;
    int getFillColor() const override;
    int getTextColor() const override;

private:
    // Each takes its share of the room.
    void drawCallState(CRect& room);
    void drawSigns(CRect& room);
    void drawTexts(CRect room);
    void drawRemoteLine(const CRect& room);
    void drawVolume(CRect room);
    int drawText(std::u16string_view text, int alignment, const CRect& room);  // answers the width used
    const std::u16string& shownText(Text first, Text last) const;

    std::array<std::u16string, TEXTS> m_texts;
    std::array<int, SIGNS> m_signs{};
    int m_callState = 0;
    bool m_ringerOff = false;
    bool m_remoteLineShown = false;
    bool m_reversed = false;
    bool m_testState = false;
    bool m_volumeShown = false;
    AudioPath m_volumePath = HANDSET;
    int m_volume = 0;
};
