#include "application/contacts/book/contactsFile.h"

#include "core/log/eventLog.h"

namespace {

constexpr TLV_Tag TAG_LIST = 0x80000002, TAG_CONTACT = 0x80000001;
constexpr TLV_Tag TAG_NAME = 0x40010001, TAG_TEXT = 0x40010005, TAG_MARK = 0x00010004;
constexpr TLV_Tag TAG_NUMBER[] = {0x40010002, 0x40010003, 0x40010004};
constexpr TLV_Tag TAG_TYPE[] = {0x00010001, 0x00010002, 0x00010003};

uint16_t numberOf(CTlv record) {
    return record ? record.shortValue() : 0;
}

ContactRecord contactIn(CTlv container) {
    ContactRecord contact{.name = findTLV(container, TAG_NAME).unicodeText(),
                          .text = findTLV(container, TAG_TEXT).unicodeText(),
                          .mark = static_cast<int16_t>(numberOf(findTLV(container, TAG_MARK)))};
    for (size_t index = 0; index < contact.numbers.size(); ++index)
        contact.numbers[index] = {findTLV(container, TAG_NUMBER[index]).unicodeText(),
                                  numberTypeOf(numberOf(findTLV(container, TAG_TYPE[index])))};
    return contact;
}

void add(CTlvBuf& file, const ContactRecord& contact) {
    CTlv container = file.addEncapsTLV(TAG_CONTACT);
    const auto addText = [&](TLV_Tag tag, std::u16string_view text) {
        if (!text.empty())
            file.addPrimTLV(container, tag, text);
    };
    addText(TAG_NAME, contact.name);
    for (size_t index = 0; index < contact.numbers.size(); ++index) {
        addText(TAG_NUMBER[index], contact.numbers[index].digits);
        file.addPrimTLV(container, TAG_TYPE[index], static_cast<uint16_t>(contact.numbers[index].type));
    }
    addText(TAG_TEXT, contact.text);
    if (contact.mark != 0)
        file.addPrimTLV(container, TAG_MARK, contact.mark);
}

}  // namespace

ContactsFile::ContactsFile()
    : m_file("/VelorDir/customerdata/TLV_AB0.TXT", "/VelorDir/customerdata/TLV_AB1.TXT", TAG_LIST) {}

Contacts ContactsFile::read() {
    const auto file = m_file.read();
    for (const std::string& error : m_file.takeErrors())
        logFailure("Contacts: %s", error.c_str());
    if (!file) {
        logInfo("Contacts file not found, creating empty one");
        write({});
        return {};
    }
    Contacts contacts;
    for (CTlv record = findTLV(file->root(), TAG_CONTACT); record;
         record = findTLV_Next(file->root(), record, TAG_CONTACT))
        contacts.push_back(contactIn(record));
    return contacts;
}

bool ContactsFile::write(const Contacts& contacts) {
    CTlvBuf file;
    file.reset(TAG_LIST);
    for (const ContactRecord& contact : contacts)
        add(file, contact);
    if (m_file.write(file, false))
        return true;
    logFailure("The contacts cannot be saved");
    return false;
}

void ContactsFile::erase() {
    if (!m_file.erase())
        logFailure("The contacts of the last user cannot be removed");
}
