// The files in which labels and types of the buttons outlive a restart.
//
// New software reads the old files, so their layout is fixed: a record for each button. The record of a label has 14
// UTF-16 units for a button of the phone and 16 for one of a module, low octet first. The last unit is always 0.
#pragma once

#include <array>
#include <optional>
#include <span>
#include <string>

#include "application/53xx/phone/buttons/caFb.h"

using ButtonConfigs = std::array<ButtonConfig, MAX_CAFB>;

struct LabelFile {
    // serverLabels: behind all labels, the file has an octet of LabelFlags for each. features: it has FeatureCodes.
    enum Content { serverLabels, userLabels, features };

    const char* name;
    Content content;
    int first;  // index of the first button in the file
    int count;

    std::string encode(const ButtonConfigs& buttons) const;
    void decode(std::string_view bytes, ButtonConfigs& buttons) const;  // what is missing at the end counts as empty

    bool load(ButtonConfigs& buttons) const;    // false: the file is missing, empty or unreadable, and `buttons` stays
    bool save(const std::string& bytes) const;  // false: it cannot be written
    void remove() const;
};

inline constexpr int MODULE_BUTTONS = MAX_CAFB - PHONE_BUTTONS;
inline constexpr LabelFile PHONE_LABELS{"FBACP.TXT", LabelFile::serverLabels, 0, PHONE_BUTTONS};
inline constexpr LabelFile MODULE_LABELS{"EUACP_NEW.TXT", LabelFile::serverLabels, PHONE_BUTTONS, MODULE_BUTTONS};
inline constexpr LabelFile PHONE_USER_LABELS{"FBUSR.TXT", LabelFile::userLabels, 0, PHONE_BUTTONS};
inline constexpr LabelFile MODULE_USER_LABELS{"EUUSR.TXT", LabelFile::userLabels, PHONE_BUTTONS, MODULE_BUTTONS};
inline constexpr LabelFile BUTTON_TYPES{"FBTYPE.TXT", LabelFile::features, 0, MAX_CAFB};
// A restored backup leaves the user's labels in these two, until UserLabels takes them.
inline constexpr LabelFile RESTORED_PHONE_LABELS{"FBBR.TXT", LabelFile::userLabels, 0, PHONE_BUTTONS};
inline constexpr LabelFile RESTORED_MODULE_LABELS{"EUBR.TXT", LabelFile::userLabels, PHONE_BUTTONS, MODULE_BUTTONS};

inline constexpr size_t MAX_LABEL_LENGTH = 15;  // UTF-16 units, for a button of a module
// The beginning of a label that fits into the record of this button.
std::u16string storedPartOf(const std::u16string& label, int index);
