// Measures searches in a full contact list. Targets: 5 ms from a search key to its pixels, 50 microseconds to look up a
// name.
#include <benchmark/benchmark.h>

#include "application/contacts/contactsApp.h"
#include "core/keys/keyCodes.h"
#include "core/messages/applicationIds.h"
#include "manager/graphics/screen/viewManager.h"
#include "manager/graphics/widget/cursorTask.h"
#include "tests/application/contacts/bookFixture.h"
#include "tests/support/displayPicture.h"
#include "tests/support/temporaryRoot.h"

namespace {

struct FullBook {
    FullBook() {
        setPhoneRoot(root.path());
        emptyBook();
        Contacts contacts = manyContacts(MAX_CONTACTS);
        for (int index = 0; ContactRecord & contact : contacts) {
            contact.name[0] = u'A' + index++ % 26;
            contact.numbers[1].digits = contact.numbers[2].digits = u"9 1 303 555 " + contact.numbers[0].digits;
        }
        CAddrBk::putABDataTffs(contacts);
    }
    TemporaryRoot root;
};

// Looks up an unknown caller, which compares every number.
void nameLookUp(benchmark::State& state) {
    const FullBook book;
    for (auto _ : state)
        benchmark::DoNotOptimize(CAddrBk::getContactName(u"3035559999"));
}
BENCHMARK(nameLookUp)->Unit(benchmark::kMicrosecond);

// Types a letter and deletes it in turn. Each key shows another page of the list.
void searchKeyToPixels(benchmark::State& state) {
    const FullBook book;
    DisplayPicture display(MODELTYPE5341);
    {
        ContactsApp app;
        app.handle({FOCUS_SET, {UIAPP_CONTACTS, true}});
        for (bool types = true; auto _ : state) {
            app.handle({KEY_PRESSED, {std::exchange(types, !types) ? KEY_NUM_8 : KEY_Sk2}});
            benchmark::DoNotOptimize(display.paint());
        }
        app.handle({FOCUS_SET, {}});
    }
    CursorTask::getInstance()->stop();
    CViewManager::getInstance()->reset();
}
BENCHMARK(searchKeyToPixels)->Unit(benchmark::kMillisecond);

}  // namespace
