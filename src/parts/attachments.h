#pragma once

#include "parts/ui_attachments.h"
#include "platform/controls/sharedrow.h"
#include "platform/database/recordset.h"
#include "platform/windows/window.h"

#include <QDir>

// Up to ten files that belong to the part or order whose code is CODANEXO. Only the files' paths are kept,
// and they are stored when the window is left.
class Form28 : public Window, private Ui::Form28
{
public:
    Form28(BRUMELA &brumela, const Handover &given);

protected:
    void closeEvent(QCloseEvent *event) override;
    bool eventFilter(QObject *object, QEvent *event) override;

private:
    void addFileLists();
    void showFolder(const QString &path);
    void showSlots();
    void openPath(const QString &path) const;
    void add();
    SharedRow sharedRow() const;
    bool store();
    QString alterFlag() const;

    Recordset m_rows;
    Recordset::Key m_key = 0; // 0: the part or order is not there
    QList<TextBox *> m_slots;
    QDir m_folder;
};
