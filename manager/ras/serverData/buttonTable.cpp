/*
 * Turns the server's button records into two arrays, one for the phone and one that holds the
 * buttons of all modules in a row. A function for the layout in use converts the number in a
 * record to an array index. The two functions that add a button then check this index and raise
 * the count, so a record without a place in the table is skipped. ReceivedButtonInfo() starts from
 * an empty table, while addTypes() adds to what is already there.
 */
#include "manager/ras/serverData/buttonTable.h"

#include <algorithm>
#include <span>

#include "manager/ras/registration/rasCapabilities.h"
#include "platform/h323/messages/nsd.h"

namespace {

using nsd::ButtonModule;

constexpr int FIRST_PHONE_BUTTON = 7;
constexpr int FIRST_EXPANSION_BUTTON = 16;  // the first one of the second module; the third module's follow
constexpr size_t LEGACY_RECORDS = 48;
constexpr int LAST_LEGACY_BUTTON = 30;
constexpr uint16_t LEGACY_ON_MODULE = 0x01;

}  // namespace

bool ButtonTable::serverUsesNativeLayout() {
    const RASCapabilities& server = RASCapabilities::instance();
    return server.has(ServerFeature::NATIVE_SUPPORT) || server.has(ServerFeature::NATIVE_BUTTON_LAYOUT);
}

ButtonTable::Button* ButtonTable::addPhoneButton(int number) {
    // Buttons 7 to 30 get the indexes 0 to 23. A number below 7 becomes a huge unsigned value, so
    // the one comparison below rejects both ends.
    const size_t index = number - FIRST_PHONE_BUTTON;
    if (index >= m_phone.size())
        return nullptr;
    // Records may come in any order, so the count never shrinks. Gaps count too: button 10 alone
    // gives a count of 4.
    m_phoneButtonCount = std::max(m_phoneButtonCount, index + 1);
    return &m_phone[index];
}

ButtonTable::Button* ButtonTable::addModuleButton(int index) {
    if (static_cast<size_t>(index) >= m_modules.size())
        return nullptr;
    m_moduleButtonCount = std::max<size_t>(m_moduleButtonCount, index + 1);
    return &m_modules[index];
}

ButtonTable::Button* ButtonTable::addInNativeLayout(const nsd::ButtonRecord& record) {
    const int number = record.buttonIndex;
    if (record.buttonModule == ButtonModule::prinModule)
        return addPhoneButton(number);
    // Without the upper limit, number 25 would get index 24, which is the first button of the
    // second module.
    if (record.buttonModule == ButtonModule::featureModule && record.buttonIndex <= BUTTONS_PER_MODULE)
        return addModuleButton(number - 1);
    // Number 16 gets index 24, and 63 gets 71, the last place.
    if (record.buttonModule == ButtonModule::covgExpansionModule && number >= FIRST_EXPANSION_BUTTON)
        return addModuleButton(number - FIRST_EXPANSION_BUTTON + BUTTONS_PER_MODULE);
    return nullptr;
}

ButtonTable::Button* ButtonTable::addInLegacyLayout(const nsd::ButtonRecord& record) {
    if (record.buttonIndex > LAST_LEGACY_BUTTON || record.buttonModule == ButtonModule::covgExpansionModule)
        return nullptr;
    // Here a flag tells the module, not buttonModule. A record without flags belongs to the phone.
    const bool onModule = record.buttonFlags.value_or(0) & LEGACY_ON_MODULE;
    return onModule ? addModuleButton(record.buttonIndex - 1) : addPhoneButton(record.buttonIndex);
}

void ButtonTable::ReceivedButtonInfo(const std::vector<nsd::ButtonRecord>& records) {
    clearButtonTable();
    const bool native = serverUsesNativeLayout();
    // first() must not ask for more records than there are, hence the minimum for a short list.
    for (const nsd::ButtonRecord& record :
         std::span(records).first(native ? records.size() : std::min(records.size(), LEGACY_RECORDS))) {
        Button* button = native ? addInNativeLayout(record) : addInLegacyLayout(record);
        if (!button)
            continue;
        button->type = record.buttonType;
        if (record.buttonLabel) {
            button->label.assign(record.buttonLabel->begin(), record.buttonLabel->end());
            button->labelFlags = record.buttonFlags.value_or(0);
        }
    }
}

void ButtonTable::addTypes(const std::vector<nsd::ButtonRecord>& records) {
    for (const nsd::ButtonRecord& record : records) {
        if (record.buttonModule == ButtonModule::covgExpansionModule)
            continue;
        const bool onModule = record.buttonModule == ButtonModule::featureModule;
        // Uses the number 1 to 24 of a module button whatever layout the server has. Labels stay
        // as they are.
        if (Button* button = onModule ? addInNativeLayout(record) : addPhoneButton(record.buttonIndex))
            button->type = record.buttonType;
    }
}
