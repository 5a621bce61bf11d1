// The ASN.1 types of the call servers' proprietary messages, in the notation of type.h. They are sent as non-standard
// data in H.225.0 messages.
#pragma once

#include "platform/h323/schema/type.h"

// One field per line.
// clang-format off
namespace schema::nsd {

inline constexpr Type number8 = integer<0, 255>;
inline constexpr Type number16 = integer<0, 65535>;
inline constexpr Type number32 = integer<0, 4294967295>;
template <std::int64_t longest>
inline constexpr const Type& label = octets<0, longest>;

inline constexpr Field Ip4Address_fields[] = {
    {"address", octets<4>},
    {"port", number16},
};
inline constexpr Type Ip4Address = sequence(Ip4Address_fields);

inline constexpr Field Ip6Address_fields[] = {
    {"address", octets<16>},
    {"port", number16},
};
inline constexpr Type Ip6Address = sequence(Ip6Address_fields);

inline constexpr Field TransportAddress_fields[] = {
    {"ip4Address", Ip4Address},
    {"ip6Address", Ip6Address},
    extensionMarker,
};
inline constexpr Type TransportAddress = choice(TransportAddress_fields);

// --- Buttons, stations and options ---
inline constexpr Field ButtonModule_fields[] = {
    {"prinModule", null},
    {"featureModule", null},
    {"displayModule", null},
    {"covgExpansionModule", null},
    {"blfModule", null},
    extensionMarker,
};
inline constexpr Type ButtonModule = choice(ButtonModule_fields);

inline constexpr Field ButtonRecord_fields[] = {
    {"buttonModule", ButtonModule},
    {"buttonIndex", number16},
    {"buttonType", number16},
    {"extension", label<20>, optional},
    {"featureName", label<32>, optional},
    {"buttonLabel", label<234>, optional},
    {"buttonFlags", number16, optional},
    extensionMarker,
};
inline constexpr Type ButtonRecord = sequence(ButtonRecord_fields);

inline constexpr Field FeatureInfo_fields[] = {
    {"dialAccessCode", label<4>},
    {"featureId", number16},
    {"featureName", label<32>, optional},
    extensionMarker,
};
inline constexpr Type FeatureInfo = sequence(FeatureInfo_fields);

inline constexpr Field StationInfo_fields[] = {
    {"mediaExtension", label<16>, optional},
    extensionMarker,
};
inline constexpr Type StationInfo = sequence(StationInfo_fields);

inline constexpr Field GenericOptions_fields[] = {
    {"options", number16},
    {"mask", number16},
};
inline constexpr Type GenericOptions = sequence(GenericOptions_fields);

// --- Quality of service ---
inline constexpr Field ServiceChoice_fields[] = {
    {"signalling", null},
    {"audio", null},
    {"bbe", null},
    extensionMarker,
};
inline constexpr Type ServiceChoice = choice(ServiceChoice_fields);

inline constexpr Field L4PortRange_fields[] = {
    {"lowL4PortValue", number16},
    {"highL4PortValue", number16},
};
inline constexpr Type L4PortRange = sequence(L4PortRange_fields);

inline constexpr Field RtcpMonitor_fields[] = {
    {"address", number32},
    {"port", number16},
};
inline constexpr Type RtcpMonitor = sequence(RtcpMonitor_fields);

inline constexpr Field RtcpParameters_fields[] = {
    {"rtcpEnable", boolean, optional},
    {"monitor", RtcpMonitor, optional},
    {"reportPeriod", number16, optional},
    extensionMarker,
};
inline constexpr Type RtcpParameters = sequence(RtcpParameters_fields);

inline constexpr Field RsvpProfile_fields[] = {
    {"guaranteedService", null},
    {"controlledLoad", null},
    extensionMarker,
};
inline constexpr Type RsvpProfile = choice(RsvpProfile_fields);

inline constexpr Field RsvpParameters_fields[] = {
    {"rsvpEnable", boolean, optional},
    {"refreshRate", number16, optional},
    {"retryOnFailure", boolean, optional},
    {"profile", RsvpProfile},
    extensionMarker,
};
inline constexpr Type RsvpParameters = sequence(RsvpParameters_fields);

inline constexpr Field QoSParameterValue_fields[] = {
    {"serviceChoice", ServiceChoice},
    {"layer2Tag", number16, optional},
    {"dscp", number16, optional},
    {"l4PortRange", L4PortRange, optional},
    {"rtcpParameters", RtcpParameters, optional},
    {"rsvpParameters", RsvpParameters, optional},
    extensionMarker,
};
inline constexpr Type QoSParameterValue = sequence(QoSParameterValue_fields);

inline constexpr Field TcpKeepAlive_fields[] = {
    {"idleTime", number32},
    {"probeCount", number32},
    {"probeInterval", number32},
};
inline constexpr Type TcpKeepAlive = sequence(TcpKeepAlive_fields);

inline constexpr Field KeepAliveMode_fields[] = {
    {"disabled", null},
    {"enabled", TcpKeepAlive},
    extensionMarker,
};
inline constexpr Type KeepAliveMode = choice(KeepAliveMode_fields);

inline constexpr Field SignalingChannelRecovery_fields[] = {
    {"keepAlive", KeepAliveMode},
    {"primarySearchTime", number32, optional},
    {"periodicRegistrationTime", number32, optional},
    {"unnamedDiscoveryTime", number32, optional},
    extensionMarker,
};
inline constexpr Type SignalingChannelRecovery = sequence(SignalingChannelRecovery_fields);

// --- Logging in and out ---
inline constexpr Field CallSigProtocol_fields[] = {
    {"ccms", null},
    {"h323", null},
    extensionMarker,
    {"h323AnnexL", null},
    {"h323AnnexL-P", null},
};
inline constexpr Type CallSigProtocol = choice(CallSigProtocol_fields);

inline constexpr Field DisplayLanguage_fields[] = {
    {"usEnglish", null},
    {"ukEnglish", null},
    {"german", null},
    {"french", null},
    {"spanish", null},
    {"italian", null},
    {"portuguese", null},
    {"japanese", null},
    {"chinese", null},
    {"other", null},
    extensionMarker,
};
inline constexpr Type DisplayLanguage = choice(DisplayLanguage_fields);

inline constexpr Field ConnectionType_fields[] = {
    {"dialup", null},
    {"lan", null},
    {"unknown", null},
    extensionMarker,
};
inline constexpr Type ConnectionType = choice(ConnectionType_fields);

inline constexpr Field EmergencyCallHandling_fields[] = {
    {"emerExtension", null},
    {"emerBlock", null},
    {"emerCesidNumber", label<16>},
    extensionMarker,
};
inline constexpr Type EmergencyCallHandling = choice(EmergencyCallHandling_fields);

inline constexpr Field LoginRequest_fields[] = {
    {"forceLogin", boolean},
    {"audioCapable", boolean},
    {"callSigProtocol", CallSigProtocol},
    {"voicePathDest", label<24>, optional},
    {"stationInfo", StationInfo, optional},
    {"lanRegion", number16, optional},
    {"camaCesidNumber", label<16>, optional},
    {"displayLanguage", DisplayLanguage, optional},
    {"connectionType", ConnectionType, optional},
    {"emergencyCallHandling", EmergencyCallHandling, optional},
    {"macAddress", octets<6>, optional},
    {"signalingChannelRecoveryAlgorithmVersion", number16, optional},
    {"callPresent", null, optional},
    {"unicodeScript", number32, optional},
    {"sharedControl", null, optional},
    {"shrdCtrlNonBltInSpkrCapable", null, optional},
    {"ttiCapable", null, optional},
    {"sendButtonInfo", boolean, optional},
    {"sendSwitchRelease", null, optional},
    {"sendStationInfo", null, optional},
    {"dynamicIpSoftPhnProdId", null, optional},
    {"buttonModules", number16, optional},
    {"dependencyMode", number16, optional},
    {"mediaMode", number16, optional},
    extensionMarker,
};
inline constexpr Type LoginRequest = sequence(LoginRequest_fields);

inline constexpr Field LogoutRequest_fields[] = {
    {"forceLogout", boolean},
    {"reason", number16, optional},
    {"text", label<40>, optional},
    extensionMarker,
};
inline constexpr Type LogoutRequest = sequence(LogoutRequest_fields);

inline constexpr Field LoginAccepted_fields[] = {
    {"locationName", label<15>, optional},
    {"userNameLast", label<64>, optional},
    {"userNameFirst", label<64>, optional},
    {"terminalService", number32, optional},
    {"qosParameters", sequenceOf<QoSParameterValue>, optional},
    {"startJitterBufferSize", number16, optional},
    {"signalingChannelRecoveryAlgorithmVersion", number16, optional},
    {"signalingChannelRecovery", SignalingChannelRecovery, optional},
    {"callPresent", boolean, optional},
    {"uriDialing", null, optional},
    {"blockDialing", null, optional},
    {"isShrdCtrlNonSpeakerPhone", null, optional},
    {"mediaMode", number16, optional},
    {"buttonInfo", sequenceOf<ButtonRecord>, optional},
    {"primaryFlags", number16, optional},
    {"genericOptions", GenericOptions, optional},
    {"switchRelease", label<16>, optional},
    {"stationInfo", StationInfo, optional},
    {"snmpCommunityString", label<32>, optional},
    {"snmpaddr", label<255>, optional},
    {"procPswd", label<7>, optional},
    {"groupID", number16, optional},
    {"uiLanguage", label<3>, optional},
    {"backupFileName", label<63>, optional},
    extensionMarker,
};
inline constexpr Type LoginAccepted = sequence(LoginAccepted_fields);

inline constexpr Field LoginDeniedReason_fields[] = {
    {"internalFailure", null},
    {"userLoggedIn", null},
    {"userOnCall", null},
    {"invalidSetType", null},
    {"ipProductSpecificLimitReached", null},
    {"ipEndpointLimitReached", null},
    {"notValidProductId", null},
    {"incompatibleEmergencyOption", null},
    {"diagnosticReason", null},
    {"undefinedReason", null},
    {"callNotPresent", null},
    extensionMarker,
};
inline constexpr Type LoginDeniedReason = choice(LoginDeniedReason_fields);

inline constexpr Field LoginDenied_fields[] = {
    {"loginDeniedReason", LoginDeniedReason},
    {"denialDiagnosticCode", number32, optional},
    {"denialDiagnosticString", label<128>, optional},
    extensionMarker,
};
inline constexpr Type LoginDenied = sequence(LoginDenied_fields);

// --- Switch information ---
inline constexpr Field LastFeature_fields[] = {
    {"lastFeatId", number16},
};
inline constexpr Type LastFeature = sequence(LastFeature_fields);

inline constexpr Field LastButton_fields[] = {
    {"lastModule", ButtonModule},
    {"lastButtonNumber", number16},
};
inline constexpr Type LastButton = sequence(LastButton_fields);

inline constexpr Field SwitchInfoRequestType_fields[] = {
    {"switchRelease", null},
    {"featureAccessCodes", LastFeature},
    {"stationInfo", null},
    {"buttonInfo", LastButton},
    extensionMarker,
};
inline constexpr Type SwitchInfoRequestType = choice(SwitchInfoRequestType_fields);

inline constexpr Field SwitchInfoRequest_fields[] = {
    {"endpointId", bmpString<1, 128>},
    {"requestType", SwitchInfoRequestType},
    extensionMarker,
};
inline constexpr Type SwitchInfoRequest = sequence(SwitchInfoRequest_fields);

inline constexpr Field RequestResult_fields[] = {
    {"requestComplete", null},
    {"moreData", null},
    {"invalidEndpointId", null},
    {"invalidRequest", null},
    {"internalError", null},
    extensionMarker,
};
inline constexpr Type RequestResult = choice(RequestResult_fields);

inline constexpr Field ResponseData_fields[] = {
    {"switchRelease", label<16>},
    {"featureAccessCodes", sequenceOf<FeatureInfo>},
    {"stationInfo", StationInfo},
    {"buttonInfo", sequenceOf<ButtonRecord>},
    {"qosParameters", sequenceOf<QoSParameterValue>},
    extensionMarker,
};
inline constexpr Type ResponseData = choice(ResponseData_fields);

inline constexpr Field SwitchInfoResponse_fields[] = {
    {"requestResult", RequestResult},
    {"responseData", ResponseData},
    extensionMarker,
};
inline constexpr Type SwitchInfoResponse = sequence(SwitchInfoResponse_fields);

// --- Ping and traceroute ---
inline constexpr Field IpAddress_fields[] = {
    {"currentDHCPServer", null},
    {"currentTFTPServer", null},
    {"currentGatekeeper", null},
    {"ipAddress", octets<4, 16>},
    extensionMarker,
};
inline constexpr Type IpAddress = choice(IpAddress_fields);

inline constexpr Field RemotePingRequest_fields[] = {
    {"pingAddress", IpAddress},
    {"numberPingsToSend", number16},
    {"pingRate", number16},
    extensionMarker,
};
inline constexpr Type RemotePingRequest = sequence(RemotePingRequest_fields);

inline constexpr Field RemoteTracerouteRequest_fields[] = {
    {"tracerouteAddress", IpAddress},
    extensionMarker,
};
inline constexpr Type RemoteTracerouteRequest = sequence(RemoteTracerouteRequest_fields);

inline constexpr Field PingReqResult_fields[] = {
    {"pingAddress", IpAddress},
    {"numberPingsSent", number16},
    {"numberPingsReturned", number16},
    {"lowRoundTripTime", integer<1, 255>},
    {"highRoundTripTime", integer<1, 255>},
    {"avgRoundTripTime", integer<1, 255>},
    extensionMarker,
};
inline constexpr Type PingReqResult = sequence(PingReqResult_fields);

inline constexpr Field RemotePingResponse_fields[] = {
    {"pingReqDenied", null},
    {"pingReqFail", null},
    {"pingReqResult", PingReqResult},
    extensionMarker,
};
inline constexpr Type RemotePingResponse = choice(RemotePingResponse_fields);

inline constexpr Field NodeResult_fields[] = {
    {"ipAddressFinal", IpAddress},
    {"ipAddressInter", IpAddress},
    extensionMarker,
};
inline constexpr Type NodeResult = choice(NodeResult_fields);

inline constexpr Field TracerouteReqResult_fields[] = {
    {"hopnumber", number8},
    {"nodeResult", NodeResult},
    {"hopTime1", number16},
    {"hopTime2", number16},
    {"hopTime3", number16},
    extensionMarker,
};
inline constexpr Type TracerouteReqResult = sequence(TracerouteReqResult_fields);

inline constexpr Field RemoteTracerouteResponse_fields[] = {
    {"tracerouteReqDenied", null},
    {"tracerouteReqFail", null},
    {"tracerouteReqResult", TracerouteReqResult},
    extensionMarker,
};
inline constexpr Type RemoteTracerouteResponse = choice(RemoteTracerouteResponse_fields);

// --- Changes while logged in ---
inline constexpr Field NewExtPwd_fields[] = {
    {"userExtension", label<20>},
    {"userPassword", label<20>, optional},
    extensionMarker,
};
inline constexpr Type NewExtPwd = sequence(NewExtPwd_fields);

inline constexpr Field AlternateGatekeeper_fields[] = {
    {"rasAddress", TransportAddress},
    {"gatekeeperIdentifier", bmpString<1, 128>, optional},
    extensionMarker,
};
inline constexpr Type AlternateGatekeeper = sequence(AlternateGatekeeper_fields);

inline constexpr Field LoginInfoUpdate_fields[] = {
    {"forgetExtPwd", null},
    {"newExtPwd", NewExtPwd},
    {"qosParameters", sequenceOf<QoSParameterValue>},
    {"alternateGatekeeper", sequenceOf<AlternateGatekeeper>},
    {"signalingChannelRecovery", SignalingChannelRecovery},
    {"buttonInfo", sequenceOf<ButtonRecord>},
    {"primaryFlags", number16},
    {"genericOptions", GenericOptions},
    {"snmpCommunityString", label<32>},
    {"snmpaddr", label<255>},
    {"procPswd", label<7>},
    {"groupID", number16},
    {"uiLanguage", label<3>},
    {"backupFileName", label<63>},
    extensionMarker,
};
inline constexpr Type LoginInfoUpdate = choice(LoginInfoUpdate_fields);

inline constexpr Field MaintAdmin_fields[] = {
    {"localLogging", number16},
    extensionMarker,
};
inline constexpr Type MaintAdmin = choice(MaintAdmin_fields);

// --- Discovery, encrypted contents and the message itself ---
inline constexpr Field DiscoveryRequest_fields[] = {
    {"natTerminal", null, optional},
    extensionMarker,
};
inline constexpr Type DiscoveryRequest = sequence(DiscoveryRequest_fields);

inline constexpr Field DiscoveryResponse_fields[] = {
    {"transportAddress", TransportAddress, optional},
    extensionMarker,
};
inline constexpr Type DiscoveryResponse = sequence(DiscoveryResponse_fields);

inline constexpr Field EncryptedMessage_fields[] = {
    {"algorithm", objectIdentifier},
    {"encryptedData", octets<>},
    {"initVect", octets<>, optional},
    extensionMarker,
};
inline constexpr Type EncryptedMessage = sequence(EncryptedMessage_fields);

inline constexpr Field NonStandardDataMessage_fields[] = {
    {"loginRequest", LoginRequest},
    {"logoutRequest", LogoutRequest},
    {"loginAccepted", LoginAccepted},
    {"loginDenied", LoginDenied},
    {"switchInfoRequest", SwitchInfoRequest},
    {"switchInfoResponse", SwitchInfoResponse},
    {"remotePingRequest", RemotePingRequest},
    {"remoteTracerouteRequest", RemoteTracerouteRequest},
    {"remotePingResponse", RemotePingResponse},
    {"remoteTracerouteResponse", RemoteTracerouteResponse},
    {"loginInfoUpdate", LoginInfoUpdate},
    {"discoveryRequest", DiscoveryRequest},
    {"discoveryResponse", DiscoveryResponse},
    {"qkpInfo", octets<>},
    {"qkpInfoUpdate", octets<>},
    {"remoteTracerouteCancelRequest", RemoteTracerouteRequest},
    {"maintAdmin", MaintAdmin},
    {"privateControl", EncryptedMessage},
    {"privateNSDM", EncryptedMessage},
    extensionMarker,
};
inline constexpr Type NonStandardDataMessage = choice(NonStandardDataMessage_fields);

}  // namespace schema::nsd
// clang-format on
