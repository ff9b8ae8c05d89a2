#pragma once

class Database;

// Empties the scratch table TMPETI for the rows of a list. One row stays, which the printouts leave out, so
// that a list without rows still has something to print. The table is this program's own, so no other station
// has to wait for a transaction.
void beginScratchList(Database &general);
