// The HTTP proxy in the settings WMLPROXY and WMLPORT. Callers handle the exceptions in WMLEXCEPT (core/net/url.h): the
// browser does, certificate requests do not.
#pragma once

#include <string>

std::string webProxy();  // such as "host:8080" or "[2001:db8::1]:8080"; empty if there is no proxy
