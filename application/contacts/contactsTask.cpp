#include "application/contacts/contactsTask.h"

#include "application/contacts/book/contactBook.h"
#include "application/contacts/contactsApp.h"
#include "core/messages/inbox.h"

int tAddrBk() {
    const auto app = std::make_unique<ContactsApp>();
    Inbox inbox(TASK_ADDRBK);
    // Loads the files first, so that other calls do not have to.
    inbox.serve({.initialise = [] { ContactBook::instance().phoneContacts(); },
                 .handle = [&](const TaskMessage& message) { return app->handle(message); },
                 .requiresInit = true});
    inbox.deleteQueue("tAddrBk");
    return 0;
}
