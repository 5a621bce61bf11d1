// Draws the logo, the name of the phone's maker, as large as the box allows. The accent is the colour of a dot in it.
#pragma once

#include <QPainter>

void drawWordmark(QPainter& painter, const QRectF& box, const QColor& colour, const QColor& accent);
