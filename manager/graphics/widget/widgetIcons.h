// What CWidget::setIcon and the stateIcon of a line record take. These choose the picture behind a widget; they are not
// the icon ids of its fields.
#pragma once

enum WidgetIcon : int {
    WIDGET_ICON_PLAIN = 1,
    WIDGET_ICON_WHITE_HALF_ROW = 2,
    WIDGET_ICON_CLEAR_ROW = 4,  // the panel's picture shows

    // The call of a row
    WIDGET_ICON_ROW_IDLE = 8,
    WIDGET_ICON_ROW_ACTIVE = 9,
    WIDGET_ICON_ROW_ALERTING = 10,
    WIDGET_ICON_ROW_HELD = 11,
    WIDGET_ICON_ROW_CONFERENCE = 12,
    WIDGET_ICON_ROW_CONFERENCE_HELD = 14,

    // The selected call, on the top line
    WIDGET_ICON_TOP_ACTIVE = 27,
    WIDGET_ICON_TOP_ALERTING = 28,
    WIDGET_ICON_TOP_HELD = 29,
    WIDGET_ICON_TOP_CONFERENCE = 30,
    WIDGET_ICON_TOP_CONFERENCE_HELD = 31,

    WIDGET_ICON_SEARCH = 35,
    LAST_WIDGET_ICON = 63,
};
