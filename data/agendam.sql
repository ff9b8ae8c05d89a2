-- AGENDAM.MDB: the mechanics' schedule.

-- The layout of this file, for the day when it changes.
PRAGMA user_version = 1;

-- Jobs. One without a real end is unfinished.
CREATE TABLE "AGENDA" (
    "CODIGO"    INTEGER PRIMARY KEY AUTOINCREMENT,
    "DTAGENDA"  DATE, -- written down
    "DTINICIO"  DATE, -- planned start
    "DTTERPROV" DATE, -- probable end
    "DTTERMINO" DATE, -- real end
    "HORAS"     TEXT, -- free text
    "CLIENTE"   TEXT, -- name, not code
    "TELEFONE"  TEXT,
    "VEICULO"   TEXT,
    "PLACA"     TEXT,
    "SERVICO"   TEXT  -- what is to be done
);
CREATE INDEX "AGENDA_ABERTOS" ON "AGENDA" ("DTTERPROV") WHERE "DTTERMINO" IS NULL;
