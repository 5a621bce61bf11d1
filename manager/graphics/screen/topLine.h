// The status line at the top of the display: call state, extension, messages, small signs, date and time.
//
// There is never room for everything: signs come first, then the message, the timer, the extension and the date.
#pragma once

#include <atomic>

#include "manager/graphics/line/line.h"

class CTopLine : public CLine {
public:
    explicit CTopLine(const DisplayLayout& layout);

    // --- The call that is selected. Called by the phone application. ---
    void setIcon(int iconId, bool repaint);       // 27 active, 28 alerting, 29 held, 30 and 31 the same of a conference
    void setInfoText(const UNICODE_CHAR* text);   // null: none
    void setTimerText(const UNICODE_CHAR* text);  // call or hold timer, at most 7 units
    void setCallIndicator(int indicator, bool repaint);  // an icon id of a call state; 0: none

    void setDisplayMode(bool on, bool redraw);  // reversed, so that it stands out
    void setTestState(bool on);                 // empty, while the display is tested

    std::atomic<int> muteIndicator{0};
    std::atomic<int> ringerOffIndicator{0};  // -1: the ringer is off

    // --- Called by the task "tTopLine" ---
    // In each place of the line the first text shows that is not empty.
    enum Text {
        RESTORE_TEXT,  // message
        PROGRESS_TEXT,
        DISPLAY_TEXT,
        CALL_INFO,
        SHORT_TEXT,  // timer
        CALL_TIMER,
        AGENT,  // extension
        EXTENSION,
        DATE,  // date and time
        TEXTS
    };
    void setText(Text text, const UNICODE_CHAR* shown);
    enum Sign { SIGN_UNNAMED, SIGN_FORWARDED, SIGN_MISSED_CALLS, SIGN_QUALITY, SIGN_RECORDED, SIGN_CONTROLLED, SIGNS };
    enum Quality { ORDINARY = 0, GOOD = 1, POOR = 2 };
    void setSign(Sign sign, int value);  // 0: none; else the number of calls, or a Quality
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
    void drawTexts(CRect& room);
    int drawNumber(int number, const CRect& room);
    Text shownText(Text first, Text last) const;
    void drawVolume(CRect room);

    std::array<int, SIGNS> m_signs{};
    int m_callState = 0;
    bool m_reversed = false;
    bool m_testState = false;
    bool m_volumeShown = false;
    AudioPath m_volumePath = HANDSET;
    int m_volume = 0;
};
