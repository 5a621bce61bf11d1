// Numbers for CWidget::setIcon and StatusLineRecord::stateIcon. On a medium display they select the background picture
// of a list line. The icons in the fields of a line have other numbers (iconIds.h).
#pragma once

enum WidgetIcon : int {
    WIDGET_ICON_PLAIN = 1,           // an ordinary line
    WIDGET_ICON_WHITE_HALF_ROW = 2,  // a half-width line with a plain colour instead of a picture
    WIDGET_ICON_CLEAR_ROW = 4,       // no background: the picture of the panel shows through

    // A list line that shows a call: the state of that call
    WIDGET_ICON_ROW_IDLE = 8,
    WIDGET_ICON_ROW_ACTIVE = 9,
    WIDGET_ICON_ROW_ALERTING = 10,
    WIDGET_ICON_ROW_HELD = 11,
    WIDGET_ICON_ROW_CONFERENCE = 12,
    WIDGET_ICON_ROW_CONFERENCE_HELD = 14,

    // The state of the selected call, which the top line of every display shows as an icon
    WIDGET_ICON_TOP_ACTIVE = 27,
    WIDGET_ICON_TOP_ALERTING = 28,
    WIDGET_ICON_TOP_HELD = 29,
    WIDGET_ICON_TOP_CONFERENCE = 30,
    WIDGET_ICON_TOP_CONFERENCE_HELD = 31,

    WIDGET_ICON_SEARCH = 35,  // for the line of the contact search; draws nothing
    LAST_WIDGET_ICON = 63,    // the highest number that setIcon accepts
};
