#pragma once

struct BRUMELA;
class QDate;

// Prints what the workshop has to act on today: birthdays (on a Monday those of the weekend too), maintenance
// that falls due, money to receive and to pay. A list that can't be printed says why, and the others follow.
void printReminders(BRUMELA &brumela, const QDate &today);
