// The ASN.1 types of H.245 of which OpenLogicalChannel is made, in the notation of type.h.
#pragma once

#include "platform/h323/schema/type.h"

// One field per line.
// clang-format off
namespace schema::h245 {

// Declared first, since types refer to later ones.
extern const Type ATMParameters;
extern const Type AudioCapability;
extern const Type AudioCapability_g7231;
extern const Type AuthenticationCapability;
extern const Type AuthorizationParameters;
extern const Type BEnhancementParameters;
extern const Type CRCLength;
extern const Type CapabilityIdentifier;
extern const Type CompressionType;
extern const Type CustomPictureClockFrequency;
extern const Type CustomPictureFormat;
extern const Type CustomPictureFormat_mPI;
extern const Type CustomPictureFormat_mPI_customPCF_element;
extern const Type CustomPictureFormat_pixelAspectInformation;
extern const Type CustomPictureFormat_pixelAspectInformation_extendedPAR_element;
extern const Type DataApplicationCapability;
extern const Type DataApplicationCapability_application;
extern const Type DataApplicationCapability_application_nlpid;
extern const Type DataApplicationCapability_application_t38fax;
extern const Type DataApplicationCapability_application_t84;
extern const Type DataProtocolCapability;
extern const Type DataProtocolCapability_v76wCompression;
extern const Type DataType;
extern const Type DepFECData;
extern const Type DepFECData_rfc2733;
extern const Type DepFECData_rfc2733_mode;
extern const Type DepFECData_rfc2733_mode_separateStream;
extern const Type DepFECData_rfc2733_mode_separateStream_differentPort;
extern const Type DepFECData_rfc2733_mode_separateStream_samePort;
extern const Type EncryptionAuthenticationAndIntegrity;
extern const Type EncryptionMode;
extern const Type EncryptionSync;
extern const Type EnhancementLayerInfo;
extern const Type EnhancementOptions;
extern const Type EscrowData;
extern const Type ExtendedVideoCapability;
extern const Type FECData;
extern const Type FECData_rfc2733;
extern const Type FECData_rfc2733_pktMode;
extern const Type FECData_rfc2733_pktMode_rfc2733diffport;
extern const Type FECData_rfc2733_pktMode_rfc2733sameport;
extern const Type G7231AnnexCCapability;
extern const Type G7231AnnexCCapability_g723AnnexCAudioMode;
extern const Type G729Extensions;
extern const Type GSMAudioCapability;
extern const Type GenericCapability;
extern const Type GenericMessage;
extern const Type GenericParameter;
extern const Type GenericTransportParameters;
extern const Type H222Capability;
extern const Type H222LogicalChannelParameters;
extern const Type H223AL1MParameters;
extern const Type H223AL1MParameters_arqType;
extern const Type H223AL1MParameters_crcLength;
extern const Type H223AL1MParameters_headerFEC;
extern const Type H223AL1MParameters_transferMode;
extern const Type H223AL2MParameters;
extern const Type H223AL2MParameters_headerFEC;
extern const Type H223AL3MParameters;
extern const Type H223AL3MParameters_arqType;
extern const Type H223AL3MParameters_crcLength;
extern const Type H223AL3MParameters_headerFormat;
extern const Type H223AnnexCArqParameters;
extern const Type H223AnnexCArqParameters_numberOfRetransmissions;
extern const Type H223AnnexCCapability;
extern const Type H223Capability;
extern const Type H223Capability_h223MultiplexTableCapability;
extern const Type H223Capability_h223MultiplexTableCapability_enhanced;
extern const Type H223Capability_mobileMultilinkFrameCapability;
extern const Type H223Capability_mobileOperationTransmitCapability;
extern const Type H223LogicalChannelParameters;
extern const Type H223LogicalChannelParameters_adaptationLayerType;
extern const Type H223LogicalChannelParameters_adaptationLayerType_al3;
extern const Type H2250LogicalChannelParameters;
extern const Type H2250LogicalChannelParameters_mediaPacketization;
extern const Type H235Media;
extern const Type H235Media_mediaType;
extern const Type H261VideoCapability;
extern const Type H262VideoCapability;
extern const Type H263ModeComboFlags;
extern const Type H263Options;
extern const Type H263Version3Options;
extern const Type H263VideoCapability;
extern const Type H263VideoModeCombos;
extern const Type IS11172AudioCapability;
extern const Type IS11172VideoCapability;
extern const Type IS13818AudioCapability;
extern const Type IntegrityCapability;
extern const Type MediaChannelCapability;
extern const Type MediaEncryptionAlgorithm;
extern const Type MediaTransportType;
extern const Type MediaTransportType_atm_AAL5_compressed;
extern const Type MulticastAddress;
extern const Type MulticastAddress_iP6Address;
extern const Type MulticastAddress_iPAddress;
extern const Type MultiplePayloadStream;
extern const Type MultiplePayloadStreamElement;
extern const Type MultiplexFormat;
extern const Type MultiplexedStreamParameter;
extern const Type NetworkAccessParameters;
extern const Type NetworkAccessParameters_distribution;
extern const Type NetworkAccessParameters_networkAddress;
extern const Type NetworkAccessParameters_t120SetupProcedure;
extern const Type NoPTAudioTelephonyEventCapability;
extern const Type NoPTAudioToneCapability;
extern const Type NonStandardIdentifier;
extern const Type NonStandardIdentifier_h221NonStandard;
extern const Type NonStandardParameter;
extern const Type OpenLogicalChannel;
extern const Type OpenLogicalChannel_forwardLogicalChannelParameters;
extern const Type OpenLogicalChannel_forwardLogicalChannelParameters_multiplexParameters;
extern const Type OpenLogicalChannel_reverseLogicalChannelParameters;
extern const Type OpenLogicalChannel_reverseLogicalChannelParameters_multiplexParameters;
extern const Type ParameterIdentifier;
extern const Type ParameterValue;
extern const Type Q2931Address;
extern const Type Q2931Address_address;
extern const Type QOSCapability;
extern const Type QOSClass;
extern const Type QOSDescriptor;
extern const Type QOSMode;
extern const Type QOSType;
extern const Type RSVPParameters;
extern const Type RTPH263VideoRedundancyEncoding;
extern const Type RTPH263VideoRedundancyEncoding_frameToThreadMapping;
extern const Type RTPH263VideoRedundancyFrameMapping;
extern const Type RTPPayloadType;
extern const Type RTPPayloadType_payloadDescriptor;
extern const Type RedundancyEncoding;
extern const Type RedundancyEncodingElement;
extern const Type RedundancyEncodingMethod;
extern const Type RedundancyEncoding_rtpRedundancyEncoding;
extern const Type RefPictureSelection;
extern const Type RefPictureSelection_additionalPictureMemory;
extern const Type RefPictureSelection_enhancedReferencePicSelect;
extern const Type RefPictureSelection_enhancedReferencePicSelect_subPictureRemovalParameters;
extern const Type RefPictureSelection_videoBackChannelSend;
extern const Type ServicePriority;
extern const Type ServicePriorityValue;
extern const Type T38FaxProfile;
extern const Type T38FaxRateManagement;
extern const Type T38FaxTcpOptions;
extern const Type T38FaxUdpOptions;
extern const Type T38FaxUdpOptions_t38FaxUdpEC;
extern const Type T84Profile;
extern const Type T84Profile_t84Restricted;
extern const Type TerminalLabel;
extern const Type TransparencyParameters;
extern const Type TransportAddress;
extern const Type TransportCapability;
extern const Type UnicastAddress;
extern const Type UnicastAddress_iP6Address;
extern const Type UnicastAddress_iPAddress;
extern const Type UnicastAddress_iPSourceRouteAddress;
extern const Type UnicastAddress_iPSourceRouteAddress_routing;
extern const Type UnicastAddress_iPXAddress;
extern const Type V42bis;
extern const Type V75Parameters;
extern const Type V76HDLCParameters;
extern const Type V76LogicalChannelParameters;
extern const Type V76LogicalChannelParameters_mode;
extern const Type V76LogicalChannelParameters_mode_eRM;
extern const Type V76LogicalChannelParameters_mode_eRM_recovery;
extern const Type V76LogicalChannelParameters_suspendResume;
extern const Type VBDCapability;
extern const Type VCCapability;
extern const Type VCCapability_aal1;
extern const Type VCCapability_aal1ViaGateway;
extern const Type VCCapability_aal5;
extern const Type VCCapability_availableBitRates;
extern const Type VCCapability_availableBitRates_type;
extern const Type VCCapability_availableBitRates_type_rangeOfBitRates;
extern const Type VideoCapability;

inline constexpr const Type& LogicalChannelNumber = integer<1, 65535>;
inline constexpr const Type& EncryptionCapability = sequenceOf<MediaEncryptionAlgorithm, 1, 256>;
inline constexpr const Type& McuNumber = integer<0, 192>;
inline constexpr const Type& TerminalNumber = integer<0, 192>;
inline constexpr const Type& GenericInformation = GenericMessage;

inline constexpr Field NonStandardIdentifier_h221NonStandard_fields[] = {
    {"t35CountryCode", integer<0, 255>},
    {"t35Extension", integer<0, 255>},
    {"manufacturerCode", integer<0, 65535>},
};
inline constexpr Type NonStandardIdentifier_h221NonStandard = sequence(NonStandardIdentifier_h221NonStandard_fields);

inline constexpr Field NonStandardIdentifier_fields[] = {
    {"object", objectIdentifier},
    {"h221NonStandard", NonStandardIdentifier_h221NonStandard},
};
inline constexpr Type NonStandardIdentifier = choice(NonStandardIdentifier_fields);

inline constexpr Field NonStandardParameter_fields[] = {
    {"nonStandardIdentifier", NonStandardIdentifier},
    {"data", octets<>},
};
inline constexpr Type NonStandardParameter = sequence(NonStandardParameter_fields);

inline constexpr Field V42bis_fields[] = {
    {"numberOfCodewords", integer<1, 65536>},
    {"maximumStringLength", integer<1, 256>},
    extensionMarker,
};
inline constexpr Type V42bis = sequence(V42bis_fields);

inline constexpr Field CompressionType_fields[] = {
    {"v42bis", V42bis},
    extensionMarker,
};
inline constexpr Type CompressionType = choice(CompressionType_fields);

inline constexpr Field DataProtocolCapability_v76wCompression_fields[] = {
    {"transmitCompression", CompressionType},
    {"receiveCompression", CompressionType},
    {"transmitAndReceiveCompression", CompressionType},
    extensionMarker,
};
inline constexpr Type DataProtocolCapability_v76wCompression = choice(DataProtocolCapability_v76wCompression_fields);

inline constexpr Field DataProtocolCapability_fields[] = {
    {"nonStandard", NonStandardParameter},
    {"v14buffered", null},
    {"v42lapm", null},
    {"hdlcFrameTunnelling", null},
    {"h310SeparateVCStack", null},
    {"h310SingleVCStack", null},
    {"transparent", null},
    extensionMarker,
    {"segmentationAndReassembly", null},
    {"hdlcFrameTunnelingwSAR", null},
    {"v120", null},
    {"separateLANStack", null},
    {"v76wCompression", DataProtocolCapability_v76wCompression},
    {"tcp", null},
    {"udp", null},
};
inline constexpr Type DataProtocolCapability = choice(DataProtocolCapability_fields);

inline constexpr Field T38FaxRateManagement_fields[] = {
    {"localTCF", null},
    {"transferredTCF", null},
    extensionMarker,
};
inline constexpr Type T38FaxRateManagement = choice(T38FaxRateManagement_fields);

inline constexpr Field T38FaxUdpOptions_t38FaxUdpEC_fields[] = {
    {"t38UDPFEC", null},
    {"t38UDPRedundancy", null},
    extensionMarker,
};
inline constexpr Type T38FaxUdpOptions_t38FaxUdpEC = choice(T38FaxUdpOptions_t38FaxUdpEC_fields);

inline constexpr Field T38FaxUdpOptions_fields[] = {
    {"t38FaxMaxBuffer", integer<>, optional},
    {"t38FaxMaxDatagram", integer<>, optional},
    {"t38FaxUdpEC", T38FaxUdpOptions_t38FaxUdpEC},
};
inline constexpr Type T38FaxUdpOptions = sequence(T38FaxUdpOptions_fields);

inline constexpr Field T38FaxTcpOptions_fields[] = {
    {"t38TCPBidirectionalMode", boolean},
    extensionMarker,
};
inline constexpr Type T38FaxTcpOptions = sequence(T38FaxTcpOptions_fields);

inline constexpr Field T38FaxProfile_fields[] = {
    {"fillBitRemoval", boolean},
    {"transcodingJBIG", boolean},
    {"transcodingMMR", boolean},
    extensionMarker,
    {"version", integer<0, 255>},
    {"t38FaxRateManagement", T38FaxRateManagement},
    {"t38FaxUdpOptions", T38FaxUdpOptions, optional},
    {"t38FaxTcpOptions", T38FaxTcpOptions, optional},
};
inline constexpr Type T38FaxProfile = sequence(T38FaxProfile_fields);

inline constexpr Field QOSMode_fields[] = {
    {"guaranteedQOS", null},
    {"controlledLoad", null},
    extensionMarker,
};
inline constexpr Type QOSMode = choice(QOSMode_fields);

inline constexpr Field RSVPParameters_fields[] = {
    {"qosMode", QOSMode, optional},
    {"tokenRate", integer<1, 4294967295>, optional},
    {"bucketSize", integer<1, 4294967295>, optional},
    {"peakRate", integer<1, 4294967295>, optional},
    {"minPoliced", integer<1, 4294967295>, optional},
    {"maxPktSize", integer<1, 4294967295>, optional},
    extensionMarker,
};
inline constexpr Type RSVPParameters = sequence(RSVPParameters_fields);

inline constexpr Field ATMParameters_fields[] = {
    {"maxNTUSize", integer<0, 65535>},
    {"atmUBR", boolean},
    {"atmrtVBR", boolean},
    {"atmnrtVBR", boolean},
    {"atmABR", boolean},
    {"atmCBR", boolean},
    extensionMarker,
};
inline constexpr Type ATMParameters = sequence(ATMParameters_fields);

inline constexpr Field GenericTransportParameters_fields[] = {
    {"nonStandardData", NonStandardParameter, optional},
    {"averageRate", integer<1, 4294967295>, optional},
    {"burst", integer<1, 4294967295>, optional},
    {"peakRate", integer<1, 4294967295>, optional},
    {"maxPktSize", integer<1, 4294967295>, optional},
    extensionMarker,
};
inline constexpr Type GenericTransportParameters = sequence(GenericTransportParameters_fields);

inline constexpr Field ServicePriorityValue_fields[] = {
    {"nonStandardParameter", NonStandardParameter, optional},
    extensionMarker,
    {"value", integer<0, 255>},
};
inline constexpr Type ServicePriorityValue = sequence(ServicePriorityValue_fields);

inline constexpr Field ServicePriority_fields[] = {
    {"nonStandardData", NonStandardParameter, optional},
    {"servicePrioritySignalled", boolean},
    {"servicePriorityValue", ServicePriorityValue, optional},
    extensionMarker,
    {"serviceClass", integer<0, 4095>, optional},
    {"serviceSubclass", integer<0, 255>, optional},
};
inline constexpr Type ServicePriority = sequence(ServicePriority_fields);

inline constexpr Field AuthorizationParameters_fields[] = {
    {"nonStandardData", NonStandardParameter, optional},
    extensionMarker,
};
inline constexpr Type AuthorizationParameters = sequence(AuthorizationParameters_fields);

inline constexpr Field QOSType_fields[] = {
    {"desired", null},
    {"required", null},
    extensionMarker,
};
inline constexpr Type QOSType = choice(QOSType_fields);

inline constexpr Field QOSClass_fields[] = {
    {"class0", null},
    {"class1", null},
    {"class2", null},
    {"class3", null},
    {"class4", null},
    {"class5", null},
    extensionMarker,
};
inline constexpr Type QOSClass = choice(QOSClass_fields);

inline constexpr Field QOSDescriptor_fields[] = {
    {"nonStandardData", NonStandardParameter, optional},
    {"qosType", QOSType},
    {"qosClass", QOSClass},
    extensionMarker,
};
inline constexpr Type QOSDescriptor = sequence(QOSDescriptor_fields);

inline constexpr Field QOSCapability_fields[] = {
    {"nonStandardData", NonStandardParameter, optional},
    {"rsvpParameters", RSVPParameters, optional},
    {"atmParameters", ATMParameters, optional},
    extensionMarker,
    {"localQoS", boolean, optional},
    {"genericTransportParameters", GenericTransportParameters, optional},
    {"servicePriority", ServicePriority, optional},
    {"authorizationParameter", AuthorizationParameters, optional},
    {"qosDescriptor", QOSDescriptor, optional},
    {"dscpValue", integer<0, 63>, optional},
};
inline constexpr Type QOSCapability = sequence(QOSCapability_fields);

inline constexpr Field H261VideoCapability_fields[] = {
    {"qcifMPI", integer<1, 4>, optional},
    {"cifMPI", integer<1, 4>, optional},
    {"temporalSpatialTradeOffCapability", boolean},
    {"maxBitRate", integer<1, 19200>},
    {"stillImageTransmission", boolean},
    extensionMarker,
    {"videoBadMBsCap", boolean},
};
inline constexpr Type H261VideoCapability = sequence(H261VideoCapability_fields);

inline constexpr Field H262VideoCapability_fields[] = {
    {"profileAndLevel-SPatML", boolean},
    {"profileAndLevel-MPatLL", boolean},
    {"profileAndLevel-MPatML", boolean},
    {"profileAndLevel-MPatH-14", boolean},
    {"profileAndLevel-MPatHL", boolean},
    {"profileAndLevel-SNRatLL", boolean},
    {"profileAndLevel-SNRatML", boolean},
    {"profileAndLevel-SpatialatH-14", boolean},
    {"profileAndLevel-HPatML", boolean},
    {"profileAndLevel-HPatH-14", boolean},
    {"profileAndLevel-HPatHL", boolean},
    {"videoBitRate", integer<0, 1073741823>, optional},
    {"vbvBufferSize", integer<0, 262143>, optional},
    {"samplesPerLine", integer<0, 16383>, optional},
    {"linesPerFrame", integer<0, 16383>, optional},
    {"framesPerSecond", integer<0, 15>, optional},
    {"luminanceSampleRate", integer<0, 4294967295>, optional},
    extensionMarker,
    {"videoBadMBsCap", boolean},
};
inline constexpr Type H262VideoCapability = sequence(H262VideoCapability_fields);

inline constexpr Field TransparencyParameters_fields[] = {
    {"presentationOrder", integer<1, 256>},
    {"offset-x", integer<-262144, 262143>},
    {"offset-y", integer<-262144, 262143>},
    {"scale-x", integer<1, 255>},
    {"scale-y", integer<1, 255>},
    extensionMarker,
};
inline constexpr Type TransparencyParameters = sequence(TransparencyParameters_fields);

inline constexpr Field RefPictureSelection_additionalPictureMemory_fields[] = {
    {"sqcifAdditionalPictureMemory", integer<1, 256>, optional},
    {"qcifAdditionalPictureMemory", integer<1, 256>, optional},
    {"cifAdditionalPictureMemory", integer<1, 256>, optional},
    {"cif4AdditionalPictureMemory", integer<1, 256>, optional},
    {"cif16AdditionalPictureMemory", integer<1, 256>, optional},
    {"bigCpfAdditionalPictureMemory", integer<1, 256>, optional},
    extensionMarker,
};
inline constexpr Type RefPictureSelection_additionalPictureMemory =
    sequence(RefPictureSelection_additionalPictureMemory_fields);

inline constexpr Field RefPictureSelection_videoBackChannelSend_fields[] = {
    {"none", null},
    {"ackMessageOnly", null},
    {"nackMessageOnly", null},
    {"ackOrNackMessageOnly", null},
    {"ackAndNackMessage", null},
    extensionMarker,
};
inline constexpr Type RefPictureSelection_videoBackChannelSend =
    choice(RefPictureSelection_videoBackChannelSend_fields);

inline constexpr Field RefPictureSelection_enhancedReferencePicSelect_subPictureRemovalParameters_fields[] = {
    {"mpuHorizMBs", integer<1, 128>},
    {"mpuVertMBs", integer<1, 72>},
    {"mpuTotalNumber", integer<1, 65536>},
    extensionMarker,
};
inline constexpr Type RefPictureSelection_enhancedReferencePicSelect_subPictureRemovalParameters =
    sequence(RefPictureSelection_enhancedReferencePicSelect_subPictureRemovalParameters_fields);

inline constexpr Field RefPictureSelection_enhancedReferencePicSelect_fields[] = {
    {"subPictureRemovalParameters", RefPictureSelection_enhancedReferencePicSelect_subPictureRemovalParameters, optional},
    extensionMarker,
};
inline constexpr Type RefPictureSelection_enhancedReferencePicSelect =
    sequence(RefPictureSelection_enhancedReferencePicSelect_fields);

inline constexpr Field RefPictureSelection_fields[] = {
    {"additionalPictureMemory", RefPictureSelection_additionalPictureMemory, optional},
    {"videoMux", boolean},
    {"videoBackChannelSend", RefPictureSelection_videoBackChannelSend},
    extensionMarker,
    {"enhancedReferencePicSelect", RefPictureSelection_enhancedReferencePicSelect},
};
inline constexpr Type RefPictureSelection = sequence(RefPictureSelection_fields);

inline constexpr Field CustomPictureClockFrequency_fields[] = {
    {"clockConversionCode", integer<1000, 1001>},
    {"clockDivisor", integer<1, 127>},
    {"sqcifMPI", integer<1, 2048>, optional},
    {"qcifMPI", integer<1, 2048>, optional},
    {"cifMPI", integer<1, 2048>, optional},
    {"cif4MPI", integer<1, 2048>, optional},
    {"cif16MPI", integer<1, 2048>, optional},
    extensionMarker,
};
inline constexpr Type CustomPictureClockFrequency = sequence(CustomPictureClockFrequency_fields);

inline constexpr Field CustomPictureFormat_mPI_customPCF_element_fields[] = {
    {"clockConversionCode", integer<1000, 1001>},
    {"clockDivisor", integer<1, 127>},
    {"customMPI", integer<1, 2048>},
    extensionMarker,
};
inline constexpr Type CustomPictureFormat_mPI_customPCF_element =
    sequence(CustomPictureFormat_mPI_customPCF_element_fields);

inline constexpr Field CustomPictureFormat_mPI_fields[] = {
    {"standardMPI", integer<1, 31>, optional},
    {"customPCF", sequenceOf<CustomPictureFormat_mPI_customPCF_element, 1, 16>, optional},
    extensionMarker,
};
inline constexpr Type CustomPictureFormat_mPI = sequence(CustomPictureFormat_mPI_fields);

inline constexpr Field CustomPictureFormat_pixelAspectInformation_extendedPAR_element_fields[] = {
    {"width", integer<1, 255>},
    {"height", integer<1, 255>},
    extensionMarker,
};
inline constexpr Type CustomPictureFormat_pixelAspectInformation_extendedPAR_element =
    sequence(CustomPictureFormat_pixelAspectInformation_extendedPAR_element_fields);

inline constexpr Field CustomPictureFormat_pixelAspectInformation_fields[] = {
    {"anyPixelAspectRatio", boolean},
    {"pixelAspectCode", sequenceOf<integer<1, 14>, 1, 14>},
    {"extendedPAR", sequenceOf<CustomPictureFormat_pixelAspectInformation_extendedPAR_element, 1, 256>},
    extensionMarker,
};
inline constexpr Type CustomPictureFormat_pixelAspectInformation =
    choice(CustomPictureFormat_pixelAspectInformation_fields);

inline constexpr Field CustomPictureFormat_fields[] = {
    {"maxCustomPictureWidth", integer<1, 2048>},
    {"maxCustomPictureHeight", integer<1, 2048>},
    {"minCustomPictureWidth", integer<1, 2048>},
    {"minCustomPictureHeight", integer<1, 2048>},
    {"mPI", CustomPictureFormat_mPI},
    {"pixelAspectInformation", CustomPictureFormat_pixelAspectInformation},
    extensionMarker,
};
inline constexpr Type CustomPictureFormat = sequence(CustomPictureFormat_fields);

inline constexpr Field H263Version3Options_fields[] = {
    {"dataPartitionedSlices", boolean},
    {"fixedPointIDCT0", boolean},
    {"interlacedFields", boolean},
    {"currentPictureHeaderRepetition", boolean},
    {"previousPictureHeaderRepetition", boolean},
    {"nextPictureHeaderRepetition", boolean},
    {"pictureNumber", boolean},
    {"spareReferencePictures", boolean},
    extensionMarker,
};
inline constexpr Type H263Version3Options = sequence(H263Version3Options_fields);

inline constexpr Field H263ModeComboFlags_fields[] = {
    {"unrestrictedVector", boolean},
    {"arithmeticCoding", boolean},
    {"advancedPrediction", boolean},
    {"pbFrames", boolean},
    {"advancedIntraCodingMode", boolean},
    {"deblockingFilterMode", boolean},
    {"unlimitedMotionVectors", boolean},
    {"slicesInOrder-NonRect", boolean},
    {"slicesInOrder-Rect", boolean},
    {"slicesNoOrder-NonRect", boolean},
    {"slicesNoOrder-Rect", boolean},
    {"improvedPBFramesMode", boolean},
    {"referencePicSelect", boolean},
    {"dynamicPictureResizingByFour", boolean},
    {"dynamicPictureResizingSixteenthPel", boolean},
    {"dynamicWarpingHalfPel", boolean},
    {"dynamicWarpingSixteenthPel", boolean},
    {"reducedResolutionUpdate", boolean},
    {"independentSegmentDecoding", boolean},
    {"alternateInterVLCMode", boolean},
    {"modifiedQuantizationMode", boolean},
    extensionMarker,
    {"enhancedReferencePicSelect", boolean},
    {"h263Version3Options", H263Version3Options},
};
inline constexpr Type H263ModeComboFlags = sequence(H263ModeComboFlags_fields);

inline constexpr Field H263VideoModeCombos_fields[] = {
    {"h263VideoUncoupledModes", H263ModeComboFlags},
    {"h263VideoCoupledModes", sequenceOf<H263ModeComboFlags, 1, 16>},
    extensionMarker,
};
inline constexpr Type H263VideoModeCombos = sequence(H263VideoModeCombos_fields);

inline constexpr Field H263Options_fields[] = {
    {"advancedIntraCodingMode", boolean},
    {"deblockingFilterMode", boolean},
    {"improvedPBFramesMode", boolean},
    {"unlimitedMotionVectors", boolean},
    {"fullPictureFreeze", boolean},
    {"partialPictureFreezeAndRelease", boolean},
    {"resizingPartPicFreezeAndRelease", boolean},
    {"fullPictureSnapshot", boolean},
    {"partialPictureSnapshot", boolean},
    {"videoSegmentTagging", boolean},
    {"progressiveRefinement", boolean},
    {"dynamicPictureResizingByFour", boolean},
    {"dynamicPictureResizingSixteenthPel", boolean},
    {"dynamicWarpingHalfPel", boolean},
    {"dynamicWarpingSixteenthPel", boolean},
    {"independentSegmentDecoding", boolean},
    {"slicesInOrder-NonRect", boolean},
    {"slicesInOrder-Rect", boolean},
    {"slicesNoOrder-NonRect", boolean},
    {"slicesNoOrder-Rect", boolean},
    {"alternateInterVLCMode", boolean},
    {"modifiedQuantizationMode", boolean},
    {"reducedResolutionUpdate", boolean},
    {"transparencyParameters", TransparencyParameters, optional},
    {"separateVideoBackChannel", boolean},
    {"refPictureSelection", RefPictureSelection, optional},
    {"customPictureClockFrequency", sequenceOf<CustomPictureClockFrequency, 1, 16>, optional},
    {"customPictureFormat", sequenceOf<CustomPictureFormat, 1, 16>, optional},
    {"modeCombos", sequenceOf<H263VideoModeCombos, 1, 16>, optional},
    extensionMarker,
    {"videoBadMBsCap", boolean},
    {"h263Version3Options", H263Version3Options},
};
inline constexpr Type H263Options = sequence(H263Options_fields);

inline constexpr Field EnhancementOptions_fields[] = {
    {"sqcifMPI", integer<1, 32>, optional},
    {"qcifMPI", integer<1, 32>, optional},
    {"cifMPI", integer<1, 32>, optional},
    {"cif4MPI", integer<1, 32>, optional},
    {"cif16MPI", integer<1, 32>, optional},
    {"maxBitRate", integer<1, 192400>},
    {"unrestrictedVector", boolean},
    {"arithmeticCoding", boolean},
    {"temporalSpatialTradeOffCapability", boolean},
    {"slowSqcifMPI", integer<1, 3600>, optional},
    {"slowQcifMPI", integer<1, 3600>, optional},
    {"slowCifMPI", integer<1, 3600>, optional},
    {"slowCif4MPI", integer<1, 3600>, optional},
    {"slowCif16MPI", integer<1, 3600>, optional},
    {"errorCompensation", boolean},
    {"h263Options", H263Options, optional},
    extensionMarker,
};
inline constexpr Type EnhancementOptions = sequence(EnhancementOptions_fields);

inline constexpr Field BEnhancementParameters_fields[] = {
    {"enhancementOptions", EnhancementOptions},
    {"numberOfBPictures", integer<1, 64>},
    extensionMarker,
};
inline constexpr Type BEnhancementParameters = sequence(BEnhancementParameters_fields);

inline constexpr Field EnhancementLayerInfo_fields[] = {
    {"baseBitRateConstrained", boolean},
    {"snrEnhancement", sequenceOf<EnhancementOptions, 1, 14>, optional},
    {"spatialEnhancement", sequenceOf<EnhancementOptions, 1, 14>, optional},
    {"bPictureEnhancement", sequenceOf<BEnhancementParameters, 1, 14>, optional},
    extensionMarker,
};
inline constexpr Type EnhancementLayerInfo = sequence(EnhancementLayerInfo_fields);

inline constexpr Field H263VideoCapability_fields[] = {
    {"sqcifMPI", integer<1, 32>, optional},
    {"qcifMPI", integer<1, 32>, optional},
    {"cifMPI", integer<1, 32>, optional},
    {"cif4MPI", integer<1, 32>, optional},
    {"cif16MPI", integer<1, 32>, optional},
    {"maxBitRate", integer<1, 192400>},
    {"unrestrictedVector", boolean},
    {"arithmeticCoding", boolean},
    {"advancedPrediction", boolean},
    {"pbFrames", boolean},
    {"temporalSpatialTradeOffCapability", boolean},
    {"hrd-B", integer<0, 524287>, optional},
    {"bppMaxKb", integer<0, 65535>, optional},
    extensionMarker,
    {"slowSqcifMPI", integer<1, 3600>, optional},
    {"slowQcifMPI", integer<1, 3600>, optional},
    {"slowCifMPI", integer<1, 3600>, optional},
    {"slowCif4MPI", integer<1, 3600>, optional},
    {"slowCif16MPI", integer<1, 3600>, optional},
    {"errorCompensation", boolean},
    {"enhancementLayerInfo", EnhancementLayerInfo, optional},
    {"h263Options", H263Options, optional},
};
inline constexpr Type H263VideoCapability = sequence(H263VideoCapability_fields);

inline constexpr Field IS11172VideoCapability_fields[] = {
    {"constrainedBitstream", boolean},
    {"videoBitRate", integer<0, 1073741823>, optional},
    {"vbvBufferSize", integer<0, 262143>, optional},
    {"samplesPerLine", integer<0, 16383>, optional},
    {"linesPerFrame", integer<0, 16383>, optional},
    {"pictureRate", integer<0, 15>, optional},
    {"luminanceSampleRate", integer<0, 4294967295>, optional},
    extensionMarker,
    {"videoBadMBsCap", boolean},
};
inline constexpr Type IS11172VideoCapability = sequence(IS11172VideoCapability_fields);

inline constexpr Field CapabilityIdentifier_fields[] = {
    {"standard", objectIdentifier},
    {"h221NonStandard", NonStandardParameter},
    {"uuid", octets<16>},
    {"domainBased", text<ascii, 1, 64>},
    extensionMarker,
};
inline constexpr Type CapabilityIdentifier = choice(CapabilityIdentifier_fields);

inline constexpr Field ParameterIdentifier_fields[] = {
    {"standard", integer<0, 127>},
    {"h221NonStandard", NonStandardParameter},
    {"uuid", octets<16>},
    {"domainBased", text<ascii, 1, 64>},
    extensionMarker,
};
inline constexpr Type ParameterIdentifier = choice(ParameterIdentifier_fields);

inline constexpr Field ParameterValue_fields[] = {
    {"logical", null},
    {"booleanArray", integer<0, 255>},
    {"unsignedMin", integer<0, 65535>},
    {"unsignedMax", integer<0, 65535>},
    {"unsigned32Min", integer<0, 4294967295>},
    {"unsigned32Max", integer<0, 4294967295>},
    {"octetString", octets<>},
    {"genericParameter", sequenceOf<GenericParameter>},
    extensionMarker,
};
inline constexpr Type ParameterValue = choice(ParameterValue_fields);

inline constexpr Field GenericParameter_fields[] = {
    {"parameterIdentifier", ParameterIdentifier},
    {"parameterValue", ParameterValue},
    {"supersedes", sequenceOf<ParameterIdentifier>, optional},
    extensionMarker,
};
inline constexpr Type GenericParameter = sequence(GenericParameter_fields);

inline constexpr Field GenericCapability_fields[] = {
    {"capabilityIdentifier", CapabilityIdentifier},
    {"maxBitRate", integer<0, 4294967295>, optional},
    {"collapsing", sequenceOf<GenericParameter>, optional},
    {"nonCollapsing", sequenceOf<GenericParameter>, optional},
    {"nonCollapsingRaw", octets<>, optional},
    {"transport", DataProtocolCapability, optional},
    extensionMarker,
};
inline constexpr Type GenericCapability = sequence(GenericCapability_fields);

inline constexpr Field ExtendedVideoCapability_fields[] = {
    {"videoCapability", sequenceOf<VideoCapability>},
    {"videoCapabilityExtension", sequenceOf<GenericCapability>, optional},
    extensionMarker,
};
inline constexpr Type ExtendedVideoCapability = sequence(ExtendedVideoCapability_fields);

inline constexpr Field VideoCapability_fields[] = {
    {"nonStandard", NonStandardParameter},
    {"h261VideoCapability", H261VideoCapability},
    {"h262VideoCapability", H262VideoCapability},
    {"h263VideoCapability", H263VideoCapability},
    {"is11172VideoCapability", IS11172VideoCapability},
    extensionMarker,
    {"genericVideoCapability", GenericCapability},
    {"extendedVideoCapability", ExtendedVideoCapability},
};
inline constexpr Type VideoCapability = choice(VideoCapability_fields);

inline constexpr Field AudioCapability_g7231_fields[] = {
    {"maxAl-sduAudioFrames", integer<1, 256>},
    {"silenceSuppression", boolean},
};
inline constexpr Type AudioCapability_g7231 = sequence(AudioCapability_g7231_fields);

inline constexpr Field IS11172AudioCapability_fields[] = {
    {"audioLayer1", boolean},
    {"audioLayer2", boolean},
    {"audioLayer3", boolean},
    {"audioSampling32k", boolean},
    {"audioSampling44k1", boolean},
    {"audioSampling48k", boolean},
    {"singleChannel", boolean},
    {"twoChannels", boolean},
    {"bitRate", integer<1, 448>},
    extensionMarker,
};
inline constexpr Type IS11172AudioCapability = sequence(IS11172AudioCapability_fields);

inline constexpr Field IS13818AudioCapability_fields[] = {
    {"audioLayer1", boolean},
    {"audioLayer2", boolean},
    {"audioLayer3", boolean},
    {"audioSampling16k", boolean},
    {"audioSampling22k05", boolean},
    {"audioSampling24k", boolean},
    {"audioSampling32k", boolean},
    {"audioSampling44k1", boolean},
    {"audioSampling48k", boolean},
    {"singleChannel", boolean},
    {"twoChannels", boolean},
    {"threeChannels2-1", boolean},
    {"threeChannels3-0", boolean},
    {"fourChannels2-0-2-0", boolean},
    {"fourChannels2-2", boolean},
    {"fourChannels3-1", boolean},
    {"fiveChannels3-0-2-0", boolean},
    {"fiveChannels3-2", boolean},
    {"lowFrequencyEnhancement", boolean},
    {"multilingual", boolean},
    {"bitRate", integer<1, 1130>},
    extensionMarker,
};
inline constexpr Type IS13818AudioCapability = sequence(IS13818AudioCapability_fields);

inline constexpr Field G7231AnnexCCapability_g723AnnexCAudioMode_fields[] = {
    {"highRateMode0", integer<27, 78>},
    {"highRateMode1", integer<27, 78>},
    {"lowRateMode0", integer<23, 66>},
    {"lowRateMode1", integer<23, 66>},
    {"sidMode0", integer<6, 17>},
    {"sidMode1", integer<6, 17>},
    extensionMarker,
};
inline constexpr Type G7231AnnexCCapability_g723AnnexCAudioMode =
    sequence(G7231AnnexCCapability_g723AnnexCAudioMode_fields);

inline constexpr Field G7231AnnexCCapability_fields[] = {
    {"maxAl-sduAudioFrames", integer<1, 256>},
    {"silenceSuppression", boolean},
    {"g723AnnexCAudioMode", G7231AnnexCCapability_g723AnnexCAudioMode, optional},
    extensionMarker,
};
inline constexpr Type G7231AnnexCCapability = sequence(G7231AnnexCCapability_fields);

inline constexpr Field GSMAudioCapability_fields[] = {
    {"audioUnitSize", integer<1, 256>},
    {"comfortNoise", boolean},
    {"scrambled", boolean},
    extensionMarker,
};
inline constexpr Type GSMAudioCapability = sequence(GSMAudioCapability_fields);

inline constexpr Field G729Extensions_fields[] = {
    {"audioUnit", integer<1, 256>, optional},
    {"annexA", boolean},
    {"annexB", boolean},
    {"annexD", boolean},
    {"annexE", boolean},
    {"annexF", boolean},
    {"annexG", boolean},
    {"annexH", boolean},
    extensionMarker,
};
inline constexpr Type G729Extensions = sequence(G729Extensions_fields);

inline constexpr Field VBDCapability_fields[] = {
    {"type", AudioCapability},
    extensionMarker,
};
inline constexpr Type VBDCapability = sequence(VBDCapability_fields);

inline constexpr Field NoPTAudioTelephonyEventCapability_fields[] = {
    {"audioTelephoneEvent", generalString},
    extensionMarker,
};
inline constexpr Type NoPTAudioTelephonyEventCapability = sequence(NoPTAudioTelephonyEventCapability_fields);

inline constexpr Field NoPTAudioToneCapability_fields[] = {
    extensionMarker,
};
inline constexpr Type NoPTAudioToneCapability = sequence(NoPTAudioToneCapability_fields);

inline constexpr Field AudioCapability_fields[] = {
    {"nonStandard", NonStandardParameter},
    {"g711Alaw64k", integer<1, 256>},
    {"g711Alaw56k", integer<1, 256>},
    {"g711Ulaw64k", integer<1, 256>},
    {"g711Ulaw56k", integer<1, 256>},
    {"g722-64k", integer<1, 256>},
    {"g722-56k", integer<1, 256>},
    {"g722-48k", integer<1, 256>},
    {"g7231", AudioCapability_g7231},
    {"g728", integer<1, 256>},
    {"g729", integer<1, 256>},
    {"g729AnnexA", integer<1, 256>},
    {"is11172AudioCapability", IS11172AudioCapability},
    {"is13818AudioCapability", IS13818AudioCapability},
    extensionMarker,
    {"g729wAnnexB", integer<1, 256>},
    {"g729AnnexAwAnnexB", integer<1, 256>},
    {"g7231AnnexCCapability", G7231AnnexCCapability},
    {"gsmFullRate", GSMAudioCapability},
    {"gsmHalfRate", GSMAudioCapability},
    {"gsmEnhancedFullRate", GSMAudioCapability},
    {"genericAudioCapability", GenericCapability},
    {"g729Extensions", G729Extensions},
    {"vbd", VBDCapability},
    {"audioTelephonyEvent", NoPTAudioTelephonyEventCapability},
    {"audioTone", NoPTAudioToneCapability},
};
inline constexpr Type AudioCapability = choice(AudioCapability_fields);

inline constexpr Field T84Profile_t84Restricted_fields[] = {
    {"qcif", boolean},
    {"cif", boolean},
    {"ccir601Seq", boolean},
    {"ccir601Prog", boolean},
    {"hdtvSeq", boolean},
    {"hdtvProg", boolean},
    {"g3FacsMH200x100", boolean},
    {"g3FacsMH200x200", boolean},
    {"g4FacsMMR200x100", boolean},
    {"g4FacsMMR200x200", boolean},
    {"jbig200x200Seq", boolean},
    {"jbig200x200Prog", boolean},
    {"jbig300x300Seq", boolean},
    {"jbig300x300Prog", boolean},
    {"digPhotoLow", boolean},
    {"digPhotoMedSeq", boolean},
    {"digPhotoMedProg", boolean},
    {"digPhotoHighSeq", boolean},
    {"digPhotoHighProg", boolean},
    extensionMarker,
};
inline constexpr Type T84Profile_t84Restricted = sequence(T84Profile_t84Restricted_fields);

inline constexpr Field T84Profile_fields[] = {
    {"t84Unrestricted", null},
    {"t84Restricted", T84Profile_t84Restricted},
};
inline constexpr Type T84Profile = choice(T84Profile_fields);

inline constexpr Field DataApplicationCapability_application_t84_fields[] = {
    {"t84Protocol", DataProtocolCapability},
    {"t84Profile", T84Profile},
};
inline constexpr Type DataApplicationCapability_application_t84 =
    sequence(DataApplicationCapability_application_t84_fields);

inline constexpr Field DataApplicationCapability_application_nlpid_fields[] = {
    {"nlpidProtocol", DataProtocolCapability},
    {"nlpidData", octets<>},
};
inline constexpr Type DataApplicationCapability_application_nlpid =
    sequence(DataApplicationCapability_application_nlpid_fields);

inline constexpr Field DataApplicationCapability_application_t38fax_fields[] = {
    {"t38FaxProtocol", DataProtocolCapability},
    {"t38FaxProfile", T38FaxProfile},
};
inline constexpr Type DataApplicationCapability_application_t38fax =
    sequence(DataApplicationCapability_application_t38fax_fields);

inline constexpr Field DataApplicationCapability_application_fields[] = {
    {"nonStandard", NonStandardParameter},
    {"t120", DataProtocolCapability},
    {"dsm-cc", DataProtocolCapability},
    {"userData", DataProtocolCapability},
    {"t84", DataApplicationCapability_application_t84},
    {"t434", DataProtocolCapability},
    {"h224", DataProtocolCapability},
    {"nlpid", DataApplicationCapability_application_nlpid},
    {"dsvdControl", null},
    {"h222DataPartitioning", DataProtocolCapability},
    extensionMarker,
    {"t30fax", DataProtocolCapability},
    {"t140", DataProtocolCapability},
    {"t38fax", DataApplicationCapability_application_t38fax},
    {"genericDataCapability", GenericCapability},
};
inline constexpr Type DataApplicationCapability_application = choice(DataApplicationCapability_application_fields);

inline constexpr Field DataApplicationCapability_fields[] = {
    {"application", DataApplicationCapability_application},
    {"maxBitRate", integer<0, 4294967295>},
    extensionMarker,
};
inline constexpr Type DataApplicationCapability = sequence(DataApplicationCapability_fields);

inline constexpr Field EncryptionMode_fields[] = {
    {"nonStandard", NonStandardParameter},
    {"h233Encryption", null},
    extensionMarker,
};
inline constexpr Type EncryptionMode = choice(EncryptionMode_fields);

inline constexpr Field MediaEncryptionAlgorithm_fields[] = {
    {"nonStandard", NonStandardParameter},
    {"algorithm", objectIdentifier},
    extensionMarker,
};
inline constexpr Type MediaEncryptionAlgorithm = choice(MediaEncryptionAlgorithm_fields);

inline constexpr Field AuthenticationCapability_fields[] = {
    {"nonStandard", NonStandardParameter, optional},
    extensionMarker,
    {"antiSpamAlgorithm", objectIdentifier, optional},
};
inline constexpr Type AuthenticationCapability = sequence(AuthenticationCapability_fields);

inline constexpr Field IntegrityCapability_fields[] = {
    {"nonStandard", NonStandardParameter, optional},
    extensionMarker,
};
inline constexpr Type IntegrityCapability = sequence(IntegrityCapability_fields);

inline constexpr Field EncryptionAuthenticationAndIntegrity_fields[] = {
    {"encryptionCapability", EncryptionCapability, optional},
    {"authenticationCapability", AuthenticationCapability, optional},
    {"integrityCapability", IntegrityCapability, optional},
    extensionMarker,
    {"genericH235SecurityCapability", GenericCapability, optional},
};
inline constexpr Type EncryptionAuthenticationAndIntegrity = sequence(EncryptionAuthenticationAndIntegrity_fields);

inline constexpr Field RTPH263VideoRedundancyFrameMapping_fields[] = {
    {"threadNumber", integer<0, 15>},
    {"frameSequence", sequenceOf<integer<0, 255>, 1, 256>},
    extensionMarker,
};
inline constexpr Type RTPH263VideoRedundancyFrameMapping = sequence(RTPH263VideoRedundancyFrameMapping_fields);

inline constexpr Field RTPH263VideoRedundancyEncoding_frameToThreadMapping_fields[] = {
    {"roundrobin", null},
    {"custom", sequenceOf<RTPH263VideoRedundancyFrameMapping, 1, 256>},
    extensionMarker,
};
inline constexpr Type RTPH263VideoRedundancyEncoding_frameToThreadMapping =
    choice(RTPH263VideoRedundancyEncoding_frameToThreadMapping_fields);

inline constexpr Field RTPH263VideoRedundancyEncoding_fields[] = {
    {"numberOfThreads", integer<1, 16>},
    {"framesBetweenSyncPoints", integer<1, 256>},
    {"frameToThreadMapping", RTPH263VideoRedundancyEncoding_frameToThreadMapping},
    {"containedThreads", sequenceOf<integer<0, 15>, 1, 256>, optional},
    extensionMarker,
};
inline constexpr Type RTPH263VideoRedundancyEncoding = sequence(RTPH263VideoRedundancyEncoding_fields);

inline constexpr Field RedundancyEncodingMethod_fields[] = {
    {"nonStandard", NonStandardParameter},
    {"rtpAudioRedundancyEncoding", null},
    extensionMarker,
    {"rtpH263VideoRedundancyEncoding", RTPH263VideoRedundancyEncoding},
};
inline constexpr Type RedundancyEncodingMethod = choice(RedundancyEncodingMethod_fields);

inline constexpr Field RedundancyEncodingElement_fields[] = {
    {"dataType", DataType},
    {"payloadType", integer<0, 127>, optional},
    extensionMarker,
};
inline constexpr Type RedundancyEncodingElement = sequence(RedundancyEncodingElement_fields);

inline constexpr Field RedundancyEncoding_rtpRedundancyEncoding_fields[] = {
    {"primary", RedundancyEncodingElement, optional},
    {"secondary", sequenceOf<RedundancyEncodingElement>, optional},
    extensionMarker,
};
inline constexpr Type RedundancyEncoding_rtpRedundancyEncoding =
    sequence(RedundancyEncoding_rtpRedundancyEncoding_fields);

inline constexpr Field RedundancyEncoding_fields[] = {
    {"redundancyEncodingMethod", RedundancyEncodingMethod},
    {"secondaryEncoding", DataType, optional},
    extensionMarker,
    {"rtpRedundancyEncoding", RedundancyEncoding_rtpRedundancyEncoding, optional},
};
inline constexpr Type RedundancyEncoding = sequence(RedundancyEncoding_fields);

inline constexpr Field MultiplePayloadStreamElement_fields[] = {
    {"dataType", DataType},
    {"payloadType", integer<0, 127>, optional},
    extensionMarker,
};
inline constexpr Type MultiplePayloadStreamElement = sequence(MultiplePayloadStreamElement_fields);

inline constexpr Field MultiplePayloadStream_fields[] = {
    {"elements", sequenceOf<MultiplePayloadStreamElement>},
    extensionMarker,
};
inline constexpr Type MultiplePayloadStream = sequence(MultiplePayloadStream_fields);

inline constexpr Field DepFECData_rfc2733_mode_separateStream_differentPort_fields[] = {
    {"protectedSessionID", integer<1, 255>},
    {"protectedPayloadType", integer<0, 127>, optional},
    extensionMarker,
};
inline constexpr Type DepFECData_rfc2733_mode_separateStream_differentPort =
    sequence(DepFECData_rfc2733_mode_separateStream_differentPort_fields);

inline constexpr Field DepFECData_rfc2733_mode_separateStream_samePort_fields[] = {
    {"protectedPayloadType", integer<0, 127>},
    extensionMarker,
};
inline constexpr Type DepFECData_rfc2733_mode_separateStream_samePort =
    sequence(DepFECData_rfc2733_mode_separateStream_samePort_fields);

inline constexpr Field DepFECData_rfc2733_mode_separateStream_fields[] = {
    {"differentPort", DepFECData_rfc2733_mode_separateStream_differentPort},
    {"samePort", DepFECData_rfc2733_mode_separateStream_samePort},
    extensionMarker,
};
inline constexpr Type DepFECData_rfc2733_mode_separateStream = choice(DepFECData_rfc2733_mode_separateStream_fields);

inline constexpr Field DepFECData_rfc2733_mode_fields[] = {
    {"redundancyEncoding", null},
    {"separateStream", DepFECData_rfc2733_mode_separateStream},
    extensionMarker,
};
inline constexpr Type DepFECData_rfc2733_mode = choice(DepFECData_rfc2733_mode_fields);

inline constexpr Field DepFECData_rfc2733_fields[] = {
    {"mode", DepFECData_rfc2733_mode},
    extensionMarker,
};
inline constexpr Type DepFECData_rfc2733 = sequence(DepFECData_rfc2733_fields);

inline constexpr Field DepFECData_fields[] = {
    {"rfc2733", DepFECData_rfc2733},
};
inline constexpr Type DepFECData = choice(DepFECData_fields);

inline constexpr Field FECData_rfc2733_pktMode_rfc2733sameport_fields[] = {
    extensionMarker,
};
inline constexpr Type FECData_rfc2733_pktMode_rfc2733sameport =
    sequence(FECData_rfc2733_pktMode_rfc2733sameport_fields);

inline constexpr Field FECData_rfc2733_pktMode_rfc2733diffport_fields[] = {
    {"protectedChannel", LogicalChannelNumber},
    extensionMarker,
};
inline constexpr Type FECData_rfc2733_pktMode_rfc2733diffport =
    sequence(FECData_rfc2733_pktMode_rfc2733diffport_fields);

inline constexpr Field FECData_rfc2733_pktMode_fields[] = {
    {"rfc2198coding", null},
    {"rfc2733sameport", FECData_rfc2733_pktMode_rfc2733sameport},
    {"rfc2733diffport", FECData_rfc2733_pktMode_rfc2733diffport},
    extensionMarker,
};
inline constexpr Type FECData_rfc2733_pktMode = choice(FECData_rfc2733_pktMode_fields);

inline constexpr Field FECData_rfc2733_fields[] = {
    {"protectedPayloadType", integer<0, 127>},
    {"fecScheme", objectIdentifier, optional},
    {"pktMode", FECData_rfc2733_pktMode},
    extensionMarker,
};
inline constexpr Type FECData_rfc2733 = sequence(FECData_rfc2733_fields);

inline constexpr Field FECData_fields[] = {
    {"rfc2733", FECData_rfc2733},
    extensionMarker,
};
inline constexpr Type FECData = choice(FECData_fields);

inline constexpr Field H235Media_mediaType_fields[] = {
    {"nonStandard", NonStandardParameter},
    {"videoData", VideoCapability},
    {"audioData", AudioCapability},
    {"data", DataApplicationCapability},
    extensionMarker,
    {"redundancyEncoding", RedundancyEncoding},
    {"multiplePayloadStream", MultiplePayloadStream},
    {"depFec", DepFECData},
    {"fec", FECData},
};
inline constexpr Type H235Media_mediaType = choice(H235Media_mediaType_fields);

inline constexpr Field H235Media_fields[] = {
    {"encryptionAuthenticationAndIntegrity", EncryptionAuthenticationAndIntegrity},
    {"mediaType", H235Media_mediaType},
    extensionMarker,
};
inline constexpr Type H235Media = sequence(H235Media_fields);

inline constexpr Field VCCapability_aal1_fields[] = {
    {"nullClockRecovery", boolean},
    {"srtsClockRecovery", boolean},
    {"adaptiveClockRecovery", boolean},
    {"nullErrorCorrection", boolean},
    {"longInterleaver", boolean},
    {"shortInterleaver", boolean},
    {"errorCorrectionOnly", boolean},
    {"structuredDataTransfer", boolean},
    {"partiallyFilledCells", boolean},
    extensionMarker,
};
inline constexpr Type VCCapability_aal1 = sequence(VCCapability_aal1_fields);

inline constexpr Field VCCapability_aal5_fields[] = {
    {"forwardMaximumSDUSize", integer<0, 65535>},
    {"backwardMaximumSDUSize", integer<0, 65535>},
    extensionMarker,
};
inline constexpr Type VCCapability_aal5 = sequence(VCCapability_aal5_fields);

inline constexpr Field VCCapability_availableBitRates_type_rangeOfBitRates_fields[] = {
    {"lowerBitRate", integer<1, 65535>},
    {"higherBitRate", integer<1, 65535>},
};
inline constexpr Type VCCapability_availableBitRates_type_rangeOfBitRates =
    sequence(VCCapability_availableBitRates_type_rangeOfBitRates_fields);

inline constexpr Field VCCapability_availableBitRates_type_fields[] = {
    {"singleBitRate", integer<1, 65535>},
    {"rangeOfBitRates", VCCapability_availableBitRates_type_rangeOfBitRates},
};
inline constexpr Type VCCapability_availableBitRates_type = choice(VCCapability_availableBitRates_type_fields);

inline constexpr Field VCCapability_availableBitRates_fields[] = {
    {"type", VCCapability_availableBitRates_type},
    extensionMarker,
};
inline constexpr Type VCCapability_availableBitRates = sequence(VCCapability_availableBitRates_fields);

inline constexpr Field Q2931Address_address_fields[] = {
    {"internationalNumber", text<numeric, 1, 16>},
    {"nsapAddress", octets<1, 20>},
    extensionMarker,
};
inline constexpr Type Q2931Address_address = choice(Q2931Address_address_fields);

inline constexpr Field Q2931Address_fields[] = {
    {"address", Q2931Address_address},
    {"subaddress", octets<1, 20>, optional},
    extensionMarker,
};
inline constexpr Type Q2931Address = sequence(Q2931Address_fields);

inline constexpr Field VCCapability_aal1ViaGateway_fields[] = {
    {"gatewayAddress", sequenceOf<Q2931Address, 1, 256>},
    {"nullClockRecovery", boolean},
    {"srtsClockRecovery", boolean},
    {"adaptiveClockRecovery", boolean},
    {"nullErrorCorrection", boolean},
    {"longInterleaver", boolean},
    {"shortInterleaver", boolean},
    {"errorCorrectionOnly", boolean},
    {"structuredDataTransfer", boolean},
    {"partiallyFilledCells", boolean},
    extensionMarker,
};
inline constexpr Type VCCapability_aal1ViaGateway = sequence(VCCapability_aal1ViaGateway_fields);

inline constexpr Field VCCapability_fields[] = {
    {"aal1", VCCapability_aal1, optional},
    {"aal5", VCCapability_aal5, optional},
    {"transportStream", boolean},
    {"programStream", boolean},
    {"availableBitRates", VCCapability_availableBitRates},
    extensionMarker,
    {"aal1ViaGateway", VCCapability_aal1ViaGateway, optional},
};
inline constexpr Type VCCapability = sequence(VCCapability_fields);

inline constexpr Field H222Capability_fields[] = {
    {"numberOfVCs", integer<1, 256>},
    {"vcCapability", sequenceOf<VCCapability>},
    extensionMarker,
};
inline constexpr Type H222Capability = sequence(H222Capability_fields);

inline constexpr Field H223Capability_h223MultiplexTableCapability_enhanced_fields[] = {
    {"maximumNestingDepth", integer<1, 15>},
    {"maximumElementListSize", integer<2, 255>},
    {"maximumSubElementListSize", integer<2, 255>},
    extensionMarker,
};
inline constexpr Type H223Capability_h223MultiplexTableCapability_enhanced =
    sequence(H223Capability_h223MultiplexTableCapability_enhanced_fields);

inline constexpr Field H223Capability_h223MultiplexTableCapability_fields[] = {
    {"basic", null},
    {"enhanced", H223Capability_h223MultiplexTableCapability_enhanced},
};
inline constexpr Type H223Capability_h223MultiplexTableCapability =
    choice(H223Capability_h223MultiplexTableCapability_fields);

inline constexpr Field H223Capability_mobileOperationTransmitCapability_fields[] = {
    {"modeChangeCapability", boolean},
    {"h223AnnexA", boolean},
    {"h223AnnexADoubleFlag", boolean},
    {"h223AnnexB", boolean},
    {"h223AnnexBwithHeader", boolean},
    extensionMarker,
};
inline constexpr Type H223Capability_mobileOperationTransmitCapability =
    sequence(H223Capability_mobileOperationTransmitCapability_fields);

inline constexpr Field H223AnnexCCapability_fields[] = {
    {"videoWithAL1M", boolean},
    {"videoWithAL2M", boolean},
    {"videoWithAL3M", boolean},
    {"audioWithAL1M", boolean},
    {"audioWithAL2M", boolean},
    {"audioWithAL3M", boolean},
    {"dataWithAL1M", boolean},
    {"dataWithAL2M", boolean},
    {"dataWithAL3M", boolean},
    {"alpduInterleaving", boolean},
    {"maximumAL1MPDUSize", integer<0, 65535>},
    {"maximumAL2MSDUSize", integer<0, 65535>},
    {"maximumAL3MSDUSize", integer<0, 65535>},
    extensionMarker,
    {"rsCodeCapability", boolean, optional},
};
inline constexpr Type H223AnnexCCapability = sequence(H223AnnexCCapability_fields);

inline constexpr Field H223Capability_mobileMultilinkFrameCapability_fields[] = {
    {"maximumSampleSize", integer<1, 255>},
    {"maximumPayloadLength", integer<1, 65025>},
    extensionMarker,
};
inline constexpr Type H223Capability_mobileMultilinkFrameCapability =
    sequence(H223Capability_mobileMultilinkFrameCapability_fields);

inline constexpr Field H223Capability_fields[] = {
    {"transportWithI-frames", boolean},
    {"videoWithAL1", boolean},
    {"videoWithAL2", boolean},
    {"videoWithAL3", boolean},
    {"audioWithAL1", boolean},
    {"audioWithAL2", boolean},
    {"audioWithAL3", boolean},
    {"dataWithAL1", boolean},
    {"dataWithAL2", boolean},
    {"dataWithAL3", boolean},
    {"maximumAl2SDUSize", integer<0, 65535>},
    {"maximumAl3SDUSize", integer<0, 65535>},
    {"maximumDelayJitter", integer<0, 1023>},
    {"h223MultiplexTableCapability", H223Capability_h223MultiplexTableCapability},
    extensionMarker,
    {"maxMUXPDUSizeCapability", boolean},
    {"nsrpSupport", boolean},
    {"mobileOperationTransmitCapability", H223Capability_mobileOperationTransmitCapability, optional},
    {"h223AnnexCCapability", H223AnnexCCapability, optional},
    {"bitRate", integer<1, 19200>, optional},
    {"mobileMultilinkFrameCapability", H223Capability_mobileMultilinkFrameCapability, optional},
};
inline constexpr Type H223Capability = sequence(H223Capability_fields);

inline constexpr Field MultiplexFormat_fields[] = {
    {"nonStandard", NonStandardParameter},
    {"h222Capability", H222Capability},
    {"h223Capability", H223Capability},
    extensionMarker,
};
inline constexpr Type MultiplexFormat = choice(MultiplexFormat_fields);

inline constexpr Field MultiplexedStreamParameter_fields[] = {
    {"multiplexFormat", MultiplexFormat},
    {"controlOnMuxStream", boolean},
    extensionMarker,
};
inline constexpr Type MultiplexedStreamParameter = sequence(MultiplexedStreamParameter_fields);

inline constexpr Field DataType_fields[] = {
    {"nonStandard", NonStandardParameter},
    {"nullData", null},
    {"videoData", VideoCapability},
    {"audioData", AudioCapability},
    {"data", DataApplicationCapability},
    {"encryptionData", EncryptionMode},
    extensionMarker,
    {"h235Control", NonStandardParameter},
    {"h235Media", H235Media},
    {"multiplexedStream", MultiplexedStreamParameter},
    {"redundancyEncoding", RedundancyEncoding},
    {"multiplePayloadStream", MultiplePayloadStream},
    {"depFec", DepFECData},
    {"fec", FECData},
};
inline constexpr Type DataType = choice(DataType_fields);

inline constexpr Field H222LogicalChannelParameters_fields[] = {
    {"resourceID", integer<0, 65535>},
    {"subChannelID", integer<0, 8191>},
    {"pcr-pid", integer<0, 8191>, optional},
    {"programDescriptors", octets<>, optional},
    {"streamDescriptors", octets<>, optional},
    extensionMarker,
};
inline constexpr Type H222LogicalChannelParameters = sequence(H222LogicalChannelParameters_fields);

inline constexpr Field H223LogicalChannelParameters_adaptationLayerType_al3_fields[] = {
    {"controlFieldOctets", integer<0, 2>},
    {"sendBufferSize", integer<0, 16777215>},
};
inline constexpr Type H223LogicalChannelParameters_adaptationLayerType_al3 =
    sequence(H223LogicalChannelParameters_adaptationLayerType_al3_fields);

inline constexpr Field H223AL1MParameters_transferMode_fields[] = {
    {"framed", null},
    {"unframed", null},
    extensionMarker,
};
inline constexpr Type H223AL1MParameters_transferMode = choice(H223AL1MParameters_transferMode_fields);

inline constexpr Field H223AL1MParameters_headerFEC_fields[] = {
    {"sebch16-7", null},
    {"golay24-12", null},
    extensionMarker,
};
inline constexpr Type H223AL1MParameters_headerFEC = choice(H223AL1MParameters_headerFEC_fields);

inline constexpr Field H223AL1MParameters_crcLength_fields[] = {
    {"crc4bit", null},
    {"crc12bit", null},
    {"crc20bit", null},
    {"crc28bit", null},
    extensionMarker,
    {"crc8bit", null},
    {"crc16bit", null},
    {"crc32bit", null},
    {"crcNotUsed", null},
};
inline constexpr Type H223AL1MParameters_crcLength = choice(H223AL1MParameters_crcLength_fields);

inline constexpr Field H223AnnexCArqParameters_numberOfRetransmissions_fields[] = {
    {"finite", integer<0, 16>},
    {"infinite", null},
    extensionMarker,
};
inline constexpr Type H223AnnexCArqParameters_numberOfRetransmissions =
    choice(H223AnnexCArqParameters_numberOfRetransmissions_fields);

inline constexpr Field H223AnnexCArqParameters_fields[] = {
    {"numberOfRetransmissions", H223AnnexCArqParameters_numberOfRetransmissions},
    {"sendBufferSize", integer<0, 16777215>},
    extensionMarker,
};
inline constexpr Type H223AnnexCArqParameters = sequence(H223AnnexCArqParameters_fields);

inline constexpr Field H223AL1MParameters_arqType_fields[] = {
    {"noArq", null},
    {"typeIArq", H223AnnexCArqParameters},
    {"typeIIArq", H223AnnexCArqParameters},
    extensionMarker,
};
inline constexpr Type H223AL1MParameters_arqType = choice(H223AL1MParameters_arqType_fields);

inline constexpr Field H223AL1MParameters_fields[] = {
    {"transferMode", H223AL1MParameters_transferMode},
    {"headerFEC", H223AL1MParameters_headerFEC},
    {"crcLength", H223AL1MParameters_crcLength},
    {"rcpcCodeRate", integer<8, 32>},
    {"arqType", H223AL1MParameters_arqType},
    {"alpduInterleaving", boolean},
    {"alsduSplitting", boolean},
    extensionMarker,
    {"rsCodeCorrection", integer<0, 127>, optional},
};
inline constexpr Type H223AL1MParameters = sequence(H223AL1MParameters_fields);

inline constexpr Field H223AL2MParameters_headerFEC_fields[] = {
    {"sebch16-5", null},
    {"golay24-12", null},
    extensionMarker,
};
inline constexpr Type H223AL2MParameters_headerFEC = choice(H223AL2MParameters_headerFEC_fields);

inline constexpr Field H223AL2MParameters_fields[] = {
    {"headerFEC", H223AL2MParameters_headerFEC},
    {"alpduInterleaving", boolean},
    extensionMarker,
};
inline constexpr Type H223AL2MParameters = sequence(H223AL2MParameters_fields);

inline constexpr Field H223AL3MParameters_headerFormat_fields[] = {
    {"sebch16-7", null},
    {"golay24-12", null},
    extensionMarker,
};
inline constexpr Type H223AL3MParameters_headerFormat = choice(H223AL3MParameters_headerFormat_fields);

inline constexpr Field H223AL3MParameters_crcLength_fields[] = {
    {"crc4bit", null},
    {"crc12bit", null},
    {"crc20bit", null},
    {"crc28bit", null},
    extensionMarker,
    {"crc8bit", null},
    {"crc16bit", null},
    {"crc32bit", null},
    {"crcNotUsed", null},
};
inline constexpr Type H223AL3MParameters_crcLength = choice(H223AL3MParameters_crcLength_fields);

inline constexpr Field H223AL3MParameters_arqType_fields[] = {
    {"noArq", null},
    {"typeIArq", H223AnnexCArqParameters},
    {"typeIIArq", H223AnnexCArqParameters},
    extensionMarker,
};
inline constexpr Type H223AL3MParameters_arqType = choice(H223AL3MParameters_arqType_fields);

inline constexpr Field H223AL3MParameters_fields[] = {
    {"headerFormat", H223AL3MParameters_headerFormat},
    {"crcLength", H223AL3MParameters_crcLength},
    {"rcpcCodeRate", integer<8, 32>},
    {"arqType", H223AL3MParameters_arqType},
    {"alpduInterleaving", boolean},
    extensionMarker,
    {"rsCodeCorrection", integer<0, 127>, optional},
};
inline constexpr Type H223AL3MParameters = sequence(H223AL3MParameters_fields);

inline constexpr Field H223LogicalChannelParameters_adaptationLayerType_fields[] = {
    {"nonStandard", NonStandardParameter},
    {"al1Framed", null},
    {"al1NotFramed", null},
    {"al2WithoutSequenceNumbers", null},
    {"al2WithSequenceNumbers", null},
    {"al3", H223LogicalChannelParameters_adaptationLayerType_al3},
    extensionMarker,
    {"al1M", H223AL1MParameters},
    {"al2M", H223AL2MParameters},
    {"al3M", H223AL3MParameters},
};
inline constexpr Type H223LogicalChannelParameters_adaptationLayerType =
    choice(H223LogicalChannelParameters_adaptationLayerType_fields);

inline constexpr Field H223LogicalChannelParameters_fields[] = {
    {"adaptationLayerType", H223LogicalChannelParameters_adaptationLayerType},
    {"segmentableFlag", boolean},
    extensionMarker,
};
inline constexpr Type H223LogicalChannelParameters = sequence(H223LogicalChannelParameters_fields);

inline constexpr Field CRCLength_fields[] = {
    {"crc8bit", null},
    {"crc16bit", null},
    {"crc32bit", null},
    extensionMarker,
};
inline constexpr Type CRCLength = choice(CRCLength_fields);

inline constexpr Field V76HDLCParameters_fields[] = {
    {"crcLength", CRCLength},
    {"n401", integer<1, 4095>},
    {"loopbackTestProcedure", boolean},
    extensionMarker,
};
inline constexpr Type V76HDLCParameters = sequence(V76HDLCParameters_fields);

inline constexpr Field V76LogicalChannelParameters_suspendResume_fields[] = {
    {"noSuspendResume", null},
    {"suspendResumewAddress", null},
    {"suspendResumewoAddress", null},
    extensionMarker,
};
inline constexpr Type V76LogicalChannelParameters_suspendResume =
    choice(V76LogicalChannelParameters_suspendResume_fields);

inline constexpr Field V76LogicalChannelParameters_mode_eRM_recovery_fields[] = {
    {"rej", null},
    {"sREJ", null},
    {"mSREJ", null},
    extensionMarker,
};
inline constexpr Type V76LogicalChannelParameters_mode_eRM_recovery =
    choice(V76LogicalChannelParameters_mode_eRM_recovery_fields);

inline constexpr Field V76LogicalChannelParameters_mode_eRM_fields[] = {
    {"windowSize", integer<1, 127>},
    {"recovery", V76LogicalChannelParameters_mode_eRM_recovery},
    extensionMarker,
};
inline constexpr Type V76LogicalChannelParameters_mode_eRM = sequence(V76LogicalChannelParameters_mode_eRM_fields);

inline constexpr Field V76LogicalChannelParameters_mode_fields[] = {
    {"eRM", V76LogicalChannelParameters_mode_eRM},
    {"uNERM", null},
    extensionMarker,
};
inline constexpr Type V76LogicalChannelParameters_mode = choice(V76LogicalChannelParameters_mode_fields);

inline constexpr Field V75Parameters_fields[] = {
    {"audioHeaderPresent", boolean},
    extensionMarker,
};
inline constexpr Type V75Parameters = sequence(V75Parameters_fields);

inline constexpr Field V76LogicalChannelParameters_fields[] = {
    {"hdlcParameters", V76HDLCParameters},
    {"suspendResume", V76LogicalChannelParameters_suspendResume},
    {"uIH", boolean},
    {"mode", V76LogicalChannelParameters_mode},
    {"v75Parameters", V75Parameters},
    extensionMarker,
};
inline constexpr Type V76LogicalChannelParameters = sequence(V76LogicalChannelParameters_fields);

inline constexpr Field UnicastAddress_iPAddress_fields[] = {
    {"network", octets<4>},
    {"tsapIdentifier", integer<0, 65535>},
    extensionMarker,
};
inline constexpr Type UnicastAddress_iPAddress = sequence(UnicastAddress_iPAddress_fields);

inline constexpr Field UnicastAddress_iPXAddress_fields[] = {
    {"node", octets<6>},
    {"netnum", octets<4>},
    {"tsapIdentifier", octets<2>},
    extensionMarker,
};
inline constexpr Type UnicastAddress_iPXAddress = sequence(UnicastAddress_iPXAddress_fields);

inline constexpr Field UnicastAddress_iP6Address_fields[] = {
    {"network", octets<16>},
    {"tsapIdentifier", integer<0, 65535>},
    extensionMarker,
};
inline constexpr Type UnicastAddress_iP6Address = sequence(UnicastAddress_iP6Address_fields);

inline constexpr Field UnicastAddress_iPSourceRouteAddress_routing_fields[] = {
    {"strict", null},
    {"loose", null},
};
inline constexpr Type UnicastAddress_iPSourceRouteAddress_routing =
    choice(UnicastAddress_iPSourceRouteAddress_routing_fields);

inline constexpr Field UnicastAddress_iPSourceRouteAddress_fields[] = {
    {"routing", UnicastAddress_iPSourceRouteAddress_routing},
    {"network", octets<4>},
    {"tsapIdentifier", integer<0, 65535>},
    {"route", sequenceOf<octets<4>>},
    extensionMarker,
};
inline constexpr Type UnicastAddress_iPSourceRouteAddress = sequence(UnicastAddress_iPSourceRouteAddress_fields);

inline constexpr Field UnicastAddress_fields[] = {
    {"iPAddress", UnicastAddress_iPAddress},
    {"iPXAddress", UnicastAddress_iPXAddress},
    {"iP6Address", UnicastAddress_iP6Address},
    {"netBios", octets<16>},
    {"iPSourceRouteAddress", UnicastAddress_iPSourceRouteAddress},
    extensionMarker,
    {"nsap", octets<1, 20>},
    {"nonStandardAddress", NonStandardParameter},
};
inline constexpr Type UnicastAddress = choice(UnicastAddress_fields);

inline constexpr Field MulticastAddress_iPAddress_fields[] = {
    {"network", octets<4>},
    {"tsapIdentifier", integer<0, 65535>},
    extensionMarker,
};
inline constexpr Type MulticastAddress_iPAddress = sequence(MulticastAddress_iPAddress_fields);

inline constexpr Field MulticastAddress_iP6Address_fields[] = {
    {"network", octets<16>},
    {"tsapIdentifier", integer<0, 65535>},
    extensionMarker,
};
inline constexpr Type MulticastAddress_iP6Address = sequence(MulticastAddress_iP6Address_fields);

inline constexpr Field MulticastAddress_fields[] = {
    {"iPAddress", MulticastAddress_iPAddress},
    {"iP6Address", MulticastAddress_iP6Address},
    extensionMarker,
    {"nsap", octets<1, 20>},
    {"nonStandardAddress", NonStandardParameter},
};
inline constexpr Type MulticastAddress = choice(MulticastAddress_fields);

inline constexpr Field TransportAddress_fields[] = {
    {"unicastAddress", UnicastAddress},
    {"multicastAddress", MulticastAddress},
    extensionMarker,
};
inline constexpr Type TransportAddress = choice(TransportAddress_fields);

inline constexpr Field TerminalLabel_fields[] = {
    {"mcuNumber", McuNumber},
    {"terminalNumber", TerminalNumber},
    extensionMarker,
};
inline constexpr Type TerminalLabel = sequence(TerminalLabel_fields);

inline constexpr Field RTPPayloadType_payloadDescriptor_fields[] = {
    {"nonStandardIdentifier", NonStandardParameter},
    {"rfc-number", extensibleInteger<1, 32768>},
    {"oid", objectIdentifier},
    extensionMarker,
};
inline constexpr Type RTPPayloadType_payloadDescriptor = choice(RTPPayloadType_payloadDescriptor_fields);

inline constexpr Field RTPPayloadType_fields[] = {
    {"payloadDescriptor", RTPPayloadType_payloadDescriptor},
    {"payloadType", integer<0, 127>, optional},
    extensionMarker,
};
inline constexpr Type RTPPayloadType = sequence(RTPPayloadType_fields);

inline constexpr Field H2250LogicalChannelParameters_mediaPacketization_fields[] = {
    {"h261aVideoPacketization", null},
    extensionMarker,
    {"rtpPayloadType", RTPPayloadType},
};
inline constexpr Type H2250LogicalChannelParameters_mediaPacketization =
    choice(H2250LogicalChannelParameters_mediaPacketization_fields);

inline constexpr Field MediaTransportType_atm_AAL5_compressed_fields[] = {
    {"variable-delta", boolean},
    extensionMarker,
};
inline constexpr Type MediaTransportType_atm_AAL5_compressed = sequence(MediaTransportType_atm_AAL5_compressed_fields);

inline constexpr Field MediaTransportType_fields[] = {
    {"ip-UDP", null},
    {"ip-TCP", null},
    {"atm-AAL5-UNIDIR", null},
    {"atm-AAL5-BIDIR", null},
    extensionMarker,
    {"atm-AAL5-compressed", MediaTransportType_atm_AAL5_compressed},
};
inline constexpr Type MediaTransportType = choice(MediaTransportType_fields);

inline constexpr Field MediaChannelCapability_fields[] = {
    {"mediaTransport", MediaTransportType, optional},
    extensionMarker,
};
inline constexpr Type MediaChannelCapability = sequence(MediaChannelCapability_fields);

inline constexpr Field TransportCapability_fields[] = {
    {"nonStandard", NonStandardParameter, optional},
    {"qOSCapabilities", sequenceOf<QOSCapability, 1, 256>, optional},
    {"mediaChannelCapabilities", sequenceOf<MediaChannelCapability, 1, 256>, optional},
    extensionMarker,
};
inline constexpr Type TransportCapability = sequence(TransportCapability_fields);

inline constexpr Field H2250LogicalChannelParameters_fields[] = {
    {"nonStandard", sequenceOf<NonStandardParameter>, optional},
    {"sessionID", integer<0, 255>},
    {"associatedSessionID", integer<1, 255>, optional},
    {"mediaChannel", TransportAddress, optional},
    {"mediaGuaranteedDelivery", boolean, optional},
    {"mediaControlChannel", TransportAddress, optional},
    {"mediaControlGuaranteedDelivery", boolean, optional},
    {"silenceSuppression", boolean, optional},
    {"destination", TerminalLabel, optional},
    {"dynamicRTPPayloadType", integer<96, 127>, optional},
    {"mediaPacketization", H2250LogicalChannelParameters_mediaPacketization, optional},
    extensionMarker,
    {"transportCapability", TransportCapability, optional},
    {"redundancyEncoding", RedundancyEncoding, optional},
    {"source", TerminalLabel, optional},
};
inline constexpr Type H2250LogicalChannelParameters = sequence(H2250LogicalChannelParameters_fields);

inline constexpr Field OpenLogicalChannel_forwardLogicalChannelParameters_multiplexParameters_fields[] = {
    {"h222LogicalChannelParameters", H222LogicalChannelParameters},
    {"h223LogicalChannelParameters", H223LogicalChannelParameters},
    {"v76LogicalChannelParameters", V76LogicalChannelParameters},
    extensionMarker,
    {"h2250LogicalChannelParameters", H2250LogicalChannelParameters},
    {"none", null},
};
inline constexpr Type OpenLogicalChannel_forwardLogicalChannelParameters_multiplexParameters =
    choice(OpenLogicalChannel_forwardLogicalChannelParameters_multiplexParameters_fields);

inline constexpr Field OpenLogicalChannel_forwardLogicalChannelParameters_fields[] = {
    {"portNumber", integer<0, 65535>, optional},
    {"dataType", DataType},
    {"multiplexParameters", OpenLogicalChannel_forwardLogicalChannelParameters_multiplexParameters},
    extensionMarker,
    {"forwardLogicalChannelDependency", LogicalChannelNumber, optional},
    {"replacementFor", LogicalChannelNumber, optional},
};
inline constexpr Type OpenLogicalChannel_forwardLogicalChannelParameters =
    sequence(OpenLogicalChannel_forwardLogicalChannelParameters_fields);

inline constexpr Field OpenLogicalChannel_reverseLogicalChannelParameters_multiplexParameters_fields[] = {
    {"h223LogicalChannelParameters", H223LogicalChannelParameters},
    {"v76LogicalChannelParameters", V76LogicalChannelParameters},
    extensionMarker,
    {"h2250LogicalChannelParameters", H2250LogicalChannelParameters},
};
inline constexpr Type OpenLogicalChannel_reverseLogicalChannelParameters_multiplexParameters =
    choice(OpenLogicalChannel_reverseLogicalChannelParameters_multiplexParameters_fields);

inline constexpr Field OpenLogicalChannel_reverseLogicalChannelParameters_fields[] = {
    {"dataType", DataType},
    {"multiplexParameters", OpenLogicalChannel_reverseLogicalChannelParameters_multiplexParameters, optional},
    extensionMarker,
    {"reverseLogicalChannelDependency", LogicalChannelNumber, optional},
    {"replacementFor", LogicalChannelNumber, optional},
};
inline constexpr Type OpenLogicalChannel_reverseLogicalChannelParameters =
    sequence(OpenLogicalChannel_reverseLogicalChannelParameters_fields);

inline constexpr Field NetworkAccessParameters_distribution_fields[] = {
    {"unicast", null},
    {"multicast", null},
    extensionMarker,
};
inline constexpr Type NetworkAccessParameters_distribution = choice(NetworkAccessParameters_distribution_fields);

inline constexpr Field NetworkAccessParameters_networkAddress_fields[] = {
    {"q2931Address", Q2931Address},
    {"e164Address", text<dialledDigits, 1, 128>},
    {"localAreaAddress", TransportAddress},
    extensionMarker,
};
inline constexpr Type NetworkAccessParameters_networkAddress = choice(NetworkAccessParameters_networkAddress_fields);

inline constexpr Field NetworkAccessParameters_t120SetupProcedure_fields[] = {
    {"originateCall", null},
    {"waitForCall", null},
    {"issueQuery", null},
    extensionMarker,
};
inline constexpr Type NetworkAccessParameters_t120SetupProcedure =
    choice(NetworkAccessParameters_t120SetupProcedure_fields);

inline constexpr Field NetworkAccessParameters_fields[] = {
    {"distribution", NetworkAccessParameters_distribution, optional},
    {"networkAddress", NetworkAccessParameters_networkAddress},
    {"associateConference", boolean},
    {"externalReference", octets<1, 255>, optional},
    extensionMarker,
    {"t120SetupProcedure", NetworkAccessParameters_t120SetupProcedure, optional},
};
inline constexpr Type NetworkAccessParameters = sequence(NetworkAccessParameters_fields);

inline constexpr Field EscrowData_fields[] = {
    {"escrowID", objectIdentifier},
    {"escrowValue", bits<1, 65535>},
    extensionMarker,
};
inline constexpr Type EscrowData = sequence(EscrowData_fields);

inline constexpr Field EncryptionSync_fields[] = {
    {"nonStandard", NonStandardParameter, optional},
    {"synchFlag", integer<0, 255>},
    {"h235Key", octets<1, 65535>},
    {"escrowentry", sequenceOf<EscrowData, 1, 256>, optional},
    extensionMarker,
    {"genericParameter", GenericParameter, optional},
};
inline constexpr Type EncryptionSync = sequence(EncryptionSync_fields);

inline constexpr Field GenericMessage_fields[] = {
    {"messageIdentifier", CapabilityIdentifier},
    {"subMessageIdentifier", integer<0, 127>, optional},
    {"messageContent", sequenceOf<GenericParameter>, optional},
    extensionMarker,
};
inline constexpr Type GenericMessage = sequence(GenericMessage_fields);

inline constexpr Field OpenLogicalChannel_fields[] = {
    {"forwardLogicalChannelNumber", LogicalChannelNumber},
    {"forwardLogicalChannelParameters", OpenLogicalChannel_forwardLogicalChannelParameters},
    {"reverseLogicalChannelParameters", OpenLogicalChannel_reverseLogicalChannelParameters, optional},
    extensionMarker,
    {"separateStack", NetworkAccessParameters, optional},
    {"encryptionSync", EncryptionSync, optional},
    {"genericInformation", sequenceOf<GenericInformation>, optional},
};
inline constexpr Type OpenLogicalChannel = sequence(OpenLogicalChannel_fields);

}  // namespace schema::h245
// clang-format on
