/*
 * Draws the parts of the window at the places given by a SimulatorLayout, with one set of colours
 * for all. The functions keep no state, but leave their pen, brush and font in the painter, so
 * each sets what it needs. paintBody() covers the whole background and has to come first; lamps
 * follow the keys they lie on, and the tags with the names of PC keys go on top. glowOf() and
 * handsetArea() give the areas that drawing a lamp or the handset can touch.
 */
#include "manager/graphics/simulator/simulatorLook.h"

#include <QPainter>
#include <QPainterPath>

namespace {

// A vertical colour gradient.
struct Shading {
    QRgb top, bottom;
};
constexpr Shading BODY{0x30343B, 0x1D2025};
constexpr Shading HOLLOW{0x121417, 0x191B1F};
constexpr Shading KEY{0x4A5059, 0x383D45};
constexpr Shading DIAL_KEY{0xF2F4F6, 0xCDD2D8};
constexpr Shading PRESSED_KEY{0x2F6FC4, 0x3C82DD};
constexpr Shading HANDSET{0x555C66, 0x30343B};
constexpr Shading LIFTED_HANDSET{0x7B8491, 0x4A505A};
constexpr Shading TAG{0xFFE28A, 0xFFD24D};
constexpr QRgb EDGE = 0x0C0D0F, LIGHT_INK = 0xE8EBEF, DARK_INK = 0x1B1E23, FAINT_INK = 0x8B939E;
// The only one of these colours with an alpha byte, so it needs QColor::fromRgba(); the QColor
// constructor would ignore the alpha.
constexpr QRgb SHADOW = 0x90000000;
constexpr QRgb RED = 0xFF3B30, GREEN = 0x32E561;
constexpr int GLOW = 4;

QFont fontOf(int pixels) {
    QFont font;
    // A size in pixels keeps texts in proportion to the layout, whatever the resolution of the
    // screen.
    font.setPixelSize(pixels);
    return font;
}

void write(QPainter& painter, const QRect& area, int alignment, const QString& text, int size, QRgb colour) {
    painter.setFont(fontOf(size));
    painter.setPen(QColor(colour));
    painter.drawText(area, alignment, text);
}

// The gradient is tied to the coordinates of `area`, so a brush suits only the area it was made
// for.
QBrush brushOf(const QRectF& area, const Shading& shading) {
    QLinearGradient gradient(area.topLeft(), area.bottomLeft());
    gradient.setColorAt(0, QColor(shading.top));
    gradient.setColorAt(1, QColor(shading.bottom));
    return gradient;
}

void paintRounded(QPainter& painter, const QRectF& area, double radius, const Shading& shading) {
    painter.setPen(QColor(EDGE));
    painter.setBrush(brushOf(area, shading));
    // Half a pixel inwards puts the middle of the one pixel wide outline on the middle of the
    // pixels. It stays sharp and inside `area`.
    painter.drawRoundedRect(area.adjusted(0.5, 0.5, -0.5, -0.5), radius, radius);
}

void paintTag(QPainter& painter, const QRect& key, const QString& name) {
    constexpr int TEXT = 10, HEIGHT = 14, SIDES = 6;
    QRect tag(0, 0, QFontMetrics(fontOf(TEXT)).horizontalAdvance(name) + SIDES, HEIGHT);
    // The tag sticks out about 4 pixels to the right of the key and 5 above it. Its width follows
    // the text, and a longer name grows to the left.
    tag.moveCenter(key.topRight() + QPoint(4 - tag.width() / 2, 2));
    paintRounded(painter, tag, 3, TAG);
    write(painter, tag, Qt::AlignCenter, name, TEXT, DARK_INK);
}

// The outline of the handset: two cups and the grip between them.
QPainterPath handsetShape(const QRectF& area) {
    // For a handset 96 pixels wide, each cup is about 110 high and `waist` about 14.
    const double cup = area.width() * 1.15, waist = area.width() * 0.15;
    QPainterPath shape;
    shape.setFillRule(Qt::WindingFill);
    shape.addRoundedRect(QRectF(area.left(), area.top(), area.width(), cup), 34, 34);
    shape.addRoundedRect(QRectF(area.left(), area.bottom() - cup, area.width(), cup), 34, 34);
    QPainterPath grip(QPointF(area.left(), area.top() + cup / 2));
    // Both control points lie 1.4 * 14.4 = 20 pixels inwards. The curve reaches three quarters of
    // that, so the grip is about 15 pixels narrower on each side at its middle.
    grip.cubicTo(area.left() + 1.4 * waist, area.top() + 2 * cup, area.left() + 1.4 * waist, area.bottom() - 2 * cup,
                 area.left(), area.bottom() - cup / 2);
    grip.lineTo(area.right(), area.bottom() - cup / 2);
    grip.cubicTo(area.right() - 1.4 * waist, area.bottom() - 2 * cup, area.right() - 1.4 * waist, area.top() + 2 * cup,
                 area.right(), area.top() + cup / 2);
    // Uniting the parts leaves a single outline; otherwise the edges of the cups would show as
    // lines across the grip.
    return shape.simplified().united(grip);
}

// The position of the lifted handset: a little higher, and tilted.
QTransform liftedPose(const QRectF& handset) {
    constexpr double RAISED = 16, DEGREES = -3;
    const QPointF middle = handset.center();
    // The last step applies first: the middle moves to the origin, the handset is turned there,
    // and then moves back, 16 pixels higher. Without the first step it would swing around the
    // corner of the window.
    return QTransform().translate(middle.x(), middle.y() - RAISED).rotate(DEGREES).translate(-middle.x(), -middle.y());
}

// Draws the coiled cord from the handset to the bottom of the window.
void paintCord(QPainter& painter, QPointF from, double towardsX) {
    constexpr double PITCH = 5, RADIUS = 8, BEND = 0.25;
    painter.setPen(QPen(QColor(HANDSET.top), 2));
    painter.setBrush(Qt::NoBrush);
    // Each coil lies 5 pixels lower and a quarter of the remaining way nearer to `towardsX`: a
    // distance of 8 shrinks to 6, then 4.5. The loop ends because y grows by a fixed amount.
    for (QPointF coil = from; coil.y() < painter.window().bottom() + PITCH;) {
        painter.drawEllipse(coil, RADIUS, PITCH * 0.7);
        coil += {(towardsX - coil.x()) * BEND, PITCH};
    }
}

}  // namespace

