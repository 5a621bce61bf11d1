// Finds out which phone this is and wakes its board.
#pragma once

void platformInit();
