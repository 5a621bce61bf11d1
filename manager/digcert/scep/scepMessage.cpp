/*
 * Builds signed SCEP requests around an encrypted envelope, and takes replies apart in the reverse
 * order. pkcs7Wrap() encrypts the content for the recipient, attaches the transaction ID, message
 * type and a new nonce as attributes, and signs last. pkcs7UnWrap() verifies the authority's
 * signature before it looks at the attributes, and decrypts the envelope only if they belong to
 * the transaction and report success. The nonce in the transaction links the two, so a reply must
 * be unwrapped with the transaction that made the latest request. Helpers signal failure with
 * empty strings or std::nullopt.
 */
#include "manager/digcert/scep/scepMessage.h"

#include <openssl/rand.h>

#include <array>
#include <charconv>

#include "manager/digcert/certLog.h"
#include "manager/digcert/encoding.h"
#include "manager/digcert/openSsl.h"

namespace {

using Pkcs7 = Owned<PKCS7, PKCS7_free>;
using ObjectId = Owned<ASN1_OBJECT, ASN1_OBJECT_free>;

std::string sequenceOf(const std::string& content) {
    const int length = static_cast<int>(content.size());
    // ASN1_object_size() counts header and content together: for 200 octets it returns 203, which
    // leaves 3 for the header 30 81 C8.
    std::string header(ASN1_object_size(1, length, V_ASN1_SEQUENCE) - length, '\0');
    auto* cursor = reinterpret_cast<unsigned char*>(header.data());
    ASN1_put_object(&cursor, 1, length, V_ASN1_SEQUENCE, V_ASN1_UNIVERSAL);
    return header + content;
}

std::string issuerOf(const Certificate& certificate) {
    return toDer(i2d_X509_NAME, X509_get_issuer_name(certificate.get()));
}

std::string envelopeOf(const DCTransaction& transaction, std::string_view content) {
    const EVP_CIPHER* cipher = transaction.fipsMode ? EVP_des_ede3_cbc() : EVP_des_cbc();
    // PKCS7_BINARY keeps OpenSSL from converting line ends, which would corrupt DER content. The
    // stack and the reader are temporaries that live until the call has returned.
    const Pkcs7 envelope(
        PKCS7_encrypt(stackOf({transaction.recipient}).get(), readerOf(content).get(), cipher, PKCS7_BINARY));
    return toDer(i2d_PKCS7, envelope.get());
}

bool addStringAttribute(PKCS7_SIGNER_INFO* signer, const char* attribute, int type, const std::string& value) {
    // The 1 makes OBJ_txt2obj() accept only dotted numbers. OpenSSL copies the object and the
    // value, so the temporary object can be freed afterwards.
    return X509at_add1_attr_by_OBJ(&signer->auth_attr, ObjectId(OBJ_txt2obj(attribute, 1)).get(), type,
                                   reinterpret_cast<const unsigned char*>(value.data()), std::ssize(value));
}

// Returns an empty string if the attribute is missing or has another type.
std::string_view getAttributeString(const PKCS7_SIGNER_INFO* signer, const char* attribute, int type) {
    const int index = X509at_get_attr_by_OBJ(signer->auth_attr, ObjectId(OBJ_txt2obj(attribute, 1)).get(), -1);
    const ASN1_TYPE* value =
        index < 0 ? nullptr : X509_ATTRIBUTE_get0_type(X509at_get_attr(signer->auth_attr, index), 0);
    // The value is a union, so its type must be checked before asn1_string is read. The returned
    // view points into the message and must not outlive it.
    return value && value->type == type ? bytesOf(value->value.asn1_string) : "";
}

std::optional<int> numberAttribute(const PKCS7_SIGNER_INFO* signer, const char* attribute) {
    const std::string_view digits = getAttributeString(signer, attribute, V_ASN1_PRINTABLESTRING);
    int number = 0;
    // "3" gives 3. A missing attribute arrives here as empty text, which from_chars() reports as
    // an error.
    const bool isNumber = std::from_chars(digits.begin(), digits.end(), number).ec == std::errc{};
    return isNumber ? std::optional(number) : std::nullopt;
}

// Returns the content of the reply, which may be empty, or std::nullopt if the authority has not signed it.
std::optional<std::string> signedContent(PKCS7* reply, PKCS7_SIGNER_INFO* signer, const Certificate& authority) {
    const Bio source(PKCS7_dataInit(reply, nullptr));
    if (!source)
        return cmt_fail("Unable to extract PKCS#7 reply data");
    std::string content;
    std::array<char, 2048> piece;
    // Reading through `source` also computes the digest that PKCS7_signatureVerify() takes from
    // it, so the content must be read to its end first.
    for (int length; (length = BIO_read(source.get(), piece.data(), piece.size())) > 0;)
        content.append(piece.data(), length);
    // The signature is checked with the key of `authority`, whatever certificates the reply
    // contains. It also covers the attributes, so statusOf() must not be called before this has
    // succeeded.
    if (PKCS7_signatureVerify(source.get(), reply, signer, authority.get()) != 1)
        return cmt_fail("Error verifying signature");
    return content;
}

std::optional<PkiStatus> statusOf(const DCTransaction& transaction, const PKCS7_SIGNER_INFO* signer) {
    const std::string_view id = getAttributeString(signer, scepAttribute::transId, V_ASN1_PRINTABLESTRING);
    if (id.empty())
        return cmt_fail("Unable to find transaction ID");
    // The reply may shorten the ID: for "AB12CD", "AB12" matches but "AB13" does not. An empty ID
    // would match too, hence the check above.
    if (!transaction.id.starts_with(id))
        return cmt_fail("Transaction ID does not match");
    // 0 is not a message type, so a missing attribute fails here as well.
    if (const int type = numberAttribute(signer, scepAttribute::messageType).value_or(0);
        ScepMessageType{type} != ScepMessageType::CertRep)
        return cmt_fail("Wrong message type - %d", type);
    const std::string_view nonce = getAttributeString(signer, scepAttribute::recipientNonce, V_ASN1_OCTET_STRING);
    if (nonce.empty())
        return cmt_fail("Unable to find senderNonce");
    // Each pkcs7Wrap() draws a new nonce, so a reply to an earlier request of the same transaction
    // fails here.
    if (nonce != transaction.senderNonce)
        return cmt_fail("Nonce mismatch");
    const auto status = numberAttribute(signer, scepAttribute::pkiStatus);
    if (!status)
        return cmt_fail("Unable to retrieve PKI status");
    // The number may have no enumerator; pkcs7UnWrap() handles that after its switch.
    return PkiStatus{*status};
}

std::optional<ScepReply> openEnvelope(const DCTransaction& transaction, std::string_view content) {
    const Pkcs7 envelope(fromDer(d2i_PKCS7, content));
    if (!envelope)
        return cmt_fail("Unable to decode PKCS#7 reply");
    const Bio plain = newWriter();
    // The reply is encrypted for the certificate that signed the request, by which OpenSSL finds
    // the matching recipient entry in the envelope. The plain text is again a PKCS#7 structure,
    // which holds the certificates.
    if (PKCS7_decrypt(envelope.get(), transaction.key.get(), transaction.signer.get(), plain.get(), 0) != 1)
        return cmt_fail("PKCS7_decrypt failure");
    return ScepReply{.status = PkiStatus::success, .certificates = extractCertsFromPKCS7(contentOf(plain))};
}

}  // namespace

