#include "mainwindow.h"

Form2::Form2(BRUMELA &brumela, const Handover &given) : Window(brumela, given) {}
