#include "application/53xx/phone/labels/shownLabels.h"

#include "application/53xx/phone/callModel.h"
#include "application/53xx/phone/labels/labelFiles.h"
#include "application/53xx/phone/screen/phoneViews.h"
#include "manager/data/setting.h"
#include "manager/graphics/display/displayState.h"

namespace {

constexpr std::u16string_view LETTERS = u"abcdefghijklmnopqrstuvwxyzABCDEFGHIJKLMNOPQRSTUVWXYZ";

// The letter is at the end of the row that is next to the line key.
std::u16string withLetter(const std::u16string& label, char16_t letter, bool inRightColumn) {
    const std::u16string text = label.substr(0, MAX_LABEL_LENGTH - 2);
    return inRightColumn ? text + u':' + letter : std::u16string{letter, u':'} + text;
}

}  // namespace

void updateLabels() {
    CallModel& model = callModel();
    const int mode = isZpxMode ? 0 : setting<eDATA_CADISPMODE>();  // screens of a small-office server have no letters
    const bool twoColumns = usesTwoColumns(), listsAll = setting<eDATA_PHNSCRALL>() == 1;
    const size_t rows = model.agent.loggedIn ? 3 : 4;
    model.callersOnTopLine = mode != 0;
    size_t lettered = 0;
    for (CCaFb& button : model.buttons.all().first(MAX_CAFB)) {
        const ButtonConfig& config = button.config;
        button.label = config.userLabel.empty() || !button.isAssigned() ? config.serverLabel : config.userLabel;
        const bool hasLetter =
            button.isAssigned() && (config.flags & (LABEL_OF_APPEARANCE | LABEL_OF_BRIDGED_APPEARANCE));
        if (mode != 1 || !hasLetter || lettered == LETTERS.size())
            continue;
        const size_t row = listsAll ? button.index : lettered;
        button.label = withLetter(button.label, LETTERS[lettered++], twoColumns && row / rows % 2 == 1);
    }
}
