// What all pictures share: their colours, and how the name of a picture chooses its form.
#pragma once

#include <QColor>
#include <QImage>
#include <string_view>

#include "tools/pictures/pictureTable.h"

inline const QColor BLACK(0, 0, 0);
inline const QColor WHITE(0xFF, 0xFF, 0xFF);
inline const QColor DARK(0x2B, 0x36, 0x40);
inline const QColor SELECTED(0x94, 0xCD, 0xFC);  // the ground of a selected row on all colour displays

// A colour by the name that it has in the table, such as "green". Throws std::runtime_error for an unknown name.
QColor colourNamed(std::string_view name);

struct Form {
    bool blackAndWhite;  // without any grey, for displays that have none
    bool grey;           // without colours
    bool selected;       // for a selected line, or for something that is on
    bool onlyForm;       // must be readable on any ground, since there is no second form for a dark one
    QSize iconSize;      // of an icon whose row names no size
};

// `name`: one of the row's names. `large`: the form for the 480 x 272 displays.
Form formOf(std::string_view name, const PictureRow& row, bool large);

QImage blankImage(QSize size, const QColor& ground = Qt::transparent);
