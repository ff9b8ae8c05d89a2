#pragma once

#include "login/ui_exitwindow.h"

#include <QWidget>

// The farewell, which ends the program after four seconds.
class Form27 : public QWidget, private Ui::Form27
{
public:
    Form27();
};
