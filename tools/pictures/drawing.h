// Draws one picture of the table (pictureTable.h).
#pragma once

#include <QImage>

#include "tools/pictures/pictureTable.h"

// `name` is one of the names in the row. Its folder tells for which displays the picture is, and its ending whether it
// is for a selected line. `large`: draws the form for the 480 x 272 displays. A null image: there is no such form.
// Throws a std::exception when nothing draws what the row says.
QImage drawPicture(const PictureRow& row, const std::string& name, bool large);
