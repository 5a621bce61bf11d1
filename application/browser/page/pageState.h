// A page that the browser shows, with what the user does on it: variables, chosen options, and the place on the card.
#pragma once

#include <memory>
#include <string>
#include <vector>

#include "application/browser/deck/wml.h"
#include "application/browser/page/deckPicture.h"
#include "application/browser/page/variables.h"

// A page as it has come from the server.
struct FetchedPage {
    std::string url;
    std::shared_ptr<const Wml> deck;
    // In the order of Wml::pictures. None: not fetched, or unreadable.
    std::vector<std::optional<DeckPicture>> pictures;
};

class PageState {
public:
    static constexpr int NO_LINE = -1;

    // Begins at the first card. Sets the page's own variables, and then `variables`, which the page before hands over.
    PageState(std::shared_ptr<const FetchedPage> page, const NamedValues& variables);

    const std::string& url() const { return m_page->url; }
    const Wml& deck() const { return *m_page->deck; }
    const Card& card() const { return *m_card; }
    const DeckPicture* picture(const WBImage& image) const;  // null: not fetched, or unreadable

    // Goes to this card; if there is none, to the first card. Variables and choices stay, unless the card wants to
    // begin anew (Card::beginsAnew).
    void open(std::string_view cardId);
    bool has(std::string_view cardId) const { return deck().findCard(cardId); }

    bool isTicked(const Option& option) const { return m_ticks.at(option.tick); }
    // Chooses an option. In a list that takes several options, a second pick undoes the first. Sets the variables of
    // the list.
    void pick(const Option& option);
    // Replaces the references to variables in a text by their values.
    std::string expand(std::string_view text) const { return variables.expand(text); }

    Variables variables;
    // Both count the lines that the card takes on the display, from 0. They are no indexes into Card::lines.
    int firstLine = 0;          // the line at the top of the display
    int focusedLine = NO_LINE;  // the line on which the user is

private:
    void reset();
    void tickFromVariables(const Card& card);
    void recordChoice(const Card& card, int select);

    std::shared_ptr<const FetchedPage> m_page;
    const Card* m_card = nullptr;
    std::vector<bool> m_ticks;
};
