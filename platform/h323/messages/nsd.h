// The call servers' proprietary messages, sent as non-standard data in H.225.0 messages: login, buttons, options and
// diagnostics. `alternatives` lists the numbers of a choice's types (asn1::Choice).
#pragma once

#include <array>
#include <cstdint>
#include <optional>
#include <string>
#include <vector>

#include "platform/h323/asn1/values.h"

namespace nsd {

using asn1::NumberAlternative;
using asn1::ObjectIdentifier;
using asn1::OctetString;
using asn1::TextAlternative;

struct Ip4Address {
    std::array<std::uint8_t, 4> address{};
    std::uint16_t port = 0;
};

struct Ip6Address {
    std::array<std::uint8_t, 16> address{};
    std::uint16_t port = 0;
};

struct TransportAddress : asn1::Choice<Ip4Address, Ip6Address> {
    using Choice::Choice;
    static constexpr Alternatives alternatives = {1, 2};
};

// --- Buttons, stations and options ---
enum class ButtonModule : std::uint16_t {
    prinModule = 1,       // the phone itself; its buttons are numbered from 7
    featureModule,        // the first button module; its buttons are numbered from 1
    displayModule,        // not available for this phone
    covgExpansionModule,  // the second and third button module together; their buttons are numbered from 16
    blfModule             // not available for this phone
};

// The phone ignores extension and featureName. With older servers, LABEL_OF_MODULE in buttonFlags marks the buttons of
// a module, not buttonModule, except in a SwitchInfoResponse.
struct ButtonRecord {
    ButtonModule buttonModule = ButtonModule::prinModule;
    std::uint16_t buttonIndex = 0;  // the button's number in `buttonModule`
    std::uint16_t buttonType = 0;   // the feature number
    std::optional<std::string> extension;
    std::optional<std::string> featureName;
    std::optional<std::string> buttonLabel;
    std::optional<std::uint16_t> buttonFlags;  // LabelFlags, such as LABEL_IN_UTF8
};

// The access code that a user dials for a feature. The phone never requests them.
struct FeatureInfo {
    std::string dialAccessCode;
    std::uint16_t featureId = 0;
    std::optional<std::string> featureName;
};

struct StationInfo {
    std::optional<std::string> mediaExtension;
};

// Changes the setting GENERICOPTIONS, whose bits restrict what the user can do.
struct GenericOptions {
    std::uint16_t options = 0;  // new values for the bits in `mask`
    std::uint16_t mask = 0;
};

// --- Quality of service ---
enum class ServiceChoice : std::uint16_t {
    signalling = 1,
    audio,
    bbe  // "better than best effort", for audio without a reservation; the phone always uses `audio`
};
enum class RsvpProfile : std::uint16_t { guaranteedService = 1, controlledLoad };

struct L4PortRange {
    std::uint16_t lowL4PortValue = 0;
    std::uint16_t highL4PortValue = 0;
};

struct RtcpMonitor {
    std::uint32_t address = 0;  // IPv4, in host byte order
    std::uint16_t port = 0;
};

struct RtcpParameters {
    std::optional<bool> rtcpEnable;
    std::optional<RtcpMonitor> monitor;
    std::optional<std::uint16_t> reportPeriod;  // seconds
};

// The phone only stores these values: it reserves no bandwidth.
struct RsvpParameters {
    std::optional<bool> rsvpEnable;
    std::optional<std::uint16_t> refreshRate;  // seconds between two refreshes
    std::optional<bool> retryOnFailure;
    RsvpProfile profile = RsvpProfile::guaranteedService;
};

struct QoSParameterValue {
    ServiceChoice serviceChoice = ServiceChoice::signalling;
    std::optional<std::uint16_t> layer2Tag;  // bits 0-11: VLAN; 12-14: priority; 15: both are valid
    std::optional<std::uint16_t> dscp;
    std::optional<L4PortRange> l4PortRange;
    std::optional<RtcpParameters> rtcpParameters;
    std::optional<RsvpParameters> rsvpParameters;
};

struct TcpKeepAlive {
    std::uint32_t idleTime = 0;       // seconds without data before the first probe
    std::uint32_t probeCount = 0;     // how many unanswered probes may follow the first one
    std::uint32_t probeInterval = 0;  // seconds; if 0, the phone uses its own values for all three
};

struct KeepAliveMode : asn1::Choice<TcpKeepAlive> {
    using Choice::Choice;
    static constexpr Alternatives alternatives = {2};
    static constexpr asn1::Alternative disabled{1};
};

struct SignalingChannelRecovery {
    KeepAliveMode keepAlive;
    // Seconds for which the phone usually stays with its primary server after the channel to it has failed.
    std::optional<std::uint32_t> primarySearchTime;
    // Seconds between login attempts while another phone has the extension. The first ones may follow sooner.
    std::optional<std::uint32_t> periodicRegistrationTime;
    // Minutes without an answer from any server before the phone restarts.
    std::optional<std::uint32_t> unnamedDiscoveryTime;
};

// --- Logging in and out ---
enum class CallSigProtocol : std::uint16_t { ccms = 1, h323, h323AnnexL, h323AnnexL_P };
enum class ConnectionType : std::uint16_t { dialup = 1, lan, unknown };

// The phone always sends emerExtension.
struct EmergencyCallHandling : asn1::Choice<std::string> {
    using Choice::Choice;
    static constexpr Alternatives alternatives = {3};
    static constexpr asn1::Alternative emerExtension{1}, emerBlock{2};
};

struct LoginRequest {
    bool forceLogin = false;  // takes over the extension from another phone
    bool audioCapable = false;
    CallSigProtocol callSigProtocol = CallSigProtocol::h323AnnexL_P;  // the phone sends no other value
    std::optional<std::string> voicePathDest;                         // never sent by the phone
    std::optional<ConnectionType> connectionType;
    std::optional<EmergencyCallHandling> emergencyCallHandling;
    std::optional<std::array<std::uint8_t, 6>> macAddress;
    std::optional<std::uint16_t> signalingChannelRecoveryAlgorithmVersion;  // the phone sends 1 or none
    bool callPresent = false;                    // the phone is in a call, which the server should keep
    std::optional<std::uint32_t> unicodeScript;  // a bitmap of the character sets that the phone can display
    bool ttiCapable = false;                     // the phone can work without a user
    std::optional<bool> sendButtonInfo;          // requests LoginAccepted::buttonInfo
    bool sendSwitchRelease = false;
    bool sendStationInfo = false;
    std::optional<std::uint16_t> buttonModules;  // how many are connected
};

struct LogoutRequest {
    // From the phone: false if it logs out because another server has answered instead of its own.
    bool forceLogout = false;
    std::optional<std::uint16_t> reason;  // from the server: determines what the phone does next
    // From the server, and never displayed. Whether it is present decides which of the phone's own texts is displayed,
    // if any.
    std::optional<std::string> text;
};

// The phone ignores locationName, the user's names, startJitterBufferSize, switchRelease and stationInfo.
struct LoginAccepted {
    std::optional<std::string> locationName;
    std::optional<std::string> userNameLast;
    std::optional<std::string> userNameFirst;
    std::optional<std::uint32_t> terminalService;  // 1: the phone works without a user, 2: with its user
    std::optional<std::vector<QoSParameterValue>> qosParameters;
    std::optional<std::uint16_t> startJitterBufferSize;  // milliseconds
    // If 0 or missing, a phone that loses its channel during a call often does not register again until the call has
    // ended.
    std::optional<std::uint16_t> signalingChannelRecoveryAlgorithmVersion;
    std::optional<SignalingChannelRecovery> signalingChannelRecovery;
    // True if the server still has the phone's call. Otherwise the phone registers again after the call.
    std::optional<bool> callPresent;
    std::optional<std::vector<ButtonRecord>> buttonInfo;
    std::optional<std::uint16_t> primaryFlags;  // the setting PROGRAMFLAGS: the character set of the server's texts
    std::optional<GenericOptions> genericOptions;
    std::optional<std::string> switchRelease;
    std::optional<StationInfo> stationInfo;
    std::optional<std::string> snmpCommunityString;
    std::optional<std::string> snmpaddr;        // the permitted SNMP managers, separated by commas or semicolons
    std::optional<std::string> procPswd;        // the password for the local procedures
    std::optional<std::uint16_t> groupID;       // the setting GROUP
    std::optional<std::string> uiLanguage;      // the new language of the display
    std::optional<std::string> backupFileName;  // the file with the user's data; only for small offices
};

enum class LoginDeniedReason : std::uint16_t {
    internalFailure = 1,
    userLoggedIn,
    userOnCall,
    invalidSetType,
    ipProductSpecificLimitReached,
    ipEndpointLimitReached,
    notValidProductId,
    incompatibleEmergencyOption,
    diagnosticReason,  // see denialDiagnosticCode
    undefinedReason,
    callNotPresent,  // the server does not know the call that the phone is in
};

struct LoginDenied {
    LoginDeniedReason loginDeniedReason = LoginDeniedReason::undefinedReason;
    std::optional<std::uint32_t> denialDiagnosticCode;
    std::optional<std::string> denialDiagnosticString;  // ignored by the phone
};

// --- Switch information ---
// Requests access codes. Never sent by the phone.
struct LastFeature {
    std::uint16_t lastFeatId = 0;  // how many access codes the phone has received so far
};

// Requests the buttons after the last button that the phone has received.
struct LastButton {
    ButtonModule lastModule = ButtonModule::prinModule;
    std::uint16_t lastButtonNumber = 0;  // 0 requests all buttons
};

struct SwitchInfoRequestType : asn1::Choice<LastFeature, LastButton> {
    using Choice::Choice;
    static constexpr Alternatives alternatives = {2, 4};  // featureAccessCodes, buttonInfo
    static constexpr asn1::Alternative switchRelease{1}, stationInfo{3};
};

struct SwitchInfoRequest {
    std::u16string endpointId;
    SwitchInfoRequestType requestType;
};

enum class RequestResult : std::uint16_t {
    requestComplete = 1,
    moreData,  // the rest must be requested
    invalidEndpointId,
    invalidRequest,
    internalError,
};

// The phone handles only buttons and quality of service.
struct ResponseData : asn1::Choice<std::string, std::vector<FeatureInfo>, StationInfo, std::vector<ButtonRecord>,
                                   std::vector<QoSParameterValue>> {
    using Choice::Choice;
    static constexpr Alternatives alternatives = {1, 2, 3, 4, 5};
};

struct SwitchInfoResponse {
    RequestResult requestResult = RequestResult::requestComplete;
    ResponseData responseData;
};

// --- Ping and traceroute ---
// The phone pings a given IPv4 address or its DHCP server, and traces a given IPv4 address or its call server. It does
// not answer other requests.
struct IpAddress : asn1::Choice<OctetString> {
    using Choice::Choice;
    static constexpr Alternatives alternatives = {4};
    static constexpr asn1::Alternative currentDHCPServer{1}, currentTFTPServer{2}, currentGatekeeper{3};
};

struct RemotePingRequest {
    IpAddress pingAddress;
    std::uint16_t numberPingsToSend = 0;
    std::uint16_t pingRate = 0;  // seconds between two pings
};

struct RemoteTracerouteRequest {
    IpAddress tracerouteAddress;
};

// Cancels the running traceroute, even if it has another address.
struct RemoteTracerouteCancelRequest {
    IpAddress tracerouteAddress;
};

struct PingReqResult {
    IpAddress pingAddress;
    std::uint16_t numberPingsSent = 0;
    std::uint16_t numberPingsReturned = 0;
    // In units of 10 ms, at least 1.
    std::uint8_t lowRoundTripTime = 1;
    std::uint8_t highRoundTripTime = 1;
    std::uint8_t avgRoundTripTime = 1;
};

struct RemotePingResponse : asn1::Choice<PingReqResult> {
    using Choice::Choice;
    static constexpr Alternatives alternatives = {3};
    static constexpr asn1::Alternative pingReqFail{2};  // no ping was answered or could be sent
};

struct FinalHop : IpAddress {
    using IpAddress::IpAddress;
};

struct IntermediateHop : IpAddress {
    using IpAddress::IpAddress;
};

struct NodeResult : asn1::Choice<FinalHop, IntermediateHop> {
    using Choice::Choice;
    static constexpr Alternatives alternatives = {1, 2};
};

struct TracerouteReqResult {
    std::uint8_t hopnumber = 0;  // from 1
    NodeResult nodeResult;
    // The round-trip times of three probes in milliseconds, or 0xFFFF without an answer.
    std::uint16_t hopTime1 = 0;
    std::uint16_t hopTime2 = 0;
    std::uint16_t hopTime3 = 0;
};

struct RemoteTracerouteResponse : asn1::Choice<TracerouteReqResult> {
    using Choice::Choice;
    static constexpr Alternatives alternatives = {3};
    static constexpr asn1::Alternative tracerouteReqFail{2};  // not even one hop could be traced
};

// --- Changes while logged in ---
// Assigns another extension to the phone without a new login.
struct NewExtPwd {
    std::string userExtension;
    std::optional<std::string> userPassword;  // std::nullopt keeps the password
};

struct AlternateGatekeeper {
    TransportAddress rasAddress;
    std::optional<std::u16string> gatekeeperIdentifier;
};

struct LoginInfoUpdate : asn1::Choice<NewExtPwd, std::vector<QoSParameterValue>, std::vector<AlternateGatekeeper>,
                                      SignalingChannelRecovery, std::vector<ButtonRecord>, GenericOptions,
                                      NumberAlternative, TextAlternative> {
    using Choice::Choice;
    static constexpr Alternatives alternatives = {2, 3, 4, 5, 6, 8, 0, 0};
    // The numbers of the other alternatives, which are NULL, a number or a text. Their values have the same meaning as
    // the members of LoginAccepted with these names.
    enum : std::uint16_t {
        forgetExtPwd = 1,  // without a value; removes the extension from the phone
        primaryFlags = 7,
        snmpCommunityString = 9,
        snmpaddr,
        procPswd,
        groupID,
        uiLanguage,
        backupFileName,  // the phone also restores the user's data immediately
    };
};

struct MaintAdmin : asn1::Choice<std::uint16_t> {
    using Choice::Choice;
    static constexpr Alternatives alternatives = {1};  // localLogging: the setting LOGLOCAL
};

// --- Discovery, encrypted messages and the message itself ---
struct DiscoveryRequest {
    bool natTerminal = false;  // requests DiscoveryResponse::transportAddress
};

struct DiscoveryResponse {
    std::optional<TransportAddress> transportAddress;  // the request's source address, as seen by the server
};

struct EncryptedMessage {
    ObjectIdentifier algorithm;
    OctetString encryptedData;
    std::optional<OctetString> initVect;  // the phone ignores messages without it
};
struct PrivateControl : EncryptedMessage {};  // stimuli, such as keys and lamps
struct PrivateNSDM : EncryptedMessage {};     // a NonStandardDataMessage; the phone handles only a LoginInfoUpdate

struct NonStandardDataMessage
    : asn1::Choice<LoginRequest, LogoutRequest, LoginAccepted, LoginDenied, SwitchInfoRequest, SwitchInfoResponse,
                   RemotePingRequest, RemoteTracerouteRequest, RemotePingResponse, RemoteTracerouteResponse,
                   LoginInfoUpdate, DiscoveryRequest, DiscoveryResponse, RemoteTracerouteCancelRequest, MaintAdmin,
                   PrivateControl, PrivateNSDM> {
    using Choice::Choice;
    static constexpr Alternatives alternatives = {1, 2, 3, 4, 5, 6, 7, 8, 9, 10, 11, 12, 13, 16, 17, 18, 19};
};

}  // namespace nsd
