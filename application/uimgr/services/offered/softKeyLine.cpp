#include "application/uimgr/services/offered/softKeyLine.h"

#include <algorithm>

#include "application/uimgr/services/language/multiLingual.h"
#include "core/product/modelType.h"
#include "manager/data/setting.h"

namespace {

// Positions and widths, in characters.
struct Layout {
    int width;
    int centre;
    int rightEnd;  // the position after the right label
};

Layout layoutOfLine() {
    constexpr Layout LARGE_TEXT{35, 16, 34}, OTHER_ALPHABETS{40, 19, 38}, ORDINARY{40, 19, 40}, WIDE{49, 23, 49};
    const CMultiLingual& languages = *CMultiLingual::getInstance();
    const bool hasLargeText = eModelType == MODELTYPE5308 || eModelType == MODELTYPE5311;
    if (hasLargeText && setting<eDATA_OPTTEXTSIZE>() == 0 && languages.isCurrentLanguageDefault())
        return LARGE_TEXT;
    if (setting<eDATA_NVLANGINPUTMETHOD>() != 0)
        return OTHER_ALPHABETS;
    return eModelType == MODELTYPE5311 && languages.languageFileName().empty() ? WIDE : ORDINARY;
}

// Truncates the label to the line, since labels from a language file may be longer.
void putLabel(std::u16string& line, int position, const std::u16string& label) {
    const size_t start = std::max(position, 0);
    label.copy(line.data() + start, line.size() - start);
}

}  // namespace

std::u16string ComposeVPNSoftKeyLine(int leftId, int centreId, int rightId) {
    const CMultiLingual& languages = *CMultiLingual::getInstance();
    const std::u16string centre = languages.getText(centreId), right = languages.getText(rightId);
    const int centreLength = static_cast<int>(centre.size());
    const Layout layout = layoutOfLine();
    std::u16string line(layout.width, u' ');
    putLabel(line, 0, languages.getText(leftId));
    putLabel(line, layout.centre - (centreLength / 2 - centreLength % 2), centre);
    putLabel(line, layout.rightEnd - static_cast<int>(right.size()), right);
    return line;
}
