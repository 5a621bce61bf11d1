// The table of pictures: what each one shows, how large it is, and the names under which the phone asks for it.
#pragma once

#include <QSize>
#include <string>
#include <vector>

struct PictureRow {
    int line = 0;
    std::string kind;                // what draws it: "icon", "row" ...
    std::vector<std::string> words;  // what it shows
    QSize size;                      // empty: that of the names' folder
    QSize largeSize;                 // on the 480 x 272 displays, when they have a form of their own
    std::vector<std::string> names;
    std::vector<std::string> pixels;  // 'X' for each drawn one of the black-and-white form, when it is drawn by hand
};

// Throws std::runtime_error with the line at fault.
std::vector<PictureRow> readPictureTable(const std::string& path);
