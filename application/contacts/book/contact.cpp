#include "application/contacts/book/contact.h"

#include <algorithm>

namespace {

constexpr size_t MAX_TEXT_LENGTH = 12;

void cut(std::u16string& text, size_t maxLength) {
    text.resize(std::min({text.size(), text.find(u'\0'), maxLength}));
}

}  // namespace

const ContactNumber& ContactRecord::firstNumber() const {
    const auto found =
        std::ranges::find_if(numbers, [](const ContactNumber& number) { return !number.digits.empty(); });
    return found == numbers.end() ? numbers.front() : *found;
}

ContactRecord ContactRecord::truncated() const {
    ContactRecord contact = *this;
    cut(contact.name, MAX_CONTACT_NAME_LENGTH);
    cut(contact.text, MAX_TEXT_LENGTH);
    for (ContactNumber& number : contact.numbers)
        cut(number.digits, MAX_CONTACT_NUMBER_LENGTH);
    return contact;
}
