// The proxy for HTTP that WMLPROXY and WMLPORT name.
#pragma once

#include <string>

std::string webProxy();  // "host:8080" or "[2001:db8::1]:8080"; empty: none
