// Ready-made rows of soft keys. Each row has a number (softKeyTemplates.def).
#pragma once

#include "manager/graphics/line/softKeyRecord.h"

// These copy a row into an array with room for `capacity` keys, and return the number of keys. 0: there is no such row,
// or the array is too small. Use new records: their colours, for example, are not set.
int prepareSKTemplate(int number, D_SOFTKEY* records, int capacity);
int prepareSKConfigTemplate(int number, int* types, int capacity);  // only the types of the keys

int prepareSKTemplateCount();      // how many soft keys the display shows at a time; a row can have more
bool usesLargeDisplayTemplates();  // true: this model has a large display, for which some rows are different
