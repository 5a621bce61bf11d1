// Tells whether the user can have read the label of a soft key before they pressed it.
//
// When a label changes by itself, the phone ignores its key for 0.6 seconds: a press was meant for the old label. After
// a key of the user the new label counts at once: they may know by heart what the key brings.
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
    // Call it for each position whenever the soft keys are painted. `meaning` is the label; for a key with a picture,
    // any text by which the key differs from others; without a key, empty. The label is new if `meaning` differs from
    // that of the last key at this position.
    void recordLabel(int position, const std::u16string& meaning);
    // Call it when another application gets the display: then every label is new, even one that reads the same.
    void clearLabels();
    bool hasRead(int position) const;  // false: ignore a press on this key

private:
    struct Key {
        std::u16string meaning;
        Deadline read = NO_WAIT;  // the user can have read it once this has passed
    };

    std::array<Key, DisplayLayout::MAX_SOFT_KEYS> m_keys;
};
