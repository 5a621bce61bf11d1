// Tells whether the user can have read the label of a soft key before they pressed it.
//
// A press in the first 0.6 seconds of a new label was meant for the old one. So the phone ignores it, if the label has
// changed by itself. After a key of the user the new label counts at once: they may know by heart what the key brings.
// "Answer" and "More" always count at once.
#pragma once

#include <array>
#include <string>

#include "manager/graphics/display/displayLayout.h"
#include "platform/tasks/deadline.h"

class SoftKeyReader {
public:
    static SoftKeyReader& instance();

    // The positions of the soft keys count from 0.
    // Call it when the display shows a soft key. `meaning` is the label. For a key with a picture it is any text by
    // which the key differs from others. Empty: there is no key now, and the label before it still counts.
    void noteLabel(int position, const std::u16string& meaning);
    void forgetLabels();               // call it when another application gets the display
    bool hasRead(int position) const;  // true: a press on this key counts. False: ignore the press

private:
    struct Key {
        std::u16string meaning;
        Deadline read = NO_WAIT;  // the user can have read it once this has passed
    };

    std::array<Key, DisplayLayout::MOST_SOFT_KEYS> m_keys;
};
