// Draws icons. An icon is one symbol in one colour.
#pragma once

#include <QImage>
#include <QPainterPath>

#include "tools/pictures/look.h"

// `row` names the symbol and its colour. `form` tells whether to draw it in black and white, and for a selected line.
QImage drawIcon(const PictureRow& row, const Form& form, QSize size);

// The outline of a symbol (symbols.h) in the middle of a box. Most symbols are as large as the box allows; those that
// are small on their grid stay smaller. Throws std::runtime_error when there is no such symbol.
QPainterPath fittedSymbol(const std::string& name, const QRectF& box);
