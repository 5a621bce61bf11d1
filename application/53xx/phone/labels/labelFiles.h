// The files that keep the labels and types of the buttons across restarts.
//
// The files have one record per button. The record of a label has 14 UTF-16 units for a button of the phone and 16 for
// one of a module, in little-endian order. The last unit is always 0. Do not change the format: after a software
// update, the phone still reads its existing files.
#pragma once

#include <array>
#include <optional>
#include <span>
#include <string>

#include "application/53xx/phone/buttons/caFb.h"

using ButtonConfigs = std::array<ButtonConfig, MAX_CAFB>;

struct LabelFile {
    // serverLabels: all labels, then a byte of LabelFlags for each. features: FeatureCodes.
    enum Content { serverLabels, userLabels, features };

    const char* name;
    Content content;
    int first;  // the index of the first button in the file
    int count;

    std::string encode(const ButtonConfigs& buttons) const;
    void decode(std::string_view bytes, ButtonConfigs& buttons) const;  // a truncated file is padded with zeros

    // Returns false, and leaves `buttons` unchanged, if the file is missing, empty or unreadable.
    bool load(ButtonConfigs& buttons) const;
    bool save(const std::string& bytes) const;  // returns false if the file cannot be written
    void remove() const;
};

inline constexpr int MODULE_BUTTONS = MAX_CAFB - PHONE_BUTTONS;
inline constexpr LabelFile PHONE_LABELS{"FBACP.TXT", LabelFile::serverLabels, 0, PHONE_BUTTONS};
inline constexpr LabelFile MODULE_LABELS{"EUACP_NEW.TXT", LabelFile::serverLabels, PHONE_BUTTONS, MODULE_BUTTONS};
inline constexpr LabelFile PHONE_USER_LABELS{"FBUSR.TXT", LabelFile::userLabels, 0, PHONE_BUTTONS};
inline constexpr LabelFile MODULE_USER_LABELS{"EUUSR.TXT", LabelFile::userLabels, PHONE_BUTTONS, MODULE_BUTTONS};
// The type of a button is its FeatureCode.
inline constexpr LabelFile BUTTON_TYPES{"FBTYPE.TXT", LabelFile::features, 0, MAX_CAFB};
// Contain the user's labels from a restored backup until UserLabels applies them.
inline constexpr LabelFile RESTORED_PHONE_LABELS{"FBBR.TXT", LabelFile::userLabels, 0, PHONE_BUTTONS};
inline constexpr LabelFile RESTORED_MODULE_LABELS{"EUBR.TXT", LabelFile::userLabels, PHONE_BUTTONS, MODULE_BUTTONS};

inline constexpr size_t MAX_LABEL_LENGTH = 15;  // in UTF-16 units; 13 for a button of the phone
// Truncates a label to the record of this button.
std::u16string truncatedForFile(const std::u16string& label, int index);
