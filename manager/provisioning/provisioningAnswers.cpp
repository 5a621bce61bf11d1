#include "manager/provisioning/provisioningAnswers.h"

#include "application/uimgr/services/language/languageDownload.h"
#include "manager/provisioning/download/upgradeAdaptor.h"

void answerProvisioningQuestions() {
    fetchLanguageFile.answerWith(DnldHTTPFile);
}
