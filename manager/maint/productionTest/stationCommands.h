// Executes the commands of a test station, for the servers over UDP and TCP.
#pragma once

#include <QImage>
#include <optional>
#include <string>
#include <string_view>

int stationModelCode();  // the number of this phone's model in the station's protocol; 0 if it has none

// Executes a command that reads the lamps, presses a key or moves the handset, and returns the reply. Returns
// std::nullopt if the command is unknown or has failed: no reply is sent.
std::optional<std::string> executeStationCommand(std::string_view command);
// Executes a command that reads or changes a setting, and returns the reply, also after a failure. Returns std::nullopt
// if the command is unknown. Only available over TCP.
std::optional<std::string> executeSettingCommand(std::string_view command);

// A screenshot in the station's format: the rows follow each other without gaps. A block is one row, or half a row of a
// wide display, and fits into a datagram.
class Screenshot {
public:
    Screenshot();

    std::string info() const;  // the picture's size and the phone's model, as text
    std::string allBlocks() const { return blocks(0, blockCount()); }
    int blockCount() const { return m_picture.height() * blocksPerRow(); }
    std::string block(int index) const { return blocks(index, 1); }  // empty if there is no such block

private:
    int blocksPerRow() const;
    std::string blocks(int first, int count) const;

    QImage m_picture;
};
