// The files in which labels and types of the buttons outlive a restart. Backups carry them too, so their layout is
// fixed: records of UTF-16 units with the low octet first, 14 for a button of the phone and 16 for one of a module.
#pragma once

#include <array>
#include <optional>
#include <span>
#include <string>

#include "application/53xx/phone/buttons/caFb.h"

using ButtonSetUps = std::array<ButtonSetUp, MAX_CAFB>;

struct LabelFile {
    enum Content { administered, userLabels, features };  // the first with an octet of flags each, behind the labels

    const char* name;
    Content content;
    int first;
    int count;

    std::string encode(const ButtonSetUps& buttons) const;
    void decode(std::string_view bytes, ButtonSetUps& buttons) const;  // what is missing reads as empty

    bool load(ButtonSetUps& buttons) const;  // false: there is none
    bool save(const std::string& bytes) const;
    void remove() const;
};

inline constexpr int MODULE_BUTTONS = MAX_CAFB - PHONE_BUTTONS;
inline constexpr LabelFile PHONE_LABELS{"FBACP.TXT", LabelFile::administered, 0, PHONE_BUTTONS};
inline constexpr LabelFile MODULE_LABELS{"EUACP_NEW.TXT", LabelFile::administered, PHONE_BUTTONS, MODULE_BUTTONS};
inline constexpr LabelFile PHONE_USER_LABELS{"FBUSR.TXT", LabelFile::userLabels, 0, PHONE_BUTTONS};
inline constexpr LabelFile MODULE_USER_LABELS{"EUUSR.TXT", LabelFile::userLabels, PHONE_BUTTONS, MODULE_BUTTONS};
inline constexpr LabelFile BUTTON_TYPES{"FBTYPE.TXT", LabelFile::features, 0, MAX_CAFB};
// A restore leaves these two.
inline constexpr LabelFile RESTORED_PHONE_LABELS{"FBBR.TXT", LabelFile::userLabels, 0, PHONE_BUTTONS};
inline constexpr LabelFile RESTORED_MODULE_LABELS{"EUBR.TXT", LabelFile::userLabels, PHONE_BUTTONS, MODULE_BUTTONS};

inline constexpr size_t LONGEST_LABEL = 15;
// As much as its record keeps, beside the zero that ends it.
std::u16string storedPartOf(const std::u16string& label, int index);
