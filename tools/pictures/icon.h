// Draws icons. An icon is one symbol in one colour.
#pragma once

#include <QImage>
#include <QPainterPath>

#include "tools/pictures/look.h"

// `row` names the symbol and its colour. `form` tells whether to draw it in black and white, and for a selected line.
QImage drawIcon(const PictureRow& row, const Form& form, QSize size);

// The outline of a symbol (symbols.h) in the middle of a box, as large as the box allows. Small symbols stay smaller
// than others.
QPainterPath fittedSymbol(const std::string& name, const QRectF& box);
