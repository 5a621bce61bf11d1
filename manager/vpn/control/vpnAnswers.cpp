#include "manager/vpn/control/vpnAnswers.h"

#include "application/53xx/phone/phoneQuestions.h"
#include "core/process/reboot.h"
#include "manager/config/attach/tunnelAddress.h"
#include "manager/graphics/panel/sleepMode.h"
#include "manager/qos/metrics/callQuality.h"
#include "manager/vpn/control/tunnelKeeper.h"
#include "manager/vpn/packet/vpnCallStats.h"

void answerVpnQuestions() {
    VPNNotifyRAS.answerWith([](RegistrationNews news) { TunnelKeeper::instance().noteRegistration(news); });
    VPNNotifyLostGKContact.answerWith([] { return TunnelKeeper::instance().startMending(); });
    VPNNotifyRASFailover.answerWith([] { return TunnelKeeper::instance().takeForcedLogin(); });
    VPNNotifyReboot.answerWith([] { TunnelKeeper::instance().prepareRestart(); });
    VPNNotifyTimeChanged.answerWith([] { TunnelKeeper::instance().noteServerTime(); });
    tunnelHasMoved.answerWith([] { TunnelKeeper::instance().startMove(); });
    noteCallQualityForVpn.answerWith(vpn_set_call_codec);
    startSleepMode.answerWith([] { TunnelKeeper::instance().StartSleepModeTask(); });
}
