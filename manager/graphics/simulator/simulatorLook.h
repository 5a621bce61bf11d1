// Paints the parts of the phone in its window on a PC. The layout says where they stand, and which lamps are lit.
#pragma once

#include "manager/graphics/simulator/simulatorLayout.h"

class QPainter;

void paintBody(QPainter& painter, const SimulatorLayout& layout,
               const QString& model);  // first: it covers all other parts
void paintHandset(QPainter& painter, const QRect& cradle, bool lifted);
void paintKey(QPainter& painter, const SimulatorKey& key, bool held);  // held: somebody presses it now
void paintLamp(QPainter& painter, const SimulatorLamp& lamp);
void paintModuleBody(QPainter& painter, const QRect& place);
void paintModuleKey(QPainter& painter, const QRect& place, const QString& label, bool held);
void paintPcKeys(QPainter& painter, const SimulatorLayout& layout);  // tags with the names of the PC's keys

// The areas to paint again when a lamp changes, or when the handset is lifted or hung up.
QRect glowOf(const SimulatorLamp& lamp);
QRect reachOfHandset(const SimulatorLayout& layout);
