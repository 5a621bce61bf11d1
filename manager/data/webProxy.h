// The HTTP proxy in the settings WMLPROXY and WMLPORT. The exceptions in WMLEXCEPT are left to the caller
// (core/net/url.h): the browser heeds them, requests for certificates do not.
#pragma once

#include <string>

std::string webProxy();  // "host:8080" or "[2001:db8::1]:8080"; empty: there is no proxy
