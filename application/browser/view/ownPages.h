// The pages that the browser makes by itself.
#pragma once

#include "application/browser/load/pageLoader.h"

std::shared_ptr<const FetchedPage> blankPage();
// Says why the page at this address could not be loaded.
std::shared_ptr<const FetchedPage> errorPage(const std::string& url, const PageOutcome& outcome);
