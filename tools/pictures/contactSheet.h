// Draws many pictures on one sheet, so that a person can look at them.
#pragma once

#include <QImage>
#include <string>
#include <vector>

struct SheetPicture {
    std::string name;
    QImage image;
};

// Each picture stands on light and on dark ground side by side, with its name below. `scale` magnifies the pictures.
QImage contactSheet(const std::vector<SheetPicture>& pictures, int scale);
