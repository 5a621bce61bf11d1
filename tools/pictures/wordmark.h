// The name of the phone's maker as its logo.
#pragma once

#include <QPainter>

void drawWordmark(QPainter& painter, const QRectF& box, const QColor& colour, const QColor& accent);
