// Contacts in their order, which never change: whoever holds a list may read it without a lock.
#pragma once

#include <memory>
#include <optional>
#include <string_view>

#include "application/contacts/book/collation.h"

class ContactList {
public:
    // For the language in use. It leaves out contacts without a name or a number, and those beyond the most.
    explicit ContactList(const Contacts& contacts = {});

    const Contacts& all() const { return m_contacts; }
    int size() const { return static_cast<int>(m_contacts.size()); }
    bool isFull() const { return m_contacts.size() == MOST_CONTACTS; }
    std::optional<int> indexOf(const ContactRecord& contact) const;
    std::optional<int> findName(std::u16string_view beginning) const { return m_collation.find(m_contacts, beginning); }

    // The first, from that index on and round the list, who has the number. Only digits and "#" count, and the stored
    // number may begin with the prefixes of the dial plan.
    std::optional<int> findNumber(std::u16string_view number, int start = 0) const;

private:
    const Collation& m_collation;
    Contacts m_contacts;
    std::vector<std::array<std::string, 3>> m_dialable;  // of their numbers
};

using ContactListPointer = std::shared_ptr<const ContactList>;
