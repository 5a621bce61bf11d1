/*
 * Sets up, wipes and updates the state of one stream; CheckReplayWindow keeps the packet counters
 * in step with the replay window.
 */
#include "manager/encryption/cryptoContext.h"

#include <openssl/crypto.h>

CryptoContext::CryptoContext(uint32_t contextId, const CryptoContextParameters& parameters)
    : id(contextId), stream(parameters), replayWindow(parameters.replayWindowSize) {
    // Keeps the rule that a stream without authentication has no tag, whatever length was passed
    // in.
    if (stream.authentication == SrtpAuthentication::NONE)
        stream.tagLength = 0;
}

CryptoContext::~CryptoContext() {
    OPENSSL_cleanse(stream.masterKey.data(), stream.masterKey.size());
    OPENSSL_cleanse(stream.masterSalt.data(), stream.masterSalt.size());
}

ReplayResult CryptoContext::CheckReplayWindow(uint64_t index, bool update) {
    const ReplayResult result = replayWindow.check(index);
    if (result == ReplayResult::TOO_OLD)
        ++oldPackets;
    if (result == ReplayResult::DUPLICATE)
        ++duplicatePackets;
    if (result != ReplayResult::ACCEPT || !update)
        return result;

    // Must be compared before accept() records the index. A late packet that still fits the window
    // is accepted but must not move the counters back.
    const bool newest = index > replayWindow.lastIndex();
    replayWindow.accept(index);
    if (newest) {
        // Index 0x00010005 splits into roll-over counter 1 and sequence number 5.
        rollOverCounter = static_cast<uint32_t>(index >> 16);
        sequenceNumber = static_cast<uint16_t>(index);
    }
    return result;
}
