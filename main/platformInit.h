// Finds out which phone this is and wakes its board. Once.
#pragma once

void platformInit();
