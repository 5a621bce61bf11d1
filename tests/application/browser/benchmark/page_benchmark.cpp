// Measures the time from the bytes of a page to its picture.
#include <benchmark/benchmark.h>

#include "application/browser/deck/readDeck.h"
#include "application/browser/page/cardLayout.h"
#include "tests/support/displayPicture.h"
#include "tests/support/temporaryRoot.h"

namespace {

void showFullCard(benchmark::State& state) {
    const TemporaryRoot root;
    setPhoneRoot(root.path());
    const DisplayPicture display(MODELTYPE5341);
    std::string octets = "<wml><card title='Full'><p>";
    for (int i = 0; i < Card::MAX_LINES / 2; ++i)
        octets += "Line " + std::to_string(i) + " says more<a href='x" + std::to_string(i) + "'>and leads on</a>";
    octets += "</p></card></wml>";
    for ([[maybe_unused]] auto round : state) {
        const auto page = std::make_shared<FetchedPage>();
        page->deck = readDeck(octets).deck;
        const CardLayout layout = layOutCard(PageState(page, {}));
        drawCard(layout);
        showBrowserPage();
        benchmark::DoNotOptimize(layout.lineCount);
    }
}
BENCHMARK(showFullCard)->Unit(benchmark::kMillisecond);

}  // namespace
