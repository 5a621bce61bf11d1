// The ASN.1 types of H.225.0, for RAS and call signalling messages, in the notation of type.h.
#pragma once

#include "platform/h323/schema/h235.h"
#include "platform/h323/schema/h245.h"
#include "platform/h323/schema/type.h"

// One field per line.
// clang-format off
namespace schema::h225 {

// Declared first, since types refer to later ones.
extern const Type ANSI_41_UIM;
extern const Type ANSI_41_UIM_system_id;
extern const Type AddressPattern;
extern const Type AddressPattern_range;
extern const Type AdmissionConfirm;
extern const Type AdmissionReject;
extern const Type AdmissionRejectReason;
extern const Type AdmissionRequest;
extern const Type Alerting_UUIE;
extern const Type AliasAddress;
extern const Type AltGKInfo;
extern const Type AlternateGK;
extern const Type AlternateTransportAddresses;
extern const Type BandRejectReason;
extern const Type BandwidthConfirm;
extern const Type BandwidthDetails;
extern const Type BandwidthReject;
extern const Type BandwidthRequest;
extern const Type CallCapacity;
extern const Type CallCapacityInfo;
extern const Type CallCreditCapability;
extern const Type CallCreditServiceControl;
extern const Type CallCreditServiceControl_billingMode;
extern const Type CallCreditServiceControl_callStartingPoint;
extern const Type CallIdentifier;
extern const Type CallLinkage;
extern const Type CallModel;
extern const Type CallProceeding_UUIE;
extern const Type CallTerminationCause;
extern const Type CallType;
extern const Type CallsAvailable;
extern const Type CapacityReportingCapability;
extern const Type CapacityReportingSpecification;
extern const Type CapacityReportingSpecification_when;
extern const Type CarrierInfo;
extern const Type CicInfo;
extern const Type CircuitIdentifier;
extern const Type CircuitInfo;
extern const Type ConferenceList;
extern const Type Connect_UUIE;
extern const Type Content;
extern const Type CryptoH323Token;
extern const Type CryptoH323Token_cryptoEPPwdHash;
extern const Type CryptoH323Token_cryptoGKPwdHash;
extern const Type DataRate;
extern const Type DisengageConfirm;
extern const Type DisengageReason;
extern const Type DisengageReject;
extern const Type DisengageRejectReason;
extern const Type DisengageRequest;
extern const Type DisplayName;
extern const Type EncryptIntAlg;
extern const Type Endpoint;
extern const Type EndpointType;
extern const Type EnumeratedParameter;
extern const Type ExtendedAliasAddress;
extern const Type FacilityReason;
extern const Type Facility_UUIE;
extern const Type FeatureSet;
extern const Type GSM_UIM;
extern const Type GatekeeperConfirm;
extern const Type GatekeeperInfo;
extern const Type GatekeeperReject;
extern const Type GatekeeperRejectReason;
extern const Type GatekeeperRequest;
extern const Type GatewayInfo;
extern const Type GenericData;
extern const Type GenericIdentifier;
extern const Type GroupID;
extern const Type H221NonStandard;
extern const Type H245Security;
extern const Type H310Caps;
extern const Type H320Caps;
extern const Type H321Caps;
extern const Type H322Caps;
extern const Type H323Caps;
extern const Type H323_UU_PDU;
extern const Type H323_UU_PDU_h323_message_body;
extern const Type H323_UU_PDU_tunnelledSignallingMessage;
extern const Type H323_UserInformation;
extern const Type H323_UserInformation_user_data;
extern const Type H324Caps;
extern const Type ICV;
extern const Type InfoRequest;
extern const Type InfoRequestAck;
extern const Type InfoRequestNak;
extern const Type InfoRequestNakReason;
extern const Type InfoRequestResponse;
extern const Type InfoRequestResponseStatus;
extern const Type InfoRequestResponse_perCallInfo_element;
extern const Type InfoRequestResponse_perCallInfo_element_pdu_element;
extern const Type Information_UUIE;
extern const Type IntegrityMechanism;
extern const Type IsupNumber;
extern const Type IsupPrivatePartyNumber;
extern const Type IsupPublicPartyNumber;
extern const Type LocationConfirm;
extern const Type LocationReject;
extern const Type LocationRejectReason;
extern const Type LocationRequest;
extern const Type McuInfo;
extern const Type MobileUIM;
extern const Type NatureOfAddress;
extern const Type NonIsoIntegrityMechanism;
extern const Type NonStandardIdentifier;
extern const Type NonStandardMessage;
extern const Type NonStandardParameter;
extern const Type NonStandardProtocol;
extern const Type Notify_UUIE;
extern const Type PartyNumber;
extern const Type PresentationIndicator;
extern const Type PrivatePartyNumber;
extern const Type PrivateTypeOfNumber;
extern const Type Progress_UUIE;
extern const Type PublicPartyNumber;
extern const Type PublicTypeOfNumber;
extern const Type Q954Details;
extern const Type QseriesOptions;
extern const Type RTPSession;
extern const Type RasMessage;
extern const Type RasUsageInfoTypes;
extern const Type RasUsageInformation;
extern const Type RasUsageSpecification;
extern const Type RasUsageSpecification_callStartingPoint;
extern const Type RasUsageSpecification_when;
extern const Type RegistrationConfirm;
extern const Type RegistrationConfirm_preGrantedARQ;
extern const Type RegistrationReject;
extern const Type RegistrationRejectReason;
extern const Type RegistrationRejectReason_invalidTerminalAliases;
extern const Type RegistrationRequest;
extern const Type RehomingModel;
extern const Type ReleaseCompleteReason;
extern const Type ReleaseComplete_UUIE;
extern const Type RequestInProgress;
extern const Type ResourcesAvailableConfirm;
extern const Type ResourcesAvailableIndicate;
extern const Type SIPCaps;
extern const Type ScnConnectionAggregation;
extern const Type ScnConnectionType;
extern const Type SecurityCapabilities;
extern const Type SecurityErrors;
extern const Type SecurityErrors2;
extern const Type SecurityServiceMode;
extern const Type ServiceControlDescriptor;
extern const Type ServiceControlIndication;
extern const Type ServiceControlIndication_callSpecific;
extern const Type ServiceControlResponse;
extern const Type ServiceControlResponse_result;
extern const Type ServiceControlSession;
extern const Type ServiceControlSession_reason;
extern const Type SetupAcknowledge_UUIE;
extern const Type Setup_UUIE;
extern const Type Setup_UUIE_conferenceGoal;
extern const Type Setup_UUIE_connectionParameters;
extern const Type StatusInquiry_UUIE;
extern const Type Status_UUIE;
extern const Type StimulusControl;
extern const Type SupportedPrefix;
extern const Type SupportedProtocols;
extern const Type T120OnlyCaps;
extern const Type T38FaxAnnexbOnlyCaps;
extern const Type TerminalInfo;
extern const Type TransportAddress;
extern const Type TransportAddress_ip6Address;
extern const Type TransportAddress_ipAddress;
extern const Type TransportAddress_ipSourceRoute;
extern const Type TransportAddress_ipSourceRoute_routing;
extern const Type TransportAddress_ipxAddress;
extern const Type TransportChannelInfo;
extern const Type TransportQOS;
extern const Type TunnelledProtocol;
extern const Type TunnelledProtocolAlternateIdentifier;
extern const Type TunnelledProtocol_id;
extern const Type UUIEsRequested;
extern const Type UnknownMessageResponse;
extern const Type UnregRejectReason;
extern const Type UnregRequestReason;
extern const Type UnregistrationConfirm;
extern const Type UnregistrationReject;
extern const Type UnregistrationRequest;
extern const Type UseSpecifiedTransport;
extern const Type VendorIdentifier;
extern const Type VoiceCaps;

inline constexpr const Type& RequestSeqNum = integer<1, 65535>;
inline constexpr const Type& ProtocolIdentifier = objectIdentifier;
inline constexpr const Type& BandWidth = integer<0, 4294967295>;
inline constexpr const Type& NumberDigits = text<dialledDigits, 1, 128>;
inline constexpr const Type& TBCD_STRING = text<telephonyDigits>;
inline constexpr const Type& IsupDigits = text<isupDigits, 1, 128>;
inline constexpr const Type& GatekeeperIdentifier = bmpString<1, 128>;
inline constexpr const Type& GloballyUniqueID = octets<16>;
inline constexpr const Type& FeatureDescriptor = GenericData;
inline constexpr const Type& TimeToLive = integer<1, 4294967295>;
inline constexpr const Type& EndpointIdentifier = bmpString<1, 128>;
inline constexpr const Type& H248PackagesDescriptor = octets<>;
inline constexpr const Type& H248SignalsDescriptor = octets<>;
inline constexpr const Type& CallReferenceValue = integer<0, 65535>;
inline constexpr const Type& ConferenceIdentifier = GloballyUniqueID;
inline constexpr const Type& ScreeningIndicator = extensibleEnumerated<4>;

inline constexpr Field H221NonStandard_fields[] = {
    {"t35CountryCode", integer<0, 255>},
    {"t35Extension", integer<0, 255>},
    {"manufacturerCode", integer<0, 65535>},
    extensionMarker,
};
inline constexpr Type H221NonStandard = sequence(H221NonStandard_fields);

inline constexpr Field NonStandardIdentifier_fields[] = {
    {"object", objectIdentifier},
    {"h221NonStandard", H221NonStandard},
    extensionMarker,
};
inline constexpr Type NonStandardIdentifier = choice(NonStandardIdentifier_fields);

inline constexpr Field NonStandardParameter_fields[] = {
    {"nonStandardIdentifier", NonStandardIdentifier},
    {"data", octets<>},
};
inline constexpr Type NonStandardParameter = sequence(NonStandardParameter_fields);

inline constexpr Field TransportAddress_ipAddress_fields[] = {
    {"ip", octets<4>},
    {"port", integer<0, 65535>},
};
inline constexpr Type TransportAddress_ipAddress = sequence(TransportAddress_ipAddress_fields);

inline constexpr Field TransportAddress_ipSourceRoute_routing_fields[] = {
    {"strict", null},
    {"loose", null},
    extensionMarker,
};
inline constexpr Type TransportAddress_ipSourceRoute_routing = choice(TransportAddress_ipSourceRoute_routing_fields);

inline constexpr Field TransportAddress_ipSourceRoute_fields[] = {
    {"ip", octets<4>},
    {"port", integer<0, 65535>},
    {"route", sequenceOf<octets<4>>},
    {"routing", TransportAddress_ipSourceRoute_routing},
    extensionMarker,
};
inline constexpr Type TransportAddress_ipSourceRoute = sequence(TransportAddress_ipSourceRoute_fields);

inline constexpr Field TransportAddress_ipxAddress_fields[] = {
    {"node", octets<6>},
    {"netnum", octets<4>},
    {"port", octets<2>},
};
inline constexpr Type TransportAddress_ipxAddress = sequence(TransportAddress_ipxAddress_fields);

inline constexpr Field TransportAddress_ip6Address_fields[] = {
    {"ip", octets<16>},
    {"port", integer<0, 65535>},
    extensionMarker,
};
inline constexpr Type TransportAddress_ip6Address = sequence(TransportAddress_ip6Address_fields);

inline constexpr Field TransportAddress_fields[] = {
    {"ipAddress", TransportAddress_ipAddress},
    {"ipSourceRoute", TransportAddress_ipSourceRoute},
    {"ipxAddress", TransportAddress_ipxAddress},
    {"ip6Address", TransportAddress_ip6Address},
    {"netBios", octets<16>},
    {"nsap", octets<1, 20>},
    {"nonStandardAddress", NonStandardParameter},
    extensionMarker,
};
inline constexpr Type TransportAddress = choice(TransportAddress_fields);

inline constexpr Field VendorIdentifier_fields[] = {
    {"vendor", H221NonStandard},
    {"productId", octets<1, 256>, optional},
    {"versionId", octets<1, 256>, optional},
    extensionMarker,
    {"enterpriseNumber", objectIdentifier, optional},
};
inline constexpr Type VendorIdentifier = sequence(VendorIdentifier_fields);

inline constexpr Field GatekeeperInfo_fields[] = {
    {"nonStandardData", NonStandardParameter, optional},
    extensionMarker,
};
inline constexpr Type GatekeeperInfo = sequence(GatekeeperInfo_fields);

inline constexpr Field DataRate_fields[] = {
    {"nonStandardData", NonStandardParameter, optional},
    {"channelRate", BandWidth},
    {"channelMultiplier", integer<1, 256>, optional},
    extensionMarker,
};
inline constexpr Type DataRate = sequence(DataRate_fields);

inline constexpr Field PublicTypeOfNumber_fields[] = {
    {"unknown", null},
    {"internationalNumber", null},
    {"nationalNumber", null},
    {"networkSpecificNumber", null},
    {"subscriberNumber", null},
    {"abbreviatedNumber", null},
    extensionMarker,
};
inline constexpr Type PublicTypeOfNumber = choice(PublicTypeOfNumber_fields);

inline constexpr Field PublicPartyNumber_fields[] = {
    {"publicTypeOfNumber", PublicTypeOfNumber},
    {"publicNumberDigits", NumberDigits},
};
inline constexpr Type PublicPartyNumber = sequence(PublicPartyNumber_fields);

inline constexpr Field PrivateTypeOfNumber_fields[] = {
    {"unknown", null},
    {"level2RegionalNumber", null},
    {"level1RegionalNumber", null},
    {"pISNSpecificNumber", null},
    {"localNumber", null},
    {"abbreviatedNumber", null},
    extensionMarker,
};
inline constexpr Type PrivateTypeOfNumber = choice(PrivateTypeOfNumber_fields);

inline constexpr Field PrivatePartyNumber_fields[] = {
    {"privateTypeOfNumber", PrivateTypeOfNumber},
    {"privateNumberDigits", NumberDigits},
};
inline constexpr Type PrivatePartyNumber = sequence(PrivatePartyNumber_fields);

inline constexpr Field PartyNumber_fields[] = {
    {"e164Number", PublicPartyNumber},
    {"dataPartyNumber", NumberDigits},
    {"telexPartyNumber", NumberDigits},
    {"privateNumber", PrivatePartyNumber},
    {"nationalStandardPartyNumber", NumberDigits},
    extensionMarker,
};
inline constexpr Type PartyNumber = choice(PartyNumber_fields);

inline constexpr Field ANSI_41_UIM_system_id_fields[] = {
    {"sid", text<telephonyDigits, 1, 4>},
    {"mid", text<telephonyDigits, 1, 4>},
    extensionMarker,
};
inline constexpr Type ANSI_41_UIM_system_id = choice(ANSI_41_UIM_system_id_fields);

inline constexpr Field ANSI_41_UIM_fields[] = {
    {"imsi", text<telephonyDigits, 3, 16>, optional},
    {"min", text<telephonyDigits, 3, 16>, optional},
    {"mdn", text<telephonyDigits, 3, 16>, optional},
    {"msisdn", text<telephonyDigits, 3, 16>, optional},
    {"esn", text<telephonyDigits, 16>, optional},
    {"mscid", text<telephonyDigits, 3, 16>, optional},
    {"system-id", ANSI_41_UIM_system_id},
    {"systemMyTypeCode", octets<1>, optional},
    {"systemAccessType", octets<1>, optional},
    {"qualificationInformationCode", octets<1>, optional},
    {"sesn", text<telephonyDigits, 16>, optional},
    {"soc", text<telephonyDigits, 3, 16>, optional},
    extensionMarker,
};
inline constexpr Type ANSI_41_UIM = sequence(ANSI_41_UIM_fields);

inline constexpr Field GSM_UIM_fields[] = {
    {"imsi", text<telephonyDigits, 3, 16>, optional},
    {"tmsi", octets<1, 4>, optional},
    {"msisdn", text<telephonyDigits, 3, 16>, optional},
    {"imei", text<telephonyDigits, 15, 16>, optional},
    {"hplmn", text<telephonyDigits, 1, 4>, optional},
    {"vplmn", text<telephonyDigits, 1, 4>, optional},
    extensionMarker,
};
inline constexpr Type GSM_UIM = sequence(GSM_UIM_fields);

inline constexpr Field MobileUIM_fields[] = {
    {"ansi-41-uim", ANSI_41_UIM},
    {"gsm-uim", GSM_UIM},
    extensionMarker,
};
inline constexpr Type MobileUIM = choice(MobileUIM_fields);

inline constexpr Field NatureOfAddress_fields[] = {
    {"unknown", null},
    {"subscriberNumber", null},
    {"nationalNumber", null},
    {"internationalNumber", null},
    {"networkSpecificNumber", null},
    {"routingNumberNationalFormat", null},
    {"routingNumberNetworkSpecificFormat", null},
    {"routingNumberWithCalledDirectoryNumber", null},
    extensionMarker,
};
inline constexpr Type NatureOfAddress = choice(NatureOfAddress_fields);

inline constexpr Field IsupPublicPartyNumber_fields[] = {
    {"natureOfAddress", NatureOfAddress},
    {"address", IsupDigits},
    extensionMarker,
};
inline constexpr Type IsupPublicPartyNumber = sequence(IsupPublicPartyNumber_fields);

inline constexpr Field IsupPrivatePartyNumber_fields[] = {
    {"privateTypeOfNumber", PrivateTypeOfNumber},
    {"address", IsupDigits},
    extensionMarker,
};
inline constexpr Type IsupPrivatePartyNumber = sequence(IsupPrivatePartyNumber_fields);

inline constexpr Field IsupNumber_fields[] = {
    {"e164Number", IsupPublicPartyNumber},
    {"dataPartyNumber", IsupDigits},
    {"telexPartyNumber", IsupDigits},
    {"privateNumber", IsupPrivatePartyNumber},
    {"nationalStandardPartyNumber", IsupDigits},
    extensionMarker,
};
inline constexpr Type IsupNumber = choice(IsupNumber_fields);

inline constexpr Field AliasAddress_fields[] = {
    {"dialledDigits", text<dialledDigits, 1, 128>},
    {"h323-ID", bmpString<1, 256>},
    extensionMarker,
    {"url-ID", text<ascii, 1, 512>},
    {"transportID", TransportAddress},
    {"email-ID", text<ascii, 1, 512>},
    {"partyNumber", PartyNumber},
    {"mobileUIM", MobileUIM},
    {"isupNumber", IsupNumber},
};
inline constexpr Type AliasAddress = choice(AliasAddress_fields);

inline constexpr Field SupportedPrefix_fields[] = {
    {"nonStandardData", NonStandardParameter, optional},
    {"prefix", AliasAddress},
    extensionMarker,
};
inline constexpr Type SupportedPrefix = sequence(SupportedPrefix_fields);

inline constexpr Field H310Caps_fields[] = {
    {"nonStandardData", NonStandardParameter, optional},
    extensionMarker,
    {"dataRatesSupported", sequenceOf<DataRate>, optional},
    {"supportedPrefixes", sequenceOf<SupportedPrefix>},
};
inline constexpr Type H310Caps = sequence(H310Caps_fields);

inline constexpr Field H320Caps_fields[] = {
    {"nonStandardData", NonStandardParameter, optional},
    extensionMarker,
    {"dataRatesSupported", sequenceOf<DataRate>, optional},
    {"supportedPrefixes", sequenceOf<SupportedPrefix>},
};
inline constexpr Type H320Caps = sequence(H320Caps_fields);

inline constexpr Field H321Caps_fields[] = {
    {"nonStandardData", NonStandardParameter, optional},
    extensionMarker,
    {"dataRatesSupported", sequenceOf<DataRate>, optional},
    {"supportedPrefixes", sequenceOf<SupportedPrefix>},
};
inline constexpr Type H321Caps = sequence(H321Caps_fields);

inline constexpr Field H322Caps_fields[] = {
    {"nonStandardData", NonStandardParameter, optional},
    extensionMarker,
    {"dataRatesSupported", sequenceOf<DataRate>, optional},
    {"supportedPrefixes", sequenceOf<SupportedPrefix>},
};
inline constexpr Type H322Caps = sequence(H322Caps_fields);

inline constexpr Field H323Caps_fields[] = {
    {"nonStandardData", NonStandardParameter, optional},
    extensionMarker,
    {"dataRatesSupported", sequenceOf<DataRate>, optional},
    {"supportedPrefixes", sequenceOf<SupportedPrefix>},
};
inline constexpr Type H323Caps = sequence(H323Caps_fields);

inline constexpr Field H324Caps_fields[] = {
    {"nonStandardData", NonStandardParameter, optional},
    extensionMarker,
    {"dataRatesSupported", sequenceOf<DataRate>, optional},
    {"supportedPrefixes", sequenceOf<SupportedPrefix>},
};
inline constexpr Type H324Caps = sequence(H324Caps_fields);

inline constexpr Field VoiceCaps_fields[] = {
    {"nonStandardData", NonStandardParameter, optional},
    extensionMarker,
    {"dataRatesSupported", sequenceOf<DataRate>, optional},
    {"supportedPrefixes", sequenceOf<SupportedPrefix>},
};
inline constexpr Type VoiceCaps = sequence(VoiceCaps_fields);

inline constexpr Field T120OnlyCaps_fields[] = {
    {"nonStandardData", NonStandardParameter, optional},
    extensionMarker,
    {"dataRatesSupported", sequenceOf<DataRate>, optional},
    {"supportedPrefixes", sequenceOf<SupportedPrefix>},
};
inline constexpr Type T120OnlyCaps = sequence(T120OnlyCaps_fields);

inline constexpr Field NonStandardProtocol_fields[] = {
    {"nonStandardData", NonStandardParameter, optional},
    {"dataRatesSupported", sequenceOf<DataRate>, optional},
    {"supportedPrefixes", sequenceOf<SupportedPrefix>},
    extensionMarker,
};
inline constexpr Type NonStandardProtocol = sequence(NonStandardProtocol_fields);

inline constexpr Field T38FaxAnnexbOnlyCaps_fields[] = {
    {"nonStandardData", NonStandardParameter, optional},
    {"dataRatesSupported", sequenceOf<DataRate>, optional},
    {"supportedPrefixes", sequenceOf<SupportedPrefix>},
    {"t38FaxProtocol", h245::DataProtocolCapability},
    {"t38FaxProfile", h245::T38FaxProfile},
    extensionMarker,
};
inline constexpr Type T38FaxAnnexbOnlyCaps = sequence(T38FaxAnnexbOnlyCaps_fields);

inline constexpr Field SIPCaps_fields[] = {
    {"nonStandardData", NonStandardParameter, optional},
    {"dataRatesSupported", sequenceOf<DataRate>, optional},
    {"supportedPrefixes", sequenceOf<SupportedPrefix>, optional},
    extensionMarker,
};
inline constexpr Type SIPCaps = sequence(SIPCaps_fields);

inline constexpr Field SupportedProtocols_fields[] = {
    {"nonStandardData", NonStandardParameter},
    {"h310", H310Caps},
    {"h320", H320Caps},
    {"h321", H321Caps},
    {"h322", H322Caps},
    {"h323", H323Caps},
    {"h324", H324Caps},
    {"voice", VoiceCaps},
    {"t120-only", T120OnlyCaps},
    extensionMarker,
    {"nonStandardProtocol", NonStandardProtocol},
    {"t38FaxAnnexbOnly", T38FaxAnnexbOnlyCaps},
    {"sip", SIPCaps},
};
inline constexpr Type SupportedProtocols = choice(SupportedProtocols_fields);

inline constexpr Field GatewayInfo_fields[] = {
    {"protocol", sequenceOf<SupportedProtocols>, optional},
    {"nonStandardData", NonStandardParameter, optional},
    extensionMarker,
};
inline constexpr Type GatewayInfo = sequence(GatewayInfo_fields);

inline constexpr Field McuInfo_fields[] = {
    {"nonStandardData", NonStandardParameter, optional},
    extensionMarker,
    {"protocol", sequenceOf<SupportedProtocols>, optional},
};
inline constexpr Type McuInfo = sequence(McuInfo_fields);

inline constexpr Field TerminalInfo_fields[] = {
    {"nonStandardData", NonStandardParameter, optional},
    extensionMarker,
};
inline constexpr Type TerminalInfo = sequence(TerminalInfo_fields);

inline constexpr Field TunnelledProtocolAlternateIdentifier_fields[] = {
    {"protocolType", text<ascii, 1, 64>},
    {"protocolVariant", text<ascii, 1, 64>, optional},
    extensionMarker,
};
inline constexpr Type TunnelledProtocolAlternateIdentifier = sequence(TunnelledProtocolAlternateIdentifier_fields);

inline constexpr Field TunnelledProtocol_id_fields[] = {
    {"tunnelledProtocolObjectID", objectIdentifier},
    {"tunnelledProtocolAlternateID", TunnelledProtocolAlternateIdentifier},
    extensionMarker,
};
inline constexpr Type TunnelledProtocol_id = choice(TunnelledProtocol_id_fields);

inline constexpr Field TunnelledProtocol_fields[] = {
    {"id", TunnelledProtocol_id},
    {"subIdentifier", text<ascii, 1, 64>, optional},
    extensionMarker,
};
inline constexpr Type TunnelledProtocol = sequence(TunnelledProtocol_fields);

inline constexpr Field EndpointType_fields[] = {
    {"nonStandardData", NonStandardParameter, optional},
    {"vendor", VendorIdentifier, optional},
    {"gatekeeper", GatekeeperInfo, optional},
    {"gateway", GatewayInfo, optional},
    {"mcu", McuInfo, optional},
    {"terminal", TerminalInfo, optional},
    {"mc", boolean},
    {"undefinedNode", boolean},
    extensionMarker,
    {"set", bits<32>, optional},
    {"supportedTunnelledProtocols", sequenceOf<TunnelledProtocol>, optional},
};
inline constexpr Type EndpointType = sequence(EndpointType_fields);

inline constexpr Field Q954Details_fields[] = {
    {"conferenceCalling", boolean},
    {"threePartyService", boolean},
    extensionMarker,
};
inline constexpr Type Q954Details = sequence(Q954Details_fields);

inline constexpr Field QseriesOptions_fields[] = {
    {"q932Full", boolean},
    {"q951Full", boolean},
    {"q952Full", boolean},
    {"q953Full", boolean},
    {"q955Full", boolean},
    {"q956Full", boolean},
    {"q957Full", boolean},
    {"q954Info", Q954Details},
    extensionMarker,
};
inline constexpr Type QseriesOptions = sequence(QseriesOptions_fields);

inline constexpr Field CryptoH323Token_cryptoEPPwdHash_fields[] = {
    {"alias", AliasAddress},
    {"timeStamp", h235::TimeStamp},
    {"token", h235::HASHED},
};
inline constexpr Type CryptoH323Token_cryptoEPPwdHash = sequence(CryptoH323Token_cryptoEPPwdHash_fields);

inline constexpr Field CryptoH323Token_cryptoGKPwdHash_fields[] = {
    {"gatekeeperId", GatekeeperIdentifier},
    {"timeStamp", h235::TimeStamp},
    {"token", h235::HASHED},
};
inline constexpr Type CryptoH323Token_cryptoGKPwdHash = sequence(CryptoH323Token_cryptoGKPwdHash_fields);

inline constexpr Field CryptoH323Token_fields[] = {
    {"cryptoEPPwdHash", CryptoH323Token_cryptoEPPwdHash},
    {"cryptoGKPwdHash", CryptoH323Token_cryptoGKPwdHash},
    {"cryptoEPPwdEncr", h235::ENCRYPTED},
    {"cryptoGKPwdEncr", h235::ENCRYPTED},
    {"cryptoEPCert", h235::SIGNED},
    {"cryptoGKCert", h235::SIGNED},
    {"cryptoFastStart", h235::SIGNED},
    {"nestedcryptoToken", h235::CryptoToken},
    extensionMarker,
};
inline constexpr Type CryptoH323Token = choice(CryptoH323Token_fields);

inline constexpr Field AlternateTransportAddresses_fields[] = {
    {"annexE", sequenceOf<TransportAddress>, optional},
    extensionMarker,
    {"sctp", sequenceOf<TransportAddress>, optional},
};
inline constexpr Type AlternateTransportAddresses = sequence(AlternateTransportAddresses_fields);

inline constexpr Field CicInfo_fields[] = {
    {"cic", sequenceOf<octets<2, 4>>},
    {"pointCode", octets<2, 5>},
    extensionMarker,
};
inline constexpr Type CicInfo = sequence(CicInfo_fields);

inline constexpr Field GroupID_fields[] = {
    {"member", sequenceOf<integer<0, 65535>>, optional},
    {"group", text<ascii, 1, 128>},
    extensionMarker,
};
inline constexpr Type GroupID = sequence(GroupID_fields);

inline constexpr Field CarrierInfo_fields[] = {
    {"carrierIdentificationCode", octets<3, 4>, optional},
    {"carrierName", text<ascii, 1, 128>, optional},
    extensionMarker,
};
inline constexpr Type CarrierInfo = sequence(CarrierInfo_fields);

inline constexpr Field CircuitIdentifier_fields[] = {
    {"cic", CicInfo, optional},
    {"group", GroupID, optional},
    extensionMarker,
    {"carrier", CarrierInfo, optional},
};
inline constexpr Type CircuitIdentifier = sequence(CircuitIdentifier_fields);

inline constexpr Field GenericIdentifier_fields[] = {
    {"standard", extensibleInteger<0, 16383>},
    {"oid", objectIdentifier},
    {"nonStandard", GloballyUniqueID},
    extensionMarker,
};
inline constexpr Type GenericIdentifier = choice(GenericIdentifier_fields);

inline constexpr Field Content_fields[] = {
    {"raw", octets<>},
    {"text", text<ascii>},
    {"unicode", bmpString<>},
    {"bool", boolean},
    {"number8", integer<0, 255>},
    {"number16", integer<0, 65535>},
    {"number32", integer<0, 4294967295>},
    {"id", GenericIdentifier},
    {"alias", AliasAddress},
    {"transport", TransportAddress},
    {"compound", sequenceOf<EnumeratedParameter, 1, 512>},
    {"nested", sequenceOf<GenericData, 1, 16>},
    extensionMarker,
};
inline constexpr Type Content = choice(Content_fields);

inline constexpr Field EnumeratedParameter_fields[] = {
    {"id", GenericIdentifier},
    {"content", Content, optional},
    extensionMarker,
};
inline constexpr Type EnumeratedParameter = sequence(EnumeratedParameter_fields);

inline constexpr Field GenericData_fields[] = {
    {"id", GenericIdentifier},
    {"parameters", sequenceOf<EnumeratedParameter, 1, 512>, optional},
    extensionMarker,
};
inline constexpr Type GenericData = sequence(GenericData_fields);

inline constexpr Field CircuitInfo_fields[] = {
    {"sourceCircuitID", CircuitIdentifier, optional},
    {"destinationCircuitID", CircuitIdentifier, optional},
    {"genericData", sequenceOf<GenericData>, optional},
    extensionMarker,
};
inline constexpr Type CircuitInfo = sequence(CircuitInfo_fields);

inline constexpr Field FeatureSet_fields[] = {
    {"replacementFeatureSet", boolean},
    {"neededFeatures", sequenceOf<FeatureDescriptor>, optional},
    {"desiredFeatures", sequenceOf<FeatureDescriptor>, optional},
    {"supportedFeatures", sequenceOf<FeatureDescriptor>, optional},
    extensionMarker,
};
inline constexpr Type FeatureSet = sequence(FeatureSet_fields);

inline constexpr Field Endpoint_fields[] = {
    {"nonStandardData", NonStandardParameter, optional},
    {"aliasAddress", sequenceOf<AliasAddress>, optional},
    {"callSignalAddress", sequenceOf<TransportAddress>, optional},
    {"rasAddress", sequenceOf<TransportAddress>, optional},
    {"endpointType", EndpointType, optional},
    {"tokens", sequenceOf<h235::ClearToken>, optional},
    {"cryptoTokens", sequenceOf<CryptoH323Token>, optional},
    {"priority", integer<0, 127>, optional},
    {"remoteExtensionAddress", sequenceOf<AliasAddress>, optional},
    {"destExtraCallInfo", sequenceOf<AliasAddress>, optional},
    extensionMarker,
    {"alternateTransportAddresses", AlternateTransportAddresses, optional},
    {"circuitInfo", CircuitInfo, optional},
    {"featureSet", FeatureSet, optional},
};
inline constexpr Type Endpoint = sequence(Endpoint_fields);

inline constexpr Field EncryptIntAlg_fields[] = {
    {"nonStandard", NonStandardParameter},
    {"isoAlgorithm", objectIdentifier},
    extensionMarker,
};
inline constexpr Type EncryptIntAlg = choice(EncryptIntAlg_fields);

inline constexpr Field NonIsoIntegrityMechanism_fields[] = {
    {"hMAC-MD5", null},
    {"hMAC-iso10118-2-s", EncryptIntAlg},
    {"hMAC-iso10118-2-l", EncryptIntAlg},
    {"hMAC-iso10118-3", objectIdentifier},
    extensionMarker,
};
inline constexpr Type NonIsoIntegrityMechanism = choice(NonIsoIntegrityMechanism_fields);

inline constexpr Field IntegrityMechanism_fields[] = {
    {"nonStandard", NonStandardParameter},
    {"digSig", null},
    {"iso9797", objectIdentifier},
    {"nonIsoIM", NonIsoIntegrityMechanism},
    extensionMarker,
};
inline constexpr Type IntegrityMechanism = choice(IntegrityMechanism_fields);

inline constexpr Field ICV_fields[] = {
    {"algorithmOID", objectIdentifier},
    {"icv", bits<>},
};
inline constexpr Type ICV = sequence(ICV_fields);

inline constexpr Field AlternateGK_fields[] = {
    {"rasAddress", TransportAddress},
    {"gatekeeperIdentifier", GatekeeperIdentifier, optional},
    {"needToRegister", boolean},
    {"priority", integer<0, 127>},
    extensionMarker,
};
inline constexpr Type AlternateGK = sequence(AlternateGK_fields);

inline constexpr Field GatekeeperRequest_fields[] = {
    {"requestSeqNum", RequestSeqNum},
    {"protocolIdentifier", ProtocolIdentifier},
    {"nonStandardData", NonStandardParameter, optional},
    {"rasAddress", TransportAddress},
    {"endpointType", EndpointType},
    {"gatekeeperIdentifier", GatekeeperIdentifier, optional},
    {"callServices", QseriesOptions, optional},
    {"endpointAlias", sequenceOf<AliasAddress>, optional},
    extensionMarker,
    {"alternateEndpoints", sequenceOf<Endpoint>, optional},
    {"tokens", sequenceOf<h235::ClearToken>, optional},
    {"cryptoTokens", sequenceOf<CryptoH323Token>, optional},
    {"authenticationCapability", sequenceOf<h235::AuthenticationMechanism>, optional},
    {"algorithmOIDs", sequenceOf<objectIdentifier>, optional},
    {"integrity", sequenceOf<IntegrityMechanism>, optional},
    {"integrityCheckValue", ICV, optional},
    {"supportsAltGK", null, optional},
    {"featureSet", FeatureSet, optional},
    {"genericData", sequenceOf<GenericData>, optional},
    {"supportsAssignedGK", boolean},
    {"assignedGatekeeper", AlternateGK, optional},
};
inline constexpr Type GatekeeperRequest = sequence(GatekeeperRequest_fields);

inline constexpr Field RehomingModel_fields[] = {
    {"gatekeeperBased", null},
    {"endpointBased", null},
};
inline constexpr Type RehomingModel = choice(RehomingModel_fields);

inline constexpr Field GatekeeperConfirm_fields[] = {
    {"requestSeqNum", RequestSeqNum},
    {"protocolIdentifier", ProtocolIdentifier},
    {"nonStandardData", NonStandardParameter, optional},
    {"gatekeeperIdentifier", GatekeeperIdentifier, optional},
    {"rasAddress", TransportAddress},
    extensionMarker,
    {"alternateGatekeeper", sequenceOf<AlternateGK>, optional},
    {"authenticationMode", h235::AuthenticationMechanism, optional},
    {"tokens", sequenceOf<h235::ClearToken>, optional},
    {"cryptoTokens", sequenceOf<CryptoH323Token>, optional},
    {"algorithmOID", objectIdentifier, optional},
    {"integrity", sequenceOf<IntegrityMechanism>, optional},
    {"integrityCheckValue", ICV, optional},
    {"featureSet", FeatureSet, optional},
    {"genericData", sequenceOf<GenericData>, optional},
    {"assignedGatekeeper", AlternateGK, optional},
    {"rehomingModel", RehomingModel, optional},
};
inline constexpr Type GatekeeperConfirm = sequence(GatekeeperConfirm_fields);

inline constexpr Field SecurityErrors_fields[] = {
    {"securityWrongSyncTime", null},
    {"securityReplay", null},
    {"securityWrongGeneralID", null},
    {"securityWrongSendersID", null},
    {"securityIntegrityFailed", null},
    {"securityWrongOID", null},
    {"securityDHmismatch", null},
    {"securityCertificateExpired", null},
    {"securityCertificateDateInvalid", null},
    {"securityCertificateRevoked", null},
    {"securityCertificateNotReadable", null},
    {"securityCertificateSignatureInvalid", null},
    {"securityCertificateMissing", null},
    {"securityCertificateIncomplete", null},
    {"securityUnsupportedCertificateAlgOID", null},
    {"securityUnknownCA", null},
    extensionMarker,
};
inline constexpr Type SecurityErrors = choice(SecurityErrors_fields);

inline constexpr Field GatekeeperRejectReason_fields[] = {
    {"resourceUnavailable", null},
    {"terminalExcluded", null},
    {"invalidRevision", null},
    {"undefinedReason", null},
    extensionMarker,
    {"securityDenial", null},
    {"genericDataReason", null},
    {"neededFeatureNotSupported", null},
    {"securityError", SecurityErrors},
    {"noVoip", null},  // not in the standard, but sent by the call servers
};
inline constexpr Type GatekeeperRejectReason = choice(GatekeeperRejectReason_fields);

inline constexpr Field AltGKInfo_fields[] = {
    {"alternateGatekeeper", sequenceOf<AlternateGK>},
    {"altGKisPermanent", boolean},
    extensionMarker,
};
inline constexpr Type AltGKInfo = sequence(AltGKInfo_fields);

inline constexpr Field GatekeeperReject_fields[] = {
    {"requestSeqNum", RequestSeqNum},
    {"protocolIdentifier", ProtocolIdentifier},
    {"nonStandardData", NonStandardParameter, optional},
    {"gatekeeperIdentifier", GatekeeperIdentifier, optional},
    {"rejectReason", GatekeeperRejectReason},
    extensionMarker,
    {"altGKInfo", AltGKInfo, optional},
    {"tokens", sequenceOf<h235::ClearToken>, optional},
    {"cryptoTokens", sequenceOf<CryptoH323Token>, optional},
    {"integrityCheckValue", ICV, optional},
    {"featureSet", FeatureSet, optional},
    {"genericData", sequenceOf<GenericData>, optional},
};
inline constexpr Type GatekeeperReject = sequence(GatekeeperReject_fields);

inline constexpr Field AddressPattern_range_fields[] = {
    {"startOfRange", PartyNumber},
    {"endOfRange", PartyNumber},
};
inline constexpr Type AddressPattern_range = sequence(AddressPattern_range_fields);

inline constexpr Field AddressPattern_fields[] = {
    {"wildcard", AliasAddress},
    {"range", AddressPattern_range},
    extensionMarker,
};
inline constexpr Type AddressPattern = choice(AddressPattern_fields);

inline constexpr Field RasUsageInfoTypes_fields[] = {
    {"nonStandardUsageTypes", sequenceOf<NonStandardParameter>},
    {"startTime", null, optional},
    {"endTime", null, optional},
    {"terminationCause", null, optional},
    extensionMarker,
};
inline constexpr Type RasUsageInfoTypes = sequence(RasUsageInfoTypes_fields);

inline constexpr Field CallCreditCapability_fields[] = {
    {"canDisplayAmountString", boolean, optional},
    {"canEnforceDurationLimit", boolean, optional},
    extensionMarker,
};
inline constexpr Type CallCreditCapability = sequence(CallCreditCapability_fields);

inline constexpr Field CapacityReportingCapability_fields[] = {
    {"canReportCallCapacity", boolean},
    extensionMarker,
};
inline constexpr Type CapacityReportingCapability = sequence(CapacityReportingCapability_fields);

inline constexpr Field CallsAvailable_fields[] = {
    {"calls", integer<0, 4294967295>},
    {"group", text<ascii, 1, 128>, optional},
    extensionMarker,
    {"carrier", CarrierInfo, optional},
};
inline constexpr Type CallsAvailable = sequence(CallsAvailable_fields);

inline constexpr Field CallCapacityInfo_fields[] = {
    {"voiceGwCallsAvailable", sequenceOf<CallsAvailable>, optional},
    {"h310GwCallsAvailable", sequenceOf<CallsAvailable>, optional},
    {"h320GwCallsAvailable", sequenceOf<CallsAvailable>, optional},
    {"h321GwCallsAvailable", sequenceOf<CallsAvailable>, optional},
    {"h322GwCallsAvailable", sequenceOf<CallsAvailable>, optional},
    {"h323GwCallsAvailable", sequenceOf<CallsAvailable>, optional},
    {"h324GwCallsAvailable", sequenceOf<CallsAvailable>, optional},
    {"t120OnlyGwCallsAvailable", sequenceOf<CallsAvailable>, optional},
    {"t38FaxAnnexbOnlyGwCallsAvailable", sequenceOf<CallsAvailable>, optional},
    {"terminalCallsAvailable", sequenceOf<CallsAvailable>, optional},
    {"mcuCallsAvailable", sequenceOf<CallsAvailable>, optional},
    extensionMarker,
    {"sipGwCallsAvailable", sequenceOf<CallsAvailable>, optional},
};
inline constexpr Type CallCapacityInfo = sequence(CallCapacityInfo_fields);

inline constexpr Field CallCapacity_fields[] = {
    {"maximumCallCapacity", CallCapacityInfo, optional},
    {"currentCallCapacity", CallCapacityInfo, optional},
    extensionMarker,
};
inline constexpr Type CallCapacity = sequence(CallCapacity_fields);

inline constexpr Field TransportQOS_fields[] = {
    {"endpointControlled", null},
    {"gatekeeperControlled", null},
    {"noControl", null},
    extensionMarker,
    {"qOSCapabilities", sequenceOf<h245::QOSCapability, 1, 256>},
};
inline constexpr Type TransportQOS = choice(TransportQOS_fields);

inline constexpr Field RegistrationRequest_fields[] = {
    {"requestSeqNum", RequestSeqNum},
    {"protocolIdentifier", ProtocolIdentifier},
    {"nonStandardData", NonStandardParameter, optional},
    {"discoveryComplete", boolean},
    {"callSignalAddress", sequenceOf<TransportAddress>},
    {"rasAddress", sequenceOf<TransportAddress>},
    {"terminalType", EndpointType},
    {"terminalAlias", sequenceOf<AliasAddress>, optional},
    {"gatekeeperIdentifier", GatekeeperIdentifier, optional},
    {"endpointVendor", VendorIdentifier},
    extensionMarker,
    {"alternateEndpoints", sequenceOf<Endpoint>, optional},
    {"timeToLive", TimeToLive, optional},
    {"tokens", sequenceOf<h235::ClearToken>, optional},
    {"cryptoTokens", sequenceOf<CryptoH323Token>, optional},
    {"integrityCheckValue", ICV, optional},
    {"keepAlive", boolean},
    {"endpointIdentifier", EndpointIdentifier, optional},
    {"willSupplyUUIEs", boolean},
    {"maintainConnection", boolean},
    {"alternateTransportAddresses", AlternateTransportAddresses, optional},
    {"additiveRegistration", null, optional},
    {"terminalAliasPattern", sequenceOf<AddressPattern>, optional},
    {"supportsAltGK", null, optional},
    {"usageReportingCapability", RasUsageInfoTypes, optional},
    {"multipleCalls", boolean, optional},
    {"supportedH248Packages", sequenceOf<H248PackagesDescriptor>, optional},
    {"callCreditCapability", CallCreditCapability, optional},
    {"capacityReportingCapability", CapacityReportingCapability, optional},
    {"capacity", CallCapacity, optional},
    {"featureSet", FeatureSet, optional},
    {"genericData", sequenceOf<GenericData>, optional},
    {"restart", null, optional},
    {"supportsACFSequences", null, optional},
    {"supportsAssignedGK", boolean},
    {"assignedGatekeeper", AlternateGK, optional},
    {"transportQOS", TransportQOS, optional},
    {"language", sequenceOf<text<ascii, 1, 32>>, optional},
};
inline constexpr Type RegistrationRequest = sequence(RegistrationRequest_fields);

inline constexpr Field UseSpecifiedTransport_fields[] = {
    {"tcp", null},
    {"annexE", null},
    extensionMarker,
    {"sctp", null},
};
inline constexpr Type UseSpecifiedTransport = choice(UseSpecifiedTransport_fields);

inline constexpr Field RegistrationConfirm_preGrantedARQ_fields[] = {
    {"makeCall", boolean},
    {"useGKCallSignalAddressToMakeCall", boolean},
    {"answerCall", boolean},
    {"useGKCallSignalAddressToAnswer", boolean},
    extensionMarker,
    {"irrFrequencyInCall", integer<1, 65535>, optional},
    {"totalBandwidthRestriction", BandWidth, optional},
    {"alternateTransportAddresses", AlternateTransportAddresses, optional},
    {"useSpecifiedTransport", UseSpecifiedTransport, optional},
};
inline constexpr Type RegistrationConfirm_preGrantedARQ = sequence(RegistrationConfirm_preGrantedARQ_fields);

inline constexpr Field CallCreditServiceControl_billingMode_fields[] = {
    {"credit", null},
    {"debit", null},
    extensionMarker,
};
inline constexpr Type CallCreditServiceControl_billingMode = choice(CallCreditServiceControl_billingMode_fields);

inline constexpr Field CallCreditServiceControl_callStartingPoint_fields[] = {
    {"alerting", null},
    {"connect", null},
    extensionMarker,
};
inline constexpr Type CallCreditServiceControl_callStartingPoint =
    choice(CallCreditServiceControl_callStartingPoint_fields);

inline constexpr Field CallCreditServiceControl_fields[] = {
    {"amountString", bmpString<1, 512>, optional},
    {"billingMode", CallCreditServiceControl_billingMode, optional},
    {"callDurationLimit", integer<1, 4294967295>, optional},
    {"enforceCallDurationLimit", boolean, optional},
    {"callStartingPoint", CallCreditServiceControl_callStartingPoint, optional},
    extensionMarker,
};
inline constexpr Type CallCreditServiceControl = sequence(CallCreditServiceControl_fields);

inline constexpr Field ServiceControlDescriptor_fields[] = {
    {"url", text<ascii, 0, 512>},
    {"signal", H248SignalsDescriptor},
    {"nonStandard", NonStandardParameter},
    {"callCreditServiceControl", CallCreditServiceControl},
    extensionMarker,
};
inline constexpr Type ServiceControlDescriptor = choice(ServiceControlDescriptor_fields);

inline constexpr Field ServiceControlSession_reason_fields[] = {
    {"open", null},
    {"refresh", null},
    {"close", null},
    extensionMarker,
};
inline constexpr Type ServiceControlSession_reason = choice(ServiceControlSession_reason_fields);

inline constexpr Field ServiceControlSession_fields[] = {
    {"sessionId", integer<0, 255>},
    {"contents", ServiceControlDescriptor, optional},
    {"reason", ServiceControlSession_reason},
    extensionMarker,
};
inline constexpr Type ServiceControlSession = sequence(ServiceControlSession_fields);

inline constexpr Field RasUsageSpecification_when_fields[] = {
    {"start", null, optional},
    {"end", null, optional},
    {"inIrr", null, optional},
    extensionMarker,
};
inline constexpr Type RasUsageSpecification_when = sequence(RasUsageSpecification_when_fields);

inline constexpr Field RasUsageSpecification_callStartingPoint_fields[] = {
    {"alerting", null, optional},
    {"connect", null, optional},
    extensionMarker,
};
inline constexpr Type RasUsageSpecification_callStartingPoint =
    sequence(RasUsageSpecification_callStartingPoint_fields);

inline constexpr Field RasUsageSpecification_fields[] = {
    {"when", RasUsageSpecification_when},
    {"callStartingPoint", RasUsageSpecification_callStartingPoint, optional},
    {"required", RasUsageInfoTypes},
    extensionMarker,
};
inline constexpr Type RasUsageSpecification = sequence(RasUsageSpecification_fields);

inline constexpr Field CapacityReportingSpecification_when_fields[] = {
    {"callStart", null, optional},
    {"callEnd", null, optional},
    extensionMarker,
};
inline constexpr Type CapacityReportingSpecification_when = sequence(CapacityReportingSpecification_when_fields);

inline constexpr Field CapacityReportingSpecification_fields[] = {
    {"when", CapacityReportingSpecification_when},
    extensionMarker,
};
inline constexpr Type CapacityReportingSpecification = sequence(CapacityReportingSpecification_fields);

inline constexpr Field RegistrationConfirm_fields[] = {
    {"requestSeqNum", RequestSeqNum},
    {"protocolIdentifier", ProtocolIdentifier},
    {"nonStandardData", NonStandardParameter, optional},
    {"callSignalAddress", sequenceOf<TransportAddress>},
    {"terminalAlias", sequenceOf<AliasAddress>, optional},
    {"gatekeeperIdentifier", GatekeeperIdentifier, optional},
    {"endpointIdentifier", EndpointIdentifier},
    extensionMarker,
    {"alternateGatekeeper", sequenceOf<AlternateGK>, optional},
    {"timeToLive", TimeToLive, optional},
    {"tokens", sequenceOf<h235::ClearToken>, optional},
    {"cryptoTokens", sequenceOf<CryptoH323Token>, optional},
    {"integrityCheckValue", ICV, optional},
    {"willRespondToIRR", boolean},
    {"preGrantedARQ", RegistrationConfirm_preGrantedARQ, optional},
    {"maintainConnection", boolean},
    {"serviceControl", sequenceOf<ServiceControlSession>, optional},
    {"supportsAdditiveRegistration", null, optional},
    {"terminalAliasPattern", sequenceOf<AddressPattern>, optional},
    {"supportedPrefixes", sequenceOf<SupportedPrefix>, optional},
    {"usageSpec", sequenceOf<RasUsageSpecification>, optional},
    {"featureServerAlias", AliasAddress, optional},
    {"capacityReportingSpec", CapacityReportingSpecification, optional},
    {"featureSet", FeatureSet, optional},
    {"genericData", sequenceOf<GenericData>, optional},
    {"assignedGatekeeper", AlternateGK, optional},
    {"rehomingModel", RehomingModel, optional},
    {"transportQOS", TransportQOS, optional},
};
inline constexpr Type RegistrationConfirm = sequence(RegistrationConfirm_fields);

inline constexpr Field RegistrationRejectReason_invalidTerminalAliases_fields[] = {
    {"terminalAlias", sequenceOf<AliasAddress>, optional},
    {"terminalAliasPattern", sequenceOf<AddressPattern>, optional},
    {"supportedPrefixes", sequenceOf<SupportedPrefix>, optional},
    extensionMarker,
};
inline constexpr Type RegistrationRejectReason_invalidTerminalAliases =
    sequence(RegistrationRejectReason_invalidTerminalAliases_fields);

inline constexpr Field RegistrationRejectReason_fields[] = {
    {"discoveryRequired", null},
    {"invalidRevision", null},
    {"invalidCallSignalAddress", null},
    {"invalidRASAddress", null},
    {"duplicateAlias", sequenceOf<AliasAddress>},
    {"invalidTerminalType", null},
    {"undefinedReason", null},
    {"transportNotSupported", null},
    extensionMarker,
    {"transportQOSNotSupported", null},
    {"resourceUnavailable", null},
    {"invalidAlias", null},
    {"securityDenial", null},
    {"fullRegistrationRequired", null},
    {"additiveRegistrationNotSupported", null},
    {"invalidTerminalAliases", RegistrationRejectReason_invalidTerminalAliases},
    {"genericDataReason", null},
    {"neededFeatureNotSupported", null},
    {"securityError", SecurityErrors},
    {"registerWithAssignedGK", null},
};
inline constexpr Type RegistrationRejectReason = choice(RegistrationRejectReason_fields);

inline constexpr Field RegistrationReject_fields[] = {
    {"requestSeqNum", RequestSeqNum},
    {"protocolIdentifier", ProtocolIdentifier},
    {"nonStandardData", NonStandardParameter, optional},
    {"rejectReason", RegistrationRejectReason},
    {"gatekeeperIdentifier", GatekeeperIdentifier, optional},
    extensionMarker,
    {"altGKInfo", AltGKInfo, optional},
    {"tokens", sequenceOf<h235::ClearToken>, optional},
    {"cryptoTokens", sequenceOf<CryptoH323Token>, optional},
    {"integrityCheckValue", ICV, optional},
    {"featureSet", FeatureSet, optional},
    {"genericData", sequenceOf<GenericData>, optional},
    {"assignedGatekeeper", AlternateGK, optional},
};
inline constexpr Type RegistrationReject = sequence(RegistrationReject_fields);

inline constexpr Field SecurityErrors2_fields[] = {
    {"securityWrongSyncTime", null},
    {"securityReplay", null},
    {"securityWrongGeneralID", null},
    {"securityWrongSendersID", null},
    {"securityIntegrityFailed", null},
    {"securityWrongOID", null},
    extensionMarker,
};
inline constexpr Type SecurityErrors2 = choice(SecurityErrors2_fields);

inline constexpr Field UnregRequestReason_fields[] = {
    {"reregistrationRequired", null},
    {"ttlExpired", null},
    {"securityDenial", null},
    {"undefinedReason", null},
    extensionMarker,
    {"maintenance", null},
    {"securityError", SecurityErrors2},
    {"registerWithAssignedGK", null},
};
inline constexpr Type UnregRequestReason = choice(UnregRequestReason_fields);

inline constexpr Field UnregistrationRequest_fields[] = {
    {"requestSeqNum", RequestSeqNum},
    {"callSignalAddress", sequenceOf<TransportAddress>},
    {"endpointAlias", sequenceOf<AliasAddress>, optional},
    {"nonStandardData", NonStandardParameter, optional},
    {"endpointIdentifier", EndpointIdentifier, optional},
    extensionMarker,
    {"alternateEndpoints", sequenceOf<Endpoint>, optional},
    {"gatekeeperIdentifier", GatekeeperIdentifier, optional},
    {"tokens", sequenceOf<h235::ClearToken>, optional},
    {"cryptoTokens", sequenceOf<CryptoH323Token>, optional},
    {"integrityCheckValue", ICV, optional},
    {"reason", UnregRequestReason, optional},
    {"endpointAliasPattern", sequenceOf<AddressPattern>, optional},
    {"supportedPrefixes", sequenceOf<SupportedPrefix>, optional},
    {"alternateGatekeeper", sequenceOf<AlternateGK>, optional},
    {"genericData", sequenceOf<GenericData>, optional},
    {"assignedGatekeeper", AlternateGK, optional},
};
inline constexpr Type UnregistrationRequest = sequence(UnregistrationRequest_fields);

inline constexpr Field UnregistrationConfirm_fields[] = {
    {"requestSeqNum", RequestSeqNum},
    {"nonStandardData", NonStandardParameter, optional},
    extensionMarker,
    {"tokens", sequenceOf<h235::ClearToken>, optional},
    {"cryptoTokens", sequenceOf<CryptoH323Token>, optional},
    {"integrityCheckValue", ICV, optional},
    {"genericData", sequenceOf<GenericData>, optional},
    {"assignedGatekeeper", AlternateGK, optional},
};
inline constexpr Type UnregistrationConfirm = sequence(UnregistrationConfirm_fields);

inline constexpr Field UnregRejectReason_fields[] = {
    {"notCurrentlyRegistered", null},
    {"callInProgress", null},
    {"undefinedReason", null},
    extensionMarker,
    {"permissionDenied", null},
    {"securityDenial", null},
    {"securityError", SecurityErrors2},
};
inline constexpr Type UnregRejectReason = choice(UnregRejectReason_fields);

inline constexpr Field UnregistrationReject_fields[] = {
    {"requestSeqNum", RequestSeqNum},
    {"rejectReason", UnregRejectReason},
    {"nonStandardData", NonStandardParameter, optional},
    extensionMarker,
    {"altGKInfo", AltGKInfo, optional},
    {"tokens", sequenceOf<h235::ClearToken>, optional},
    {"cryptoTokens", sequenceOf<CryptoH323Token>, optional},
    {"integrityCheckValue", ICV, optional},
    {"genericData", sequenceOf<GenericData>, optional},
};
inline constexpr Type UnregistrationReject = sequence(UnregistrationReject_fields);

inline constexpr Field CallType_fields[] = {
    {"pointToPoint", null},
    {"oneToN", null},
    {"nToOne", null},
    {"nToN", null},
    extensionMarker,
};
inline constexpr Type CallType = choice(CallType_fields);

inline constexpr Field CallModel_fields[] = {
    {"direct", null},
    {"gatekeeperRouted", null},
    extensionMarker,
};
inline constexpr Type CallModel = choice(CallModel_fields);

inline constexpr Field CallIdentifier_fields[] = {
    {"guid", GloballyUniqueID},
    extensionMarker,
};
inline constexpr Type CallIdentifier = sequence(CallIdentifier_fields);

inline constexpr Field CallLinkage_fields[] = {
    {"globalCallId", GloballyUniqueID, optional},
    {"threadId", GloballyUniqueID, optional},
    extensionMarker,
};
inline constexpr Type CallLinkage = sequence(CallLinkage_fields);

inline constexpr Field AdmissionRequest_fields[] = {
    {"requestSeqNum", RequestSeqNum},
    {"callType", CallType},
    {"callModel", CallModel, optional},
    {"endpointIdentifier", EndpointIdentifier},
    {"destinationInfo", sequenceOf<AliasAddress>, optional},
    {"destCallSignalAddress", TransportAddress, optional},
    {"destExtraCallInfo", sequenceOf<AliasAddress>, optional},
    {"srcInfo", sequenceOf<AliasAddress>},
    {"srcCallSignalAddress", TransportAddress, optional},
    {"bandWidth", BandWidth},
    {"callReferenceValue", CallReferenceValue},
    {"nonStandardData", NonStandardParameter, optional},
    {"callServices", QseriesOptions, optional},
    {"conferenceID", ConferenceIdentifier},
    {"activeMC", boolean},
    {"answerCall", boolean},
    extensionMarker,
    {"canMapAlias", boolean},
    {"callIdentifier", CallIdentifier},
    {"srcAlternatives", sequenceOf<Endpoint>, optional},
    {"destAlternatives", sequenceOf<Endpoint>, optional},
    {"gatekeeperIdentifier", GatekeeperIdentifier, optional},
    {"tokens", sequenceOf<h235::ClearToken>, optional},
    {"cryptoTokens", sequenceOf<CryptoH323Token>, optional},
    {"integrityCheckValue", ICV, optional},
    {"transportQOS", TransportQOS, optional},
    {"willSupplyUUIEs", boolean},
    {"callLinkage", CallLinkage, optional},
    {"gatewayDataRate", DataRate, optional},
    {"capacity", CallCapacity, optional},
    {"circuitInfo", CircuitInfo, optional},
    {"desiredProtocols", sequenceOf<SupportedProtocols>, optional},
    {"desiredTunnelledProtocol", TunnelledProtocol, optional},
    {"featureSet", FeatureSet, optional},
    {"genericData", sequenceOf<GenericData>, optional},
    {"canMapSrcAlias", boolean},
};
inline constexpr Type AdmissionRequest = sequence(AdmissionRequest_fields);

inline constexpr Field UUIEsRequested_fields[] = {
    {"setup", boolean},
    {"callProceeding", boolean},
    {"connect", boolean},
    {"alerting", boolean},
    {"information", boolean},
    {"releaseComplete", boolean},
    {"facility", boolean},
    {"progress", boolean},
    {"empty", boolean},
    extensionMarker,
    {"status", boolean},
    {"statusInquiry", boolean},
    {"setupAcknowledge", boolean},
    {"notify", boolean},
};
inline constexpr Type UUIEsRequested = sequence(UUIEsRequested_fields);

inline constexpr Field AdmissionConfirm_fields[] = {
    {"requestSeqNum", RequestSeqNum},
    {"bandWidth", BandWidth},
    {"callModel", CallModel},
    {"destCallSignalAddress", TransportAddress},
    {"irrFrequency", integer<1, 65535>, optional},
    {"nonStandardData", NonStandardParameter, optional},
    extensionMarker,
    {"destinationInfo", sequenceOf<AliasAddress>, optional},
    {"destExtraCallInfo", sequenceOf<AliasAddress>, optional},
    {"destinationType", EndpointType, optional},
    {"remoteExtensionAddress", sequenceOf<AliasAddress>, optional},
    {"alternateEndpoints", sequenceOf<Endpoint>, optional},
    {"tokens", sequenceOf<h235::ClearToken>, optional},
    {"cryptoTokens", sequenceOf<CryptoH323Token>, optional},
    {"integrityCheckValue", ICV, optional},
    {"transportQOS", TransportQOS, optional},
    {"willRespondToIRR", boolean},
    {"uuiesRequested", UUIEsRequested},
    {"language", sequenceOf<text<ascii, 1, 32>>, optional},
    {"alternateTransportAddresses", AlternateTransportAddresses, optional},
    {"useSpecifiedTransport", UseSpecifiedTransport, optional},
    {"circuitInfo", CircuitInfo, optional},
    {"usageSpec", sequenceOf<RasUsageSpecification>, optional},
    {"supportedProtocols", sequenceOf<SupportedProtocols>, optional},
    {"serviceControl", sequenceOf<ServiceControlSession>, optional},
    {"multipleCalls", boolean, optional},
    {"featureSet", FeatureSet, optional},
    {"genericData", sequenceOf<GenericData>, optional},
    {"modifiedSrcInfo", sequenceOf<AliasAddress>, optional},
    {"assignedGatekeeper", AlternateGK, optional},
};
inline constexpr Type AdmissionConfirm = sequence(AdmissionConfirm_fields);

inline constexpr Field AdmissionRejectReason_fields[] = {
    {"calledPartyNotRegistered", null},
    {"invalidPermission", null},
    {"requestDenied", null},
    {"undefinedReason", null},
    {"callerNotRegistered", null},
    {"routeCallToGatekeeper", null},
    {"invalidEndpointIdentifier", null},
    {"resourceUnavailable", null},
    extensionMarker,
    {"securityDenial", null},
    {"qosControlNotSupported", null},
    {"incompleteAddress", null},
    {"aliasesInconsistent", null},
    {"routeCallToSCN", sequenceOf<PartyNumber>},
    {"exceedsCallCapacity", null},
    {"collectDestination", null},
    {"collectPIN", null},
    {"genericDataReason", null},
    {"neededFeatureNotSupported", null},
    {"securityError", SecurityErrors2},
    {"securityDHmismatch", null},
    {"noRouteToDestination", null},
    {"unallocatedNumber", null},
    {"registerWithAssignedGK", null},
};
inline constexpr Type AdmissionRejectReason = choice(AdmissionRejectReason_fields);

inline constexpr Field AdmissionReject_fields[] = {
    {"requestSeqNum", RequestSeqNum},
    {"rejectReason", AdmissionRejectReason},
    {"nonStandardData", NonStandardParameter, optional},
    extensionMarker,
    {"altGKInfo", AltGKInfo, optional},
    {"tokens", sequenceOf<h235::ClearToken>, optional},
    {"cryptoTokens", sequenceOf<CryptoH323Token>, optional},
    {"callSignalAddress", sequenceOf<TransportAddress>, optional},
    {"integrityCheckValue", ICV, optional},
    {"serviceControl", sequenceOf<ServiceControlSession>, optional},
    {"featureSet", FeatureSet, optional},
    {"genericData", sequenceOf<GenericData>, optional},
    {"assignedGatekeeper", AlternateGK, optional},
};
inline constexpr Type AdmissionReject = sequence(AdmissionReject_fields);

inline constexpr Field RasUsageInformation_fields[] = {
    {"nonStandardUsageFields", sequenceOf<NonStandardParameter>},
    {"alertingTime", h235::TimeStamp, optional},
    {"connectTime", h235::TimeStamp, optional},
    {"endTime", h235::TimeStamp, optional},
    extensionMarker,
};
inline constexpr Type RasUsageInformation = sequence(RasUsageInformation_fields);

inline constexpr Field TransportChannelInfo_fields[] = {
    {"sendAddress", TransportAddress, optional},
    {"recvAddress", TransportAddress, optional},
    extensionMarker,
};
inline constexpr Type TransportChannelInfo = sequence(TransportChannelInfo_fields);

inline constexpr Field BandwidthDetails_fields[] = {
    {"sender", boolean},
    {"multicast", boolean},
    {"bandwidth", BandWidth},
    {"rtcpAddresses", TransportChannelInfo},
    extensionMarker,
};
inline constexpr Type BandwidthDetails = sequence(BandwidthDetails_fields);

inline constexpr Field BandwidthRequest_fields[] = {
    {"requestSeqNum", RequestSeqNum},
    {"endpointIdentifier", EndpointIdentifier},
    {"conferenceID", ConferenceIdentifier},
    {"callReferenceValue", CallReferenceValue},
    {"callType", CallType, optional},
    {"bandWidth", BandWidth},
    {"nonStandardData", NonStandardParameter, optional},
    extensionMarker,
    {"callIdentifier", CallIdentifier},
    {"gatekeeperIdentifier", GatekeeperIdentifier, optional},
    {"tokens", sequenceOf<h235::ClearToken>, optional},
    {"cryptoTokens", sequenceOf<CryptoH323Token>, optional},
    {"integrityCheckValue", ICV, optional},
    {"answeredCall", boolean},
    {"callLinkage", CallLinkage, optional},
    {"capacity", CallCapacity, optional},
    {"usageInformation", RasUsageInformation, optional},
    {"bandwidthDetails", sequenceOf<BandwidthDetails>, optional},
    {"genericData", sequenceOf<GenericData>, optional},
    {"transportQOS", TransportQOS, optional},
};
inline constexpr Type BandwidthRequest = sequence(BandwidthRequest_fields);

inline constexpr Field BandwidthConfirm_fields[] = {
    {"requestSeqNum", RequestSeqNum},
    {"bandWidth", BandWidth},
    {"nonStandardData", NonStandardParameter, optional},
    extensionMarker,
    {"tokens", sequenceOf<h235::ClearToken>, optional},
    {"cryptoTokens", sequenceOf<CryptoH323Token>, optional},
    {"integrityCheckValue", ICV, optional},
    {"capacity", CallCapacity, optional},
    {"genericData", sequenceOf<GenericData>, optional},
    {"transportQOS", TransportQOS, optional},
};
inline constexpr Type BandwidthConfirm = sequence(BandwidthConfirm_fields);

inline constexpr Field BandRejectReason_fields[] = {
    {"notBound", null},
    {"invalidConferenceID", null},
    {"invalidPermission", null},
    {"insufficientResources", null},
    {"invalidRevision", null},
    {"undefinedReason", null},
    extensionMarker,
    {"securityDenial", null},
    {"securityError", SecurityErrors2},
};
inline constexpr Type BandRejectReason = choice(BandRejectReason_fields);

inline constexpr Field BandwidthReject_fields[] = {
    {"requestSeqNum", RequestSeqNum},
    {"rejectReason", BandRejectReason},
    {"allowedBandWidth", BandWidth},
    {"nonStandardData", NonStandardParameter, optional},
    extensionMarker,
    {"altGKInfo", AltGKInfo, optional},
    {"tokens", sequenceOf<h235::ClearToken>, optional},
    {"cryptoTokens", sequenceOf<CryptoH323Token>, optional},
    {"integrityCheckValue", ICV, optional},
    {"genericData", sequenceOf<GenericData>, optional},
};
inline constexpr Type BandwidthReject = sequence(BandwidthReject_fields);

inline constexpr Field DisengageReason_fields[] = {
    {"forcedDrop", null},
    {"normalDrop", null},
    {"undefinedReason", null},
    extensionMarker,
};
inline constexpr Type DisengageReason = choice(DisengageReason_fields);

inline constexpr Field ReleaseCompleteReason_fields[] = {
    {"noBandwidth", null},
    {"gatekeeperResources", null},
    {"unreachableDestination", null},
    {"destinationRejection", null},
    {"invalidRevision", null},
    {"noPermission", null},
    {"unreachableGatekeeper", null},
    {"gatewayResources", null},
    {"badFormatAddress", null},
    {"adaptiveBusy", null},
    {"inConf", null},
    {"undefinedReason", null},
    extensionMarker,
    {"facilityCallDeflection", null},
    {"securityDenied", null},
    {"calledPartyNotRegistered", null},
    {"callerNotRegistered", null},
    {"newConnectionNeeded", null},
    {"nonStandardReason", NonStandardParameter},
    {"replaceWithConferenceInvite", ConferenceIdentifier},
    {"genericDataReason", null},
    {"neededFeatureNotSupported", null},
    {"tunnelledSignallingRejected", null},
    {"invalidCID", null},
    {"securityError", SecurityErrors},
    {"hopCountExceeded", null},
};
inline constexpr Type ReleaseCompleteReason = choice(ReleaseCompleteReason_fields);

inline constexpr Field CallTerminationCause_fields[] = {
    {"releaseCompleteReason", ReleaseCompleteReason},
    {"releaseCompleteCauseIE", octets<2, 32>},
    extensionMarker,
};
inline constexpr Type CallTerminationCause = choice(CallTerminationCause_fields);

inline constexpr Field DisengageRequest_fields[] = {
    {"requestSeqNum", RequestSeqNum},
    {"endpointIdentifier", EndpointIdentifier},
    {"conferenceID", ConferenceIdentifier},
    {"callReferenceValue", CallReferenceValue},
    {"disengageReason", DisengageReason},
    {"nonStandardData", NonStandardParameter, optional},
    extensionMarker,
    {"callIdentifier", CallIdentifier},
    {"gatekeeperIdentifier", GatekeeperIdentifier, optional},
    {"tokens", sequenceOf<h235::ClearToken>, optional},
    {"cryptoTokens", sequenceOf<CryptoH323Token>, optional},
    {"integrityCheckValue", ICV, optional},
    {"answeredCall", boolean},
    {"callLinkage", CallLinkage, optional},
    {"capacity", CallCapacity, optional},
    {"circuitInfo", CircuitInfo, optional},
    {"usageInformation", RasUsageInformation, optional},
    {"terminationCause", CallTerminationCause, optional},
    {"serviceControl", sequenceOf<ServiceControlSession>, optional},
    {"genericData", sequenceOf<GenericData>, optional},
};
inline constexpr Type DisengageRequest = sequence(DisengageRequest_fields);

inline constexpr Field DisengageConfirm_fields[] = {
    {"requestSeqNum", RequestSeqNum},
    {"nonStandardData", NonStandardParameter, optional},
    extensionMarker,
    {"tokens", sequenceOf<h235::ClearToken>, optional},
    {"cryptoTokens", sequenceOf<CryptoH323Token>, optional},
    {"integrityCheckValue", ICV, optional},
    {"capacity", CallCapacity, optional},
    {"circuitInfo", CircuitInfo, optional},
    {"usageInformation", RasUsageInformation, optional},
    {"genericData", sequenceOf<GenericData>, optional},
    {"assignedGatekeeper", AlternateGK, optional},
};
inline constexpr Type DisengageConfirm = sequence(DisengageConfirm_fields);

inline constexpr Field DisengageRejectReason_fields[] = {
    {"notRegistered", null},
    {"requestToDropOther", null},
    extensionMarker,
    {"securityDenial", null},
    {"securityError", SecurityErrors2},
};
inline constexpr Type DisengageRejectReason = choice(DisengageRejectReason_fields);

inline constexpr Field DisengageReject_fields[] = {
    {"requestSeqNum", RequestSeqNum},
    {"rejectReason", DisengageRejectReason},
    {"nonStandardData", NonStandardParameter, optional},
    extensionMarker,
    {"altGKInfo", AltGKInfo, optional},
    {"tokens", sequenceOf<h235::ClearToken>, optional},
    {"cryptoTokens", sequenceOf<CryptoH323Token>, optional},
    {"integrityCheckValue", ICV, optional},
    {"genericData", sequenceOf<GenericData>, optional},
};
inline constexpr Type DisengageReject = sequence(DisengageReject_fields);

inline constexpr Field LocationRequest_fields[] = {
    {"requestSeqNum", RequestSeqNum},
    {"endpointIdentifier", EndpointIdentifier, optional},
    {"destinationInfo", sequenceOf<AliasAddress>},
    {"nonStandardData", NonStandardParameter, optional},
    {"replyAddress", TransportAddress},
    extensionMarker,
    {"sourceInfo", sequenceOf<AliasAddress>, optional},
    {"canMapAlias", boolean},
    {"gatekeeperIdentifier", GatekeeperIdentifier, optional},
    {"tokens", sequenceOf<h235::ClearToken>, optional},
    {"cryptoTokens", sequenceOf<CryptoH323Token>, optional},
    {"integrityCheckValue", ICV, optional},
    {"desiredProtocols", sequenceOf<SupportedProtocols>, optional},
    {"desiredTunnelledProtocol", TunnelledProtocol, optional},
    {"featureSet", FeatureSet, optional},
    {"genericData", sequenceOf<GenericData>, optional},
    {"hopCount", integer<1, 255>, optional},
    {"circuitInfo", CircuitInfo, optional},
    {"callIdentifier", CallIdentifier, optional},
    {"bandWidth", BandWidth, optional},
    {"sourceEndpointInfo", sequenceOf<AliasAddress>, optional},
    {"canMapSrcAlias", boolean},
    {"language", sequenceOf<text<ascii, 1, 32>>, optional},
};
inline constexpr Type LocationRequest = sequence(LocationRequest_fields);

inline constexpr Field LocationConfirm_fields[] = {
    {"requestSeqNum", RequestSeqNum},
    {"callSignalAddress", TransportAddress},
    {"rasAddress", TransportAddress},
    {"nonStandardData", NonStandardParameter, optional},
    extensionMarker,
    {"destinationInfo", sequenceOf<AliasAddress>, optional},
    {"destExtraCallInfo", sequenceOf<AliasAddress>, optional},
    {"destinationType", EndpointType, optional},
    {"remoteExtensionAddress", sequenceOf<AliasAddress>, optional},
    {"alternateEndpoints", sequenceOf<Endpoint>, optional},
    {"tokens", sequenceOf<h235::ClearToken>, optional},
    {"cryptoTokens", sequenceOf<CryptoH323Token>, optional},
    {"integrityCheckValue", ICV, optional},
    {"alternateTransportAddresses", AlternateTransportAddresses, optional},
    {"supportedProtocols", sequenceOf<SupportedProtocols>, optional},
    {"multipleCalls", boolean, optional},
    {"featureSet", FeatureSet, optional},
    {"genericData", sequenceOf<GenericData>, optional},
    {"circuitInfo", CircuitInfo, optional},
    {"serviceControl", sequenceOf<ServiceControlSession>, optional},
    {"modifiedSrcInfo", sequenceOf<AliasAddress>, optional},
    {"bandWidth", BandWidth, optional},
};
inline constexpr Type LocationConfirm = sequence(LocationConfirm_fields);

inline constexpr Field LocationRejectReason_fields[] = {
    {"notRegistered", null},
    {"invalidPermission", null},
    {"requestDenied", null},
    {"undefinedReason", null},
    extensionMarker,
    {"securityDenial", null},
    {"aliasesInconsistent", null},
    {"routeCalltoSCN", sequenceOf<PartyNumber>},
    {"resourceUnavailable", null},
    {"genericDataReason", null},
    {"neededFeatureNotSupported", null},
    {"hopCountExceeded", null},
    {"incompleteAddress", null},
    {"securityError", SecurityErrors2},
    {"securityDHmismatch", null},
    {"noRouteToDestination", null},
    {"unallocatedNumber", null},
};
inline constexpr Type LocationRejectReason = choice(LocationRejectReason_fields);

inline constexpr Field LocationReject_fields[] = {
    {"requestSeqNum", RequestSeqNum},
    {"rejectReason", LocationRejectReason},
    {"nonStandardData", NonStandardParameter, optional},
    extensionMarker,
    {"altGKInfo", AltGKInfo, optional},
    {"tokens", sequenceOf<h235::ClearToken>, optional},
    {"cryptoTokens", sequenceOf<CryptoH323Token>, optional},
    {"integrityCheckValue", ICV, optional},
    {"featureSet", FeatureSet, optional},
    {"genericData", sequenceOf<GenericData>, optional},
    {"serviceControl", sequenceOf<ServiceControlSession>, optional},
};
inline constexpr Type LocationReject = sequence(LocationReject_fields);

inline constexpr Field InfoRequest_fields[] = {
    {"requestSeqNum", RequestSeqNum},
    {"callReferenceValue", CallReferenceValue},
    {"nonStandardData", NonStandardParameter, optional},
    {"replyAddress", TransportAddress, optional},
    extensionMarker,
    {"callIdentifier", CallIdentifier},
    {"tokens", sequenceOf<h235::ClearToken>, optional},
    {"cryptoTokens", sequenceOf<CryptoH323Token>, optional},
    {"integrityCheckValue", ICV, optional},
    {"uuiesRequested", UUIEsRequested, optional},
    {"callLinkage", CallLinkage, optional},
    {"usageInfoRequested", RasUsageInfoTypes, optional},
    {"segmentedResponseSupported", null, optional},
    {"nextSegmentRequested", integer<0, 65535>, optional},
    {"capacityInfoRequested", null, optional},
    {"genericData", sequenceOf<GenericData>, optional},
    {"assignedGatekeeper", AlternateGK, optional},
};
inline constexpr Type InfoRequest = sequence(InfoRequest_fields);

inline constexpr Field RTPSession_fields[] = {
    {"rtpAddress", TransportChannelInfo},
    {"rtcpAddress", TransportChannelInfo},
    {"cname", text<ascii>},
    {"ssrc", integer<1, 4294967295>},
    {"sessionId", integer<1, 255>},
    {"associatedSessionIds", sequenceOf<integer<1, 255>>},
    extensionMarker,
    {"multicast", null, optional},
    {"bandwidth", BandWidth, optional},
};
inline constexpr Type RTPSession = sequence(RTPSession_fields);

inline constexpr Field Setup_UUIE_conferenceGoal_fields[] = {
    {"create", null},
    {"join", null},
    {"invite", null},
    extensionMarker,
    {"capability-negotiation", null},
    {"callIndependentSupplementaryService", null},
};
inline constexpr Type Setup_UUIE_conferenceGoal = choice(Setup_UUIE_conferenceGoal_fields);

inline constexpr Field SecurityServiceMode_fields[] = {
    {"nonStandard", NonStandardParameter},
    {"none", null},
    {"default", null},
    extensionMarker,
};
inline constexpr Type SecurityServiceMode = choice(SecurityServiceMode_fields);

inline constexpr Field SecurityCapabilities_fields[] = {
    {"nonStandard", NonStandardParameter, optional},
    {"encryption", SecurityServiceMode},
    {"authenticaton", SecurityServiceMode},
    {"integrity", SecurityServiceMode},
    extensionMarker,
};
inline constexpr Type SecurityCapabilities = sequence(SecurityCapabilities_fields);

inline constexpr Field H245Security_fields[] = {
    {"nonStandard", NonStandardParameter},
    {"noSecurity", null},
    {"tls", SecurityCapabilities},
    {"ipsec", SecurityCapabilities},
    extensionMarker,
};
inline constexpr Type H245Security = choice(H245Security_fields);

inline constexpr Field ScnConnectionType_fields[] = {
    {"unknown", null},
    {"bChannel", null},
    {"hybrid2x64", null},
    {"hybrid384", null},
    {"hybrid1536", null},
    {"hybrid1920", null},
    {"multirate", null},
    extensionMarker,
};
inline constexpr Type ScnConnectionType = choice(ScnConnectionType_fields);

inline constexpr Field ScnConnectionAggregation_fields[] = {
    {"auto", null},
    {"none", null},
    {"h221", null},
    {"bonded-mode1", null},
    {"bonded-mode2", null},
    {"bonded-mode3", null},
    extensionMarker,
};
inline constexpr Type ScnConnectionAggregation = choice(ScnConnectionAggregation_fields);

inline constexpr Field Setup_UUIE_connectionParameters_fields[] = {
    {"connectionType", ScnConnectionType},
    {"numberOfScnConnections", integer<0, 65535>},
    {"connectionAggregation", ScnConnectionAggregation},
    extensionMarker,
};
inline constexpr Type Setup_UUIE_connectionParameters = sequence(Setup_UUIE_connectionParameters_fields);

inline constexpr Field PresentationIndicator_fields[] = {
    {"presentationAllowed", null},
    {"presentationRestricted", null},
    {"addressNotAvailable", null},
    extensionMarker,
};
inline constexpr Type PresentationIndicator = choice(PresentationIndicator_fields);

inline constexpr Field ExtendedAliasAddress_fields[] = {
    {"address", AliasAddress},
    {"presentationIndicator", PresentationIndicator, optional},
    {"screeningIndicator", ScreeningIndicator, optional},
    extensionMarker,
};
inline constexpr Type ExtendedAliasAddress = sequence(ExtendedAliasAddress_fields);

inline constexpr Field DisplayName_fields[] = {
    {"language", text<ascii>, optional},
    {"name", bmpString<1, 80>},
};
inline constexpr Type DisplayName = sequence(DisplayName_fields);

inline constexpr Field Setup_UUIE_fields[] = {
    {"protocolIdentifier", ProtocolIdentifier},
    {"h245Address", TransportAddress, optional},
    {"sourceAddress", sequenceOf<AliasAddress>, optional},
    {"sourceInfo", EndpointType},
    {"destinationAddress", sequenceOf<AliasAddress>, optional},
    {"destCallSignalAddress", TransportAddress, optional},
    {"destExtraCallInfo", sequenceOf<AliasAddress>, optional},
    {"destExtraCRV", sequenceOf<CallReferenceValue>, optional},
    {"activeMC", boolean},
    {"conferenceID", ConferenceIdentifier},
    {"conferenceGoal", Setup_UUIE_conferenceGoal},
    {"callServices", QseriesOptions, optional},
    {"callType", CallType},
    extensionMarker,
    {"sourceCallSignalAddress", TransportAddress, optional},
    {"remoteExtensionAddress", AliasAddress, optional},
    {"callIdentifier", CallIdentifier},
    {"h245SecurityCapability", sequenceOf<H245Security>, optional},
    {"tokens", sequenceOf<h235::ClearToken>, optional},
    {"cryptoTokens", sequenceOf<CryptoH323Token>, optional},
    {"fastStart", sequenceOf<octets<>>, optional},
    {"mediaWaitForConnect", boolean},
    {"canOverlapSend", boolean},
    {"endpointIdentifier", EndpointIdentifier, optional},
    {"multipleCalls", boolean},
    {"maintainConnection", boolean},
    {"connectionParameters", Setup_UUIE_connectionParameters, optional},
    {"language", sequenceOf<text<ascii, 1, 32>>, optional},
    {"presentationIndicator", PresentationIndicator, optional},
    {"screeningIndicator", ScreeningIndicator, optional},
    {"serviceControl", sequenceOf<ServiceControlSession>, optional},
    {"symmetricOperationRequired", null, optional},
    {"capacity", CallCapacity, optional},
    {"circuitInfo", CircuitInfo, optional},
    {"desiredProtocols", sequenceOf<SupportedProtocols>, optional},
    {"neededFeatures", sequenceOf<FeatureDescriptor>, optional},
    {"desiredFeatures", sequenceOf<FeatureDescriptor>, optional},
    {"supportedFeatures", sequenceOf<FeatureDescriptor>, optional},
    {"parallelH245Control", sequenceOf<octets<>>, optional},
    {"additionalSourceAddresses", sequenceOf<ExtendedAliasAddress>, optional},
    {"hopCount", integer<1, 31>, optional},
    {"displayName", sequenceOf<DisplayName>, optional},
};
inline constexpr Type Setup_UUIE = sequence(Setup_UUIE_fields);

inline constexpr Field CallProceeding_UUIE_fields[] = {
    {"protocolIdentifier", ProtocolIdentifier},
    {"destinationInfo", EndpointType},
    {"h245Address", TransportAddress, optional},
    extensionMarker,
    {"callIdentifier", CallIdentifier},
    {"h245SecurityMode", H245Security, optional},
    {"tokens", sequenceOf<h235::ClearToken>, optional},
    {"cryptoTokens", sequenceOf<CryptoH323Token>, optional},
    {"fastStart", sequenceOf<octets<>>, optional},
    {"multipleCalls", boolean},
    {"maintainConnection", boolean},
    {"fastConnectRefused", null, optional},
    {"featureSet", FeatureSet, optional},
};
inline constexpr Type CallProceeding_UUIE = sequence(CallProceeding_UUIE_fields);

inline constexpr Field Connect_UUIE_fields[] = {
    {"protocolIdentifier", ProtocolIdentifier},
    {"h245Address", TransportAddress, optional},
    {"destinationInfo", EndpointType},
    {"conferenceID", ConferenceIdentifier},
    extensionMarker,
    {"callIdentifier", CallIdentifier},
    {"h245SecurityMode", H245Security, optional},
    {"tokens", sequenceOf<h235::ClearToken>, optional},
    {"cryptoTokens", sequenceOf<CryptoH323Token>, optional},
    {"fastStart", sequenceOf<octets<>>, optional},
    {"multipleCalls", boolean},
    {"maintainConnection", boolean},
    {"language", sequenceOf<text<ascii, 1, 32>>, optional},
    {"connectedAddress", sequenceOf<AliasAddress>, optional},
    {"presentationIndicator", PresentationIndicator, optional},
    {"screeningIndicator", ScreeningIndicator, optional},
    {"fastConnectRefused", null, optional},
    {"serviceControl", sequenceOf<ServiceControlSession>, optional},
    {"capacity", CallCapacity, optional},
    {"featureSet", FeatureSet, optional},
    {"displayName", sequenceOf<DisplayName>, optional},
};
inline constexpr Type Connect_UUIE = sequence(Connect_UUIE_fields);

inline constexpr Field Alerting_UUIE_fields[] = {
    {"protocolIdentifier", ProtocolIdentifier},
    {"destinationInfo", EndpointType},
    {"h245Address", TransportAddress, optional},
    extensionMarker,
    {"callIdentifier", CallIdentifier},
    {"h245SecurityMode", H245Security, optional},
    {"tokens", sequenceOf<h235::ClearToken>, optional},
    {"cryptoTokens", sequenceOf<CryptoH323Token>, optional},
    {"fastStart", sequenceOf<octets<>>, optional},
    {"multipleCalls", boolean},
    {"maintainConnection", boolean},
    {"alertingAddress", sequenceOf<AliasAddress>, optional},
    {"presentationIndicator", PresentationIndicator, optional},
    {"screeningIndicator", ScreeningIndicator, optional},
    {"fastConnectRefused", null, optional},
    {"serviceControl", sequenceOf<ServiceControlSession>, optional},
    {"capacity", CallCapacity, optional},
    {"featureSet", FeatureSet, optional},
    {"displayName", sequenceOf<DisplayName>, optional},
};
inline constexpr Type Alerting_UUIE = sequence(Alerting_UUIE_fields);

inline constexpr Field Information_UUIE_fields[] = {
    {"protocolIdentifier", ProtocolIdentifier},
    extensionMarker,
    {"callIdentifier", CallIdentifier},
    {"tokens", sequenceOf<h235::ClearToken>, optional},
    {"cryptoTokens", sequenceOf<CryptoH323Token>, optional},
    {"fastStart", sequenceOf<octets<>>, optional},
    {"fastConnectRefused", null, optional},
    {"circuitInfo", CircuitInfo, optional},
};
inline constexpr Type Information_UUIE = sequence(Information_UUIE_fields);

inline constexpr Field ReleaseComplete_UUIE_fields[] = {
    {"protocolIdentifier", ProtocolIdentifier},
    {"reason", ReleaseCompleteReason, optional},
    extensionMarker,
    {"callIdentifier", CallIdentifier},
    {"tokens", sequenceOf<h235::ClearToken>, optional},
    {"cryptoTokens", sequenceOf<CryptoH323Token>, optional},
    {"busyAddress", sequenceOf<AliasAddress>, optional},
    {"presentationIndicator", PresentationIndicator, optional},
    {"screeningIndicator", ScreeningIndicator, optional},
    {"capacity", CallCapacity, optional},
    {"serviceControl", sequenceOf<ServiceControlSession>, optional},
    {"featureSet", FeatureSet, optional},
    {"destinationInfo", EndpointType, optional},
    {"displayName", sequenceOf<DisplayName>, optional},
};
inline constexpr Type ReleaseComplete_UUIE = sequence(ReleaseComplete_UUIE_fields);

inline constexpr Field FacilityReason_fields[] = {
    {"routeCallToGatekeeper", null},
    {"callForwarded", null},
    {"routeCallToMC", null},
    {"undefinedReason", null},
    extensionMarker,
    {"conferenceListChoice", null},
    {"startH245", null},
    {"noH245", null},
    {"newTokens", null},
    {"featureSetUpdate", null},
    {"forwardedElements", null},
    {"transportedInformation", null},
};
inline constexpr Type FacilityReason = choice(FacilityReason_fields);

inline constexpr Field ConferenceList_fields[] = {
    {"conferenceID", ConferenceIdentifier, optional},
    {"conferenceAlias", AliasAddress, optional},
    {"nonStandardData", NonStandardParameter, optional},
    extensionMarker,
};
inline constexpr Type ConferenceList = sequence(ConferenceList_fields);

inline constexpr Field Facility_UUIE_fields[] = {
    {"protocolIdentifier", ProtocolIdentifier},
    {"alternativeAddress", TransportAddress, optional},
    {"alternativeAliasAddress", sequenceOf<AliasAddress>, optional},
    {"conferenceID", ConferenceIdentifier, optional},
    {"reason", FacilityReason},
    extensionMarker,
    {"callIdentifier", CallIdentifier},
    {"destExtraCallInfo", sequenceOf<AliasAddress>, optional},
    {"remoteExtensionAddress", AliasAddress, optional},
    {"tokens", sequenceOf<h235::ClearToken>, optional},
    {"cryptoTokens", sequenceOf<CryptoH323Token>, optional},
    {"conferences", sequenceOf<ConferenceList>, optional},
    {"h245Address", TransportAddress, optional},
    {"fastStart", sequenceOf<octets<>>, optional},
    {"multipleCalls", boolean},
    {"maintainConnection", boolean},
    {"fastConnectRefused", null, optional},
    {"serviceControl", sequenceOf<ServiceControlSession>, optional},
    {"circuitInfo", CircuitInfo, optional},
    {"featureSet", FeatureSet, optional},
    {"destinationInfo", EndpointType, optional},
    {"h245SecurityMode", H245Security, optional},
};
inline constexpr Type Facility_UUIE = sequence(Facility_UUIE_fields);

inline constexpr Field Progress_UUIE_fields[] = {
    {"protocolIdentifier", ProtocolIdentifier},
    {"destinationInfo", EndpointType},
    {"h245Address", TransportAddress, optional},
    {"callIdentifier", CallIdentifier},
    {"h245SecurityMode", H245Security, optional},
    {"tokens", sequenceOf<h235::ClearToken>, optional},
    {"cryptoTokens", sequenceOf<CryptoH323Token>, optional},
    {"fastStart", sequenceOf<octets<>>, optional},
    extensionMarker,
    {"multipleCalls", boolean},
    {"maintainConnection", boolean},
    {"fastConnectRefused", null, optional},
};
inline constexpr Type Progress_UUIE = sequence(Progress_UUIE_fields);

inline constexpr Field Status_UUIE_fields[] = {
    {"protocolIdentifier", ProtocolIdentifier},
    {"callIdentifier", CallIdentifier},
    {"tokens", sequenceOf<h235::ClearToken>, optional},
    {"cryptoTokens", sequenceOf<CryptoH323Token>, optional},
    extensionMarker,
};
inline constexpr Type Status_UUIE = sequence(Status_UUIE_fields);

inline constexpr Field StatusInquiry_UUIE_fields[] = {
    {"protocolIdentifier", ProtocolIdentifier},
    {"callIdentifier", CallIdentifier},
    {"tokens", sequenceOf<h235::ClearToken>, optional},
    {"cryptoTokens", sequenceOf<CryptoH323Token>, optional},
    extensionMarker,
};
inline constexpr Type StatusInquiry_UUIE = sequence(StatusInquiry_UUIE_fields);

inline constexpr Field SetupAcknowledge_UUIE_fields[] = {
    {"protocolIdentifier", ProtocolIdentifier},
    {"callIdentifier", CallIdentifier},
    {"tokens", sequenceOf<h235::ClearToken>, optional},
    {"cryptoTokens", sequenceOf<CryptoH323Token>, optional},
    extensionMarker,
};
inline constexpr Type SetupAcknowledge_UUIE = sequence(SetupAcknowledge_UUIE_fields);

inline constexpr Field Notify_UUIE_fields[] = {
    {"protocolIdentifier", ProtocolIdentifier},
    {"callIdentifier", CallIdentifier},
    {"tokens", sequenceOf<h235::ClearToken>, optional},
    {"cryptoTokens", sequenceOf<CryptoH323Token>, optional},
    extensionMarker,
    {"connectedAddress", sequenceOf<AliasAddress>, optional},
    {"presentationIndicator", PresentationIndicator, optional},
    {"screeningIndicator", ScreeningIndicator, optional},
    {"destinationInfo", EndpointType, optional},
    {"displayName", sequenceOf<DisplayName>, optional},
};
inline constexpr Type Notify_UUIE = sequence(Notify_UUIE_fields);

inline constexpr Field H323_UU_PDU_h323_message_body_fields[] = {
    {"setup", Setup_UUIE},
    {"callProceeding", CallProceeding_UUIE},
    {"connect", Connect_UUIE},
    {"alerting", Alerting_UUIE},
    {"information", Information_UUIE},
    {"releaseComplete", ReleaseComplete_UUIE},
    {"facility", Facility_UUIE},
    extensionMarker,
    {"progress", Progress_UUIE},
    {"empty", null},
    {"status", Status_UUIE},
    {"statusInquiry", StatusInquiry_UUIE},
    {"setupAcknowledge", SetupAcknowledge_UUIE},
    {"notify", Notify_UUIE},
};
inline constexpr Type H323_UU_PDU_h323_message_body = choice(H323_UU_PDU_h323_message_body_fields);

inline constexpr Field H323_UU_PDU_tunnelledSignallingMessage_fields[] = {
    {"tunnelledProtocolID", TunnelledProtocol},
    {"messageContent", sequenceOf<octets<>>},
    {"tunnellingRequired", null, optional},
    {"nonStandardData", NonStandardParameter, optional},
    extensionMarker,
};
inline constexpr Type H323_UU_PDU_tunnelledSignallingMessage = sequence(H323_UU_PDU_tunnelledSignallingMessage_fields);

inline constexpr Field StimulusControl_fields[] = {
    {"nonStandard", NonStandardParameter, optional},
    {"isText", null, optional},
    {"h248Message", octets<>, optional},
    extensionMarker,
};
inline constexpr Type StimulusControl = sequence(StimulusControl_fields);

inline constexpr Field H323_UU_PDU_fields[] = {
    {"h323-message-body", H323_UU_PDU_h323_message_body},
    {"nonStandardData", NonStandardParameter, optional},
    extensionMarker,
    {"h4501SupplementaryService", sequenceOf<octets<>>, optional},
    {"h245Tunnelling", boolean},
    {"h245Control", sequenceOf<octets<>>, optional},
    {"nonStandardControl", sequenceOf<NonStandardParameter>, optional},
    {"callLinkage", CallLinkage, optional},
    {"tunnelledSignallingMessage", H323_UU_PDU_tunnelledSignallingMessage, optional},
    {"provisionalRespToH245Tunnelling", null, optional},
    {"stimulusControl", StimulusControl, optional},
    {"genericData", sequenceOf<GenericData>, optional},
};
inline constexpr Type H323_UU_PDU = sequence(H323_UU_PDU_fields);

inline constexpr Field InfoRequestResponse_perCallInfo_element_pdu_element_fields[] = {
    {"h323pdu", H323_UU_PDU},
    {"sent", boolean},
};
inline constexpr Type InfoRequestResponse_perCallInfo_element_pdu_element =
    sequence(InfoRequestResponse_perCallInfo_element_pdu_element_fields);

inline constexpr Field InfoRequestResponse_perCallInfo_element_fields[] = {
    {"nonStandardData", NonStandardParameter, optional},
    {"callReferenceValue", CallReferenceValue},
    {"conferenceID", ConferenceIdentifier},
    {"originator", boolean, optional},
    {"audio", sequenceOf<RTPSession>, optional},
    {"video", sequenceOf<RTPSession>, optional},
    {"data", sequenceOf<TransportChannelInfo>, optional},
    {"h245", TransportChannelInfo},
    {"callSignalling", TransportChannelInfo},
    {"callType", CallType},
    {"bandWidth", BandWidth},
    {"callModel", CallModel},
    extensionMarker,
    {"callIdentifier", CallIdentifier},
    {"tokens", sequenceOf<h235::ClearToken>, optional},
    {"cryptoTokens", sequenceOf<CryptoH323Token>, optional},
    {"substituteConfIDs", sequenceOf<ConferenceIdentifier>},
    {"pdu", sequenceOf<InfoRequestResponse_perCallInfo_element_pdu_element>, optional},
    {"callLinkage", CallLinkage, optional},
    {"usageInformation", RasUsageInformation, optional},
    {"circuitInfo", CircuitInfo, optional},
};
inline constexpr Type InfoRequestResponse_perCallInfo_element =
    sequence(InfoRequestResponse_perCallInfo_element_fields);

inline constexpr Field InfoRequestResponseStatus_fields[] = {
    {"complete", null},
    {"incomplete", null},
    {"segment", integer<0, 65535>},
    {"invalidCall", null},
    extensionMarker,
};
inline constexpr Type InfoRequestResponseStatus = choice(InfoRequestResponseStatus_fields);

inline constexpr Field InfoRequestResponse_fields[] = {
    {"nonStandardData", NonStandardParameter, optional},
    {"requestSeqNum", RequestSeqNum},
    {"endpointType", EndpointType},
    {"endpointIdentifier", EndpointIdentifier},
    {"rasAddress", TransportAddress},
    {"callSignalAddress", sequenceOf<TransportAddress>},
    {"endpointAlias", sequenceOf<AliasAddress>, optional},
    {"perCallInfo", sequenceOf<InfoRequestResponse_perCallInfo_element>, optional},
    extensionMarker,
    {"tokens", sequenceOf<h235::ClearToken>, optional},
    {"cryptoTokens", sequenceOf<CryptoH323Token>, optional},
    {"integrityCheckValue", ICV, optional},
    {"needResponse", boolean},
    {"capacity", CallCapacity, optional},
    {"irrStatus", InfoRequestResponseStatus, optional},
    {"unsolicited", boolean},
    {"genericData", sequenceOf<GenericData>, optional},
};
inline constexpr Type InfoRequestResponse = sequence(InfoRequestResponse_fields);

inline constexpr Field NonStandardMessage_fields[] = {
    {"requestSeqNum", RequestSeqNum},
    {"nonStandardData", NonStandardParameter},
    extensionMarker,
    {"tokens", sequenceOf<h235::ClearToken>, optional},
    {"cryptoTokens", sequenceOf<CryptoH323Token>, optional},
    {"integrityCheckValue", ICV, optional},
    {"featureSet", FeatureSet, optional},
    {"genericData", sequenceOf<GenericData>, optional},
};
inline constexpr Type NonStandardMessage = sequence(NonStandardMessage_fields);

inline constexpr Field UnknownMessageResponse_fields[] = {
    {"requestSeqNum", RequestSeqNum},
    extensionMarker,
    {"tokens", sequenceOf<h235::ClearToken>, optional},
    {"cryptoTokens", sequenceOf<CryptoH323Token>, optional},
    {"integrityCheckValue", ICV, optional},
    {"messageNotUnderstood", octets<>},
};
inline constexpr Type UnknownMessageResponse = sequence(UnknownMessageResponse_fields);

inline constexpr Field RequestInProgress_fields[] = {
    {"requestSeqNum", RequestSeqNum},
    {"nonStandardData", NonStandardParameter, optional},
    {"tokens", sequenceOf<h235::ClearToken>, optional},
    {"cryptoTokens", sequenceOf<CryptoH323Token>, optional},
    {"integrityCheckValue", ICV, optional},
    {"delay", integer<1, 65535>},
    extensionMarker,
};
inline constexpr Type RequestInProgress = sequence(RequestInProgress_fields);

inline constexpr Field ResourcesAvailableIndicate_fields[] = {
    {"requestSeqNum", RequestSeqNum},
    {"protocolIdentifier", ProtocolIdentifier},
    {"nonStandardData", NonStandardParameter, optional},
    {"endpointIdentifier", EndpointIdentifier},
    {"protocols", sequenceOf<SupportedProtocols>},
    {"almostOutOfResources", boolean},
    {"tokens", sequenceOf<h235::ClearToken>, optional},
    {"cryptoTokens", sequenceOf<CryptoH323Token>, optional},
    {"integrityCheckValue", ICV, optional},
    extensionMarker,
    {"capacity", CallCapacity, optional},
    {"genericData", sequenceOf<GenericData>, optional},
};
inline constexpr Type ResourcesAvailableIndicate = sequence(ResourcesAvailableIndicate_fields);

inline constexpr Field ResourcesAvailableConfirm_fields[] = {
    {"requestSeqNum", RequestSeqNum},
    {"protocolIdentifier", ProtocolIdentifier},
    {"nonStandardData", NonStandardParameter, optional},
    {"tokens", sequenceOf<h235::ClearToken>, optional},
    {"cryptoTokens", sequenceOf<CryptoH323Token>, optional},
    {"integrityCheckValue", ICV, optional},
    extensionMarker,
    {"genericData", sequenceOf<GenericData>, optional},
};
inline constexpr Type ResourcesAvailableConfirm = sequence(ResourcesAvailableConfirm_fields);

inline constexpr Field InfoRequestAck_fields[] = {
    {"requestSeqNum", RequestSeqNum},
    {"nonStandardData", NonStandardParameter, optional},
    {"tokens", sequenceOf<h235::ClearToken>, optional},
    {"cryptoTokens", sequenceOf<CryptoH323Token>, optional},
    {"integrityCheckValue", ICV, optional},
    extensionMarker,
};
inline constexpr Type InfoRequestAck = sequence(InfoRequestAck_fields);

inline constexpr Field InfoRequestNakReason_fields[] = {
    {"notRegistered", null},
    {"securityDenial", null},
    {"undefinedReason", null},
    extensionMarker,
    {"securityError", SecurityErrors2},
};
inline constexpr Type InfoRequestNakReason = choice(InfoRequestNakReason_fields);

inline constexpr Field InfoRequestNak_fields[] = {
    {"requestSeqNum", RequestSeqNum},
    {"nonStandardData", NonStandardParameter, optional},
    {"nakReason", InfoRequestNakReason},
    {"altGKInfo", AltGKInfo, optional},
    {"tokens", sequenceOf<h235::ClearToken>, optional},
    {"cryptoTokens", sequenceOf<CryptoH323Token>, optional},
    {"integrityCheckValue", ICV, optional},
    extensionMarker,
};
inline constexpr Type InfoRequestNak = sequence(InfoRequestNak_fields);

inline constexpr Field ServiceControlIndication_callSpecific_fields[] = {
    {"callIdentifier", CallIdentifier},
    {"conferenceID", ConferenceIdentifier},
    {"answeredCall", boolean},
    extensionMarker,
};
inline constexpr Type ServiceControlIndication_callSpecific = sequence(ServiceControlIndication_callSpecific_fields);

inline constexpr Field ServiceControlIndication_fields[] = {
    {"requestSeqNum", RequestSeqNum},
    {"nonStandardData", NonStandardParameter, optional},
    {"serviceControl", sequenceOf<ServiceControlSession>},
    {"endpointIdentifier", EndpointIdentifier, optional},
    {"callSpecific", ServiceControlIndication_callSpecific, optional},
    {"tokens", sequenceOf<h235::ClearToken>, optional},
    {"cryptoTokens", sequenceOf<CryptoH323Token>, optional},
    {"integrityCheckValue", ICV, optional},
    {"featureSet", FeatureSet, optional},
    {"genericData", sequenceOf<GenericData>, optional},
    extensionMarker,
};
inline constexpr Type ServiceControlIndication = sequence(ServiceControlIndication_fields);

inline constexpr Field ServiceControlResponse_result_fields[] = {
    {"started", null},
    {"failed", null},
    {"stopped", null},
    {"notAvailable", null},
    {"neededFeatureNotSupported", null},
    extensionMarker,
};
inline constexpr Type ServiceControlResponse_result = choice(ServiceControlResponse_result_fields);

inline constexpr Field ServiceControlResponse_fields[] = {
    {"requestSeqNum", RequestSeqNum},
    {"result", ServiceControlResponse_result, optional},
    {"nonStandardData", NonStandardParameter, optional},
    {"tokens", sequenceOf<h235::ClearToken>, optional},
    {"cryptoTokens", sequenceOf<CryptoH323Token>, optional},
    {"integrityCheckValue", ICV, optional},
    {"featureSet", FeatureSet, optional},
    {"genericData", sequenceOf<GenericData>, optional},
    extensionMarker,
};
inline constexpr Type ServiceControlResponse = sequence(ServiceControlResponse_fields);

inline constexpr Field RasMessage_fields[] = {
    {"gatekeeperRequest", GatekeeperRequest},
    {"gatekeeperConfirm", GatekeeperConfirm},
    {"gatekeeperReject", GatekeeperReject},
    {"registrationRequest", RegistrationRequest},
    {"registrationConfirm", RegistrationConfirm},
    {"registrationReject", RegistrationReject},
    {"unregistrationRequest", UnregistrationRequest},
    {"unregistrationConfirm", UnregistrationConfirm},
    {"unregistrationReject", UnregistrationReject},
    {"admissionRequest", AdmissionRequest},
    {"admissionConfirm", AdmissionConfirm},
    {"admissionReject", AdmissionReject},
    {"bandwidthRequest", BandwidthRequest},
    {"bandwidthConfirm", BandwidthConfirm},
    {"bandwidthReject", BandwidthReject},
    {"disengageRequest", DisengageRequest},
    {"disengageConfirm", DisengageConfirm},
    {"disengageReject", DisengageReject},
    {"locationRequest", LocationRequest},
    {"locationConfirm", LocationConfirm},
    {"locationReject", LocationReject},
    {"infoRequest", InfoRequest},
    {"infoRequestResponse", InfoRequestResponse},
    {"nonStandardMessage", NonStandardMessage},
    {"unknownMessageResponse", UnknownMessageResponse},
    extensionMarker,
    {"requestInProgress", RequestInProgress},
    {"resourcesAvailableIndicate", ResourcesAvailableIndicate},
    {"resourcesAvailableConfirm", ResourcesAvailableConfirm},
    {"infoRequestAck", InfoRequestAck},
    {"infoRequestNak", InfoRequestNak},
    {"serviceControlIndication", ServiceControlIndication},
    {"serviceControlResponse", ServiceControlResponse},
    {"admissionConfirmSequence", sequenceOf<AdmissionConfirm>},
};
inline constexpr Type RasMessage = choice(RasMessage_fields);

inline constexpr Field H323_UserInformation_user_data_fields[] = {
    {"protocol-discriminator", integer<0, 255>},
    {"user-information", octets<1, 131>},
    extensionMarker,
};
inline constexpr Type H323_UserInformation_user_data = sequence(H323_UserInformation_user_data_fields);

inline constexpr Field H323_UserInformation_fields[] = {
    {"h323-uu-pdu", H323_UU_PDU},
    {"user-data", H323_UserInformation_user_data, optional},
    extensionMarker,
};
inline constexpr Type H323_UserInformation = sequence(H323_UserInformation_fields);

}  // namespace schema::h225
// clang-format on
