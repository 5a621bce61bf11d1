// A text of any length as lines that fit into a width, in the caller's font.
#pragma once

#include <string>
#include <string_view>
#include <vector>

struct WrappedLine {
    std::u16string text;
    bool rightToLeft = false;  // as its paragraph runs
};

// Breaks at line ends and where the script allows it, else anywhere. Under the display lock.
std::vector<WrappedLine> wrapText(std::u16string_view text, int width);
