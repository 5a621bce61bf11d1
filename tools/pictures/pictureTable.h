// Reads the table of pictures, manager/resources/pictures.table. It says what each picture shows, how large it is, and
// by which names the phone asks for it.
#pragma once

#include <QSize>
#include <string>
#include <vector>

struct PictureRow {
    int line = 0;                    // its number in the file, for error messages
    std::string kind;                // the first word of the row, for example "icon"
    std::vector<std::string> words;  // the words after it, which say what the picture shows
    QSize size;                      // empty: the usual size for the folder in the name
    // Of the larger form for the 480 x 272 displays. Empty: only names in icons/53xx have that form, in its usual size.
    QSize largeSize;
    std::vector<std::string> names;
    std::vector<std::string> pixels;  // the black-and-white form, if it is drawn by hand: 'X' marks the symbol
};

// Throws std::runtime_error, which names the faulty line, or the file if that cannot be read.
std::vector<PictureRow> readPictureTable(const std::string& path);
