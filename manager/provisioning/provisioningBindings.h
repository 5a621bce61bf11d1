// Lets fetchLanguageFile (languageDownload.h) download from the file server.
#pragma once

void bindProvisioningDelegates();  // call once, at startup
