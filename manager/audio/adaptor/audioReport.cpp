/*
 * Builds a short text about the current stream, saves it, and then runs the board's script with
 * the folder and the path of a second file as arguments. The text is saved before the script
 * starts, and each step runs only if the one before it succeeded. The caller passes in the device
 * and the stream, so nothing is remembered between calls.
 */
#include "manager/audio/adaptor/audioReport.h"

#include "core/log/eventLog.h"
#include "core/process/fileStore.h"
#include "platform/files/phonePath.h"
#include "platform/host/host.h"
#include "platform/tables/rowFor.h"

namespace {

std::string configurationText(AudioDevice device, const RtpParameters& stream) {
    // rowFor() picks the name by device, so the rows must keep the order of AudioDevice.
    constexpr const char* NAMES[] = {"Handset", "Headset", "Speaker", "- No Audio mode"};
    const std::string transducer = std::string("Active Transducer : ") + rowFor(NAMES, device);
    // Without a transducer the stream parameters are not read, and the text has only this line.
    if (device == AudioDevice::none)
        return transducer + "\n";
    return "Active codec configuration:\n payload type: " + std::to_string(stream.sendPayloadType) + "\n codec name " +
           stream.codecName + "\n pTime " + std::to_string(stream.packetTime.count()) + " \n" + transducer + " \n";
}

}  // namespace

bool writeAudioReport(AudioDevice device, const RtpParameters& stream) {
    // The || skips the save if the folder cannot be made, so one message covers both failures.
    if (make_directory("/tmp") != 0 || TFFS::Save("codec_configuration.txt", configurationText(device, stream)) != 0) {
        logFailure("codec_configuration.txt cannot be written");
        return false;
    }
    const int status = host().run({phonePath("/VelorStatic/bin/audio/get_audio_configuration.sh"),
                                   phonePath("/tmp") + "/", phonePath("/tmp/Audio_Report_DSPG.txt")});
    if (status != 0)
        logFailure("audio configuration script: status %d", status);
    return status == 0;
}
