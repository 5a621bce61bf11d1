/*
 * Parses the table line by line into rows. A row has the form "kind words : names": readRow splits
 * it at the colon, readWord separates sizes from other words, and expand turns each pattern with
 * braces into all its names. Lines that begin with a bar belong to the row above and add
 * hand-drawn pixels to it.
 */
#include "tools/pictures/pictureTable.h"

#include <cstdio>
#include <fstream>
#include <sstream>
#include <stdexcept>

namespace {

// `list` is the text between the braces, such as "a,b" or "0..16".
std::vector<std::string> alternatives(const std::string& list) {
    std::vector<std::string> result;
    int first = 0;
    int last = 0;
    // A range includes both ends, so "0..16" gives 17 texts. If the first number is greater than
    // the last, there are none.
    if (std::sscanf(list.c_str(), "%d..%d", &first, &last) == 2) {
        for (int number = first; number <= last; ++number)
            result.push_back(std::to_string(number));
        return result;
    }
    size_t start = 0;
    for (size_t comma; (comma = list.find(',', start)) != std::string::npos; start = comma + 1)
        result.push_back(list.substr(start, comma - start));
    // The text after the last comma always counts, even if it is empty. "{,_selected}" therefore
    // gives a name without and one with the ending.
    result.push_back(list.substr(start));
    return result;
}

void expand(const std::string& pattern, std::vector<std::string>& names) {
    size_t open = pattern.find('{');
    if (open == std::string::npos) {
        names.push_back(pattern);
        return;
    }
    size_t close = pattern.find('}', open);
    if (close == std::string::npos)
        throw std::runtime_error("a brace is not closed");
    // Replaces the first pair of braces and leaves the later ones to the recursive call.
    // "a{1,2}{x,y}" gives a1x, a1y, a2x and a2y, in this order.
    for (const std::string& text : alternatives(pattern.substr(open + 1, close - open - 1)))
        expand(pattern.substr(0, open) + text + pattern.substr(close + 1), names);
}

// The first word such as "120x30" sets the normal size and the second the large size, wherever
// they stand among the words.
void readWord(const std::string& word, PictureRow& row) {
    int width = 0;
    int height = 0;
    if (std::sscanf(word.c_str(), "%dx%d", &width, &height) != 2)
        row.words.push_back(word);
    else
        (row.size.isEmpty() ? row.size : row.largeSize) = {width, height};
}

PictureRow readRow(const std::string& text) {
    size_t colon = text.find(" : ");
    if (colon == std::string::npos)
        throw std::runtime_error("no names");
    PictureRow row;
    std::istringstream look(text.substr(0, colon));
    look >> row.kind;
    for (std::string word; look >> word;)
        readWord(word, row);
    std::istringstream names(text.substr(colon + 3));
    for (std::string pattern; names >> pattern;)
        expand(pattern, row.names);
    return row;
}

}  // namespace

std::vector<PictureRow> readPictureTable(const std::string& path) {
    std::ifstream file(path);
    if (!file)
        throw std::runtime_error("cannot read " + path);
    std::vector<PictureRow> rows;
    int number = 0;
    for (std::string text; std::getline(file, text);) {
        // Counts skipped lines too, so that error messages match the file.
        ++number;
        if (text.empty() || text.front() == '#')
            continue;
        if (text.front() == '|' && !rows.empty()) {
            rows.back().pixels.push_back(text.substr(1));
            continue;
        }
        try {
            rows.push_back(readRow(text));
            rows.back().line = number;
        } catch (const std::runtime_error& error) {
            throw std::runtime_error(path + ":" + std::to_string(number) + ": " + error.what());
        }
    }
    return rows;
}