std::string encodeRequest(const CertificateRequest& request) {
    return toDer(i2d_X509_REQ, request.get());
}

std::string createIAS(const Certificate& authority, const CertificateRequest& request) {
    return sequenceOf(issuerOf(authority) + toDer(i2d_X509_NAME, X509_REQ_get_subject_name(request.get())));
}

std::string createIASerial(const Certificate& authority, const std::string& serial) {
    long length = 0;
    unsigned char* octets = OPENSSL_hexstr2buf(serial.c_str(), &length);
    const Owned<ASN1_INTEGER, ASN1_INTEGER_free> number(ASN1_INTEGER_new());
    // "01:A3:FF" becomes the three octets 01 A3 FF. Text that is not hexadecimal gives nullptr.
    // ASN1_STRING_set() copies the octets, so they can be freed right away.
    const bool isNumber = octets && ASN1_STRING_set(number.get(), octets, static_cast<int>(length)) == 1;
    OPENSSL_free(octets);
    return isNumber ? sequenceOf(issuerOf(authority) + toDer(i2d_ASN1_INTEGER, number.get())) : "";
}

std::optional<std::string> pkcs7Wrap(DCTransaction& transaction, ScepMessageType type, std::string_view content) {
    constexpr int NONCE_OCTETS = 16, FLAGS = PKCS7_BINARY | PKCS7_PARTIAL | PKCS7_NOSMIMECAP;
    const LegacyCiphers withDes;
    transaction.senderNonce.resize(NONCE_OCTETS);
    if (RAND_bytes(reinterpret_cast<unsigned char*>(transaction.senderNonce.data()), NONCE_OCTETS) != 1)
        return cmt_fail("Unable to draw a sender nonce");
    // The functions that create the content return an empty string on failure, so this stops a
    // request without content.
    const std::string envelope = content.empty() ? "" : envelopeOf(transaction, content);
    if (envelope.empty())
        return cmt_fail("Unable to encrypt request data");

    // PKCS7_PARTIAL creates a structure without signer or content, so that the digest can be
    // chosen and attributes added before PKCS7_final() signs. The message owns `signer`, which
    // must not be freed separately.
    const Pkcs7 message(PKCS7_sign(nullptr, nullptr, nullptr, nullptr, FLAGS));
    PKCS7_SIGNER_INFO* signer = message ? PKCS7_sign_add_signer(message.get(), transaction.signer.get(),
                                                                transaction.key.get(), digestForOldServers(), FLAGS)
                                        : nullptr;
    if (!signer)
        return cmt_fail("Unable to add signature to PKCS#7");
    const std::string typeText = std::to_string(static_cast<int>(type));
    if (!addStringAttribute(signer, scepAttribute::transId, V_ASN1_PRINTABLESTRING, transaction.id) ||
        !addStringAttribute(signer, scepAttribute::messageType, V_ASN1_PRINTABLESTRING, typeText) ||
        !addStringAttribute(signer, scepAttribute::senderNonce, V_ASN1_OCTET_STRING, transaction.senderNonce))
        return cmt_fail("Unable to add signed attributes");
    // The signature covers the attributes and the encrypted envelope, so attributes added after
    // this would not be signed.
    if (PKCS7_final(message.get(), readerOf(envelope).get(), PKCS7_BINARY) != 1)
        return cmt_fail("Unable to finalize outer PKCS7");
    return toDer(i2d_PKCS7, message.get());
}

