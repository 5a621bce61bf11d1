// A contact, and a favourite that names one of its numbers.
#pragma once

#include <array>
#include <cstdint>
#include <string>
#include <vector>

#include "platform/tables/rowFor.h"

constexpr size_t MOST_CONTACTS = 250;
constexpr size_t MOST_FAVORITES = 16;
constexpr size_t LONGEST_CONTACT_NAME = 27;
constexpr size_t LONGEST_CONTACT_NUMBER = 30;

// The files hold these values.
enum class NumberType : uint16_t { general, work, mobile, home };
constexpr int NUMBER_TYPES = enumeratorCount<NumberType>();

struct ContactNumber {
    std::u16string digits;  // as they were given, with any separators
    NumberType type = NumberType::general;

    bool operator==(const ContactNumber&) const = default;
};

struct ContactRecord {
    std::u16string name;
    std::array<ContactNumber, 3> numbers;  // the primary one first; any of them may be empty
    std::u16string text;                   // these two are only carried along
    int16_t mark = 0;

    const ContactNumber& firstNumber() const;  // that is not empty, if there is one
    bool isComplete() const { return !name.empty() && !firstNumber().digits.empty(); }
    ContactRecord cutToSize() const;

    bool operator==(const ContactRecord&) const = default;
};
using Contacts = std::vector<ContactRecord>;

struct FavoriteRecord {
    std::u16string name;  // of the contact
    std::u16string number;
    std::u16string text;  // its label
    NumberType type = NumberType::general;

    bool operator==(const FavoriteRecord&) const = default;
};
using Favorites = std::vector<FavoriteRecord>;

constexpr NumberType numberTypeOf(unsigned value) {
    return value < NUMBER_TYPES ? static_cast<NumberType>(value) : NumberType::general;
}
