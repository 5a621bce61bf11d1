// The pages that the browser makes by itself.
#pragma once

#include "application/browser/load/pageLoader.h"

std::shared_ptr<const FetchedPage> blankPage();
// Says why there is no page at that address.
std::shared_ptr<const FetchedPage> errorPage(const std::string& url, const PageOutcome& outcome);
