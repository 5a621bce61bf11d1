// Paints the parts of the phone in its window on a desk. The layout says where they stand, and which lamps are lit.
#pragma once

#include "manager/graphics/desk/deskLayout.h"

class QPainter;

void paintBody(QPainter& painter, const DeskLayout& layout, const QString& model);  // first: it covers all other parts
void paintHandset(QPainter& painter, const QRect& cradle, bool lifted);
void paintKey(QPainter& painter, const DeskKey& key, bool held);  // held: somebody presses it now
void paintLamp(QPainter& painter, const DeskLamp& lamp);
void paintModuleBody(QPainter& painter, const QRect& place);
void paintModuleKey(QPainter& painter, const QRect& place, const QString& label, bool held);
void paintPcKeys(QPainter& painter, const DeskLayout& layout);  // tags with the names of the PC's keys

// The areas to paint again when a lamp changes, or when the handset is lifted or hung up.
QRect glowOf(const DeskLamp& lamp);
QRect reachOfHandset(const DeskLayout& layout);
