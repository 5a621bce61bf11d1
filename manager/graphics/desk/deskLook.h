// How the parts of the phone look in its window on a desk.
#pragma once

#include "manager/graphics/desk/deskLayout.h"

class QPainter;

void paintBody(QPainter& painter, const DeskLayout& layout, const QString& model);
void paintHandset(QPainter& painter, const QRect& cradle, bool lifted);
void paintKey(QPainter& painter, const DeskKey& key, bool held);
void paintLamp(QPainter& painter, const DeskLamp& lamp);
void paintModuleBody(QPainter& painter, const QRect& place);
void paintModuleKey(QPainter& painter, const QRect& place, const QString& label, bool held);
void paintPcKeys(QPainter& painter, const DeskLayout& layout);  // a tag on each key

// All that changes with them.
QRect glowOf(const DeskLamp& lamp);
QRect reachOfHandset(const DeskLayout& layout);
