#pragma once

#include <QString>

// Puts the databases of the ten-year workshop into the program's folder, as they were filled. They are filled
// once a day, and again when the tables or the fill have changed.
void layWorkshop(const QString &folder);
