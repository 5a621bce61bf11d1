// Tests playback with a real PulseAudio server.
#include <gtest/gtest.h>

#include "platform/dsp/engine/soundStream.h"
#include "platform/programs/childProgram.h"
#include "tests/support/soon.h"
#include "tests/support/temporaryRoot.h"

namespace {

TEST(PulseStream, TakesNoMoreThanWillBePlayedSoon) {
    const TemporaryRoot root;
    const std::string folder = root.path(), socket = folder + "/socket";
    const ChildProgram server({"env", "HOME=" + folder, "XDG_RUNTIME_DIR=" + folder, "pulseaudio", "-n",
                               "--exit-idle-time=-1", "--use-pid-file=no", "--realtime=no", "--disable-shm",
                               "-Lmodule-null-sink",
                               "-Lmodule-native-protocol-unix auth-anonymous=1 socket=" + socket});
    std::unique_ptr<SoundStream> stream;
    ASSERT_TRUE(soon([&] { return (stream = openPulseStream("unix:" + socket, "", false))->start() == 0; }));
    long taken = 0;
    for (const Period silence{}; taken < DSP_RATE && stream->write(silence) >= 0;)
        taken += SoundStream::PERIOD_SAMPLES;
    EXPECT_LE(taken, 2 * SoundStream::BUFFER_SAMPLES);
}

}  // namespace