void paintBody(QPainter& painter, const SimulatorLayout& layout, const QString& model) {
    constexpr int FRAME = 9;
    const QRect body({0, 0}, layout.size);
    painter.fillRect(body, brushOf(body, BODY));
    paintRounded(painter, layout.display.adjusted(-FRAME, -FRAME, FRAME, FRAME), FRAME, HOLLOW);
    // The radius is half the width, which makes the square pad a disc. It is the background of the
    // arrow keys, which paintKey() leaves out unless they are pressed.
    paintRounded(painter, layout.navigationPad, layout.navigationPad.width() / 2.0, KEY);
    const QRect top(layout.hint.left(), 0, layout.hint.width(), layout.display.top() - FRAME);
    write(painter, top, Qt::AlignLeft | Qt::AlignVCenter, model, 15, FAINT_INK);
    write(painter, layout.hint, Qt::AlignRight | Qt::AlignVCenter, "Press ? to see the keys of your keyboard", 11,
          FAINT_INK);
}

// Paints from back to front: cradle, cord, shadow, handset. The handset thus hides the upper end
// of the cord.
void paintHandset(QPainter& painter, const QRect& cradle, bool lifted) {
    constexpr int RIM = 10;
    const QRectF handset = cradle.adjusted(RIM, RIM, -RIM, -RIM);
    paintRounded(painter, cradle, 42, HOLLOW);
    const QTransform pose = lifted ? liftedPose(handset) : QTransform();
    paintCord(painter, pose.map(QPointF(handset.center().x(), handset.bottom() - 2)), cradle.center().x());

    const QPainterPath shape = pose.map(handsetShape(handset));
    // The shadow of a lifted handset falls further away, which makes it seem to float above the
    // cradle.
    painter.fillPath(shape.translated(lifted ? QPointF(-8, 14) : QPointF(0, 3)), QColor::fromRgba(SHADOW));
    painter.setPen(QColor(EDGE));
    painter.setBrush(brushOf(handset, lifted ? LIFTED_HANDSET : HANDSET));
    painter.drawPath(shape);
    // The text is centred in the box around the tilted handset and stays upright itself.
    write(painter, pose.mapRect(handset).toRect(), Qt::AlignCenter, lifted ? "Hang\nup" : "Lift", 14, LIGHT_INK);
}

