// What this process may do to the machine it runs on, decided once by PHONE_HOST.
#pragma once

// On the board the phone owns the machine. On a desk (the default) it is a guest there: it changes nothing of the host
// and speaks to nobody beyond the loopback interface.
bool hostIsBoard();
