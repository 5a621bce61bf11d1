// Draws the logo, the name of the phone's manufacturer, as large as the box allows. `accent` is the colour of its dot.
#pragma once

#include <QPainter>

void drawWordmark(QPainter& painter, const QRectF& box, const QColor& colour, const QColor& accent);
