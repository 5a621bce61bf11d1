/*
 * Gives fixed answers for ringing, pushed audio and greetings: no push is active, no greeting
 * plays, a request for one fails, and both ring volumes are 5. The other functions do nothing.
 */
#include "manager/audio/audio/alert/alerter.h"
#include "manager/audio/audio/greeting/greetingPlayer.h"
#include "manager/audio/audio/push/audioPush.h"

void alerterRingKind(RingKind) {}
void alerterStopRequest() {}
void alerterSetFlag() {}
bool alerterGetFlag() {
    return false;
}
int alerterGetRingVolume() {
    return 5;
}
int alerterNominalRingVolume() {
    return 5;
}
void volumeScreenUpdate(int, bool) {}
bool CAudioPush::isPushActive() {
    return false;
}
bool CAudioPush::hasAudio() {
    return false;
}
void CAudioPush::hookToAudio() {}
GreetingRequest eptPlayGtg(const std::string&) {
    return GreetingRequest::failed;
}
bool isGreetingPlaying() {
    return false;
}
