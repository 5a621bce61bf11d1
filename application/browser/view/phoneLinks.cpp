#include "application/browser/view/phoneLinks.h"

#include <string>

#include "application/53xx/phone/callLock.h"
#include "application/53xx/phone/keys/buttonPress.h"
#include "application/browser/pageUrl.h"
#include "application/uimgr/services/focusRequests.h"
#include "core/messages/applicationIds.h"
#include "core/messages/sendToTask.h"
#include "core/messages/to/contacts.h"
#include "core/messages/to/phone.h"
#include "core/text/characterClass.h"
#include "core/text/takeUntil.h"
#include "core/text/utf8Text.h"

namespace {

// Splits "600;The%20canteen" into the number and the name.
std::pair<std::u16string, std::u16string> partsOf(std::string_view target) {
    const std::string_view first = takeUntil(target, ';');
    const std::string_view second = takeUntil(target, ';');
    return {fromUtf8(url_unescape(first)), fromUtf8(url_unescape(second))};
}

std::string uppercase(std::string_view text) {
    std::string capitals;
    for (const unsigned char character : text)
        capitals += static_cast<char>(toAsciiUpper(character));
    return capitals;
}

void callNumber(std::string_view target) {
    const auto [number, name] = partsOf(target);
    if (!number.empty())
        sendToTask(TASK_PHONE, AUTO_DIAL,
                   {.origin = AutoDialMsg::Origin::list, .digits = number, .name = name, .skipsPhoneDialPlan = false});
}

void addContact(std::string_view target) {
    const auto [number, name] = partsOf(target);
    if (!number.empty() && !name.empty())
        sendToTask(TASK_ADDRBK, ADD_CONTACT, {.name = name, .number = number});
}

void pressButton(std::string_view target) {
    const std::string name = uppercase(target);
    if (name == "PHONE") {
        requestFocus(UIAPP_WEB, UIAPP_PHONE);
    } else if (name == "A") {
        requestFocus(UIAPP_WEB, UIAPP_OPTIONS);
    } else if (name == "TRANSFER") {
        const CallLock lock;
        SendDCPbtn(TRANSFER_KEY);
    }
}

constexpr struct {
    std::string_view prefix;  // in upper case; the link may be in any case
    void (*follow)(std::string_view target);
} LINKS[] = {{"WTAI://WP/MC;", callNumber}, {"WTAI://WP/AP;", addContact}, {"BUTTON:", pressButton}};

}  // namespace

bool followPhoneLink(std::string_view href, bool isUserInitiated) {
    const std::string capitals = uppercase(href);
    for (const auto& link : LINKS)
        if (capitals.starts_with(link.prefix)) {
            if (isUserInitiated)
                link.follow(href.substr(link.prefix.size()));
            return true;
        }
    return false;
}
