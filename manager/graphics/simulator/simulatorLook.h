// Paints the parts of the phone in its window on a PC. Their positions and the state of the lamps are in the layout.
#pragma once

#include "manager/graphics/simulator/simulatorLayout.h"

class QPainter;

// Paint the body first, since it covers all other parts.
void paintBody(QPainter& painter, const SimulatorLayout& layout, const QString& model);
void paintHandset(QPainter& painter, const QRect& cradle, bool lifted);
void paintKey(QPainter& painter, const SimulatorKey& key, bool pressed);
void paintLamp(QPainter& painter, const SimulatorLamp& lamp);
void paintModuleBody(QPainter& painter, const QRect& rect);
void paintModuleKey(QPainter& painter, const QRect& rect, const QString& label, bool pressed);
void paintPcKeys(QPainter& painter, const SimulatorLayout& layout);  // tags with the names of the PC keys

// The areas to paint again when a lamp changes, or when the handset is lifted or hung up.
QRect glowOf(const SimulatorLamp& lamp);
QRect handsetArea(const SimulatorLayout& layout);
