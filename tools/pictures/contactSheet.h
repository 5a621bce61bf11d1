// All pictures on one sheet at their real size, to be looked at.
#pragma once

#include <QImage>
#include <string>
#include <vector>

struct SheetPicture {
    std::string name;
    QImage image;
};

// On light and on dark ground side by side, with their names; scale magnifies the pictures.
QImage contactSheet(const std::vector<SheetPicture>& pictures, int scale);
