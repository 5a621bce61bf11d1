// The HTTP proxy in the settings WMLPROXY and WMLPORT. Does not consider the exceptions in WMLEXCEPT (core/net/url.h):
// the browser checks them itself, and certificate requests always use the proxy.
#pragma once

#include <string>

std::string webProxy();  // such as "host:8080" or "[2001:db8::1]:8080"; empty if there is no proxy
