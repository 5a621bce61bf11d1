/*
 * Draws the logo from strokes instead of a font. wordmark() defines the lines in units of its own,
 * and drawWordmark scales and centres them in the box, strokes them, and adds the dot.
 */
#include "tools/pictures/wordmark.h"

#include <QPainterPath>
#include <algorithm>

// Returns the strokes of the letters, which are three units high.
static QPainterPath wordmark() {
    QPainterPath path;
    path.moveTo(0, 0);
    path.lineTo(1.15, 3);
    path.lineTo(2.3, 0);
    for (double y : {0.0, 1.5, 3.0}) {
        path.moveTo(3.4, y);
        path.lineTo(y == 1.5 ? 4.9 : 5.2, y);
    }
    path.moveTo(6.4, 0);
    path.lineTo(6.4, 3);
    path.lineTo(8, 3);
    path.addEllipse(QPointF(10.3, 1.5), 1.5, 1.5);
    path.moveTo(13.1, 3);
    path.lineTo(13.1, 0);
    path.lineTo(14.3, 0);
    // Continues clockwise from the top of the circle over its right side to the bottom, which
    // forms the bowl of the last letter.
    path.arcTo(QRectF(13.4, 0, 1.7, 1.7), 90, -180);
    path.lineTo(13.1, 1.7);
    path.moveTo(14.2, 1.7);
    path.lineTo(15.2, 3);
    return path;
}

void drawWordmark(QPainter& painter, const QRectF& box, const QColor& colour, const QColor& accent) {
    const QPainterPath letters = wordmark();
    const QRectF drawn = letters.boundingRect();
    // The pen is 0.5 units wide and extends 0.25 beyond the path on each side. The addition of 0.6
    // keeps it inside the box.
    const double scale = std::min(box.width() / (drawn.width() + 0.6), box.height() / (drawn.height() + 0.6));
    // The caller gets its painter back with its own transform, pen and brush.
    painter.save();
    painter.setRenderHint(QPainter::Antialiasing);
    painter.translate(box.center());
    painter.scale(scale, scale);
    painter.translate(-drawn.center());
    painter.strokePath(letters, QPen(colour, 0.5, Qt::SolidLine, Qt::RoundCap, Qt::RoundJoin));
    painter.setPen(Qt::NoPen);
    painter.setBrush(accent);
    // The centre must match that of the ellipse in wordmark().
    painter.drawEllipse(QPointF(10.3, 1.5), 0.45, 0.45);
    painter.restore();
}
