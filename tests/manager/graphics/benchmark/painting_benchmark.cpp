#include <benchmark/benchmark.h>

#include "manager/graphics/widget/widget.h"
#include "tests/support/displayPicture.h"

namespace {

class Row : public CWidget {
public:
    explicit Row(const CRect& rect) : CWidget(rect) { start(); }
    void draw() override {
        m_surface->FillRect(0, 0, width(), height(), COLOUR_WHITE, COLOUR_WHITE);
        drawFieldIcon(10, ALIGN_LEFT, {0, 0, 39, height() - 1}, false);
        drawFieldText(0, ALIGN_LEFT, false, {40, 0, width() - 80, height() - 1}, COLOUR_BLACK);
        drawFieldText(1, ALIGN_RIGHT, false, {width() - 79, 0, width() - 1, height() - 1}, COLOUR_BLACK);
    }
};

void showNumber(Row& row, int number) {
    const std::string text = "Conference room " + std::to_string(number);
    row.setFieldText(std::u16string(text.begin(), text.end()).c_str(), 0);
    row.setFieldText(u"12:34", 1);
    row.repaint();
}

std::vector<WidgetPointer<Row>> fillDisplay() {
    const DisplayLayout& layout = displayLayout(eModelType, ScreenStyle::ordinary);
    std::vector<CRect> places = {layout.topLine, layout.titleLine, layout.softKeyBar};
    places.insert(places.end(), layout.listLine.begin(), layout.listLine.begin() + layout.listLineCount);
    std::vector<WidgetPointer<Row>> rows;
    for (const CRect& place : places) {
        rows.push_back(makeWidget<Row>(place));
        CQTSurface::getInstance()->AddItem(rows.back().get());
    }
    return rows;
}

void lineToPixels(benchmark::State& state) {
    DisplayPicture display(MODELTYPE5341);
    const auto rows = fillDisplay();
    display.paint();
    int number = 0;
    for (auto _ : state) {
        showNumber(*rows.back(), ++number);
        display.paint();
    }
}
BENCHMARK(lineToPixels)->Unit(benchmark::kMicrosecond);

void wholeScreenToPixels(benchmark::State& state) {
    DisplayPicture display(MODELTYPE5341);
    const auto rows = fillDisplay();
    int number = 0;
    for (auto _ : state) {
        for (const auto& row : rows)
            showNumber(*row, ++number);
        display.paint();
    }
}
BENCHMARK(wholeScreenToPixels)->Unit(benchmark::kMicrosecond);

}  // namespace
