// Draws many pictures on one sheet, for review.
#pragma once

#include <QImage>
#include <string>
#include <vector>

struct SheetPicture {
    std::string name;
    QImage image;
};

// Shows each picture with its name on a white, light blue and dark red background, wide pictures only on white. `scale`
// magnifies the pictures.
QImage contactSheet(const std::vector<SheetPicture>& pictures, int scale);
