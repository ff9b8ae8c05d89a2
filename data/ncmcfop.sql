-- NCMCFOP.MDB: fiscal codes and cities. The windows only read it.
--
-- "IDLINHA" keeps the order in which rows were added. PTBR compares texts whatever the case of their
-- letters; the program registers it.

-- The version of this schema. The program refuses a database of a later version.
PRAGMA user_version = 1;

-- Codes of goods (NCM) and of services (NBS) with their approximate taxes in per cent. A new release of the
-- official table replaces all rows. A code may stand in several rows.
CREATE TABLE "NCM" (
    "IDLINHA"               INTEGER PRIMARY KEY AUTOINCREMENT,
    "CODIGO_NCM"            TEXT NOT NULL,
    "DESCRICAO_NCM"         TEXT,
    "TABELA"                SMALLINT, -- 0 goods, anything else services
    "prc_municipal"         DOUBLE,
    "prc_estadual"          DOUBLE,
    "prc_federal"           DOUBLE,
    "prc_importado_federal" DOUBLE,   -- federal, for imported goods
    "CHAVE" TEXT, "VERSAO" TEXT -- the release
);
CREATE INDEX "NCM_CODIGO_NCM" ON "NCM" ("CODIGO_NCM");
CREATE INDEX "NCM_DESCRICAO_NCM" ON "NCM" ("DESCRICAO_NCM");

-- Cities and their IBGE codes.
CREATE TABLE "TCU" (
    "IDLINHA" INTEGER PRIMARY KEY AUTOINCREMENT,
    "SIGLA"   TEXT, -- state
    "CIDADE"  TEXT,
    "CODIBGE" TEXT
);
CREATE INDEX "TCU_SIGLA" ON "TCU" ("SIGLA");
CREATE INDEX "TCU_CIDADE" ON "TCU" ("CIDADE");
