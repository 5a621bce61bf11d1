// What a test station can ask of the phone. Both servers understand the same commands.
#pragma once

#include <QImage>
#include <optional>
#include <string>
#include <string_view>

int stationModelCode();  // 0 for a model that no station knows

// None: the command means nothing, and is not answered.
std::optional<std::string> answerStation(std::string_view command);
// The settings, which only the server over TCP has.
std::optional<std::string> answerSettingCommand(std::string_view command);

// The screen as the station gets it: so many octets for each pixel, and rows without gaps.
constexpr int OCTETS_PER_PIXEL = 4;
class ScreenCopy {
public:
    ScreenCopy();

    std::string facts() const;
    std::string whole() const { return blocks(0, 2 * m_picture.height()); }
    int blockCount() const { return m_picture.height() * blocksPerRow(); }
    std::string block(int index) const { return blocks(index, 1); }  // one that fits into a datagram

private:
    int blocksPerRow() const;
    std::string blocks(int first, int count) const;

    QImage m_picture;
};
