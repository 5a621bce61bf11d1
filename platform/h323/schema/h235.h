// The ASN.1 types of tokens and keys of H.235, in the notation of type.h.
#pragma once

#include "platform/h323/schema/type.h"

// One field per line.
// clang-format off
namespace schema::h235 {

extern const Type AuthenticationBES;
extern const Type AuthenticationMechanism;
extern const Type ClearToken;
extern const Type CryptoToken;
extern const Type CryptoToken_cryptoEncryptedToken;
extern const Type CryptoToken_cryptoHashedToken;
extern const Type CryptoToken_cryptoSignedToken;
extern const Type DHset;
extern const Type ECKASDH;
extern const Type ECKASDH_eckasdh2;
extern const Type ECKASDH_eckasdhp;
extern const Type ECpoint;
extern const Type ENCRYPTED;
extern const Type Element;
extern const Type H235Key;
extern const Type HASHED;
extern const Type KeySyncMaterial;
extern const Type NonStandardParameter;
extern const Type Params;
extern const Type ProfileElement;
extern const Type SIGNED;
extern const Type TypedCertificate;
extern const Type V3KeySyncMaterial;

inline constexpr const Type& TimeStamp = integer<1, 4294967295>;
inline constexpr const Type& Password = bmpString<1, 128>;
inline constexpr const Type& ChallengeString = octets<8, 128>;
inline constexpr const Type& RandomVal = integer<>;
inline constexpr const Type& Identifier = bmpString<1, 128>;
inline constexpr const Type& KeyMaterial = bits<1, 2048>;
inline constexpr const Type& IV8 = octets<8>;
inline constexpr const Type& IV16 = octets<16>;

inline constexpr Field DHset_fields[] = {
    {"halfkey", bits<0, 2048>},
    {"modSize", bits<0, 2048>},
    {"generator", bits<0, 2048>},
    extensionMarker,
};
inline constexpr Type DHset = sequence(DHset_fields);

inline constexpr Field TypedCertificate_fields[] = {
    {"type", objectIdentifier},
    {"certificate", octets<>},
    extensionMarker,
};
inline constexpr Type TypedCertificate = sequence(TypedCertificate_fields);

inline constexpr Field NonStandardParameter_fields[] = {
    {"nonStandardIdentifier", objectIdentifier},
    {"data", octets<>},
};
inline constexpr Type NonStandardParameter = sequence(NonStandardParameter_fields);

inline constexpr Field ECpoint_fields[] = {
    {"x", bits<0, 511>, optional},
    {"y", bits<0, 511>, optional},
    extensionMarker,
};
inline constexpr Type ECpoint = sequence(ECpoint_fields);

inline constexpr Field ECKASDH_eckasdhp_fields[] = {
    {"public-key", ECpoint},
    {"modulus", bits<0, 511>},
    {"base", ECpoint},
    {"weierstrassA", bits<0, 511>},
    {"weierstrassB", bits<0, 511>},
};
inline constexpr Type ECKASDH_eckasdhp = sequence(ECKASDH_eckasdhp_fields);

inline constexpr Field ECKASDH_eckasdh2_fields[] = {
    {"public-key", ECpoint},
    {"fieldSize", bits<0, 511>},
    {"base", ECpoint},
    {"weierstrassA", bits<0, 511>},
    {"weierstrassB", bits<0, 511>},
};
inline constexpr Type ECKASDH_eckasdh2 = sequence(ECKASDH_eckasdh2_fields);

inline constexpr Field ECKASDH_fields[] = {
    {"eckasdhp", ECKASDH_eckasdhp},
    {"eckasdh2", ECKASDH_eckasdh2},
    extensionMarker,
};
inline constexpr Type ECKASDH = choice(ECKASDH_fields);

inline constexpr Field Params_fields[] = {
    {"ranInt", integer<>, optional},
    {"iv8", IV8, optional},
    extensionMarker,
    {"iv16", IV16, optional},
    {"iv", octets<>, optional},
    {"clearSalt", octets<>, optional},
};
inline constexpr Type Params = sequence(Params_fields);

inline constexpr Field ENCRYPTED_fields[] = {
    {"algorithmOID", objectIdentifier},
    {"paramS", Params},
    {"encryptedData", octets<>},
};
inline constexpr Type ENCRYPTED = sequence(ENCRYPTED_fields);

inline constexpr Field SIGNED_fields[] = {
    {"toBeSigned", openType},
    {"algorithmOID", objectIdentifier},
    {"paramS", Params},
    {"signature", bits<>},
};
inline constexpr Type SIGNED = sequence(SIGNED_fields);

inline constexpr Field V3KeySyncMaterial_fields[] = {
    {"generalID", Identifier, optional},
    {"algorithmOID", objectIdentifier, optional},
    {"paramS", Params},
    {"encryptedSessionKey", octets<>, optional},
    {"encryptedSaltingKey", octets<>, optional},
    {"clearSaltingKey", octets<>, optional},
    {"paramSsalt", Params, optional},
    {"keyDerivationOID", objectIdentifier, optional},
    extensionMarker,
    {"genericKeyMaterial", octets<>, optional},
};
inline constexpr Type V3KeySyncMaterial = sequence(V3KeySyncMaterial_fields);

inline constexpr Field H235Key_fields[] = {
    {"secureChannel", KeyMaterial},
    {"sharedSecret", ENCRYPTED},
    {"certProtectedKey", SIGNED},
    extensionMarker,
    {"secureSharedSecret", V3KeySyncMaterial},
};
inline constexpr Type H235Key = choice(H235Key_fields);

inline constexpr Field Element_fields[] = {
    {"octets", octets<>},
    {"integer", integer<>},
    {"bits", bits<>},
    {"name", bmpString<>},
    {"flag", boolean},
    extensionMarker,
};
inline constexpr Type Element = choice(Element_fields);

inline constexpr Field ProfileElement_fields[] = {
    {"elementID", integer<0, 255>},
    {"paramS", Params, optional},
    {"element", Element, optional},
    extensionMarker,
};
inline constexpr Type ProfileElement = sequence(ProfileElement_fields);

inline constexpr Field ClearToken_fields[] = {
    {"tokenOID", objectIdentifier},
    {"timeStamp", TimeStamp, optional},
    {"password", Password, optional},
    {"dhkey", DHset, optional},
    {"challenge", ChallengeString, optional},
    {"random", RandomVal, optional},
    {"certificate", TypedCertificate, optional},
    {"generalID", Identifier, optional},
    {"nonStandard", NonStandardParameter, optional},
    extensionMarker,
    {"eckasdhkey", ECKASDH, optional},
    {"sendersID", Identifier, optional},
    {"h235Key", H235Key, optional},
    {"profileInfo", sequenceOf<ProfileElement>, optional},
};
inline constexpr Type ClearToken = sequence(ClearToken_fields);

inline constexpr Field HASHED_fields[] = {
    {"algorithmOID", objectIdentifier},
    {"paramS", Params},
    {"hash", bits<>},
};
inline constexpr Type HASHED = sequence(HASHED_fields);

inline constexpr Field CryptoToken_cryptoEncryptedToken_fields[] = {
    {"tokenOID", objectIdentifier},
    {"token", ENCRYPTED},
};
inline constexpr Type CryptoToken_cryptoEncryptedToken = sequence(CryptoToken_cryptoEncryptedToken_fields);

inline constexpr Field CryptoToken_cryptoSignedToken_fields[] = {
    {"tokenOID", objectIdentifier},
    {"token", SIGNED},
};
inline constexpr Type CryptoToken_cryptoSignedToken = sequence(CryptoToken_cryptoSignedToken_fields);

inline constexpr Field CryptoToken_cryptoHashedToken_fields[] = {
    {"tokenOID", objectIdentifier},
    {"hashedVals", ClearToken},
    {"token", HASHED},
};
inline constexpr Type CryptoToken_cryptoHashedToken = sequence(CryptoToken_cryptoHashedToken_fields);

inline constexpr Field CryptoToken_fields[] = {
    {"cryptoEncryptedToken", CryptoToken_cryptoEncryptedToken},
    {"cryptoSignedToken", CryptoToken_cryptoSignedToken},
    {"cryptoHashedToken", CryptoToken_cryptoHashedToken},
    {"cryptoPwdEncr", ENCRYPTED},
    extensionMarker,
};
inline constexpr Type CryptoToken = choice(CryptoToken_fields);

inline constexpr Field AuthenticationBES_fields[] = {
    {"default", null},
    {"radius", null},
    extensionMarker,
};
inline constexpr Type AuthenticationBES = choice(AuthenticationBES_fields);

inline constexpr Field AuthenticationMechanism_fields[] = {
    {"dhExch", null},
    {"pwdSymEnc", null},
    {"pwdHash", null},
    {"certSign", null},
    {"ipsec", null},
    {"tls", null},
    {"nonStandard", NonStandardParameter},
    extensionMarker,
    {"authenticationBES", AuthenticationBES},
    {"keyExch", objectIdentifier},
};
inline constexpr Type AuthenticationMechanism = choice(AuthenticationMechanism_fields);

inline constexpr Field KeySyncMaterial_fields[] = {
    {"generalID", Identifier},
    {"keyMaterial", KeyMaterial},
    extensionMarker,
};
inline constexpr Type KeySyncMaterial = sequence(KeySyncMaterial_fields);

}  // namespace schema::h235
// clang-format on
