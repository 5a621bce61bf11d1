#include "manager/config/link/linkServices.h"

void startLinkServices() {}
