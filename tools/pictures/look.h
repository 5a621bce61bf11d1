// The colours of the pictures, and the rules by which a picture's name determines its variant.
#pragma once

#include <QColor>
#include <QImage>
#include <string_view>

#include "tools/pictures/pictureTable.h"

inline const QColor BLACK(0, 0, 0);
inline const QColor WHITE(0xFF, 0xFF, 0xFF);
inline const QColor DARK(0x2B, 0x36, 0x40);
inline const QColor SELECTED(0x94, 0xCD, 0xFC);  // the background of a selected row on all colour displays

// Returns a colour by its name in the table, such as "green". Throws std::runtime_error for an unknown name.
QColor colourNamed(std::string_view name);

struct Variant {
    bool blackAndWhite;  // without shades of grey, for monochrome displays
    bool grey;           // greyscale
    bool selected;       // for a selected line, or for the state "on"
    bool isOnlyVariant;  // must be readable on any background, since there is no second variant for a dark one
    QSize iconSize;      // the default size of icons
};

// `name` is one of the row's names. `large` selects the variant for the 480 x 272 displays.
Variant variantOf(std::string_view name, const PictureRow& row, bool large);

QImage blankImage(QSize size, const QColor& background = Qt::transparent);
