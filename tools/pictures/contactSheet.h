// Draws many pictures on one sheet, so that a person can look at them.
#pragma once

#include <QImage>
#include <string>
#include <vector>

struct SheetPicture {
    std::string name;
    QImage image;
};

// Each picture stands side by side on white, light blue and dark red ground, a wide one on white alone. Its name stands
// below. `scale` magnifies the pictures.
QImage contactSheet(const std::vector<SheetPicture>& pictures, int scale);