std::optional<ScepReply> pkcs7UnWrap(const DCTransaction& transaction, std::string_view reply) {
    const LegacyCiphers withDes;
    const Pkcs7 message(fromDer(d2i_PKCS7, reply));
    if (!message)
        return cmt_fail("Unable to decode PKCS#7 reply");
    // `d` is a union, so the type must be checked before `d.sign` is read.
    if (!PKCS7_type_is_signed(message.get()) || !message->d.sign)
        return cmt_fail("PKCS#7 reply is not signed");
    // Only the first signer counts. An empty list gives nullptr.
    PKCS7_SIGNER_INFO* signer = sk_PKCS7_SIGNER_INFO_value(PKCS7_get_signer_info(message.get()), 0);
    if (!signer)
        return cmt_fail("Unable to get signer info");
    const auto content = signedContent(message.get(), signer, transaction.authority);
    const auto status = content ? statusOf(transaction, signer) : std::nullopt;
    if (!status)
        return std::nullopt;
    switch (*status) {
        case PkiStatus::success:
            return openEnvelope(transaction, *content);
        case PkiStatus::pending:
            return ScepReply{PkiStatus::pending};
        case PkiStatus::failure:
            if (const auto failInfo = numberAttribute(signer, scepAttribute::failInfo))
                return ScepReply{PkiStatus::failure, *failInfo};
            return cmt_fail("Unable to find PKI fail information");
    }
    // Reached when the status number has no enumerator, such as 1.
    return cmt_fail("Unable to find message type");
}
