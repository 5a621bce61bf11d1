// Draws many pictures on one sheet, so that a person can look at them.
#pragma once

#include <QImage>
#include <string>
#include <vector>

struct SheetPicture {
    std::string name;
    QImage image;
};

// Shows each picture on white, light blue and dark red ground, a wide one only on white, with its name below. `scale`
// magnifies the pictures.
QImage contactSheet(const std::vector<SheetPicture>& pictures, int scale);
