#pragma once

class QWidget;

// For a list that has just been clicked. A double click picks with its first half, and the list may be gone
// then, or its whole window. The second half would hit what was under it.
void dropRestOfDoubleClick(QWidget *list);
