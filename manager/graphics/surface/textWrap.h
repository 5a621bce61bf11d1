// Breaks a text of any length into lines that fit into a width.
#pragma once

#include <string>
#include <string_view>
#include <vector>

struct WrappedLine {
    std::u16string text;       // without spaces at either end
    bool rightToLeft = false;  // the paragraph runs right to left, even if this line alone would not
};

// Breaks at newlines and between words, and within a word only if it is too long for a line. The width is in pixels,
// and the font is that of the calling task. An empty text has no lines. Call it under the display lock.
std::vector<WrappedLine> wrapText(std::u16string_view text, int width);
