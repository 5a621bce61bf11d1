// The bar at the bottom of every panel, with the labels of the soft keys. It has four positions for up to sixteen keys:
// if there are more than four, the last position is "More", which shows the next ones.
//
// The keys are those of the application. During text entry, the panel's own edit keys replace them.
#pragma once

#include <array>
#include <string>
#include <string_view>
#include <vector>

#include "manager/graphics/line/softKeyRecord.h"
#include "manager/graphics/widget/widget.h"

class CSoftkeyPanel : public CWidget {
public:
    static constexpr int KEYS = 16;
    static constexpr int POSITIONS = DisplayLayout::MAX_SOFT_KEYS;
    using Records = std::array<D_SOFTKEY, KEYS>;

    // Sets of edit keys, for setEditSoftKeySet(). The sets with "Save", "Enter" or "Done" also have keys to correct the
    // text. On models whose number ends in 10, the sets with "Enter" have only "Bksp" and "Enter". The position of the
    // backlight key may be empty.
    enum EditSet {
        EDIT_SET_PREVIOUS = -1,        // the previous set
        EDIT_SET_NONE = 0,             // after text entry: hides "Save" and the like, "Bksp" and "Clear"
        EDIT_SET_SAVE = 1,             // "Save" and "Cancel"
        EDIT_SET_ENTER = 2,            // "Enter" and "Cancel"; after setCancelEnabled(false), "Enter" and backlight
        EDIT_SET_DONE = 3,             // "Done" and "Cancel"
        EDIT_SET_SYMBOLS = 4,          // "Insert" and "Back", for the symbol picker
        EDIT_SET_APPLICATION = 5,      // keeps the application's own keys
        EDIT_SET_SLEEP_AND_LIGHT = 6,  // "Enter", "Sleep" and backlight
        EDIT_SET_SLEEP = 7,            // "Enter" and "Sleep"
        EDIT_SET_CANCEL = 8,           // "Enter" and "Cancel", never backlight
    };

    explicit CSoftkeyPanel(const DisplayLayout& layout);
    ~CSoftkeyPanel() override;

    int getBackgroundImage(std::string& name, CRect& crop) override;
    void repaint() override;

    // Functions return 1 unless a comment says otherwise.

    // The application's keys. The first three functions do not repaint. After "More", setSoftKeys() continues to show
    // the later keys: to show the first ones, call deleteSoftKeys() before.
    int setSoftKeys(const D_SOFTKEY* records, int count);  // returns -1 without any effect if edit keys are shown
    // Changes one key, but not its type. Returns 0 if there is no such key, or -1 if edit keys are shown.
    int setSoftKey(int index, const D_SOFTKEY& record);
    int deleteSoftKeys();  // also clears the edit keys if they are shown
    // Gets what the positions show: type, highlight and text id. Fills `count` records, or one for each key if there
    // are more keys, and sets `count` to that number. Records without a position get SOFTKEY_NONE. Returns -1 if
    // `count` was below 1.
    int updateSoftKeys(Records& records, int& count) const;

    // Handles a press on the key at a position, from 0, and returns the SoftKeyType for it. "More" shows the next keys.
    // `record` receives the application's record, or only the type of an edit key. `index` receives the index of the
    // key if the result is SOFTKEY_SAVE, SOFTKEY_OWN_TEXT or SOFTKEY_TEXT, and otherwise -1.
    int getSoftKeyAt(int position, int* index = nullptr, D_SOFTKEY* record = nullptr);
    // Set `confirm` if there is something to confirm, to show "Save" and the other confirm keys. The application's key
    // `index` is highlighted if `confirm` and `highlight` are true, otherwise it gets its default colours; -1 for none.
    int setSoftKeyState(bool confirm, bool highlight, int index);

    // The edit keys. Keys that the last three functions hide are also hidden if they belong to the application.
    int setEditSoftKeySet(int set);  // an EditSet, shown after setSoftKeyMode(true, ...)
    // True shows the edit keys, unless the set is EDIT_SET_APPLICATION; false shows the application's keys. `editType`
    // is the EditType that the key SOFTKEY_EDIT_TYPE shows.
    int setSoftKeyMode(bool editKeys, int editType, bool repaint);
    int setCancelEnabled(bool enabled);   // false hides "Cancel"
    int setTextPresent(bool present);     // false hides the keys that correct a text
    void setDeleteEnabled(bool enabled);  // false hides "Bksp", for a cursor at the start of the text. Does not repaint

protected:
    void draw() override;

private:
    struct Colours {
        int text = COLOUR_WHITE;
        int background = COLOUR_BLACK;
    };
    struct Key;  // a record with its decoded picture

    // "Kind" is the SoftKeyType of a key.
    static Key makeKey(const D_SOFTKEY& record);
    std::vector<int> editKeySet(int set) const;  // returns kinds
    int keyCount() const;                        // of the application's keys or the edit keys, whichever are shown
    bool hasPages() const { return keyCount() > m_layout.softKeyCount; }
    int kindOf(int index) const;  // SOFTKEY_NONE if there is no such key
    bool isMoreKey(int position) const;
    const Key* applicationKeyAt(int position) const;  // nullptr if the position shows none of the application's keys
    void fillPositions();
    void showNextKeys();
    int handlePress(int kind);  // returns the SoftKeyType for a press on such a key

    std::u16string_view labelAt(int position) const;
    std::u16string meaningAt(int position) const;  // the label, or a substitute for the picture
    bool isEmpty(int position) const;
    void drawSoftKey(int position);
    void recordGaps();
    Colours coloursOf(int position) const;
    void drawKeyBackground(const CRect& box, int colour);
    void drawContent(int position, const CRect& box, int colour);
    void drawPicture(const Key& key, const CRect& box);
    void drawLabel(std::u16string_view label, const CRect& box, int colour);
    int getEditTypeLabel() const;
    int builtInLabel(int kind) const;

    std::unique_ptr<std::array<Key, KEYS>> m_keys;
    int m_nAppKeyCount = 0;
    std::vector<int> m_editKeys;
    bool m_bEditKeysShown = false;
    std::array<int, POSITIONS> m_anVisibleKind;
    int m_nFirstKey = 0;  // the index of the key at the first position
    int m_nEditType = 0;
    int m_nEditSet = EDIT_SET_NONE;
    int m_nPrevEditSet = EDIT_SET_NONE;
    bool m_bConfirmEnabled = false;
    bool m_bTextPresent = false;
    bool m_bCancelEnabled = true;
    bool m_bDeleteEnabled = false;
};
