// The status line at the top of the display: extension, display text, date and time, and small icons.
#pragma once

#include <atomic>

#include "manager/graphics/line/line.h"

class CTopLine : public CLine {
public:
    explicit CTopLine(const DisplayLayout& layout);

    // --- Called by other tasks ---
    void setIcon(int iconId, bool repaint);
    void setInfoText(const UNICODE_CHAR* text);   // null: none
    void setTimerText(const UNICODE_CHAR* text);  // call or hold timer, at most 7 units
    void setCallIndicator(int indicator, bool repaint);
    void setDisplayMode(bool on, bool redraw);
    void setTestState(bool on);

    std::atomic<int> muteIndicator{0};
    std::atomic<int> ringerOffIndicator{0};  // -1: the ringer is off

    // --- Called by the task "tTopLine" ---
    enum Place { LEFT, CENTRE, RIGHT, PLACES };
    void setText(Place place, const UNICODE_CHAR* text);
    enum Sign { SIGN_MUTE, SIGN_RINGER_OFF, SIGN_MISSED_CALLS, SIGN_QUALITY, SIGN_CAPTURE, SIGN_VOLUME, SIGNS };
    void setSign(Sign sign, int iconId);  // -1: none

protected:
    void paintLine() override;
    int getFillColor() const override;
    int getTextColor() const override;
};
