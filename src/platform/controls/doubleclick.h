#pragma once

class QWidget;

// Drops the second click of a double click on a list. The first click picks, and may hide the list or close
// its window; the second would hit whatever was underneath.
void dropRestOfDoubleClick(QWidget *list);
