#include "application/contacts/book/contactList.h"

#include <algorithm>

#include "application/uimgr/services/language/multiLingual.h"
#include "core/text/characterClass.h"
#include "manager/data/dialPlan.h"

namespace {

std::string dialableDigits(std::u16string_view number) {
    std::string digits;
    for (const char16_t unit : number)
        if ((isDecDigit(unit) || unit == u'#') && digits.size() < MAX_CONTACT_NUMBER_LENGTH)
            digits += static_cast<char>(unit);
    return digits;
}

bool numberMatches(std::string_view stored, std::string_view wanted, const DialPlan& plan) {
    if (!stored.ends_with(wanted))
        return false;
    std::string_view prefix = stored.substr(0, stored.size() - wanted.size());
    if (!prefix.starts_with(plan.outsideLine))
        return prefix.empty();
    prefix.remove_prefix(plan.outsideLine.size());
    return prefix.empty() || prefix == plan.longDistance || prefix == plan.internationalAccess;
}

}  // namespace

ContactList::ContactList(const Contacts& contacts)
    : m_collation(Collation::ofLanguage(CMultiLingual::getInstance()->nativeName())) {
    for (const ContactRecord& given : contacts)
        if (ContactRecord contact = given.truncated(); contact.isComplete() && !isFull())
            m_contacts.push_back(std::move(contact));
    m_collation.sort(m_contacts);
    for (const ContactRecord& contact : m_contacts)
        std::ranges::transform(contact.numbers, m_dialable.emplace_back().begin(), dialableDigits,
                               &ContactNumber::digits);
}

std::optional<int> ContactList::indexOf(const ContactRecord& contact) const {
    const auto found = std::ranges::find(m_contacts, contact);
    return found == m_contacts.end() ? std::nullopt : std::optional<int>(found - m_contacts.begin());
}

std::optional<int> ContactList::findNumber(std::u16string_view number, int start) const {
    const std::string wanted = dialableDigits(number);
    const DialPlan plan = dialPlanRecord();
    const auto matches = [&](const std::string& stored) { return numberMatches(stored, wanted, plan); };
    for (int step = 0; step < size() && !wanted.empty(); ++step)
        if (const int index = (std::clamp(start, 0, size()) + step) % size();
            std::ranges::any_of(m_dialable[index], matches))
            return index;
    return std::nullopt;
}
