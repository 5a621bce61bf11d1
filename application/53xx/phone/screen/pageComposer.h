// Composes the contents of the phone screen from the snapshot and the view. Has no side effects.
#pragma once

#include "application/53xx/phone/screen/page.h"
#include "application/53xx/phone/screen/phoneViews.h"
#include "application/53xx/phone/screen/rows/buttonRows.h"
#include "application/53xx/phone/screen/softKeys/callKeys.h"

class PageComposer {
public:
    PageComposer(const PhoneSnapshot& snapshot, const PhoneViews& views, const ButtonRows& rows)
        : m_snapshot(snapshot), m_views(views), m_rows(rows) {}

    // `secondKeyPage`: the user has pressed "More" to see the other soft keys.
    Page page(bool secondKeyPage) const;
    PageControls controls(bool secondKeyPage) const;  // the captions and soft keys of that page
    TopLineCall topLineCall() const;

private:
    PageControls controlsInHomeView(bool secondKeyPage) const;
    std::u16string promptOfList(int plainPrompt, int promptBeforePagingHint) const;
    void addRows(Page& page) const;
    StatusLineRecord listRow(int line) const;
    int buttonOfHiddenCall() const;  // NO_BUTTON if there is none, or the screen shows it elsewhere

    const PhoneSnapshot& m_snapshot;
    const PhoneViews& m_views;
    const ButtonRows& m_rows;
};
