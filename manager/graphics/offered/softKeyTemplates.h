// Ready-made, numbered rows of soft keys.
#pragma once

#include "manager/graphics/line/softKeyRecord.h"

// Fill the caller's array and answer the number of keys; 0 for a number that does not exist or an array too small.
int prepareSKTemplate(int number, D_SOFTKEY* records, int capacity);
int prepareSKConfigTemplate(int number, int* types, int capacity);

int prepareSKTemplateCount();  // positions of a row
bool usesLargeDisplayTemplates();
