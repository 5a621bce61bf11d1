#include "application/contacts/addrBk.h"

#include "application/53xx/phone/phoneDelegates.h"
#include "application/calllog/callLogDelegates.h"
#include "application/contacts/book/contactBook.h"
#include "application/contacts/book/favorites.h"
#include "manager/data/backupFlags.h"
#include "manager/data/phoneUser.h"
#include "manager/data/setting.h"
#include "manager/usb/usbMgr.h"

std::optional<std::u16string> CAddrBk::getContactName(const std::u16string& number) {
    const ContactListPointer list = ContactBook::instance().contactsInUse();
    const auto found = list->findNumber(number);
    return found ? std::optional(list->all()[*found].name) : std::nullopt;
}

bool CAddrBk::IsFull() {
    return ContactBook::instance().contactsInUse()->isFull();
}

bool CAddrBk::mayAddContact() {
    return ContactBook::instance().mayBeChanged() && !IsFull();
}

Contacts CAddrBk::getABData() {
    return ContactBook::instance().phoneContacts()->all();
}

bool CAddrBk::putABDataTffs(const Contacts& contacts) {
    return !usersMayChangeContacts() ||
           ContactBook::instance().changePhoneContacts([&](Contacts& stored) { stored = ContactList(contacts).all(); });
}

Favorites CAddrBk::readFavorites() {
    return ::readFavorites();
}

bool CAddrBk::restoreFavorites(const Favorites& favorites) {
    const Favorites kept = favoritesWithContact(getABData(), favorites);
    if (!writeFavorites(kept))
        return false;
    if (kept.size() < favorites.size())
        requestBackup();
    return true;
}

void CAddrBk::importUSBContacts() {
    if (!CUSBMgr::IsAttached())
        return;
    if (phoneUser() == PhoneUser::driveUser)
        ContactBook::instance().useUsb(readUsbContacts());
    else
        CUSBMgr::OfferContactsMenu();
}

void bindContactsDelegates() {
    ::getContactName.bind(CAddrBk::getContactName);
    mayAddContact.bind(CAddrBk::mayAddContact);
}
