#include "manager/module/moduleKeys.h"

#include "application/53xx/phone/buttons/buttonIndex.h"
#include "core/messages/keyPress.h"
#include "core/messages/sendToTask.h"
#include "core/messages/to/idleTimer.h"
#include "core/messages/to/phone.h"
#include "core/messages/to/relabel.h"
#include "manager/graphics/display/displayState.h"
#include "manager/module/moduleBoard.h"
#include "manager/ras/uplink/ccmsUplink.h"

void handleModuleKey(int place, uint8_t key) {
    constexpr uint8_t LABEL_KEY = 69;
    recordKeyPress();
    if (key >= 1 && key <= BUTTONS_PER_MODULE) {
        const ButtonAddress button = addressOf(PHONE_BUTTONS + place * BUTTONS_PER_MODULE + key - 1);
        const bool relabelling = ModuleBoard::instance().content(place).relabelling;
        sendToTask(TASK_PHONE, MODULE_KEY_PRESSED, {button.group, button.number, relabelling});
    } else if (key == LABEL_KEY) {
        sendToTask(TASK_IDLETIMER, PHONE_IN_USE);
        if (isZpxMode)
            ccms_send_label_key();
        else
            sendToTask(TASK_OPTIONS, START_RELABELLING);
    }
}
