#include "manager/vpn/ike/certificates/gatewayProof.h"

#include "manager/vpn/ike/message/notifyType.h"

GatewayVerdict checkGatewaySignature(const Certificates&, OctetView, OctetView, const GatewayCertificateRules&,
                                     uint32_t) {
    return {.notifyType = INVALID_SIGNATURE};  // certificates are not believed yet
}
