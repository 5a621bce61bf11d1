// A sorted list of contacts. It never changes, so any task may read it without a lock.
#pragma once

#include <memory>
#include <optional>
#include <string_view>

#include "application/contacts/book/collation.h"

class ContactList {
public:
    // Takes the first MAX_CONTACTS that have a name and a number, cut to size, and sorts them for the language in use.
    explicit ContactList(const Contacts& contacts = {});

    const Contacts& all() const { return m_contacts; }
    int size() const { return static_cast<int>(m_contacts.size()); }
    bool isFull() const { return m_contacts.size() == MAX_CONTACTS; }
    std::optional<int> indexOf(const ContactRecord& contact) const;  // none: the list has no contact that is equal
    // The index of the first contact whose name begins with that text; none: no name does. Case, accents and
    // punctuation do not count.
    std::optional<int> findName(std::u16string_view beginning) const { return m_collation.find(m_contacts, beginning); }

    // The index of a contact with that number; none: no contact has it. The search begins at the index `start`, and
    // goes on from the top after the last contact. Only digits and "#" count. The contact's number may have prefixes of
    // the dial plan that `number` lacks.
    std::optional<int> findNumber(std::u16string_view number, int start = 0) const;

private:
    const Collation& m_collation;
    Contacts m_contacts;
    std::vector<std::array<std::string, 3>> m_dialable;  // the digits of each contact's numbers
};

using ContactListPointer = std::shared_ptr<const ContactList>;
