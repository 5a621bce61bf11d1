#include "platform/h323/messages/srtp.h"
#include "platform/h323/asn1/mapping.h"
#include "platform/h323/schema/srtp.h"

namespace asn1 {

MAP_SEQUENCE(srtp::SrtpSessionParameters, srtp::SrtpSessionParameters, kdr, unencryptedSrtp, unencryptedSrtcp,
             unauthenticatedSrtp, windowSizeHint);
MAP_SEQUENCE(srtp::SrtpCryptoInfo, srtp::SrtpCryptoInfo, cryptoSuite, sessionParams, allowMKI);
MAP_SEQUENCE(srtp::SrtpKeyParameters, srtp::SrtpKeyParameters, masterKey, masterSalt);
MAP_TYPE(srtp::SrtpCryptoCapability, srtp::SrtpCryptoCapability);
MAP_TYPE(srtp::SrtpKeys, srtp::SrtpKeys);

}  // namespace asn1

MAP_PDU(srtp::SrtpCryptoCapability);
MAP_PDU(srtp::SrtpKeys);
