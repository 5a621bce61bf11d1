// Messages of H.225.0: registration, admission and status (RAS), and the H.323 part of call signalling messages. Most
// components that the phone neither sends nor reads are omitted.
//
// The alternatives of a choice are numbered from 1, in the order of the standard. The enumerators have these numbers as
// their values, and a Choice lists the numbers of its types in `alternatives`. A received value may have no enumerator
// here.
//
// A component that a later version of the protocol has added is optional here, since the peer may not send it.
#pragma once

#include <array>
#include <cstdint>
#include <optional>
#include <string>
#include <vector>

#include "platform/h323/asn1/values.h"
#include "platform/h323/messages/h235.h"

namespace h225 {

using asn1::ObjectIdentifier;
using asn1::OctetString;
using h235::ClearToken;

using GloballyUniqueID = std::array<std::uint8_t, 16>;

struct CallIdentifier {
    GloballyUniqueID guid{};
};

struct H221NonStandard {
    std::uint8_t t35CountryCode = 0;
    std::uint8_t t35Extension = 0;
    std::uint16_t manufacturerCode = 0;
    bool operator==(const H221NonStandard&) const = default;
};

struct NonStandardIdentifier : asn1::Choice<ObjectIdentifier, H221NonStandard> {
    using Choice::Choice;
    static constexpr Alternatives alternatives = {1, 2};
};

struct NonStandardParameter {
    NonStandardIdentifier nonStandardIdentifier;
    OctetString data;
    bool operator==(const NonStandardParameter&) const = default;
};

struct IpAddress {
    std::array<std::uint8_t, 4> ip{};
    std::uint16_t port = 0;
    bool operator==(const IpAddress&) const = default;
};

struct Ip6Address {
    std::array<std::uint8_t, 16> ip{};
    std::uint16_t port = 0;
    bool operator==(const Ip6Address&) const = default;
};

struct TransportAddress : asn1::Choice<IpAddress, Ip6Address> {
    using Choice::Choice;
    static constexpr Alternatives alternatives = {1, 4};
};

struct AliasAddress : asn1::Choice<std::string, std::u16string> {
    using Choice::Choice;
    static constexpr Alternatives alternatives = {1, 2};  // dialledDigits, h323-ID
};

struct VendorIdentifier {
    H221NonStandard vendor;
    std::optional<std::string> productId;
    std::optional<std::string> versionId;
};

struct TerminalInfo {
    std::optional<NonStandardParameter> nonStandardData;
};

struct GatekeeperInfo {
    std::optional<NonStandardParameter> nonStandardData;
};

struct EndpointType {
    std::optional<NonStandardParameter> nonStandardData;
    std::optional<VendorIdentifier> vendor;
    std::optional<GatekeeperInfo> gatekeeper;
    std::optional<TerminalInfo> terminal;
    bool mc = false;
    bool undefinedNode = false;
};

// --- Generic data and features ---
struct GenericIdentifier : asn1::Choice<std::uint32_t, ObjectIdentifier, GloballyUniqueID> {
    using Choice::Choice;
    static constexpr Alternatives alternatives = {1, 2, 3};  // standard, oid, nonStandard
};

struct Content : asn1::Choice<OctetString, std::string, bool, std::uint8_t, std::uint16_t, std::uint32_t> {
    using Choice::Choice;
    static constexpr Alternatives alternatives = {1, 2, 4, 5, 6, 7};  // raw, text, bool, number8, number16, number32
};

struct EnumeratedParameter {
    GenericIdentifier id;
    std::optional<Content> content;
};

struct GenericData {
    GenericIdentifier id;
    std::optional<std::vector<EnumeratedParameter>> parameters;
};

struct FeatureSet {
    bool replacementFeatureSet = false;
    std::optional<std::vector<GenericData>> neededFeatures;
    std::optional<std::vector<GenericData>> desiredFeatures;
    std::optional<std::vector<GenericData>> supportedFeatures;
};

// --- Gatekeepers and tokens ---
// An alternate gatekeeper. The phone reads them only in a GatekeeperConfirm, a RegistrationConfirm or a
// RegistrationReject. It tries them in the order of the list, and ignores needToRegister and priority.
struct AlternateGK {
    TransportAddress rasAddress;
    std::optional<std::u16string> gatekeeperIdentifier;
    bool needToRegister = false;
    std::uint8_t priority = 0;
};

struct AltGKInfo {
    std::vector<AlternateGK> alternateGatekeeper;
    bool altGKisPermanent = false;  // the phone ignores this
};

struct CryptoH323Token : asn1::Choice<h235::Encrypted> {
    using Choice::Choice;
    static constexpr Alternatives alternatives = {3};  // cryptoEPPwdEncr
};

// --- Registration, admission and status ---
enum class GatekeeperRejectReason : std::uint16_t {
    resourceUnavailable = 1,
    terminalExcluded,
    invalidRevision,
    undefinedReason,
    securityDenial,
    genericDataReason,
    neededFeatureNotSupported,
    securityError,
    noVoip,  // not in the standard, but sent by the call servers
};

enum class RegistrationRejectReason : std::uint16_t {
    discoveryRequired = 1,
    invalidRevision,
    invalidCallSignalAddress,
    invalidRASAddress,
    duplicateAlias,
    invalidTerminalType,
    undefinedReason,
    transportNotSupported,
    transportQOSNotSupported,
    resourceUnavailable,
    invalidAlias,
    securityDenial,
    fullRegistrationRequired,
};

enum class UnregRequestReason : std::uint16_t {
    reregistrationRequired = 1,
    ttlExpired,
    securityDenial,
    undefinedReason,
    maintenance,
};

enum class UnregRejectReason : std::uint16_t {
    notCurrentlyRegistered = 1,
    callInProgress,
    undefinedReason,
    permissionDenied,
    securityDenial,
};

enum class AdmissionRejectReason : std::uint16_t {
    calledPartyNotRegistered = 1,
    invalidPermission,
    requestDenied,
    undefinedReason,
    callerNotRegistered,
    routeCallToGatekeeper,
    invalidEndpointIdentifier,
    resourceUnavailable,
    exceedsCallCapacity = 14,
    genericDataReason = 17,
};

enum class CallType : std::uint16_t { pointToPoint = 1, oneToN, nToOne, nToN };
enum class CallModel : std::uint16_t { direct = 1, gatekeeperRouted };

struct GatekeeperRequest {
    std::uint16_t requestSeqNum = 0;
    ObjectIdentifier protocolIdentifier;
    std::optional<NonStandardParameter> nonStandardData;
    TransportAddress rasAddress;
    EndpointType endpointType;
    std::optional<std::u16string> gatekeeperIdentifier;
    std::optional<std::vector<AliasAddress>> endpointAlias;
    std::optional<std::vector<ClearToken>> tokens;
    std::optional<std::vector<h235::AuthenticationMechanism>> authenticationCapability;
    std::optional<std::vector<ObjectIdentifier>> algorithmOIDs;
    std::optional<FeatureSet> featureSet;
};

struct GatekeeperConfirm {
    std::uint16_t requestSeqNum = 0;
    ObjectIdentifier protocolIdentifier;
    std::optional<NonStandardParameter> nonStandardData;
    std::optional<std::u16string> gatekeeperIdentifier;
    TransportAddress rasAddress;
    std::optional<std::vector<AlternateGK>> alternateGatekeeper;
    std::optional<h235::AuthenticationMechanism> authenticationMode;
    std::optional<std::vector<ClearToken>> tokens;
    std::optional<ObjectIdentifier> algorithmOID;
    std::optional<FeatureSet> featureSet;
    std::optional<std::vector<GenericData>> genericData;
};

struct GatekeeperReject {
    std::uint16_t requestSeqNum = 0;
    ObjectIdentifier protocolIdentifier;
    std::optional<NonStandardParameter> nonStandardData;
    std::optional<std::u16string> gatekeeperIdentifier;
    GatekeeperRejectReason rejectReason = GatekeeperRejectReason::undefinedReason;
    std::optional<AltGKInfo> altGKInfo;
    std::optional<std::vector<ClearToken>> tokens;
};

struct RegistrationRequest {
    std::uint16_t requestSeqNum = 0;
    ObjectIdentifier protocolIdentifier;
    std::optional<NonStandardParameter> nonStandardData;
    bool discoveryComplete = false;
    std::vector<TransportAddress> callSignalAddress;
    std::vector<TransportAddress> rasAddress;
    EndpointType terminalType;
    std::optional<std::vector<AliasAddress>> terminalAlias;
    std::optional<std::u16string> gatekeeperIdentifier;
    VendorIdentifier endpointVendor;
    std::optional<std::uint32_t> timeToLive;  // seconds
    std::optional<std::vector<ClearToken>> tokens;
    std::optional<std::vector<CryptoH323Token>> cryptoTokens;
    std::optional<bool> keepAlive;
    std::optional<std::u16string> endpointIdentifier;
    std::optional<bool> willSupplyUUIEs;
};

struct RegistrationConfirm {
    std::uint16_t requestSeqNum = 0;
    ObjectIdentifier protocolIdentifier;
    std::optional<NonStandardParameter> nonStandardData;
    std::vector<TransportAddress> callSignalAddress;
    std::optional<std::vector<AliasAddress>> terminalAlias;
    std::optional<std::u16string> gatekeeperIdentifier;
    std::u16string endpointIdentifier;
    std::optional<std::vector<AlternateGK>> alternateGatekeeper;
    std::optional<std::uint32_t> timeToLive;  // seconds
    std::optional<std::vector<ClearToken>> tokens;
    std::optional<bool> willRespondToIRR;
    std::optional<bool> maintainConnection;
    std::optional<FeatureSet> featureSet;
    std::optional<std::vector<GenericData>> genericData;
};

struct RegistrationReject {
    std::uint16_t requestSeqNum = 0;
    ObjectIdentifier protocolIdentifier;
    std::optional<NonStandardParameter> nonStandardData;
    RegistrationRejectReason rejectReason = RegistrationRejectReason::undefinedReason;
    std::optional<std::u16string> gatekeeperIdentifier;
    std::optional<AltGKInfo> altGKInfo;
    std::optional<std::vector<ClearToken>> tokens;
};

struct UnregistrationRequest {
    std::uint16_t requestSeqNum = 0;
    std::vector<TransportAddress> callSignalAddress;
    std::optional<std::vector<AliasAddress>> endpointAlias;
    std::optional<NonStandardParameter> nonStandardData;
    std::optional<std::u16string> endpointIdentifier;
    std::optional<std::u16string> gatekeeperIdentifier;
    std::optional<std::vector<ClearToken>> tokens;
    std::optional<UnregRequestReason> reason;
    std::optional<std::vector<AlternateGK>> alternateGatekeeper;
};

struct UnregistrationConfirm {
    std::uint16_t requestSeqNum = 0;
    std::optional<NonStandardParameter> nonStandardData;
    std::optional<std::vector<ClearToken>> tokens;
};

struct UnregistrationReject {
    std::uint16_t requestSeqNum = 0;
    UnregRejectReason rejectReason = UnregRejectReason::undefinedReason;
    std::optional<NonStandardParameter> nonStandardData;
    std::optional<std::vector<ClearToken>> tokens;
};

struct AdmissionRequest {
    std::uint16_t requestSeqNum = 0;
    CallType callType = CallType::pointToPoint;
    std::optional<CallModel> callModel;
    std::u16string endpointIdentifier;
    std::optional<std::vector<AliasAddress>> destinationInfo;
    std::vector<AliasAddress> srcInfo;
    std::uint32_t bandWidth = 0;  // in units of 100 bit/s
    std::uint16_t callReferenceValue = 0;
    std::optional<NonStandardParameter> nonStandardData;
    GloballyUniqueID conferenceID{};
    bool activeMC = false;
    bool answerCall = false;
    std::optional<bool> canMapAlias;
    std::optional<CallIdentifier> callIdentifier;
    std::optional<std::u16string> gatekeeperIdentifier;
    std::optional<std::vector<ClearToken>> tokens;
};

struct AdmissionConfirm {
    std::uint16_t requestSeqNum = 0;
    std::uint32_t bandWidth = 0;  // in units of 100 bit/s
    CallModel callModel = CallModel::direct;
    TransportAddress destCallSignalAddress;
    std::optional<std::uint16_t> irrFrequency;  // the phone ignores this
    std::optional<NonStandardParameter> nonStandardData;
    std::optional<std::vector<ClearToken>> tokens;
    std::optional<FeatureSet> featureSet;
    std::optional<std::vector<GenericData>> genericData;
};

struct AdmissionReject {
    std::uint16_t requestSeqNum = 0;
    AdmissionRejectReason rejectReason = AdmissionRejectReason::undefinedReason;
    std::optional<NonStandardParameter> nonStandardData;
    std::optional<AltGKInfo> altGKInfo;
    std::optional<std::vector<ClearToken>> tokens;
    std::optional<std::vector<GenericData>> genericData;
};

struct NonStandardMessage {
    std::uint16_t requestSeqNum = 0;
    NonStandardParameter nonStandardData;
    std::optional<std::vector<ClearToken>> tokens;
};

struct RequestInProgress {
    std::uint16_t requestSeqNum = 0;
    std::optional<NonStandardParameter> nonStandardData;
    std::optional<std::vector<ClearToken>> tokens;
    std::uint16_t delay = 0;  // milliseconds
};

struct RasMessage
    : asn1::Choice<GatekeeperRequest, GatekeeperConfirm, GatekeeperReject, RegistrationRequest, RegistrationConfirm,
                   RegistrationReject, UnregistrationRequest, UnregistrationConfirm, UnregistrationReject,
                   AdmissionRequest, AdmissionConfirm, AdmissionReject, NonStandardMessage, RequestInProgress> {
    using Choice::Choice;
    static constexpr Alternatives alternatives = {1, 2, 3, 4, 5, 6, 7, 8, 9, 10, 11, 12, 24, 26};
};

// --- Call signalling ---
enum class ConferenceGoal : std::uint16_t {
    create = 1,
    join,
    invite,
    capabilityNegotiation,
    callIndependentSupplementaryService,
};

enum class ReleaseCompleteReason : std::uint16_t {
    noBandwidth = 1,
    gatekeeperResources,
    unreachableDestination,
    destinationRejection,
    invalidRevision,
    noPermission,
    unreachableGatekeeper,
    gatewayResources,
    badFormatAddress,
    adaptiveBusy,
    inConf,
    undefinedReason,
};

enum class FacilityReason : std::uint16_t {
    routeCallToGatekeeper = 1,
    callForwarded,
    routeCallToMC,
    undefinedReason,
    transportedInformation = 11,
};

using FastStart = std::vector<OctetString>;  // each one an encoded h245::OpenLogicalChannel

struct Setup_UUIE {
    ObjectIdentifier protocolIdentifier;
    EndpointType sourceInfo;
    bool activeMC = false;
    GloballyUniqueID conferenceID{};
    ConferenceGoal conferenceGoal = ConferenceGoal::create;
    CallType callType = CallType::pointToPoint;
    std::optional<CallIdentifier> callIdentifier;
    std::optional<FastStart> fastStart;
    std::optional<bool> mediaWaitForConnect;
    std::optional<bool> canOverlapSend;
};

struct CallProceeding_UUIE {
    ObjectIdentifier protocolIdentifier;
    EndpointType destinationInfo;
    std::optional<CallIdentifier> callIdentifier;
    std::optional<FastStart> fastStart;
};

struct Connect_UUIE {
    ObjectIdentifier protocolIdentifier;
    EndpointType destinationInfo;
    GloballyUniqueID conferenceID{};
    std::optional<CallIdentifier> callIdentifier;
    std::optional<FastStart> fastStart;
};

struct Alerting_UUIE {
    ObjectIdentifier protocolIdentifier;
    EndpointType destinationInfo;
    std::optional<CallIdentifier> callIdentifier;
    std::optional<FastStart> fastStart;
};

struct Information_UUIE {
    ObjectIdentifier protocolIdentifier;
    std::optional<CallIdentifier> callIdentifier;
};

struct ReleaseComplete_UUIE {
    ObjectIdentifier protocolIdentifier;
    std::optional<ReleaseCompleteReason> reason;
    std::optional<CallIdentifier> callIdentifier;
};

struct Facility_UUIE {
    ObjectIdentifier protocolIdentifier;
    FacilityReason reason = FacilityReason::undefinedReason;
    std::optional<CallIdentifier> callIdentifier;
    std::optional<FastStart> fastStart;
};

struct MessageBody : asn1::Choice<Setup_UUIE, CallProceeding_UUIE, Connect_UUIE, Alerting_UUIE, Information_UUIE,
                                  ReleaseComplete_UUIE, Facility_UUIE> {
    using Choice::Choice;
    static constexpr Alternatives alternatives = {1, 2, 3, 4, 5, 6, 7};
    static constexpr asn1::Alternative progress{8}, empty{9};  // without a structure; the phone never sends progress
};

struct H323_UU_PDU {
    MessageBody h323_message_body;
    std::optional<NonStandardParameter> nonStandardData;
    std::optional<bool> h245Tunnelling;
    std::optional<std::vector<OctetString>> h245Control;
    std::optional<std::vector<NonStandardParameter>> nonStandardControl;
    std::optional<std::vector<GenericData>> genericData;
};

struct H323_UserInformation {
    H323_UU_PDU h323_uu_pdu;
};

}  // namespace h225
