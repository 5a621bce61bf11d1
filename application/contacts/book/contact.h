// The contacts of a user. A favourite is a number of a contact that the user has marked. This phone does not show
// favourites, but stores them for the user's other phones.
#pragma once

#include <array>
#include <cstdint>
#include <string>
#include <vector>

#include "platform/tables/rowFor.h"

constexpr size_t MAX_CONTACTS = 250;
constexpr size_t MAX_FAVORITES = 16;
constexpr size_t MAX_CONTACT_NAME_LENGTH = 27;
constexpr size_t MAX_CONTACT_NUMBER_LENGTH = 30;

// The values are stored in files.
enum class NumberType : uint16_t { general, work, mobile, home };
constexpr int NUMBER_TYPES = enumeratorCount<NumberType>();

struct ContactNumber {
    std::u16string digits;  // as typed by the user, including separators
    NumberType type = NumberType::general;

    bool operator==(const ContactNumber&) const = default;
};

struct ContactRecord {
    std::u16string name;
    std::array<ContactNumber, 3> numbers;  // the primary number comes first; any of them may be empty
    std::u16string text;                   // `text` and `mark` are not used by this phone, but preserved in its files
    int16_t mark = 0;

    const ContactNumber& firstNumber() const;  // the first that is not empty, or an empty one if there is none
    bool isComplete() const { return !name.empty() && !firstNumber().digits.empty(); }
    ContactRecord truncated() const;  // returns a copy with texts truncated to the size of the files' fields

    bool operator==(const ContactRecord&) const = default;
};
using Contacts = std::vector<ContactRecord>;

struct FavoriteRecord {
    std::u16string name;    // of the contact
    std::u16string number;  // one of the contact's numbers
    std::u16string text;    // the label of the favourite
    NumberType type = NumberType::general;

    bool operator==(const FavoriteRecord&) const = default;
};
using Favorites = std::vector<FavoriteRecord>;

constexpr NumberType numberTypeOf(unsigned value) {  // `general` for an unknown value
    return value < NUMBER_TYPES ? static_cast<NumberType>(value) : NumberType::general;
}
