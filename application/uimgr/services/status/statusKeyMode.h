// Which keys a status screen takes; every other value is as STATUS_KEYS_ALL.
#pragma once

enum StatusKeyMode : int {
    STATUS_KEYS_NONE = 1,
    STATUS_KEYS_STAR = 2,
    STATUS_KEYS_POUND = 3,
    STATUS_KEYS_ALL = 5,
    STATUS_KEYS_POUND_AND_SOFT = 7,
};
