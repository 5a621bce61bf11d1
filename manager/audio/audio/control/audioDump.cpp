/*
 * Writes the audio state and the call count into the debug dump, as lines of the form "name =
 * value". The live state is read when a dump is made, whereas the stream details come from a text
 * that storeStreamInfo() prepared earlier. That text outlives its stream, so a dump still shows
 * the last one after it has stopped. A mutex guards it, so that storing and dumping may happen in
 * different tasks.
 */
#include "manager/audio/audio/control/audioDump.h"

#include <mutex>

#include "core/debug/dumper.h"
#include "manager/audio/audio/audioQueries.h"
#include "platform/lifetime/neverDestroyed.h"

namespace {

struct LastStream {
    Mutex mutex;
    std::string lines;
};

// The local static is constructed on first use, exactly once even if two tasks arrive together.
LastStream& lastStream() {
    static NeverDestroyed<LastStream> last;
    return *last;
}

std::string lineOf(const std::string& name, const std::string& value) {
    return name + " = " + value + " \n";
}

// Flags are converted to int64_t and so appear as 0 or 1: the prefix "as." with {"MuteOn", true}
// gives "as.MuteOn = 1".
std::string linesOf(const std::string& prefix, std::initializer_list<std::pair<const char*, int64_t>> fields) {
    std::string lines;
    for (const auto& [name, value] : fields)
        lines += lineOf(prefix + name, std::to_string(value));
    return lines;
}

std::string linesOf(const std::string& prefix, const MediaCryptoParams& crypto) {
    // Of the key material only the lengths are shown. The mask is six asterisks whatever the
    // length, and it also appears for a stream without encryption.
    return linesOf(prefix, {{"encryptAlgorithmId", crypto.encryptAlgorithmId},
                            {"payloadType", crypto.payloadType},
                            {"keyLength", crypto.keyLength},
                            {"saltLength", crypto.saltLength}}) +
           lineOf(prefix + "key", "******") + lineOf(prefix + "salt", "******");
}

void dumpConfiguration(FILE* file) {
    std::string text = "Audio parameter from audiodef: \n";
    text += linesOf("as.", {{"HandSetOn", audioIsHandsetOn()},
                            {"SpeakerOn", audioIsSpeakerOn()},
                            {"HeadSetOn", audioIsHeadsetOn()},
                            {"BTHandSetOn", audioIsBTHandsetOn()},
                            {"BTHeadSetOn", audioIsHeadsetButtonOn()},
                            {"MuteOn", audioIsMuteOn()},
                            {"AudioStarted", audioIsStarted()},
                            {"DTMFOn", audioIsDTMFOn()}});
    text += linesOf("ap.", {{"HandsetVolStep", audioGetHandsetVolume()},
                            {"HeadsetVolStep", audioGetHeadsetVolume()},
                            {"LoudspeakerVolStep", audioGetSpeakerVolume()},
                            {"RingerVolStep", audioGetRingerVolume()}});
    // The state above is collected before locking, so none of its queries runs under the mutex.
    // Until a stream has been stored, the stored lines are empty and the text ends after the
    // volumes.
    const std::lock_guard lock(lastStream().mutex);
    std::fputs((text + lastStream().lines).c_str(), file);
}

void dumpCallCount(FILE* file) {
    std::fprintf(file, "Total calls since last reboot: %u.\n", CAudioManager::instance().endedSessionCount());
}

}  // namespace

void registerAudioDumps() {
    CDumper::registerApp("Audio Configuration", dumpConfiguration);
    CDumper::registerApp("Calls_Counting", dumpCallCount);
}

void storeStreamInfo(const StreamParameters& stream, const AudioStats& stats) {
    // The text is built in a local string, so that the mutex is held only for the final
    // replacement. A dump then shows either the old stream or the new one, not a mixture.
    std::string lines = lineOf("ap.remoteIPAddr", stream.remote.address);
    // One format serves both directions, hence the Rx name here and the Tx format id below come
    // from the same field.
    lines += lineOf("ap.RxCodecFormatString", stream.format.codecName());
    lines += linesOf("ap.", {{"remotePort", stream.remote.port},
                             {"localPort", stream.localPort},
                             {"RxPacketSize", stream.format.packetTimeMs},
                             {"SilenceSuppression", stream.silenceSuppression},
                             {"TxParameters.Format", stream.format.id}});
    lines += linesOf("ap.TxParameters.encryptParams.", stream.sendKey.crypto);
    lines += linesOf("ap.TxParameters.decryptParams.", stream.receiveKey.crypto);
    lines += linesOf("as.AudioStats.", {{"NumFramesSent", stats.NumFramesSent},
                                        {"NumFramesReceived", stats.NumFramesReceived},
                                        {"RTPOctetsReceived", stats.RTPOctetsReceived},
                                        {"RTPSSrc", stats.RTPSSrc},
                                        {"RTPRemoteSSrc", stats.RTPRemoteSSrc},
                                        {"RTPFirstSeqRec", stats.RTPFirstSeqRec},
                                        {"RTPHighSeqRec", stats.RTPHighSeqRec},
                                        {"RTPSeqFallInstances", stats.RTPSeqFallInstances},
                                        {"RTPSeqJumpInstances", stats.RTPSeqJumpInstances}});
    lines += linesOf("", {{"is_wideband_audio", stream.format.isWideband()}});
    const std::lock_guard lock(lastStream().mutex);
    lastStream().lines = std::move(lines);
}
