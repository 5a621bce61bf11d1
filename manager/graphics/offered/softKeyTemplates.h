// Predefined rows of soft keys, identified by number (softKeyTemplates.def).
#pragma once

#include "manager/graphics/line/softKeyRecord.h"

// Copy a row into an array of `capacity` elements, and return the number of keys, or 0 if the row does not exist or the
// array is too small. Pass new records, since not all members are set; the colours, for example, are not.
int prepareSKTemplate(int number, D_SOFTKEY* records, int capacity);
int prepareSKConfigTemplate(int number, int* types, int capacity);  // only the SoftKeyTypes

int prepareSKTemplateCount();      // the number of soft keys that are visible at a time; a row can have more
bool usesLargeDisplayTemplates();  // some rows are different on models with a large display
