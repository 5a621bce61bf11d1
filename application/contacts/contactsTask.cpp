#include "application/contacts/contactsTask.h"

#include "application/contacts/book/contactBook.h"
#include "application/contacts/contactsApp.h"
#include "core/messages/inbox.h"

int tAddrBk() {
    const auto app = std::make_unique<ContactsApp>();
    Inbox inbox(TASK_ADDRBK);
    inbox.serve(
        {.initialise =
             [] { ContactBook::instance().onPhone(); },  // reads the files, so that no call has to wait for them
         .handle = [&](const TaskMessage& message) { return app->handle(message); },
         .requiresInit = true});
    inbox.deleteQueue("tAddrBk");
    return 0;
}