void paintKey(QPainter& painter, const SimulatorKey& key, bool pressed) {
    const bool isLight = key.shape == SimulatorKey::DIAL || key.shape == SimulatorKey::ROUND;
    const bool isRound = key.shape == SimulatorKey::ARROW || key.shape == SimulatorKey::ROUND;
    if (pressed || key.shape != SimulatorKey::ARROW)  // the arrows are parts of one ring
        paintRounded(painter, key.rect, isRound ? key.rect.width() / 2.0 : 8,
                     pressed   ? PRESSED_KEY
                     : isLight ? DIAL_KEY
                               : KEY);

    const QRgb ink = isLight && !pressed ? DARK_INK : LIGHT_INK;
    // On rectangular keys the label moves up 2 pixels, as its area is 4 shorter, to make room for
    // the bar of a lamp.
    if (key.shape != SimulatorKey::DIAL)
        return write(painter, key.rect.adjusted(0, 0, 0, isRound ? 0 : -4), Qt::AlignCenter, key.label, 13, ink);
    // The digit is centred 6 pixels above the middle so that the letters fit below it. This also
    // holds for digits without letters, which keeps a row level.
    write(painter, key.rect.adjusted(0, 0, 0, -12), Qt::AlignCenter, key.label, 23, ink);
    write(painter, key.rect.adjusted(0, 0, 0, -4), Qt::AlignHCenter | Qt::AlignBottom, key.letters, 10, ink);
}

void paintLamp(QPainter& painter, const SimulatorLamp& lamp) {
    constexpr int DARKER = 420, GLOW_OPACITY = 22;
    const QColor colour(lamp.colour == Lamp::RED ? RED : GREEN);
    const double radius = lamp.rect.height() / 2.0;
    painter.setPen(Qt::NoPen);
    painter.setBrush(QColor(colour.red(), colour.green(), colour.blue(), GLOW_OPACITY));
    // The faint shapes overlap, so the glow grows towards the lamp: one layer at the outer edge,
    // four next to it, together about 30 percent opaque. A lamp that is off starts at 0 and gets
    // none.
    for (int reach = lamp.lit ? GLOW : 0; reach > 0; reach--)
        painter.drawRoundedRect(lamp.rect.adjusted(-reach, -reach, reach, reach), radius + reach, radius + reach);
    painter.setBrush(lamp.lit ? colour : colour.darker(DARKER));
    painter.drawRoundedRect(lamp.rect, radius, radius);
}

void paintModuleBody(QPainter& painter, const QRect& rect) {
    paintRounded(painter, rect, 12, BODY);
}

void paintModuleKey(QPainter& painter, const QRect& rect, const QString& label, bool pressed) {
    paintRounded(painter, rect, 5, pressed ? PRESSED_KEY : KEY);
    write(painter, rect, Qt::AlignCenter, label, 10, LIGHT_INK);
}

void paintPcKeys(QPainter& painter, const SimulatorLayout& layout) {
    for (const SimulatorKey& key : layout.keys)
        if (!key.pcKeyName.isEmpty())
            paintTag(painter, key.rect, key.pcKeyName);
    // The handset is no SimulatorKey, so its tag is placed by hand, below the text in its middle.
    paintTag(painter, layout.handset.adjusted(0, layout.handset.height() / 2 + 24, -42, 0), "Space");
}

// Larger than the lamp itself: repainting only `lamp.rect` when it goes off would leave the glow
// behind.
QRect glowOf(const SimulatorLamp& lamp) {
    return lamp.rect.adjusted(-GLOW, -GLOW, GLOW, GLOW);
}

// Everything left of the keys in full height, since the lifted handset leaves its cradle and the
// cord runs to the bottom of the window.
QRect handsetArea(const SimulatorLayout& layout) {
    return {0, 0, layout.hint.left(), layout.size.height()};
}
