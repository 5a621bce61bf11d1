// Icons: one symbol in one colour.
#pragma once

#include <QImage>
#include <QPainterPath>

#include "tools/pictures/look.h"

QImage drawIcon(const PictureRow& row, const Form& form, QSize size);

// The symbol in the middle of the box, as large as it allows; symbols keep their proportion to one another.
QPainterPath fittedSymbol(const std::string& name, const QRectF& box);
