#include "manager/provisioning/provisioningBindings.h"

#include "application/uimgr/services/language/languageDownload.h"
#include "manager/provisioning/download/upgradeAdaptor.h"

void bindProvisioningDelegates() {
    fetchLanguageFile.bind(DnldHTTPFile);
}
