// Draws one picture of the table (pictureTable.h).
#pragma once

#include <QImage>

#include "tools/pictures/pictureTable.h"

// A row of the table describes several forms of a picture. The name chooses one: its folder says for which display it
// is, and its ending whether it is the selected form. With `large` the result is the form for the 480 x 272 displays;
// it is a null image when they use the ordinary one.
QImage drawPicture(const PictureRow& row, const std::string& name, bool large);
