// Draws a picture from its row in the table (pictureTable.h).
#pragma once

#include <QImage>

#include "tools/pictures/pictureTable.h"

// `name` is one of the names in the row. Its folder selects the displays, and its ending the variant for a selected
// line. `large` selects the variant for the 480 x 272 displays. Returns a null image if there is no such variant.
// Throws a std::exception if the row is invalid.
QImage drawPicture(const PictureRow& row, const std::string& name, bool large);
