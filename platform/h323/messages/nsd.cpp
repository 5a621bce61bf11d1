/*
 * Ties the structures of the proprietary messages to their schema types, so that a
 * NonStandardDataMessage can be converted with everything it contains. Each type is mapped after
 * the types it is built from, ending with the message itself, which is a choice of 17 kinds and
 * the only type declared as a complete message. Several structures share one schema type, because
 * a choice tells its contents apart by their C++ type.
 */
#include "platform/h323/messages/nsd.h"
#include "platform/h323/asn1/mapping.h"
#include "platform/h323/schema/nsd.h"

namespace asn1 {

MAP_SEQUENCE(nsd::Ip4Address, nsd::Ip4Address, address, port);
MAP_SEQUENCE(nsd::Ip6Address, nsd::Ip6Address, address, port);
MAP_TYPE(nsd::TransportAddress, nsd::TransportAddress);
MAP_SEQUENCE(nsd::ButtonRecord, nsd::ButtonRecord, buttonModule, buttonIndex, buttonType, extension, featureName,
             buttonLabel, buttonFlags);
MAP_SEQUENCE(nsd::FeatureInfo, nsd::FeatureInfo, dialAccessCode, featureId, featureName);
MAP_SEQUENCE(nsd::StationInfo, nsd::StationInfo, mediaExtension);
MAP_SEQUENCE(nsd::GenericOptions, nsd::GenericOptions, options, mask);
MAP_SEQUENCE(nsd::L4PortRange, nsd::L4PortRange, lowL4PortValue, highL4PortValue);
MAP_SEQUENCE(nsd::RtcpMonitor, nsd::RtcpMonitor, address, port);
MAP_SEQUENCE(nsd::RtcpParameters, nsd::RtcpParameters, rtcpEnable, monitor, reportPeriod);
MAP_SEQUENCE(nsd::RsvpParameters, nsd::RsvpParameters, rsvpEnable, refreshRate, retryOnFailure, profile);
MAP_SEQUENCE(nsd::QoSParameterValue, nsd::QoSParameterValue, serviceChoice, layer2Tag, dscp, l4PortRange,
             rtcpParameters, rsvpParameters);
MAP_SEQUENCE(nsd::TcpKeepAlive, nsd::TcpKeepAlive, idleTime, probeCount, probeInterval);
MAP_TYPE(nsd::KeepAliveMode, nsd::KeepAliveMode);
MAP_SEQUENCE(nsd::SignalingChannelRecovery, nsd::SignalingChannelRecovery, keepAlive, primarySearchTime,
             periodicRegistrationTime, unnamedDiscoveryTime);
MAP_TYPE(nsd::EmergencyCallHandling, nsd::EmergencyCallHandling);
MAP_SEQUENCE(nsd::LoginRequest, nsd::LoginRequest, forceLogin, audioCapable, callSigProtocol, voicePathDest,
             connectionType, emergencyCallHandling, macAddress, signalingChannelRecoveryAlgorithmVersion, callPresent,
             unicodeScript, ttiCapable, sendButtonInfo, sendSwitchRelease, sendStationInfo, buttonModules);
MAP_SEQUENCE(nsd::LogoutRequest, nsd::LogoutRequest, forceLogout, reason, text);
// All members are optional in the structure, so code that reads a login answer must check each one
// before using its value.
MAP_SEQUENCE(nsd::LoginAccepted, nsd::LoginAccepted, locationName, userNameLast, userNameFirst, terminalService,
             qosParameters, startJitterBufferSize, signalingChannelRecoveryAlgorithmVersion, signalingChannelRecovery,
             callPresent, buttonInfo, primaryFlags, genericOptions, switchRelease, stationInfo, snmpCommunityString,
             snmpaddr, procPswd, groupID, uiLanguage, backupFileName);
MAP_SEQUENCE(nsd::LoginDenied, nsd::LoginDenied, loginDeniedReason, denialDiagnosticCode, denialDiagnosticString);
MAP_SEQUENCE(nsd::LastFeature, nsd::LastFeature, lastFeatId);
MAP_SEQUENCE(nsd::LastButton, nsd::LastButton, lastModule, lastButtonNumber);
MAP_TYPE(nsd::SwitchInfoRequestType, nsd::SwitchInfoRequestType);
MAP_SEQUENCE(nsd::SwitchInfoRequest, nsd::SwitchInfoRequest, endpointId, requestType);
// The three lists are distinguished by their element type: a vector of FeatureInfo is alternative
// 2, of ButtonRecord 4 and of QoSParameterValue 5.
MAP_TYPE(nsd::ResponseData, nsd::ResponseData);
MAP_SEQUENCE(nsd::SwitchInfoResponse, nsd::SwitchInfoResponse, requestResult, responseData);
MAP_TYPE(nsd::IpAddress, nsd::IpAddress);
MAP_SEQUENCE(nsd::RemotePingRequest, nsd::RemotePingRequest, pingAddress, numberPingsToSend, pingRate);
MAP_SEQUENCE(nsd::RemoteTracerouteRequest, nsd::RemoteTracerouteRequest, tracerouteAddress);
// Uses the schema type of the request, as both contain just an address. The separate structure
// lets NonStandardDataMessage tell them apart: the request is alternative 8, the cancellation 16.
MAP_SEQUENCE(nsd::RemoteTracerouteCancelRequest, nsd::RemoteTracerouteRequest, tracerouteAddress);
MAP_SEQUENCE(nsd::PingReqResult, nsd::PingReqResult, pingAddress, numberPingsSent, numberPingsReturned,
             lowRoundTripTime, highRoundTripTime, avgRoundTripTime);
MAP_TYPE(nsd::RemotePingResponse, nsd::RemotePingResponse);
// FinalHop and IntermediateHop have the same content and schema type as IpAddress. They are types
// of their own so that NodeResult can number them 1 and 2.
MAP_TYPE(nsd::FinalHop, nsd::IpAddress);
MAP_TYPE(nsd::IntermediateHop, nsd::IpAddress);
MAP_TYPE(nsd::NodeResult, nsd::NodeResult);
MAP_SEQUENCE(nsd::TracerouteReqResult, nsd::TracerouteReqResult, hopnumber, nodeResult, hopTime1, hopTime2, hopTime3);
MAP_TYPE(nsd::RemoteTracerouteResponse, nsd::RemoteTracerouteResponse);
MAP_SEQUENCE(nsd::NewExtPwd, nsd::NewExtPwd, userExtension, userPassword);
MAP_SEQUENCE(nsd::AlternateGatekeeper, nsd::AlternateGatekeeper, rasAddress, gatekeeperIdentifier);
// Numbers and texts share one C++ type each, with 0 in the list of alternatives, so the value must
// carry its own number: a groupID is a NumberAlternative with 12, an snmpaddr a TextAlternative
// with 10.
MAP_TYPE(nsd::LoginInfoUpdate, nsd::LoginInfoUpdate);
MAP_TYPE(nsd::MaintAdmin, nsd::MaintAdmin);
MAP_SEQUENCE(nsd::DiscoveryRequest, nsd::DiscoveryRequest, natTerminal);
MAP_SEQUENCE(nsd::DiscoveryResponse, nsd::DiscoveryResponse, transportAddress);
// The three members are inherited from EncryptedMessage, which is also the schema type of
// PrivateNSDM. Only the alternative, 18 here and 19 there, shows what the decrypted data is.
MAP_SEQUENCE(nsd::PrivateControl, nsd::EncryptedMessage, algorithm, encryptedData, initVect);
MAP_SEQUENCE(nsd::PrivateNSDM, nsd::EncryptedMessage, algorithm, encryptedData, initVect);
// The numbers jump from 13 to 16, so from RemoteTracerouteCancelRequest on, a type's number is two
// more than its position in the list.
MAP_TYPE(nsd::NonStandardDataMessage, nsd::NonStandardDataMessage);

}  // namespace asn1

// Stands outside namespace asn1, after the mappings of all types that the message can contain.
MAP_PDU(nsd::NonStandardDataMessage);
