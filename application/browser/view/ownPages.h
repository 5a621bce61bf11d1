// Pages that the browser generates itself.
#pragma once

#include "application/browser/load/pageLoader.h"

std::shared_ptr<const FetchedPage> blankPage();
// Explains why the page at this URL could not be loaded.
std::shared_ptr<const FetchedPage> errorPage(const std::string& url, const PageOutcome& outcome);
