#include "application/53xx/phone/labels/userLabels.h"

#include <utility>

#include "application/53xx/phone/display/dcpCharacters.h"
#include "application/53xx/phone/labels/labelStore.h"
#include "application/53xx/phone/phoneDelegates.h"
#include "core/text/utf8Text.h"
#include "manager/ras/uplink/ccmsUplink.h"

UserLabels& userLabels() {
    static UserLabels labels;
    return labels;
}

bool UserLabels::set(int index, const std::u16string& label, bool isRestored) {
    const std::u16string stored = truncatedForFile(label, index);
    if (std::exchange(m_model.buttons[index].config.userLabel, stored) == stored)
        return false;
    labelStore().onLabelsChanged(isRestored ? LabelStore::Backup::silent : LabelStore::Backup::withStatus);
    return true;
}

void UserLabels::UploadButtonLabel(int number, std::u16string label) const {
    constexpr size_t OCTETS_IN_ONE_PIECE = 39, OCTETS_IN_PIECES = 13;
    if (!uploadAllowed)
        return;
    const bool inOnePiece = callServerDelegate->readsUtf8Labels();
    while (toUtf8(label).size() > (inOnePiece ? OCTETS_IN_ONE_PIECE : OCTETS_IN_PIECES))
        label.pop_back();
    if (inOnePiece)
        ccms_send_text_reply(number, toUtf8(label));
    else
        ccms_send_display_text(number, toUtf8(label));
}

std::optional<LabelEdit> UserLabels::labelEditOf(int index) const {
    if (!m_model.buttons.mayExist(index) || !m_model.buttons[index].isAssigned())
        return std::nullopt;
    const ButtonConfig& config = m_model.buttons[index].config;
    const bool hasUserLabel = !config.userLabel.empty();
    return LabelEdit{index, hasUserLabel ? config.userLabel : config.serverLabel, hasUserLabel, config.serverLabel,
                     config.flags};
}

bool UserLabels::SaveLabel(const LabelEdit& edit) {
    const auto current = labelEditOf(edit.index);
    if (!current || current->serverLabel != edit.serverLabel || current->flags != edit.flags)
        return false;
    set(edit.index, edit.label);
    UploadButtonLabel(edit.index + 1, edit.label);
    return true;
}

// The server also sends two other kinds of alternate labels, which are not displayed.
void UserLabels::ProgAltBtnLabel(int number, uint8_t flags, OctetView text) {
    const int index = number + (flags & LABEL_OF_MODULE ? PHONE_BUTTONS : 0);
    if ((flags & LABEL_BY_USER) && number >= 0 && m_model.buttons.mayExist(index) && !m_model.nativeMode)
        set(index, serverText(text, flags & LABEL_IN_UTF8));
}

void UserLabels::RestoreFBacp() {
    constexpr int EVERY_BUTTON = 0;
    for (int index = 0; index < MAX_CAFB; ++index)
        set(index, u"");
    UploadButtonLabel(EVERY_BUTTON, u"");
}

// The files are kept until their labels can be applied. Labels for buttons that this model does not have are kept for
// the next backup.
void UserLabels::RestoreUserLabels() {
    for (const LabelFile& file : {RESTORED_PHONE_LABELS, RESTORED_MODULE_LABELS}) {
        ButtonConfigs restored;
        if (!restoreAllowed || !file.load(restored))
            continue;
        for (const CCaFb& button : m_model.buttons.phoneAndModules().subspan(file.first, file.count)) {
            const std::u16string& label = restored[button.index].userLabel;
            if (!m_model.buttons.mayExist(button.index))
                set(button.index, label, true);
            else if (button.isAssigned() && (button.config.flags & LABEL_MAY_BE_CHANGED) &&
                     set(button.index, label, true))
                UploadButtonLabel(button.index + 1, label);
        }
        file.remove();
    }
}
