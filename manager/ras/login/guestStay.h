// The hours for which a guest or a visiting user has the phone. He leaves when they are over and no call is up.
#pragma once

bool hasVisitingUserServers();

void onGuestStayOver();
