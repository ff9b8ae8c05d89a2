#pragma once

#include <QString>

// What the gates of every window say, as Desk::messages() gives it.
inline const QString refusedFlag = "DESCULPE, SUA SENHA NÃO PERMITE ACESSO A ESTE MÓDULO!";
inline const QString refusedLevel = "ATENÇÃO!: DESCULPE, SUA SENHA NÃO PERMITE ACESSAR ESTE MÓDULO";
inline const QString onlyConsults = "ATENÇÃO!: DESCULPE, SUA SENHA PERMITE APENAS CONSULTAS";
