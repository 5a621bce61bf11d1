// Determines whether the user can have read the label of a soft key before pressing it.
//
// When a label changes automatically, the phone ignores its key for 0.6 seconds, since a press was meant for the
// previous label. When a key press has changed the label, the new one applies immediately: the user may know by heart
// what follows. "Answer" and "More" always apply immediately.
#pragma once

#include <array>
#include <string>

#include "manager/graphics/display/displayLayout.h"
#include "platform/tasks/deadline.h"

class SoftKeyReader {
public:
    static SoftKeyReader& instance();

    // Positions are numbered from 0.
    // Call for each position whenever the soft keys are painted. `meaning` is the label; for a key with a picture, any
    // text that distinguishes it from other keys; empty if there is no key. The label is new if `meaning` differs from
    // that of the last key at this position.
    void recordLabel(int position, const std::u16string& meaning);
    // Call when another application gets the display: every label is then new, even if its text is the same.
    void clearLabels();
    bool hasRead(int position) const;  // returns false if a press on this key must be ignored

private:
    struct Key {
        std::u16string meaning;
        Deadline read = NO_WAIT;  // when the user has had the time to read it
    };

    std::array<Key, DisplayLayout::MAX_SOFT_KEYS> m_keys;
};
