// An immutable, sorted list of contacts, which any thread can read without a lock.
#pragma once

#include <memory>
#include <optional>
#include <string_view>

#include "application/contacts/book/collation.h"

class ContactList {
public:
    // Uses the first MAX_CONTACTS that have a name and a number, truncates their texts, and sorts them for the current
    // language.
    explicit ContactList(const Contacts& contacts = {});

    const Contacts& all() const { return m_contacts; }
    int size() const { return static_cast<int>(m_contacts.size()); }
    bool isFull() const { return m_contacts.size() == MAX_CONTACTS; }
    std::optional<int> indexOf(const ContactRecord& contact) const;  // std::nullopt if no contact is equal
    // Returns the index of the first contact whose name begins with this text, ignoring case, accents and punctuation.
    // Returns std::nullopt if there is none.
    std::optional<int> findName(std::u16string_view beginning) const { return m_collation.find(m_contacts, beginning); }

    // Returns the index of a contact with this number, or std::nullopt if there is none. The search starts at the index
    // `start`, and wraps around at the end. Only digits and "#" are compared. The contact's number may have dial plan
    // prefixes that `number` lacks.
    std::optional<int> findNumber(std::u16string_view number, int start = 0) const;

private:
    const Collation& m_collation;
    Contacts m_contacts;
    std::vector<std::array<std::string, 3>> m_dialable;  // the digits of each contact's numbers
};

using ContactListPointer = std::shared_ptr<const ContactList>;
