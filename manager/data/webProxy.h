// The HTTP proxy in the settings WMLPROXY and WMLPORT, whatever the exceptions in WMLEXCEPT say (core/net/url.h).
#pragma once

#include <string>

std::string webProxy();  // "host:8080" or "[2001:db8::1]:8080"; empty: there is no proxy
