// Draws one picture of the table.
#pragma once

#include <QImage>

#include "tools/pictures/pictureTable.h"

// The name says which form it is: its folder the display, its ending the state. large: the form that the 480 x 272
// displays use under this name; a null image when they share the ordinary one.
QImage drawPicture(const PictureRow& row, const std::string& name, bool large);
