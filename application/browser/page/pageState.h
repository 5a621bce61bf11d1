// A page on the phone: what was read, and what the user does with it.
#pragma once

#include <memory>
#include <string>
#include <vector>

#include "application/browser/deck/wml.h"
#include "application/browser/page/deckPicture.h"
#include "application/browser/page/variables.h"

// As it comes from the network.
struct FetchedPage {
    std::string url;
    std::shared_ptr<const Wml> deck;
    std::vector<std::optional<DeckPicture>> pictures;  // those of Wml::pictures; none for one that did not come
};

class PageState {
public:
    static constexpr int NO_LINE = -1;

    // What the page before has set counts more than the page's own values.
    PageState(std::shared_ptr<const FetchedPage> page, const NamedValues& variables);

    const std::string& url() const { return m_page->url; }
    const Wml& deck() const { return *m_page->deck; }
    const Card& card() const { return *m_card; }
    const DeckPicture* picture(const WBImage& image) const;  // null: its text stands there

    void open(std::string_view cardId);  // its first card, if there is none of that name
    bool has(std::string_view cardId) const { return deck().findCard(cardId); }

    bool isTicked(const Option& option) const { return m_ticks.at(option.tick); }
    void pick(const Option& option);
    std::string expand(std::string_view text) const { return variables.expand(text); }

    Variables variables;
    int firstLine = 0;          // of the card, at the top of the display
    int focusedLine = NO_LINE;  // of the card

private:
    void begin();
    void tickFromVariables(const Card& card);
    void noteChoice(const Card& card, int select);

    std::shared_ptr<const FetchedPage> m_page;
    const Card* m_card = nullptr;
    std::vector<bool> m_ticks;
};
