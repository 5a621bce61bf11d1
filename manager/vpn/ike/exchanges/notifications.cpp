#include "manager/vpn/ike/exchanges/notifications.h"

#include "manager/vpn/ike/message/notifyType.h"
#include "platform/octets/octetWriter.h"

Octets cookiesOf(const IsakmpSa& sa) {
    return OctetWriter().append(sa.secrets.initiatorCookie).append(sa.secrets.responderCookie).take();
}

NotifyPayload initialContactOf(const IsakmpSa& sa) {
    return {.type = INITIAL_CONTACT, .spi = cookiesOf(sa)};
}
