// Settings that outlast a restart, and by which the phone reaches its file server, believes it and proves itself to it.
// Once a file server has given the authorities by TLS, a DHCP answer or a plain script changes them no more: a single
// forged one would keep the phone from its true server for good.
#pragma once

#include <string>

bool needsTls(const std::string& name, const std::string& value);  // false if the setting has that value already
