/*
 * Fills the configuration from the server list in the settings and from updates of the call
 * server. The list is consulted while there is no monitor; an update may replace the monitor found
 * there.
 */
#include "manager/qos/qosConfig.h"

#include "core/net/ipMode.h"
#include "manager/data/serverList.h"
#include "manager/data/setting.h"

void QosConfig::LoadServerList() {
    CServerList& monitors = setting<eDATA_RTCPMON>();
    // Positions count from 1. The loop ends as soon as a monitor is set, so the order of the list
    // is the order of preference.
    for (int position = 1; position <= monitors.count() && rtcpMonitor.address == 0; position++)
        if (const CServerList::Entry monitor = monitors.getNth(position); monitor && monitor->ip != 0) {
            rtcpMonitor = {monitor->ip, setting<eDATA_RTCPMONPORT>()};
            monitors.setInUseByIPv4(monitor->ip);
        }
}

void QosConfig::apply(const QosUpdateMsg& update) {
    if (const auto& rtcp = update.rtcp) {
        rtcpEnabled = rtcp->enabled.value_or(rtcpEnabled);
        // An empty optional compares less than any number, so an absent period leaves the interval
        // alone, as 0 does.
        if (rtcp->reportPeriod > 0)
            rtcpReportInterval = std::chrono::seconds(*rtcp->reportPeriod);
        if (rtcp->monitor && rtcp->monitor->address != 0 && stackConfiguredTo != IP_MODE_IPV6)
            rtcpMonitor = *rtcp->monitor;
    }
    if (const auto& rsvp = update.rsvp) {
        rsvpEnabled = rsvp->enabled.value_or(rsvpEnabled);
        rsvpGuaranteedService = rsvp->guaranteedService;
        rsvpRetry = rsvp->retryOnFailure.value_or(rsvpRetry);
        if (rsvp->refreshRate > 0)
            rsvpRefreshRate = std::chrono::seconds(*rsvp->refreshRate);
    }
    bbeDscp = update.bestEffortDscp.value_or(bbeDscp);
}
