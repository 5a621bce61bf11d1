// Enables fetchLanguageFile (languageDownload.h) to get files from the file server.
#pragma once

void bindProvisioningDelegates();  // call it once, at the start
