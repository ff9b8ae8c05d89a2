#pragma once

#include <QStringList>

// The titles that the help window lists.
const QStringList &helpTopics();
// The text of a title, also of a title that helpTopics() leaves out; empty when there is none.
QString helpText(const QString &title);
