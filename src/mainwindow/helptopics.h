#pragma once

#include <QStringList>

// The titles that the help window lists.
const QStringList &helpTopics();
// The text of a title, also of one that isn't listed; empty when there is none.
QString helpText(const QString &title);
