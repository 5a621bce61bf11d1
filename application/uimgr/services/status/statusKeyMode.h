// Which keys a status screen gets. Other keys do nothing while it is in front. Any value that is not named here means
// STATUS_KEYS_ALL.
#pragma once

enum StatusKeyMode : int {
    STATUS_KEYS_NONE = 1,
    STATUS_KEYS_STAR = 2,
    STATUS_KEYS_POUND = 3,
    STATUS_KEYS_ALL = 5,
    STATUS_KEYS_POUND_AND_SOFT = 7,
};
