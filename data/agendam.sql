-- AGENDAM.MDB: the mechanics' schedule.

-- The version of this schema. The program refuses a database of a later version.
PRAGMA user_version = 1;

-- Jobs. A job without DTTERMINO is unfinished.
CREATE TABLE "AGENDA" (
    "CODIGO"    INTEGER PRIMARY KEY AUTOINCREMENT,
    "DTAGENDA"  DATE, -- the day on which the job was entered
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
