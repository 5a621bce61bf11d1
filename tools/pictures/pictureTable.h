// Reads manager/resources/pictures.table, which defines the content, size and names of each picture.
#pragma once

#include <QSize>
#include <string>
#include <vector>

struct PictureRow {
    int line = 0;                    // the line number in the file, for error messages
    std::string kind;                // the first word of the row, such as "icon"
    std::vector<std::string> words;  // the words after it, which describe the content
    QSize size;                      // if empty, the folder in the name determines the size
    // Of the variant for the 480 x 272 displays. If it is empty, only names in icons/53xx have one, in a default size.
    QSize largeSize;
    std::vector<std::string> names;
    std::vector<std::string> pixels;  // the black-and-white variant if it is drawn by hand, with 'X' for black
};

// Throws std::runtime_error if the file cannot be read, or with the number of an invalid line.
std::vector<PictureRow> readPictureTable(const std::string& path);
