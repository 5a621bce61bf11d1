// What all pictures share: their colours, and what the name of one tells about the form it has.
#pragma once

#include <QColor>
#include <QImage>
#include <string_view>

#include "tools/pictures/pictureTable.h"

inline const QColor BLACK(0, 0, 0);
inline const QColor WHITE(0xFF, 0xFF, 0xFF);
inline const QColor DARK(0x2B, 0x36, 0x40);
inline const QColor SELECTED(0x94, 0xCD, 0xFC);  // the ground of a selected row on all colour displays

// A colour of the table: "dark", "green" ... Throws std::runtime_error for an unknown one.
QColor colourNamed(std::string_view name);

struct Form {
    bool blackAndWhite;  // without shades, for displays that have none
    bool grey;
    bool selected;
    bool onlyForm;  // for all grounds, light and dark
    QSize iconSize;
};

// large: the form that the 480 x 272 displays use under this name.
Form formOf(std::string_view name, const PictureRow& row, bool large);

QImage blankImage(QSize size, const QColor& ground = Qt::transparent);
