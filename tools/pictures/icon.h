// Draws icons. An icon is a symbol in a single colour.
#pragma once

#include <QImage>
#include <QPainterPath>

#include "tools/pictures/look.h"

// `row` names the symbol and its colour.
QImage drawIcon(const PictureRow& row, const Variant& variant, QSize size);

// Returns the outline of a symbol (symbols.h), centred in a box. Most symbols fill the box; those that are small on
// their grid remain smaller. Throws std::runtime_error if there is no such symbol.
QPainterPath fittedSymbol(const std::string& name, const QRectF& box);
