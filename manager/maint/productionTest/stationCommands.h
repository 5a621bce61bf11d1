// Carries out the commands of a test station. The servers over UDP and TCP share them.
#pragma once

#include <QImage>
#include <optional>
#include <string>
#include <string_view>

int stationModelCode();  // the number of this phone's model in the station's protocol; 0: it has none

// Carries out a command that reads the lamps, presses a key or moves the handset, and returns the answer to send. None:
// the command is unknown or has failed, and gets no answer.
std::optional<std::string> answerStation(std::string_view command);
// Carries out a command that reads or changes a setting, and returns the answer to send, also after a failure. None:
// the command is unknown. Only the server over TCP has these commands.
std::optional<std::string> answerSettingCommand(std::string_view command);

// A copy of the screen in the form that the station gets: its rows follow each other without gaps. A block is one row,
// or half a row of a wide display, so that it fits into a datagram.
class ScreenCopy {
public:
    ScreenCopy();

    std::string info() const;  // the picture's size and the phone's model, as a text
    std::string whole() const { return blocks(0, blockCount()); }
    int blockCount() const { return m_picture.height() * blocksPerRow(); }
    std::string block(int index) const { return blocks(index, 1); }  // empty if there is no such block

private:
    int blocksPerRow() const;
    std::string blocks(int first, int count) const;

    QImage m_picture;
};
