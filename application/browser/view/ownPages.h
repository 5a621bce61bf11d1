// The pages that the browser makes by itself.
#pragma once

#include "application/browser/load/pageLoader.h"

std::shared_ptr<const FetchedPage> blankPage();
std::shared_ptr<const FetchedPage> errorPage(const std::string& url,
                                             const PageOutcome& outcome);  // says why a load has failed
