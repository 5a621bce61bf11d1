#include "platform/h323/messages/h225.h"
#include "platform/h323/asn1/mapping.h"
#include "platform/h323/messages/h235Mapping.h"
#include "platform/h323/schema/h225.h"

namespace asn1 {

MAP_SEQUENCE(h225::CallIdentifier, h225::CallIdentifier, guid);
MAP_SEQUENCE(h225::H221NonStandard, h225::H221NonStandard, t35CountryCode, t35Extension, manufacturerCode);
MAP_TYPE(h225::NonStandardIdentifier, h225::NonStandardIdentifier);
MAP_SEQUENCE(h225::NonStandardParameter, h225::NonStandardParameter, nonStandardIdentifier, data);
MAP_SEQUENCE(h225::IpAddress, h225::TransportAddress_ipAddress, ip, port);
MAP_SEQUENCE(h225::Ip6Address, h225::TransportAddress_ip6Address, ip, port);
MAP_TYPE(h225::TransportAddress, h225::TransportAddress);
MAP_TYPE(h225::AliasAddress, h225::AliasAddress);
MAP_SEQUENCE(h225::VendorIdentifier, h225::VendorIdentifier, vendor, productId, versionId);
MAP_SEQUENCE(h225::TerminalInfo, h225::TerminalInfo, nonStandardData);
MAP_SEQUENCE(h225::GatekeeperInfo, h225::GatekeeperInfo, nonStandardData);
MAP_SEQUENCE(h225::EndpointType, h225::EndpointType, nonStandardData, vendor, gatekeeper, terminal, mc, undefinedNode);
MAP_TYPE(h225::GenericIdentifier, h225::GenericIdentifier);
MAP_TYPE(h225::Content, h225::Content);
MAP_SEQUENCE(h225::EnumeratedParameter, h225::EnumeratedParameter, id, content);
MAP_SEQUENCE(h225::GenericData, h225::GenericData, id, parameters);
MAP_SEQUENCE(h225::FeatureSet, h225::FeatureSet, replacementFeatureSet, neededFeatures, desiredFeatures,
             supportedFeatures);
MAP_SEQUENCE(h225::AlternateGK, h225::AlternateGK, rasAddress, gatekeeperIdentifier, needToRegister, priority);
MAP_SEQUENCE(h225::AltGKInfo, h225::AltGKInfo, alternateGatekeeper, altGKisPermanent);
MAP_TYPE(h225::CryptoH323Token, h225::CryptoH323Token);
MAP_SEQUENCE(h225::GatekeeperRequest, h225::GatekeeperRequest, requestSeqNum, protocolIdentifier, nonStandardData,
             rasAddress, endpointType, gatekeeperIdentifier, endpointAlias, tokens, authenticationCapability,
             algorithmOIDs, featureSet);
MAP_SEQUENCE(h225::GatekeeperConfirm, h225::GatekeeperConfirm, requestSeqNum, protocolIdentifier, nonStandardData,
             gatekeeperIdentifier, rasAddress, alternateGatekeeper, authenticationMode, tokens, algorithmOID,
             featureSet, genericData);
MAP_SEQUENCE(h225::GatekeeperReject, h225::GatekeeperReject, requestSeqNum, protocolIdentifier, nonStandardData,
             gatekeeperIdentifier, rejectReason, altGKInfo, tokens);
MAP_SEQUENCE(h225::RegistrationRequest, h225::RegistrationRequest, requestSeqNum, protocolIdentifier, nonStandardData,
             discoveryComplete, callSignalAddress, rasAddress, terminalType, terminalAlias, gatekeeperIdentifier,
             endpointVendor, timeToLive, tokens, cryptoTokens, keepAlive, endpointIdentifier, willSupplyUUIEs);
MAP_SEQUENCE(h225::RegistrationConfirm, h225::RegistrationConfirm, requestSeqNum, protocolIdentifier, nonStandardData,
             callSignalAddress, terminalAlias, gatekeeperIdentifier, endpointIdentifier, alternateGatekeeper,
             timeToLive, tokens, willRespondToIRR, maintainConnection, featureSet, genericData);
MAP_SEQUENCE(h225::RegistrationReject, h225::RegistrationReject, requestSeqNum, protocolIdentifier, nonStandardData,
             rejectReason, gatekeeperIdentifier, altGKInfo, tokens);
MAP_SEQUENCE(h225::UnregistrationRequest, h225::UnregistrationRequest, requestSeqNum, callSignalAddress, endpointAlias,
             nonStandardData, endpointIdentifier, gatekeeperIdentifier, tokens, reason, alternateGatekeeper);
MAP_SEQUENCE(h225::UnregistrationConfirm, h225::UnregistrationConfirm, requestSeqNum, nonStandardData, tokens);
MAP_SEQUENCE(h225::UnregistrationReject, h225::UnregistrationReject, requestSeqNum, rejectReason, nonStandardData,
             tokens);
MAP_SEQUENCE(h225::AdmissionRequest, h225::AdmissionRequest, requestSeqNum, callType, callModel, endpointIdentifier,
             destinationInfo, srcInfo, bandWidth, callReferenceValue, nonStandardData, conferenceID, activeMC,
             answerCall, canMapAlias, callIdentifier, gatekeeperIdentifier, tokens);
MAP_SEQUENCE(h225::AdmissionConfirm, h225::AdmissionConfirm, requestSeqNum, bandWidth, callModel, destCallSignalAddress,
             irrFrequency, nonStandardData, tokens, featureSet, genericData);
MAP_SEQUENCE(h225::AdmissionReject, h225::AdmissionReject, requestSeqNum, rejectReason, nonStandardData, altGKInfo,
             tokens, genericData);
MAP_SEQUENCE(h225::NonStandardMessage, h225::NonStandardMessage, requestSeqNum, nonStandardData, tokens);
MAP_SEQUENCE(h225::RequestInProgress, h225::RequestInProgress, requestSeqNum, nonStandardData, tokens, delay);
MAP_TYPE(h225::RasMessage, h225::RasMessage);
MAP_SEQUENCE(h225::Setup_UUIE, h225::Setup_UUIE, protocolIdentifier, sourceInfo, activeMC, conferenceID, conferenceGoal,
             callType, callIdentifier, fastStart, mediaWaitForConnect, canOverlapSend);
MAP_SEQUENCE(h225::CallProceeding_UUIE, h225::CallProceeding_UUIE, protocolIdentifier, destinationInfo, callIdentifier,
             fastStart);
MAP_SEQUENCE(h225::Connect_UUIE, h225::Connect_UUIE, protocolIdentifier, destinationInfo, conferenceID, callIdentifier,
             fastStart);
MAP_SEQUENCE(h225::Alerting_UUIE, h225::Alerting_UUIE, protocolIdentifier, destinationInfo, callIdentifier, fastStart);
MAP_SEQUENCE(h225::Information_UUIE, h225::Information_UUIE, protocolIdentifier, callIdentifier);
MAP_SEQUENCE(h225::ReleaseComplete_UUIE, h225::ReleaseComplete_UUIE, protocolIdentifier, reason, callIdentifier);
MAP_SEQUENCE(h225::Facility_UUIE, h225::Facility_UUIE, protocolIdentifier, reason, callIdentifier, fastStart);
MAP_TYPE(h225::MessageBody, h225::H323_UU_PDU_h323_message_body);
MAP_SEQUENCE(h225::H323_UU_PDU, h225::H323_UU_PDU, h323_message_body, nonStandardData, h245Tunnelling, h245Control,
             nonStandardControl, genericData);
MAP_SEQUENCE(h225::H323_UserInformation, h225::H323_UserInformation, h323_uu_pdu);

}  // namespace asn1

MAP_PDU(h225::RasMessage);
MAP_PDU(h225::H323_UserInformation);
