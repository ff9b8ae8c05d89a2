#pragma once

#include <QWidget>

// The farewell, which ends the program after four seconds.
class Form27 : public QWidget
{
public:
    Form27();
};
