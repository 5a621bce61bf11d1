// The user has confirmed that he wants to log out: says so, and hands the rest to "tOptionLogOff". For any task.
#pragma once

void beginLogOut();
