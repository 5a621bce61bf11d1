#include "application/options/network/audioInformation.h"

#include "application/uimgr/services/pages/menuPage.h"
#include "core/debug/phoneReport.h"
#include "core/messages/sendToTask.h"
#include "core/messages/to/topLine.h"
#include "core/threads/backgroundTask.h"
#include "manager/audio/audioAdaptor.h"
#include "manager/data/setting.h"

namespace {

constexpr int PRIORITY = 200, PROGRESS_SECONDS = 15, RESULT_SECONDS = 2;

BackgroundTask task{"tAudioReport", PRIORITY};

void showText(int textId, int seconds) {
    sendToTask(TASK_TOPLINE, TOP_LINE_PROGRESS, {menuText(textId), seconds});
}

bool save(PhoneReportKind kind) {
    return makePhoneReport(kind) && storePhoneReport(kind, setting<eDATA_NVPHONEXT>());
}

}  // namespace

void SaveAudioInformation() {
    task.start([] {
        showText(TEXT_SAVING_TO_FLASH, PROGRESS_SECONDS);
        const bool saved =
            save(PhoneReportKind::phone) && audioAdaptor().GenerateAudioReport() && save(PhoneReportKind::audio);
        showText(saved ? SK_DONE : PROMPT_FAILED_TRY_AGAIN, RESULT_SECONDS);
        return 0;
    });
}
