// The ASN.1 types of H.235.8 for keys and parameters of SRTP, in the notation of type.h.
#pragma once

#include "platform/h323/schema/h225.h"
#include "platform/h323/schema/type.h"

// One field per line.
// clang-format off
namespace schema::srtp {

// Describes SRTP keys and session parameters as constant tables for the PER coder to interpret.
// Two lists are outermost: one of crypto suites with their session parameters, one of master keys
// with salt, lifetime and MKI. The lists take the address of their element types, so these
// declarations must precede them. Each field table ends with the extension marker, which makes its
// type extensible with nothing added yet.
extern const Type FecOrder;
extern const Type SrtpCryptoInfo;
extern const Type SrtpKeyParameters;
extern const Type SrtpKeyParameters_lifetime;
extern const Type SrtpKeyParameters_mki;
extern const Type SrtpSessionParameters;

inline constexpr const Type& SrtpCryptoCapability = sequenceOf<SrtpCryptoInfo>;
inline constexpr const Type& SrtpKeys = sequenceOf<SrtpKeyParameters>;

inline constexpr Field FecOrder_fields[] = {
    {"fecBeforeSrtp", null, optional},
    {"fecAfterSrtp", null, optional},
    extensionMarker,
};
inline constexpr Type FecOrder = sequence(FecOrder_fields);

// The order of the lines is the order of encoding, so none may be moved. PER sends a bounded
// integer as its distance from the minimum: a windowSizeHint of 64 travels as 0, and 65535 as
// 65471.
inline constexpr Field SrtpSessionParameters_fields[] = {
    {"kdr", integer<0, 24>, optional},
    {"unencryptedSrtp", boolean, optional},
    {"unencryptedSrtcp", boolean, optional},
    {"unauthenticatedSrtp", boolean, optional},
    {"fecOrder", FecOrder, optional},
    {"windowSizeHint", integer<64, 65535>, optional},
    {"newParameter", sequenceOf<h225::GenericData>, optional},
    extensionMarker,
};
inline constexpr Type SrtpSessionParameters = sequence(SrtpSessionParameters_fields);

inline constexpr Field SrtpCryptoInfo_fields[] = {
    {"cryptoSuite", objectIdentifier, optional},
    {"sessionParams", SrtpSessionParameters, optional},
    {"allowMKI", boolean, optional},
    extensionMarker,
};
inline constexpr Type SrtpCryptoInfo = sequence(SrtpCryptoInfo_fields);

inline constexpr Field SrtpKeyParameters_lifetime_fields[] = {
    {"powerOfTwo", integer<>},
    {"specific", integer<>},
    extensionMarker,
};
inline constexpr Type SrtpKeyParameters_lifetime = choice(SrtpKeyParameters_lifetime_fields);

inline constexpr Field SrtpKeyParameters_mki_fields[] = {
    {"length", integer<1, 128>},
    {"value", octets<>},
    extensionMarker,
};
inline constexpr Type SrtpKeyParameters_mki = sequence(SrtpKeyParameters_mki_fields);

// No bounds on octets<>: a key or salt of any length, even none, fits this type.
inline constexpr Field SrtpKeyParameters_fields[] = {
    {"masterKey", octets<>},
    {"masterSalt", octets<>},
    {"lifetime", SrtpKeyParameters_lifetime, optional},
    {"mki", SrtpKeyParameters_mki, optional},
    extensionMarker,
};
inline constexpr Type SrtpKeyParameters = sequence(SrtpKeyParameters_fields);

}  // namespace schema::srtp
// clang-format on
