-- VELMO.MDB, the workshop's main database.
--
-- Flags are the texts "S" and "N". Dates are ISO text. A box left blank leaves its column Null, so only keys
-- are NOT NULL. A name copied from another table stays as it was written when that table changes.
--
-- "IDLINHA" leads every table whose own key is not a counter. It keeps the order in which rows were added, and
-- a number is never used again, so that a window can remember the row it shows.
--
-- A TEXT column that names no collation gets PTBR when the databases are made: texts are equal whatever the
-- case of their letters, accented ones included, and sort as in a dictionary. The program registers it.

-- The version of this schema. The program refuses a database of a later version.
PRAGMA user_version = 1;

-- Users and the workshop itself -----------------------------------------------------------------------

-- Who may log in, and what each may do.
CREATE TABLE "USUARIOS" (
    "IDENT"   INTEGER PRIMARY KEY AUTOINCREMENT,
    "NOME"    TEXT,
    "DTIDENT" DATETIME, -- last save of this row
    -- include, alter, consult, delete, print
    "ICC" TEXT, "ACC" TEXT, "CCC" TEXT, "ECC" TEXT, "PCC" TEXT,             -- customers
    "ICN" TEXT, "ACN" TEXT, "CCN" TEXT, "ECN" TEXT, "PCN" TEXT,             -- parts
    "ICD" TEXT, "ACD" TEXT, "CCD" TEXT, "ECD" TEXT, "PCD" TEXT,             -- budgets, orders, counter sales
    "ICS" TEXT, "ACS" TEXT, "CCS" TEXT, "ECS" TEXT, "PCS" TEXT,             -- services
    "ICP" TEXT, "ACP" TEXT, "CCP" TEXT, "ECP" TEXT, "PCP" TEXT,             -- payables and receivables
    "ICU" TEXT, "ACU" TEXT, "CCU" TEXT, "ECU" TEXT, "OCU" TEXT DEFAULT 'N', -- users; no window sets OCU
    "ICR" TEXT, "ACR" TEXT, "CCR" TEXT, "ECR" TEXT,                         -- warranties
    "ICA" TEXT, "ACA" TEXT, "CCA" TEXT, "PCA" TEXT,                         -- preventive maintenance
    "ACW"     TEXT, -- alter level passwords
    "CGE"     TEXT, -- statistics
    "PRM"     TEXT, -- price readjustment
    "PEM"     TEXT, -- purchasing
    "PRA"     TEXT, -- register and operational reports
    "PRF"     TEXT  -- financial reports
);

-- One row: the hashes of the five level passwords.
CREATE TABLE "DAMUS" (
    "IDLINHA" INTEGER PRIMARY KEY AUTOINCREMENT,
    "NOTRE1"  TEXT, -- MAGICA
    "NOTRE2"  TEXT, -- MANTRA
    "NOTRE3"  TEXT, -- LORD
    "NOTRE4"  TEXT, -- ROOKIE
    "NOTRE5"  TEXT  -- MENTOR
);

-- One row: the workshop, as its papers and invoices name it. No row means a first run.
CREATE TABLE "REGISTRO" (
    "IDLINHA"  INTEGER PRIMARY KEY AUTOINCREMENT,
    "FILIAL"   INTEGER, -- branch, always 1
    "NOME"     TEXT,    -- legal name
    "FANTA"    TEXT,    -- trade name
    "CNPJ"     TEXT,
    "IE"       TEXT,    -- state registration
    "ENDERECO" TEXT,
    "NUMERO"   TEXT,
    "BAIRRO"   TEXT,
    "CIDADE"   TEXT,
    "UF"       TEXT,
    "CEP"      TEXT,
    "CODIBGE"  TEXT,
    "FONE1"    TEXT,
    "FONE2"    TEXT,    -- the e-mail address
    "ULTNF"    INTEGER, -- number of the last electronic invoice
    "ASSAC"    TEXT,    -- signature that SAT receipts carry
    "TIPO"     TEXT     -- tax regime: S Simples Nacional, P Regime Pleno
);

-- Trail of new budgets and saved inspections.
CREATE TABLE "LOGUI" (
    "IDLINHA"   INTEGER PRIMARY KEY AUTOINCREMENT,
    "CLIENTE"   TEXT, -- code of the budget or inspection
    "NOME"      TEXT, -- customer
    "REMARKS"   TEXT, -- what was done
    "DATALOGUI" TEXT, -- dd/mm/yyyy
    "HORALOGUI" TEXT, -- hh:mm
    "LIQUI"     TEXT
);

-- Customers, suppliers and staff ----------------------------------------------------------------------

-- Customers.
CREATE TABLE "CLIENTES" (
    "CODIGO"   INTEGER PRIMARY KEY AUTOINCREMENT,
    "NOME"     TEXT,
    "PESSOA"   TEXT,     -- Física or Jurídica
    "CPF"      TEXT,     -- CPF or CNPJ
    "IE"       TEXT,     -- state registration, or identity card of a person
    "TIPO"     TEXT,     -- kind of customer, free text
    "TIPOC"    SMALLINT, -- 1 pays ICMS, 2 exempt, 3 not a taxpayer
    "NIVEL"    SMALLINT, -- price level 1 to 3
    "CONTATO"  TEXT,
    "NASC"     DATE,     -- birth date
    "TELEFONE" TEXT,
    "EMAIL"    TEXT,
    "CEP"      TEXT,
    "ENDERECO" TEXT,
    "NUMERO"   TEXT,
    "BAIRRO"   TEXT,
    "CIDADE"   TEXT,
    "UF"       TEXT,
    "CODIBGE"  TEXT,     -- IBGE code of the city
    -- where the bill goes
    "CEPCOB"   TEXT,
    "ENDCOB"   TEXT,
    "BAICOB"   TEXT,
    "CIDCOB"   TEXT,
    "UFCOB"    TEXT,
    "TELCOB"   TEXT,
    "PAI"      TEXT, -- father
    "MAE"      TEXT, -- mother
    "OBS"      TEXT,
    "BLOQUEIO" TEXT, -- flag: blocked
    "CONTRATO" TEXT  -- flag: has a contract
);
CREATE INDEX "CLIENTES_NOME" ON "CLIENTES" ("NOME");
-- Holds every column of the printed customer list, in its order. Reading the table takes three times as long.
CREATE INDEX "CLIENTES_LISTAGEM" ON "CLIENTES" ("NOME", "CODIGO", "CPF", "TELEFONE", "CIDADE", "UF");

-- Suppliers, and everybody else whom the workshop pays.
CREATE TABLE "CREDOR" (
    "CODIGO"   INTEGER PRIMARY KEY AUTOINCREMENT,
    "NOME"     TEXT,
    "CPF"      TEXT, -- CPF or CNPJ
    "IE"       TEXT, -- state registration
    "FAB"      TEXT, -- flag: supplies parts
    "ENDERECO" TEXT,
    "CEP"      TEXT,
    "BAIRRO"   TEXT,
    "CIDADE"   TEXT,
    "UF"       TEXT,
    "TELEFONE" TEXT,
    "HP"       TEXT, -- web site
    "CONTATO" TEXT, "F1" TEXT, "E1" TEXT, -- three contacts: name, telephone, e-mail
    "C2" TEXT,      "F2" TEXT, "E2" TEXT,
    "C3" TEXT,      "F3" TEXT, "E3" TEXT
);
CREATE INDEX "CREDOR_NOME" ON "CREDOR" ("NOME");

-- Mechanics.
CREATE TABLE "MECANICO" (
    "CODIGO"   INTEGER PRIMARY KEY AUTOINCREMENT,
    "NOME"     TEXT,
    "CSS"      DOUBLE, -- commission on labour, %
    "CSSP"     DOUBLE, -- commission on parts, %
    "RETORNO"  DOUBLE, -- amount printed in the attendance report
    "TELEFONE" TEXT,
    "CPF"      TEXT,
    "RG"       TEXT,   -- identity card
    "ENDE"     TEXT,
    "CEP"      TEXT,
    "BAI"      TEXT,
    "CID"      TEXT,
    "UF"       TEXT,
    "FUNCAO"   TEXT,   -- job
    "ANIV"     DATE,   -- birth date
    "ADMISSAO" DATE,
    "DEMISSAO" DATE,
    "FERIAS"   DATE    -- holidays
);

-- Salespeople and counter attendants.
CREATE TABLE "VENDEDOR" (
    "CODIGO"   INTEGER PRIMARY KEY AUTOINCREMENT,
    "NOME"     TEXT,
    "TELEFONE" TEXT,
    "RETORNO"  DOUBLE -- as in MECANICO
);

-- Agreements with companies whose cars the workshop serves.
CREATE TABLE "CONVENIOS" (
    "CODCON"      INTEGER PRIMARY KEY AUTOINCREMENT,
    "NOMECON"     TEXT,
    "CONTATOCON"  TEXT,
    "FONECON"     TEXT,
    "ENDERECOCON" TEXT,
    "CIDADECON"   TEXT,
    "CEPCON"      TEXT,
    "ESTADOCON"   TEXT,
    "EMAILCON"    TEXT,
    "PRODUTOSCON" TEXT,
    "NORMASCON"   TEXT, -- rules of acceptance
    "TERMOSCON"   TEXT  -- warranty terms
);

-- Insurers.
CREATE TABLE "CIAS" (
    "IDLINHA"   INTEGER PRIMARY KEY AUTOINCREMENT,
    "CODIGO"    INTEGER NOT NULL, -- SUSEP code, typed
    "NOME"      TEXT,
    "META"      DOUBLE,           -- goal in reais
    "CONTATO"   TEXT,
    "TELEFONES" TEXT,
    "ASS24"     TEXT,             -- 24-hour assistance
    "CENTRAL"   TEXT,             -- fax
    "SINISTRO"  TEXT,             -- what to do in case of a claim
    "EMAIL"     TEXT
);
CREATE UNIQUE INDEX "CIAS_CODIGO" ON "CIAS" ("CODIGO");

-- What the workshop sells -----------------------------------------------------------------------------

-- Services and their prices.
CREATE TABLE "SERVIÇOS" (
    "IDLINHA"  INTEGER PRIMARY KEY AUTOINCREMENT,
    "CODIGO"   TEXT NOT NULL, -- typed
    "NOME"     TEXT,
    "HORAS"    DOUBLE,
    "PONTOS"   TEXT,
    "NCS"      TEXT,          -- NBS code
    "DESCNCS"  TEXT,
    "CUSTO"    DOUBLE,
    "VALOR"    DOUBLE,        -- price for level 1
    "NIVEL2"   DOUBLE,
    "NIVEL3"   DOUBLE,
    "ISS"      DOUBLE,        -- %
    "COMISS"   DOUBLE,        -- %
    "TER"      TEXT,          -- flag: done by an outside workshop
    "ATUALIZA" DATE           -- last save
);
CREATE UNIQUE INDEX "SERVIÇOS_CODIGO" ON "SERVIÇOS" ("CODIGO");

-- Parts: stock, prices, and what was paid for them.
CREATE TABLE "PECAS" (
    "IDLINHA"     INTEGER PRIMARY KEY AUTOINCREMENT,
    "CODIGO"      TEXT NOT NULL, -- typed
    "CODFOR"      TEXT,          -- the supplier's own code, "0" when there is none
    "NOME"        TEXT,
    "ATIVO"       TEXT,          -- flag: offered in orders; Null counts as S
    "ESTOQUE"     DOUBLE,
    "ESTMIN"      DOUBLE,
    "ESTMAX"      DOUBLE,
    "MODELO"      TEXT,
    "DESCR"       TEXT,
    "MEDIDA"      TEXT,          -- unit
    "LOCAL"       TEXT,          -- shelf
    "ULTIMAS"     TEXT,          -- notes
    "CODFAB" INTEGER, "NOMFAB" TEXT,                                 -- maker, from CREDOR
    "CODLIN" INTEGER, "NOMLIN" TEXT,                                 -- line, from LINHA
    "CODSER" TEXT,    "NOMSER" TEXT,                                 -- service offered with the part
    "SIM1" TEXT, "SIM2" TEXT, "SIM3" TEXT, "SIM4" TEXT, "SIM5" TEXT, -- codes of similar parts
    "NCM"         TEXT,
    "DESCNCM"     TEXT,
    "CLF1"        TEXT,   -- fiscal classification
    "SIT"         TEXT,   -- CFOP
    "IPI"         DOUBLE, -- %
    "ICM"         DOUBLE, -- %
    -- what the part costs: percentage and amount of each share
    "PRAQUISICAO" DOUBLE, -- price paid
    "ICC" DOUBLE, "VICC" DOUBLE, -- ICMS
    "IPC" DOUBLE, "VIPC" DOUBLE, -- IPI
    "FRC" DOUBLE, "VFRC" DOUBLE, -- freight
    "SGC" DOUBLE, "VSGC" DOUBLE, -- insurance
    "PRCUSTO"     DOUBLE, -- cost: the sum
    -- what it is sold for
    "ICV" DOUBLE, "VICV" DOUBLE, -- ICMS
    "IPV" DOUBLE, "VIPV" DOUBLE, -- IPI
    "CSV" DOUBLE, "VCSV" DOUBLE, -- administration
    "LUV" DOUBLE, "VLUV" DOUBLE, -- profit
    "PRVENDA"     DOUBLE, -- price for level 1: the sum
    "PN2" DOUBLE, "NV2" DOUBLE, -- level 2
    "PN3" DOUBLE, "NV3" DOUBLE, -- level 3
    "COMISS"      DOUBLE, -- %
    -- purchases: price, date, requisition, supplier
    "PMAX" DOUBLE, "DMAX" DATE, "IMAX" INTEGER, "FMAX" TEXT, -- dearest
    "PMIN" DOUBLE, "DMIN" DATE, "IMIN" INTEGER, "FMIN" TEXT, -- cheapest
    "PANT" DOUBLE, "DANT" DATE, "IANT" INTEGER, "FANT" TEXT, -- last but one
    "PULT" DOUBLE, "DULT" DATE, "IULT" INTEGER, "FULT" TEXT, -- last
    -- paths of attached files
    "ANEXO1" TEXT, "ANEXO2" TEXT, "ANEXO3" TEXT, "ANEXO4" TEXT, "ANEXO5" TEXT,
    "ANEXO6" TEXT, "ANEXO7" TEXT, "ANEXO8" TEXT, "ANEXO9" TEXT, "ANEXO10" TEXT
);
CREATE UNIQUE INDEX "PECAS_CODIGO" ON "PECAS" ("CODIGO");
CREATE INDEX "PECAS_CODFOR" ON "PECAS" ("CODFOR");
CREATE INDEX "PECAS_NOME" ON "PECAS" ("NOME");
CREATE INDEX "PECAS_ATIVAS" ON "PECAS" ("NOME") WHERE "ATIVO" IS NOT 'N';

-- Lines of parts.
CREATE TABLE "LINHA" (
    "CODIGO" INTEGER PRIMARY KEY AUTOINCREMENT,
    "NOME"   TEXT
);

-- Card interest of each payment form, by number of instalments.
CREATE TABLE "JUROS" (
    "CODIGO" INTEGER PRIMARY KEY AUTOINCREMENT,
    "FORMA"  TEXT,
    "PAR1" DOUBLE, "PAR2" DOUBLE, "PAR3" DOUBLE, "PAR4" DOUBLE, "PAR5" DOUBLE,
    "PAR6" DOUBLE, "PAR7" DOUBLE, "PAR8" DOUBLE, "PAR9" DOUBLE, "PAR10" DOUBLE
);
CREATE UNIQUE INDEX "JUROS_FORMA" ON "JUROS" ("FORMA");

-- Budgets, orders and counter sales -------------------------------------------------------------------

-- Budgets, service orders, quick orders and counter sales. A budget has no order number yet; a row with a
-- date in FECHAMENTO is closed.
CREATE TABLE "OS" (
    "CODIGO"      INTEGER PRIMARY KEY AUTOINCREMENT,
    "OS"          TEXT,     -- order number: month, year and CODIGO run together; none in a budget
    "GENERO"      TEXT,     -- O; V in counter sales of old
    "TIPO"        TEXT,     -- VENDA BALCÃO, VENDA OS, GARANTIA, CORTESIA, INTERNO, SOCORRO or none
    "COTACAO"     DATE,     -- budget made
    "ABERTURA"    DATE,     -- order opened
    "FECHAMENTO"  DATE,     -- order closed
    "CLIENTE"     INTEGER,  -- 0 for a walk-in customer
    "NOMECLIENTE" TEXT,
    "FONECLIENTE" TEXT,
    "NIVEL"       SMALLINT, -- price level
    "CODMEC"      INTEGER,  -- mechanic; a salesperson where MOTORISTA is a lone blank
    "MECANICO"    TEXT,     -- that person's name
    "CONVENIO"    TEXT,     -- name of the agreement
    "AUTORIZ"     TEXT,     -- authorisation number
    "PRISMA"      TEXT,     -- number of the prism on the car
    "CHECK"       INTEGER,  -- reception check list
    -- vehicle
    "PLACA"       TEXT,
    "CHASSIS"     TEXT,
    "VEICULO"     TEXT,
    "ANOMOD"      TEXT,
    "COR"         TEXT,
    "KM"          TEXT,
    "NUMSERIE"    TEXT,
    "MOTORISTA"   TEXT,
    "BLOQ"        TEXT, -- flag: blocked
    "ENTRADA" DATE,  "EAS" TEXT, -- came in, at hh:mm
    "SAIDA" DATE,    "SAS" TEXT, -- left
    "PROMESSA" TEXT, "PAS" TEXT, -- promised
    -- equipment and fuel, all flags
    "AR" TEXT, "Dir" TEXT, "VIDROS" TEXT, "Abs" TEXT, "CAMBIO" TEXT, "PORTAS" TEXT, "POR4" TEXT,
    "GAS" TEXT, "ALC" TEXT, "GASO" TEXT, "DIE" TEXT, "FLEX" TEXT,
    "QUEIXA2"     TEXT, -- complaint
    "QUEIXA"      TEXT, -- complaint of old rows
    "RESSALVAS"   TEXT, -- remarks
    -- totals, kept in step with the items
    "HORAS"       DOUBLE,
    "VLRMAO"      DOUBLE, -- labour and outside work
    "VLRPECAS"    DOUBLE, -- parts
    "CUSMAO"      DOUBLE,
    "CUSPECAS"    DOUBLE,
    "CUSTO"       DOUBLE,
    "ISS"         DOUBLE,
    "ICM"         DOUBLE,
    "IPI"         DOUBLE,
    "DESCP"       DOUBLE, -- discount on parts, %
    "DESCS"       DOUBLE, -- discount on services, %
    "AGRAVO"      DOUBLE, -- extras
    "DESCONTO"    DOUBLE, -- %
    "VLRDESC"     DOUBLE, -- the discount in reais
    "FRANQUIA"    DOUBLE, -- deductible of the insured
    "TOTAL"       DOUBLE,
    -- payment
    "FORMA"       TEXT,
    "PARCELAS"    INTEGER,
    "TAXA"        DOUBLE, -- card interest
    "VALORPAR1"   DOUBLE, -- first instalment
    "VALORPAR"    DOUBLE, -- what is left after the first instalment
    -- instalments: due date, value, bank, cheque, state ("0" open, "1" paid)
    "DAT1" DATE,  "VLR1" DOUBLE,  "BCO1" TEXT,  "CHQ1" TEXT,  "STA1" TEXT,
    "DAT2" DATE,  "VLR2" DOUBLE,  "BCO2" TEXT,  "CHQ2" TEXT,  "STA2" TEXT,
    "DAT3" DATE,  "VLR3" DOUBLE,  "BCO3" TEXT,  "CHQ3" TEXT,  "STA3" TEXT,
    "DAT4" DATE,  "VLR4" DOUBLE,  "BCO4" TEXT,  "CHQ4" TEXT,  "STA4" TEXT,
    "DAT5" DATE,  "VLR5" DOUBLE,  "BCO5" TEXT,  "CHQ5" TEXT,  "STA5" TEXT,
    "DAT6" DATE,  "VLR6" DOUBLE,  "BCO6" TEXT,  "CHQ6" TEXT,  "STA6" TEXT,
    "DAT7" DATE,  "VLR7" DOUBLE,  "BCO7" TEXT,  "CHQ7" TEXT,  "STA7" TEXT,
    "DAT8" DATE,  "VLR8" DOUBLE,  "BCO8" TEXT,  "CHQ8" TEXT,  "STA8" TEXT,
    "DAT9" DATE,  "VLR9" DOUBLE,  "BCO9" TEXT,  "CHQ9" TEXT,  "STA9" TEXT,
    "DAT10" DATE, "VLR10" DOUBLE, "BCO10" TEXT, "CHQ10" TEXT, "STA10" TEXT,
    -- days on which each stage of the work is done
    "PREV"        DATE, -- delivery expected
    "VIST"        DATE, -- inspection
    "APRO"        DATE, -- budget approved
    "DESM"        DATE, -- taken apart
    "FUNI"        DATE, -- body work
    "PINT"        DATE, -- painting
    "POLI"        DATE, -- polishing
    "MONM"        DATE, -- mechanics put together
    "MONF"        DATE, -- all put together
    "ACAB"        DATE, -- finishing
    -- paths of attached files
    "ANEXO1" TEXT, "ANEXO2" TEXT, "ANEXO3" TEXT, "ANEXO4" TEXT, "ANEXO5" TEXT,
    "ANEXO6" TEXT, "ANEXO7" TEXT, "ANEXO8" TEXT, "ANEXO9" TEXT, "ANEXO10" TEXT
);
CREATE INDEX "OS_OS" ON "OS" ("OS");
CREATE INDEX "OS_PLACA" ON "OS" ("PLACA");
CREATE INDEX "OS_CHASSIS" ON "OS" ("CHASSIS");
CREATE INDEX "OS_AUTORIZ" ON "OS" ("AUTORIZ");
CREATE INDEX "OS_NOMECLIENTE" ON "OS" ("NOMECLIENTE");
CREATE INDEX "OS_VEICULO" ON "OS" ("VEICULO");
CREATE INDEX "OS_CLIENTE" ON "OS" ("CLIENTE");
CREATE INDEX "OS_ABERTURA" ON "OS" ("ABERTURA");
CREATE INDEX "OS_FECHAMENTO" ON "OS" ("FECHAMENTO");

-- Lines of the orders.
CREATE TABLE "ITEMOS" (
    "IDLINHA"   INTEGER PRIMARY KEY AUTOINCREMENT,
    "CODIGO"    INTEGER NOT NULL,  -- order
    "ITEM"      SMALLINT NOT NULL, -- line number; removed lines leave gaps
    "TIPO"      TEXT,              -- P part, S service, T outside work, X excluded
    "CODDESC"   TEXT,              -- code of the part or service
    "DESCRICAO" TEXT,
    "QTD"       DOUBLE,            -- pieces or hours
    "VLRUNI"    DOUBLE,
    "VLRTOT"    DOUBLE,
    "CUSUNI"    DOUBLE,
    "CUSTOT"    DOUBLE,
    "ISS"       DOUBLE,            -- amounts, not rates
    "ICM"       DOUBLE,
    "IPI"       DOUBLE,
    "COMISS"    DOUBLE,            -- %
    "CODMEC"    INTEGER,
    "NOMMEC"    TEXT,
    "TER"       TEXT,              -- flag: service done outside; a blank when unknown
    "COMPRADO"  TEXT,              -- where the part was bought
    "NF"        TEXT,              -- invoice of that purchase
    "NCM"       TEXT,              -- NCM or NBS code
    "DESCNCM"   TEXT,
    "CFOP"      TEXT,
    "SIT"       TEXT,              -- tax situation
    "MEDI"      TEXT,
    -- approximate taxes, and the release of the official table that gave them
    "IMPMUN"    DOUBLE,
    "IMPEST"    DOUBLE,
    "IMPFED"    DOUBLE,
    "IMPIMP"    DOUBLE, -- federal, for imported goods
    "CHAVE"     TEXT,
    "VERSAO"    TEXT
);
CREATE INDEX "ITEMOS_CODIGO" ON "ITEMOS" ("CODIGO");
CREATE UNIQUE INDEX "ITEMOS_CODIGO_ITEM" ON "ITEMOS" ("CODIGO", "ITEM");
CREATE INDEX "ITEMOS_CODDESC" ON "ITEMOS" ("CODDESC");

-- Lines of the fiscal receipt that QEX is to print next, in their order.
CREATE TABLE "CUPON" (
    "IDLINHA"                INTEGER PRIMARY KEY AUTOINCREMENT,
    "CPF"                    TEXT, -- buyer
    "txtCodigo"              TEXT,
    "txtDescricao"           TEXT,
    "txtAliquota"            TEXT,
    "TipoQuantidade"         TEXT,
    "txtQtde"                SMALLINT,
    "CasasDecimais"          SMALLINT,
    "txtValorUnitario"       TEXT,
    "TipoDesconto"           TEXT,
    "txtDesconto"            TEXT,
    "FormaPagamento"         TEXT,
    "AcrescimoDesconto"      TEXT,
    "TipoAcrescimoDesconto"  TEXT,
    "ValorAcrescimoDesconto" TEXT,
    "ValorPago"              TEXT,
    "Mensagem"               TEXT
);

-- Paper invoices --------------------------------------------------------------------------------------

-- Invoices, and one row for each fiscal receipt ("CF" and the order's code). Numbers may repeat.
CREATE TABLE "NF" (
    "IDLINHA"     INTEGER PRIMARY KEY AUTOINCREMENT,
    "NUMERO"      TEXT,
    "EMISSAO"     DATE,
    "VENCTO"      DATE, -- due
    "NATUREZA"    TEXT, -- nature of the operation
    "CFOP"        TEXT,
    "CODCLI"      TEXT,
    "NOMCLI"      TEXT,
    "OS"          TEXT, -- order number
    "EXCLUIDA"    TEXT, -- flag: cancelled
    "CANCELADA"   TEXT, -- flag: left out of the state export
    -- transport
    "CONTA"       TEXT,   -- who pays the freight, 1 or 2
    "PLACA"       TEXT,
    "ESPECIE"     TEXT,
    "PESO"        TEXT,
    "QTD"         TEXT,   -- volumes
    "VALORFRETE"  DOUBLE,
    "VALORSEGURO" DOUBLE, -- insurance
    "VALOROUTRAS" DOUBLE,
    "VALORTOTAL"  DOUBLE,
    "BASEICM"     DOUBLE,
    "VALORICM"    DOUBLE,
    "VALORIPI"    DOUBLE,
    -- additional texts
    "TXA" TEXT, "TXB" TEXT,
    "TX1" TEXT, "TX2" TEXT, "TX3" TEXT, "TX4" TEXT, "TX5" TEXT, "TX6" TEXT, "TX7" TEXT,
    -- parts: code, name, quantity, unit price, total, tax situation, unit
    "PEC1" TEXT,  "NOME1" TEXT,  "QTD1" DOUBLE,  "VALORU1" DOUBLE,  "VALORT1" DOUBLE,  "SIT1" TEXT,  "MEDI1" TEXT,
    "PEC2" TEXT,  "NOME2" TEXT,  "QTD2" DOUBLE,  "VALORU2" DOUBLE,  "VALORT2" DOUBLE,  "SIT2" TEXT,  "MEDI2" TEXT,
    "PEC3" TEXT,  "NOME3" TEXT,  "QTD3" DOUBLE,  "VALORU3" DOUBLE,  "VALORT3" DOUBLE,  "SIT3" TEXT,  "MEDI3" TEXT,
    "PEC4" TEXT,  "NOME4" TEXT,  "QTD4" DOUBLE,  "VALORU4" DOUBLE,  "VALORT4" DOUBLE,  "SIT4" TEXT,  "MEDI4" TEXT,
    "PEC5" TEXT,  "NOME5" TEXT,  "QTD5" DOUBLE,  "VALORU5" DOUBLE,  "VALORT5" DOUBLE,  "SIT5" TEXT,  "MEDI5" TEXT,
    "PEC6" TEXT,  "NOME6" TEXT,  "QTD6" DOUBLE,  "VALORU6" DOUBLE,  "VALORT6" DOUBLE,  "SIT6" TEXT,  "MEDI6" TEXT,
    "PEC7" TEXT,  "NOME7" TEXT,  "QTD7" DOUBLE,  "VALORU7" DOUBLE,  "VALORT7" DOUBLE,  "SIT7" TEXT,  "MEDI7" TEXT,
    "PEC8" TEXT,  "NOME8" TEXT,  "QTD8" DOUBLE,  "VALORU8" DOUBLE,  "VALORT8" DOUBLE,  "SIT8" TEXT,  "MEDI8" TEXT,
    "PEC9" TEXT,  "NOME9" TEXT,  "QTD9" DOUBLE,  "VALORU9" DOUBLE,  "VALORT9" DOUBLE,  "SIT9" TEXT,  "MEDI9" TEXT,
    "PEC10" TEXT, "NOME10" TEXT, "QTD10" DOUBLE, "VALORU10" DOUBLE, "VALORT10" DOUBLE, "SIT10" TEXT, "MEDI10" TEXT,
    "PEC11" TEXT, "NOME11" TEXT, "QTD11" DOUBLE, "VALORU11" DOUBLE, "VALORT11" DOUBLE, "SIT11" TEXT, "MEDI11" TEXT,
    "PEC12" TEXT, "NOME12" TEXT, "QTD12" DOUBLE, "VALORU12" DOUBLE, "VALORT12" DOUBLE, "SIT12" TEXT, "MEDI12" TEXT,
    "PEC13" TEXT, "NOME13" TEXT, "QTD13" DOUBLE, "VALORU13" DOUBLE, "VALORT13" DOUBLE, "SIT13" TEXT, "MEDI13" TEXT,
    "PEC14" TEXT, "NOME14" TEXT, "QTD14" DOUBLE, "VALORU14" DOUBLE, "VALORT14" DOUBLE, "SIT14" TEXT, "MEDI14" TEXT,
    "PEC15" TEXT, "NOME15" TEXT, "QTD15" DOUBLE, "VALORU15" DOUBLE, "VALORT15" DOUBLE, "SIT15" TEXT, "MEDI15" TEXT,
    "PEC16" TEXT, "NOME16" TEXT, "QTD16" DOUBLE, "VALORU16" DOUBLE, "VALORT16" DOUBLE, "SIT16" TEXT, "MEDI16" TEXT,
    "PEC17" TEXT, "NOME17" TEXT, "QTD17" DOUBLE, "VALORU17" DOUBLE, "VALORT17" DOUBLE, "SIT17" TEXT, "MEDI17" TEXT,
    "PEC18" TEXT, "NOME18" TEXT, "QTD18" DOUBLE, "VALORU18" DOUBLE, "VALORT18" DOUBLE, "SIT18" TEXT, "MEDI18" TEXT,
    "PEC19" TEXT, "NOME19" TEXT, "QTD19" DOUBLE, "VALORU19" DOUBLE, "VALORT19" DOUBLE, "SIT19" TEXT, "MEDI19" TEXT,
    "PEC20" TEXT, "NOME20" TEXT, "QTD20" DOUBLE, "VALORU20" DOUBLE, "VALORT20" DOUBLE, "SIT20" TEXT, "MEDI20" TEXT,
    "PEC21" TEXT, "NOME21" TEXT, "QTD21" DOUBLE, "VALORU21" DOUBLE, "VALORT21" DOUBLE, "SIT21" TEXT, "MEDI21" TEXT,
    "PEC22" TEXT, "NOME22" TEXT, "QTD22" DOUBLE, "VALORU22" DOUBLE, "VALORT22" DOUBLE, "SIT22" TEXT, "MEDI22" TEXT,
    -- services: name, quantity, unit price, total
    "NOMS1" TEXT, "QTS1" DOUBLE, "VALORUS1" DOUBLE, "VALORTS1" DOUBLE,
    "NOMS2" TEXT, "QTS2" DOUBLE, "VALORUS2" DOUBLE, "VALORTS2" DOUBLE,
    "NOMS3" TEXT, "QTS3" DOUBLE, "VALORUS3" DOUBLE, "VALORTS3" DOUBLE,
    "NOMS4" TEXT, "QTS4" DOUBLE, "VALORUS4" DOUBLE, "VALORTS4" DOUBLE,
    "NOMS5" TEXT, "QTS5" DOUBLE, "VALORUS5" DOUBLE, "VALORTS5" DOUBLE
);
CREATE INDEX "NF_NUMERO" ON "NF" ("NUMERO");
CREATE INDEX "NF_NOMCLI" ON "NF" ("NOMCLI");
CREATE INDEX "NF_EMISSAO" ON "NF" ("EMISSAO");

-- Purchasing ------------------------------------------------------------------------------------------

-- Purchases of parts. The first delivery date posts stock and payables.
CREATE TABLE "REQUISICAO" (
    "INDICE"     INTEGER PRIMARY KEY AUTOINCREMENT,
    "REQUISICAO" TEXT,    -- order number, typed; may repeat
    "CODCRE"     INTEGER, -- supplier
    "NOMCRE"     TEXT,
    "FATURA"     TEXT,    -- supplier's invoice
    "VALOR"      DOUBLE,  -- total
    "DATREQ"     DATE,    -- ordered
    "DATESP"     DATE,    -- expected
    "DATENT"     DATE,    -- delivered
    -- due dates
    "VENCIMENTO" DATE, "V2" DATE, "V3" DATE, "V4" DATE,  "V5" DATE,  "V6" DATE,
    "V7" DATE,         "V8" DATE, "V9" DATE, "V10" DATE, "V11" DATE, "V12" DATE,
    -- parts: code, name, quantity, unit price, total
    "CODPEC1" TEXT,  "NOMPEC1" TEXT,  "QTD1" DOUBLE,  "VLU1" DOUBLE,  "VLT1" DOUBLE,
    "CODPEC2" TEXT,  "NOMPEC2" TEXT,  "QTD2" DOUBLE,  "VLU2" DOUBLE,  "VLT2" DOUBLE,
    "CODPEC3" TEXT,  "NOMPEC3" TEXT,  "QTD3" DOUBLE,  "VLU3" DOUBLE,  "VLT3" DOUBLE,
    "CODPEC4" TEXT,  "NOMPEC4" TEXT,  "QTD4" DOUBLE,  "VLU4" DOUBLE,  "VLT4" DOUBLE,
    "CODPEC5" TEXT,  "NOMPEC5" TEXT,  "QTD5" DOUBLE,  "VLU5" DOUBLE,  "VLT5" DOUBLE,
    "CODPEC6" TEXT,  "NOMPEC6" TEXT,  "QTD6" DOUBLE,  "VLU6" DOUBLE,  "VLT6" DOUBLE,
    "CODPEC7" TEXT,  "NOMPEC7" TEXT,  "QTD7" DOUBLE,  "VLU7" DOUBLE,  "VLT7" DOUBLE,
    "CODPEC8" TEXT,  "NOMPEC8" TEXT,  "QTD8" DOUBLE,  "VLU8" DOUBLE,  "VLT8" DOUBLE,
    "CODPEC9" TEXT,  "NOMPEC9" TEXT,  "QTD9" DOUBLE,  "VLU9" DOUBLE,  "VLT9" DOUBLE,
    "CODPEC10" TEXT, "NOMPEC10" TEXT, "QTD10" DOUBLE, "VLU10" DOUBLE, "VLT10" DOUBLE,
    "CODPEC11" TEXT, "NOMPEC11" TEXT, "QTD11" DOUBLE, "VLU11" DOUBLE, "VLT11" DOUBLE,
    "CODPEC12" TEXT, "NOMPEC12" TEXT, "QTD12" DOUBLE, "VLU12" DOUBLE, "VLT12" DOUBLE,
    "CODPEC13" TEXT, "NOMPEC13" TEXT, "QTD13" DOUBLE, "VLU13" DOUBLE, "VLT13" DOUBLE,
    "CODPEC14" TEXT, "NOMPEC14" TEXT, "QTD14" DOUBLE, "VLU14" DOUBLE, "VLT14" DOUBLE,
    "CODPEC15" TEXT, "NOMPEC15" TEXT, "QTD15" DOUBLE, "VLU15" DOUBLE, "VLT15" DOUBLE
);
CREATE INDEX "REQUISICAO_REQUISICAO" ON "REQUISICAO" ("REQUISICAO");
-- For finding the purchases of a part. Most lines of a requisition are empty and take no room in these indexes.
CREATE INDEX "REQUISICAO_CODPEC1" ON "REQUISICAO" ("CODPEC1") WHERE "CODPEC1" IS NOT NULL;
CREATE INDEX "REQUISICAO_CODPEC2" ON "REQUISICAO" ("CODPEC2") WHERE "CODPEC2" IS NOT NULL;
CREATE INDEX "REQUISICAO_CODPEC3" ON "REQUISICAO" ("CODPEC3") WHERE "CODPEC3" IS NOT NULL;
CREATE INDEX "REQUISICAO_CODPEC4" ON "REQUISICAO" ("CODPEC4") WHERE "CODPEC4" IS NOT NULL;
CREATE INDEX "REQUISICAO_CODPEC5" ON "REQUISICAO" ("CODPEC5") WHERE "CODPEC5" IS NOT NULL;
CREATE INDEX "REQUISICAO_CODPEC6" ON "REQUISICAO" ("CODPEC6") WHERE "CODPEC6" IS NOT NULL;
CREATE INDEX "REQUISICAO_CODPEC7" ON "REQUISICAO" ("CODPEC7") WHERE "CODPEC7" IS NOT NULL;
CREATE INDEX "REQUISICAO_CODPEC8" ON "REQUISICAO" ("CODPEC8") WHERE "CODPEC8" IS NOT NULL;
CREATE INDEX "REQUISICAO_CODPEC9" ON "REQUISICAO" ("CODPEC9") WHERE "CODPEC9" IS NOT NULL;
CREATE INDEX "REQUISICAO_CODPEC10" ON "REQUISICAO" ("CODPEC10") WHERE "CODPEC10" IS NOT NULL;
CREATE INDEX "REQUISICAO_CODPEC11" ON "REQUISICAO" ("CODPEC11") WHERE "CODPEC11" IS NOT NULL;
CREATE INDEX "REQUISICAO_CODPEC12" ON "REQUISICAO" ("CODPEC12") WHERE "CODPEC12" IS NOT NULL;
CREATE INDEX "REQUISICAO_CODPEC13" ON "REQUISICAO" ("CODPEC13") WHERE "CODPEC13" IS NOT NULL;
CREATE INDEX "REQUISICAO_CODPEC14" ON "REQUISICAO" ("CODPEC14") WHERE "CODPEC14" IS NOT NULL;
CREATE INDEX "REQUISICAO_CODPEC15" ON "REQUISICAO" ("CODPEC15") WHERE "CODPEC15" IS NOT NULL;

-- Price quotations: one part, up to four offers, and the purchases known on that day.
CREATE TABLE "COTACAO" (
    "COTACAO" INTEGER PRIMARY KEY AUTOINCREMENT,
    "DATCOT"  DATE,
    "RESCOT"  TEXT, -- remarks
    "CODIGO"  TEXT, -- part
    "NOMEPEC" TEXT,
    "MODELO"  TEXT,
    "DESCR"   TEXT,
    "NOMLIN"  TEXT,
    "PRVENDA" DOUBLE,
    -- purchases, copied from PECAS: price, date, requisition, supplier
    "PMAX" DOUBLE, "DMAX" DATE, "IMAX" TEXT, "FMAX" TEXT, -- dearest
    "PMIN" DOUBLE, "DMIN" DATE, "IMIN" TEXT, "FMIN" TEXT, -- cheapest
    "PANT" DOUBLE, "DANT" DATE, "IANT" TEXT, "FANT" TEXT, -- last but one
    "PULT" DOUBLE, "DULT" DATE, "IULT" TEXT, "FULT" TEXT, -- last
    -- offers: supplier, name, price, delivery
    "COTCRE1" TEXT, "COTNRE1" TEXT, "COTPRE1" DOUBLE, "COTDAT1" DATE,
    "COTCRE2" TEXT, "COTNRE2" TEXT, "COTPRE2" DOUBLE, "COTDAT2" DATE,
    "COTCRE3" TEXT, "COTNRE3" TEXT, "COTPRE3" DOUBLE, "COTDAT3" DATE,
    "COTCRE4" TEXT, "COTNRE4" TEXT, "COTPRE4" DOUBLE, "COTDAT4" DATE
);

-- Money -----------------------------------------------------------------------------------------------

-- What is to be paid and to be received, one row for each instalment.
CREATE TABLE "CTASPAGAR" (
    "CODIGO"     INTEGER PRIMARY KEY AUTOINCREMENT,
    "TIPO"       TEXT,     -- C comes in, D goes out
    "BANCO"      TEXT,     -- B with C, P with D
    "VENCIMENTO" DATE,     -- due
    "PAGAMENTO"  DATE,     -- paid; Null while open
    "CREDOR"     INTEGER,  -- code in CREDOR or in CLIENTES
    "NOMECREDOR" TEXT,
    "CENTRO"     SMALLINT, -- cost centre
    "NOMECENTRO" TEXT,
    "CONTA"      TEXT,     -- XCONPG of the account, as text
    "FATURA"     TEXT,     -- order number, or the supplier's invoice
    "DOCUMENTO"  TEXT,
    "DESCRICAO"  TEXT,
    "PARCELA" SMALLINT, "PARCELAS" SMALLINT, -- instalment, of how many
    "VALORR"     DOUBLE, -- reais; below zero when it goes out
    "DOLAR"      DOUBLE, -- rate, reais for a dollar
    "VALORU"     DOUBLE, -- dollars
    "FORMA"      TEXT,   -- payment form
    "CHEQUE"     TEXT,
    "ULTNUM"     TEXT    -- shown with the accounts; nothing writes it
);
CREATE INDEX "CTASPAGAR_VENCIMENTO" ON "CTASPAGAR" ("VENCIMENTO");
CREATE INDEX "CTASPAGAR_PAGAMENTO" ON "CTASPAGAR" ("PAGAMENTO");
CREATE INDEX "CTASPAGAR_CREDOR" ON "CTASPAGAR" ("CREDOR");
CREATE INDEX "CTASPAGAR_FATURA" ON "CTASPAGAR" ("FATURA");
CREATE INDEX "CTASPAGAR_NOMECREDOR" ON "CTASPAGAR" ("NOMECREDOR");
CREATE INDEX "CTASPAGAR_CHEQUE" ON "CTASPAGAR" ("CHEQUE") WHERE "CHEQUE" IS NOT NULL;

-- Bank and cash accounts.
CREATE TABLE "XANCOS" (
    "XCONPG" INTEGER PRIMARY KEY AUTOINCREMENT,
    "XCONTA" TEXT, -- name or number
    "XCCDIG" TEXT, -- its check digit
    "XAGENC" TEXT, -- branch
    "XAGDIG" TEXT, -- its check digit
    "XCARTE" TEXT  -- portfolio
);

-- Cost centres. A new database has the centres 4 and 8, on which deliveries and quick sales are booked.
CREATE TABLE "CUSTOS" (
    "XCONPG" INTEGER PRIMARY KEY AUTOINCREMENT,
    "XCONTA" TEXT -- name
);

-- Care of vehicles ------------------------------------------------------------------------------------

-- Preventive maintenance, one plan for each plate.
CREATE TABLE "MANUT" (
    "IDLINHA"  INTEGER PRIMARY KEY AUTOINCREMENT,
    "PLACA"    TEXT NOT NULL,
    "VEICULO"  TEXT,
    "CLIENTE"  TEXT,    -- owner's name, not code
    "FONE"     TEXT,
    "EMAIL"    TEXT,
    "ATIVO"    TEXT,    -- flag
    "ABERTURA" DATE,    -- the dates below count from here
    "KMMEDIA"  INTEGER, -- km a month
    -- equipment and fuel, all flags
    "AR" TEXT, "Dir" TEXT, "VIDROS" TEXT, "Abs" TEXT, "CAMBIO" TEXT, "PORTAS" TEXT,
    "GAS" TEXT, "ALC" TEXT, "GASO" TEXT, "DIE" TEXT, "FLEX" TEXT,
    -- next service: odometer, and the day when it will probably show that
    "TROCAKM" INTEGER,         "TROCADT" DATE,         -- engine oil
    "FILTROOKM" INTEGER,       "FILTROODT" DATE,       -- oil filter
    "FILTROAKM" INTEGER,       "FILTROADT" DATE,       -- air filter
    "FILTROCKM" INTEGER,       "FILTROCDT" DATE,       -- fuel filter
    "FLUIDOKM" INTEGER,        "FLUIDODT" DATE,        -- brake fluid
    "PASTILHASKM" INTEGER,     "PASTILHASDT" DATE,     -- brake pads
    "LONASKM" INTEGER,         "LONASDT" DATE,         -- brake linings
    "AMORTECEDORESKM" INTEGER, "AMORTECEDORESDT" DATE, -- shock absorbers
    "MOLASKM" INTEGER,         "MOLASDT" DATE,         -- suspension and springs
    "ROLAMKM" INTEGER,         "ROLAMDT" DATE,         -- wheel bearings
    "PNEUKM" INTEGER,          "PNEUDT" DATE,          -- tyre rotation
    "ALINHAMENTOKM" INTEGER,   "ALINHAMENTODT" DATE,   -- alignment and balancing
    "CAIXADIRKM" INTEGER,      "CAIXADIRDT" DATE,      -- steering box
    "REGMOTKM" INTEGER,        "REGMOTDT" DATE,        -- engine tuning
    "REGINJKM" INTEGER,        "REGINJDT" DATE,        -- injection
    "BICOSKM" INTEGER,         "BICOSDT" DATE,         -- injector cleaning
    "VELASKM" INTEGER,         "VELASDT" DATE,         -- spark plugs and leads
    "CORREIAKM" INTEGER,       "CORREIADT" DATE,       -- timing belt
    "RADIADORKM" INTEGER,      "RADIADORDT" DATE,      -- radiator additive
    "ESCAPAKM" INTEGER,        "ESCAPADT" DATE,        -- exhaust
    "BATERIAKM" INTEGER,       "BATERIADT" DATE,       -- battery
    "FAROLKM" INTEGER,         "FAROLDT" DATE,         -- lamps
    "LIMPAKM" INTEGER,         "LIMPADT" DATE,         -- windscreen wipers
    "EXTINTORKM" INTEGER,      "EXTINTORDT" DATE,      -- fire extinguisher
    "FILTROACKM" INTEGER,      "FILTROACDT" DATE,      -- air-conditioning filter
    "HIGIKM" INTEGER,          "HIGIDT" DATE           -- air-conditioning hygiene
);
CREATE UNIQUE INDEX "MANUT_PLACA" ON "MANUT" ("PLACA");

-- How a vehicle was when the workshop received it.
CREATE TABLE "CHECK" (
    "CODIGO"  INTEGER PRIMARY KEY AUTOINCREMENT,
    "DATACHE" DATE,
    "CLIENTE" TEXT, -- name, not code
    "VEICULO" TEXT,
    "FONE"    TEXT,
    "PLACA"   TEXT,
    "KM"      TEXT,
    "COMB"    TEXT, -- fuel: 2 empty, 1 a quarter, V half, 3 three quarters, C full
    "SOM" TEXT, "TSOM" TEXT, -- 1 radio, 2 CD, 3 cassettes; remark
    "OBS"     TEXT,
    -- each thing looked at: flag, and remark
    "LATARIA" TEXT,       "TLATARIA" TEXT, -- body
    "PORTAS" TEXT,        "TPORTAS" TEXT,
    "RETROVISOR" TEXT,    "TRETROVISOR" TEXT,
    "PARACHOQUED" TEXT,   "TPARACHOQUED" TEXT,
    "PARACHOQUET" TEXT,   "TPARACHOQUET" TEXT,
    "CACAMBA" TEXT,       "TCACAMBA" TEXT,
    "FAROIS" TEXT,        "TFAROIS" TEXT,  -- lights
    "FAROLAUXILIAR" TEXT, "TFAROLAUXILIAR" TEXT,
    "LANTERNAD" TEXT,     "TLANTERNAD" TEXT,
    "LANTERNAT" TEXT,     "TLANTERNAT" TEXT,
    "PISCALD" TEXT,       "TPISCALD" TEXT,
    "PISCALE" TEXT,       "TPISCALE" TEXT,
    "PISCAALERTA" TEXT,   "TPISCAALERTA" TEXT,
    "LUZBAIXA" TEXT,      "TLUZBAIXA" TEXT,
    "LUZALTA" TEXT,       "TLUZALTA" TEXT,
    "LUZFREIO" TEXT,      "TLUZFREIO" TEXT,
    "LUZRE" TEXT,         "TLUZRE" TEXT,
    "LUZINTERNA" TEXT,    "TLUZINTERNA" TEXT,
    "PAINEL" TEXT,        "TPAINEL" TEXT,
    "CAMBIO" TEXT,        "TCAMBIO" TEXT,  -- leaks
    "MOTOR" TEXT,         "TMOTOR" TEXT,
    "DIFERENCIAL" TEXT,   "TDIFERENCIAL" TEXT,
    "TURBINA" TEXT,       "TTURBINA" TEXT,
    "BOMBAI" TEXT,        "TBOMBAI" TEXT,
    "BOMBAD" TEXT,        "TBOMBAD" TEXT,
    "FREIOS" TEXT,        "TFREIOS" TEXT,
    "BATERIA" TEXT,       "TBATERIA" TEXT,
    "RADIADOR" TEXT,      "TRADIADOR" TEXT,
    "MACACO" TEXT,        "TMACACO" TEXT,  -- accessories
    "TRIANGULO" TEXT,     "TTRIANGULO" TEXT,
    "ESTEPE" TEXT,        "TESTEPE" TEXT,
    "CHAVEDERODA" TEXT,   "TCHAVEDERODA" TEXT,
    "FERRAMENTAS" TEXT,   "TFERRAMENTAS" TEXT,
    "EXTINTOR" TEXT,      "TEXTINTOR" TEXT
);
CREATE INDEX "CHECK_CLIENTE" ON "CHECK" ("CLIENTE");
CREATE INDEX "CHECK_VEICULO" ON "CHECK" ("VEICULO");
CREATE INDEX "CHECK_PLACA" ON "CHECK" ("PLACA");

-- Warranties.
CREATE TABLE "GARANTIAS" (
    "CODIGO"     INTEGER PRIMARY KEY AUTOINCREMENT,
    "NUMSERIE"   TEXT, -- serial number, or "OS" and the order's code
    "CODCLIENTE" INTEGER,
    "NOMCLIENTE" TEXT,
    "CODPECA"    TEXT,
    "NOMPECA"    TEXT,
    "MODPECA"    TEXT,
    "DESPECA"    TEXT,
    "DE"         DATE, -- first day
    "ATE"        DATE, -- last day
    "OCORRENCIA" TEXT  -- notes
);
CREATE INDEX "GARANTIAS_NUMSERIE" ON "GARANTIAS" ("NUMSERIE");
CREATE INDEX "GARANTIAS_ATE" ON "GARANTIAS" ("ATE");
CREATE INDEX "GARANTIAS_CODCLIENTE" ON "GARANTIAS" ("CODCLIENTE");
-- Holds every column that a search by the customer's name lists.
CREATE INDEX "GARANTIAS_NOMCLIENTE" ON "GARANTIAS" ("NOMCLIENTE", "NUMSERIE");

-- Contracts with customers.
CREATE TABLE "CONTRATOS" (
    "IDLINHA"    INTEGER PRIMARY KEY AUTOINCREMENT,
    "NUMSERIE"   TEXT NOT NULL, -- contract number, typed
    "CODCLIENTE" INTEGER,
    "NOMCLIENTE" TEXT,
    "DE"         DATE,          -- first day
    "ATE"        DATE,          -- last day
    "OCORRENCIA" TEXT           -- notes
);
CREATE UNIQUE INDEX "CONTRATOS_NUMSERIE" ON "CONTRATOS" ("NUMSERIE");

-- Inspections for insurers ----------------------------------------------------------------------------

-- Inspection jobs.
CREATE TABLE "VISTORIAS" (
    "IDLINHA"    INTEGER PRIMARY KEY AUTOINCREMENT,
    "NUMSERIE"   TEXT NOT NULL, -- job number, typed; VISTO1 and VISTO2 hang on it
    "CIA"        TEXT,          -- name of the insurer
    "ABERTURA"   DATE,
    "FECHAMENTO" DATE,          -- a job with a date here is closed
    "DSAIDA" DATE, "HSAIDA" TEXT, -- vehicle left
    "VEICULO"    TEXT,
    "PLACA"      TEXT,
    "CHASSIS"    TEXT,
    "KM"         TEXT,
    "NOMCLIENTE" TEXT,
    "CPF"        TEXT,   -- CPF or CNPJ
    "RG"         TEXT,   -- identity card
    "TOTSEG"     DOUBLE, -- what the insurer pays, both pages
    "TOTFOR"     DOUBLE, -- what suppliers get, both pages
    -- payments of the deductible: bank, branch, account, amount, due date
    "BANCO1" TEXT, "AGENCIA1" TEXT, "CONTA1" TEXT, "VALOR1" DOUBLE, "VENCTO1" DATE,
    "BANCO2" TEXT, "AGENCIA2" TEXT, "CONTA2" TEXT, "VALOR2" DOUBLE, "VENCTO2" DATE,
    "BANCO3" TEXT, "AGENCIA3" TEXT, "CONTA3" TEXT, "VALOR3" DOUBLE, "VENCTO3" DATE,
    "BANCO4" TEXT, "AGENCIA4" TEXT, "CONTA4" TEXT, "VALOR4" DOUBLE, "VENCTO4" DATE
);
CREATE UNIQUE INDEX "VISTORIAS_NUMSERIE" ON "VISTORIAS" ("NUMSERIE");

-- Page 1 of a job's sheet. Each line: code, description, amounts for the insurer and for the supplier (as
-- typed), supplier, hours, sector, and the flag "paid".
CREATE TABLE "VISTO1" (
    "IDLINHA"  INTEGER PRIMARY KEY AUTOINCREMENT,
    "NUMSERIE" TEXT NOT NULL,
    "CODIGO1" TEXT,  "DESC1" TEXT,  "VLCIA1" TEXT,  "VLFOR1" TEXT,  "FORN1" TEXT,  "HORAS1" TEXT,  "SETOR1" TEXT,  "PAGO1" TEXT,
    "CODIGO2" TEXT,  "DESC2" TEXT,  "VLCIA2" TEXT,  "VLFOR2" TEXT,  "FORN2" TEXT,  "HORAS2" TEXT,  "SETOR2" TEXT,  "PAGO2" TEXT,
    "CODIGO3" TEXT,  "DESC3" TEXT,  "VLCIA3" TEXT,  "VLFOR3" TEXT,  "FORN3" TEXT,  "HORAS3" TEXT,  "SETOR3" TEXT,  "PAGO3" TEXT,
    "CODIGO4" TEXT,  "DESC4" TEXT,  "VLCIA4" TEXT,  "VLFOR4" TEXT,  "FORN4" TEXT,  "HORAS4" TEXT,  "SETOR4" TEXT,  "PAGO4" TEXT,
    "CODIGO5" TEXT,  "DESC5" TEXT,  "VLCIA5" TEXT,  "VLFOR5" TEXT,  "FORN5" TEXT,  "HORAS5" TEXT,  "SETOR5" TEXT,  "PAGO5" TEXT,
    "CODIGO6" TEXT,  "DESC6" TEXT,  "VLCIA6" TEXT,  "VLFOR6" TEXT,  "FORN6" TEXT,  "HORAS6" TEXT,  "SETOR6" TEXT,  "PAGO6" TEXT,
    "CODIGO7" TEXT,  "DESC7" TEXT,  "VLCIA7" TEXT,  "VLFOR7" TEXT,  "FORN7" TEXT,  "HORAS7" TEXT,  "SETOR7" TEXT,  "PAGO7" TEXT,
    "CODIGO8" TEXT,  "DESC8" TEXT,  "VLCIA8" TEXT,  "VLFOR8" TEXT,  "FORN8" TEXT,  "HORAS8" TEXT,  "SETOR8" TEXT,  "PAGO8" TEXT,
    "CODIGO9" TEXT,  "DESC9" TEXT,  "VLCIA9" TEXT,  "VLFOR9" TEXT,  "FORN9" TEXT,  "HORAS9" TEXT,  "SETOR9" TEXT,  "PAGO9" TEXT,
    "CODIGO10" TEXT, "DESC10" TEXT, "VLCIA10" TEXT, "VLFOR10" TEXT, "FORN10" TEXT, "HORAS10" TEXT, "SETOR10" TEXT, "PAGO10" TEXT,
    "CODIGO11" TEXT, "DESC11" TEXT, "VLCIA11" TEXT, "VLFOR11" TEXT, "FORN11" TEXT, "HORAS11" TEXT, "SETOR11" TEXT, "PAGO11" TEXT,
    "CODIGO12" TEXT, "DESC12" TEXT, "VLCIA12" TEXT, "VLFOR12" TEXT, "FORN12" TEXT, "HORAS12" TEXT, "SETOR12" TEXT, "PAGO12" TEXT,
    "CODIGO13" TEXT, "DESC13" TEXT, "VLCIA13" TEXT, "VLFOR13" TEXT, "FORN13" TEXT, "HORAS13" TEXT, "SETOR13" TEXT, "PAGO13" TEXT,
    "CODIGO14" TEXT, "DESC14" TEXT, "VLCIA14" TEXT, "VLFOR14" TEXT, "FORN14" TEXT, "HORAS14" TEXT, "SETOR14" TEXT, "PAGO14" TEXT,
    "CODIGO15" TEXT, "DESC15" TEXT, "VLCIA15" TEXT, "VLFOR15" TEXT, "FORN15" TEXT, "HORAS15" TEXT, "SETOR15" TEXT, "PAGO15" TEXT,
    "CODIGO16" TEXT, "DESC16" TEXT, "VLCIA16" TEXT, "VLFOR16" TEXT, "FORN16" TEXT, "HORAS16" TEXT, "SETOR16" TEXT, "PAGO16" TEXT
);
CREATE INDEX "VISTO1_NUMSERIE" ON "VISTO1" ("NUMSERIE");

-- Page 2 of a job's sheet, with the columns of page 1.
CREATE TABLE "VISTO2" (
    "IDLINHA"  INTEGER PRIMARY KEY AUTOINCREMENT,
    "NUMSERIE" TEXT NOT NULL,
    "CODIGO1" TEXT,  "DESC1" TEXT,  "VLCIA1" TEXT,  "VLFOR1" TEXT,  "FORN1" TEXT,  "HORAS1" TEXT,  "SETOR1" TEXT,  "PAGO1" TEXT,
    "CODIGO2" TEXT,  "DESC2" TEXT,  "VLCIA2" TEXT,  "VLFOR2" TEXT,  "FORN2" TEXT,  "HORAS2" TEXT,  "SETOR2" TEXT,  "PAGO2" TEXT,
    "CODIGO3" TEXT,  "DESC3" TEXT,  "VLCIA3" TEXT,  "VLFOR3" TEXT,  "FORN3" TEXT,  "HORAS3" TEXT,  "SETOR3" TEXT,  "PAGO3" TEXT,
    "CODIGO4" TEXT,  "DESC4" TEXT,  "VLCIA4" TEXT,  "VLFOR4" TEXT,  "FORN4" TEXT,  "HORAS4" TEXT,  "SETOR4" TEXT,  "PAGO4" TEXT,
    "CODIGO5" TEXT,  "DESC5" TEXT,  "VLCIA5" TEXT,  "VLFOR5" TEXT,  "FORN5" TEXT,  "HORAS5" TEXT,  "SETOR5" TEXT,  "PAGO5" TEXT,
    "CODIGO6" TEXT,  "DESC6" TEXT,  "VLCIA6" TEXT,  "VLFOR6" TEXT,  "FORN6" TEXT,  "HORAS6" TEXT,  "SETOR6" TEXT,  "PAGO6" TEXT,
    "CODIGO7" TEXT,  "DESC7" TEXT,  "VLCIA7" TEXT,  "VLFOR7" TEXT,  "FORN7" TEXT,  "HORAS7" TEXT,  "SETOR7" TEXT,  "PAGO7" TEXT,
    "CODIGO8" TEXT,  "DESC8" TEXT,  "VLCIA8" TEXT,  "VLFOR8" TEXT,  "FORN8" TEXT,  "HORAS8" TEXT,  "SETOR8" TEXT,  "PAGO8" TEXT,
    "CODIGO9" TEXT,  "DESC9" TEXT,  "VLCIA9" TEXT,  "VLFOR9" TEXT,  "FORN9" TEXT,  "HORAS9" TEXT,  "SETOR9" TEXT,  "PAGO9" TEXT,
    "CODIGO10" TEXT, "DESC10" TEXT, "VLCIA10" TEXT, "VLFOR10" TEXT, "FORN10" TEXT, "HORAS10" TEXT, "SETOR10" TEXT, "PAGO10" TEXT,
    "CODIGO11" TEXT, "DESC11" TEXT, "VLCIA11" TEXT, "VLFOR11" TEXT, "FORN11" TEXT, "HORAS11" TEXT, "SETOR11" TEXT, "PAGO11" TEXT,
    "CODIGO12" TEXT, "DESC12" TEXT, "VLCIA12" TEXT, "VLFOR12" TEXT, "FORN12" TEXT, "HORAS12" TEXT, "SETOR12" TEXT, "PAGO12" TEXT,
    "CODIGO13" TEXT, "DESC13" TEXT, "VLCIA13" TEXT, "VLFOR13" TEXT, "FORN13" TEXT, "HORAS13" TEXT, "SETOR13" TEXT, "PAGO13" TEXT,
    "CODIGO14" TEXT, "DESC14" TEXT, "VLCIA14" TEXT, "VLFOR14" TEXT, "FORN14" TEXT, "HORAS14" TEXT, "SETOR14" TEXT, "PAGO14" TEXT,
    "CODIGO15" TEXT, "DESC15" TEXT, "VLCIA15" TEXT, "VLFOR15" TEXT, "FORN15" TEXT, "HORAS15" TEXT, "SETOR15" TEXT, "PAGO15" TEXT,
    "CODIGO16" TEXT, "DESC16" TEXT, "VLCIA16" TEXT, "VLFOR16" TEXT, "FORN16" TEXT, "HORAS16" TEXT, "SETOR16" TEXT, "PAGO16" TEXT
);
CREATE INDEX "VISTO2_NUMSERIE" ON "VISTO2" ("NUMSERIE");

-- Models offered in an inspection.
CREATE TABLE "VEICULOS" (
    "IDLINHA" INTEGER PRIMARY KEY AUTOINCREMENT,
    "CODIGO"  INTEGER, -- only codes above 0 are offered
    "NOME"    TEXT
);

-- Archive ---------------------------------------------------------------------------------------------

-- Closed orders of past months: the columns of OS in the same order, so that rows move over as they are.
-- CODIGO is the code that the order had, not a counter of this table.
CREATE TABLE "OSM" (
    "CODIGO"      INTEGER PRIMARY KEY,
    "OS"          TEXT,
    "GENERO"      TEXT,
    "TIPO"        TEXT,
    "COTACAO"     DATE,
    "ABERTURA"    DATE,
    "FECHAMENTO"  DATE,
    "CLIENTE"     INTEGER,
    "NOMECLIENTE" TEXT,
    "FONECLIENTE" TEXT,
    "NIVEL"       SMALLINT,
    "CODMEC"      INTEGER,
    "MECANICO"    TEXT,
    "CONVENIO"    TEXT,
    "AUTORIZ"     TEXT,
    "PRISMA"      TEXT,
    "CHECK"       INTEGER,
    "PLACA"       TEXT,
    "CHASSIS"     TEXT,
    "VEICULO"     TEXT,
    "ANOMOD"      TEXT,
    "COR"         TEXT,
    "KM"          TEXT,
    "NUMSERIE"    TEXT,
    "MOTORISTA"   TEXT,
    "BLOQ"        TEXT,
    "ENTRADA" DATE,  "EAS" TEXT,
    "SAIDA" DATE,    "SAS" TEXT,
    "PROMESSA" TEXT, "PAS" TEXT,
    "AR" TEXT, "Dir" TEXT, "VIDROS" TEXT, "Abs" TEXT, "CAMBIO" TEXT, "PORTAS" TEXT, "POR4" TEXT,
    "GAS" TEXT, "ALC" TEXT, "GASO" TEXT, "DIE" TEXT, "FLEX" TEXT,
    "QUEIXA2"     TEXT,
    "QUEIXA"      TEXT,
    "RESSALVAS"   TEXT,
    "HORAS"       DOUBLE,
    "VLRMAO"      DOUBLE,
    "VLRPECAS"    DOUBLE,
    "CUSMAO"      DOUBLE,
    "CUSPECAS"    DOUBLE,
    "CUSTO"       DOUBLE,
    "ISS"         DOUBLE,
    "ICM"         DOUBLE,
    "IPI"         DOUBLE,
    "DESCP"       DOUBLE,
    "DESCS"       DOUBLE,
    "AGRAVO"      DOUBLE,
    "DESCONTO"    DOUBLE,
    "VLRDESC"     DOUBLE,
    "FRANQUIA"    DOUBLE,
    "TOTAL"       DOUBLE,
    "FORMA"       TEXT,
    "PARCELAS"    INTEGER,
    "TAXA"        DOUBLE,
    "VALORPAR1"   DOUBLE,
    "VALORPAR"    DOUBLE,
    "DAT1" DATE,  "VLR1" DOUBLE,  "BCO1" TEXT,  "CHQ1" TEXT,  "STA1" TEXT,
    "DAT2" DATE,  "VLR2" DOUBLE,  "BCO2" TEXT,  "CHQ2" TEXT,  "STA2" TEXT,
    "DAT3" DATE,  "VLR3" DOUBLE,  "BCO3" TEXT,  "CHQ3" TEXT,  "STA3" TEXT,
    "DAT4" DATE,  "VLR4" DOUBLE,  "BCO4" TEXT,  "CHQ4" TEXT,  "STA4" TEXT,
    "DAT5" DATE,  "VLR5" DOUBLE,  "BCO5" TEXT,  "CHQ5" TEXT,  "STA5" TEXT,
    "DAT6" DATE,  "VLR6" DOUBLE,  "BCO6" TEXT,  "CHQ6" TEXT,  "STA6" TEXT,
    "DAT7" DATE,  "VLR7" DOUBLE,  "BCO7" TEXT,  "CHQ7" TEXT,  "STA7" TEXT,
    "DAT8" DATE,  "VLR8" DOUBLE,  "BCO8" TEXT,  "CHQ8" TEXT,  "STA8" TEXT,
    "DAT9" DATE,  "VLR9" DOUBLE,  "BCO9" TEXT,  "CHQ9" TEXT,  "STA9" TEXT,
    "DAT10" DATE, "VLR10" DOUBLE, "BCO10" TEXT, "CHQ10" TEXT, "STA10" TEXT,
    "PREV"        DATE,
    "VIST"        DATE,
    "APRO"        DATE,
    "DESM"        DATE,
    "FUNI"        DATE,
    "PINT"        DATE,
    "POLI"        DATE,
    "MONM"        DATE,
    "MONF"        DATE,
    "ACAB"        DATE,
    "ANEXO1" TEXT, "ANEXO2" TEXT, "ANEXO3" TEXT, "ANEXO4" TEXT, "ANEXO5" TEXT,
    "ANEXO6" TEXT, "ANEXO7" TEXT, "ANEXO8" TEXT, "ANEXO9" TEXT, "ANEXO10" TEXT
);
CREATE INDEX "OSM_OS" ON "OSM" ("OS");
CREATE INDEX "OSM_PLACA" ON "OSM" ("PLACA");
CREATE INDEX "OSM_NOMECLIENTE" ON "OSM" ("NOMECLIENTE");
CREATE INDEX "OSM_VEICULO" ON "OSM" ("VEICULO");
CREATE INDEX "OSM_CHASSIS" ON "OSM" ("CHASSIS");
CREATE INDEX "OSM_AUTORIZ" ON "OSM" ("AUTORIZ");

-- The lines of the archived orders: the columns of ITEMOS in the same order.
CREATE TABLE "ITEMOSM" (
    "IDLINHA"   INTEGER PRIMARY KEY AUTOINCREMENT,
    "CODIGO"    INTEGER NOT NULL,
    "ITEM"      SMALLINT NOT NULL,
    "TIPO"      TEXT,
    "CODDESC"   TEXT,
    "DESCRICAO" TEXT,
    "QTD"       DOUBLE,
    "VLRUNI"    DOUBLE,
    "VLRTOT"    DOUBLE,
    "CUSUNI"    DOUBLE,
    "CUSTOT"    DOUBLE,
    "ISS"       DOUBLE,
    "ICM"       DOUBLE,
    "IPI"       DOUBLE,
    "COMISS"    DOUBLE,
    "CODMEC"    INTEGER,
    "NOMMEC"    TEXT,
    "TER"       TEXT,
    "COMPRADO"  TEXT,
    "NF"        TEXT,
    "NCM"       TEXT,
    "DESCNCM"   TEXT,
    "CFOP"      TEXT,
    "SIT"       TEXT,
    "MEDI"      TEXT,
    "IMPMUN"    DOUBLE,
    "IMPEST"    DOUBLE,
    "IMPFED"    DOUBLE,
    "IMPIMP"    DOUBLE,
    "CHAVE"     TEXT,
    "VERSAO"    TEXT
);
CREATE INDEX "ITEMOSM_CODIGO" ON "ITEMOSM" ("CODIGO");
CREATE UNIQUE INDEX "ITEMOSM_CODIGO_ITEM" ON "ITEMOSM" ("CODIGO", "ITEM");
CREATE INDEX "ITEMOSM_CODDESC" ON "ITEMOSM" ("CODDESC");

-- Filled anew for each use ----------------------------------------------------------------------------

-- Rows of the list or the labels being printed; each list puts its own things into these columns. Every running program
-- fills a private copy, so the shared table holds only the last mailing, for other programs to read. Those programs
-- don't know PTBR, and could neither sort nor filter by a column that has it.
CREATE TABLE "TMPETI" (
    "IDLINHA"  INTEGER PRIMARY KEY AUTOINCREMENT,
    "CONTATO"  TEXT COLLATE NOCASE,
    "NOME"     TEXT COLLATE NOCASE,
    "ENDERECO" TEXT COLLATE NOCASE,
    "BAIRRO"   TEXT COLLATE NOCASE,
    "CIDADE"   TEXT COLLATE NOCASE,
    "UF"       TEXT COLLATE NOCASE,
    "CEP"      TEXT COLLATE NOCASE,
    "VIGENCIA" DATE,
    "CODIGO"   DOUBLE,
    "REP1"     DOUBLE,
    "REP2"     DOUBLE,
    "PREMIO"   DOUBLE,
    "OK"       TEXT COLLATE NOCASE -- S a label, L a place left empty
);

-- TIPO10 to TIPO90 are the records of the state invoice programme, with the names and fixed values that it prescribes.
-- Other programs read these tables, so no column uses PTBR.

-- Header.
CREATE TABLE "TIPO10" (
    "IDLINHA" INTEGER PRIMARY KEY AUTOINCREMENT,
    "TIPO"    TEXT COLLATE NOCASE,
    "VERSAO"  TEXT COLLATE NOCASE,
    "CNPJ"    TEXT COLLATE NOCASE,
    "INICIO"  TEXT COLLATE NOCASE,
    "FIM"     TEXT COLLATE NOCASE
);

-- Invoices.
CREATE TABLE "TIPO20" (
    "IDLINHA"   INTEGER PRIMARY KEY AUTOINCREMENT,
    "TIPO"      TEXT COLLATE NOCASE,
    "FUNCAO"    TEXT COLLATE NOCASE,
    "X_JUST"    TEXT COLLATE NOCASE,
    "NAT_OP"    TEXT COLLATE NOCASE,
    "SERIE"     SMALLINT,
    "N_NF"      TEXT COLLATE NOCASE, -- ties the records of an invoice together
    "D_EMI"     DATE,
    "D_SAI_ENT" DATE,
    "TP_NF"     TEXT COLLATE NOCASE,
    "CFOP"      TEXT COLLATE NOCASE,
    "I_EST"     TEXT COLLATE NOCASE,
    "I_MUN"     TEXT COLLATE NOCASE,
    "CNPJ_CPF"  TEXT COLLATE NOCASE,
    "X_NOME"    TEXT COLLATE NOCASE,
    "X_LOGR"    TEXT COLLATE NOCASE,
    "NRO"       TEXT COLLATE NOCASE,
    "X_CPL"     TEXT COLLATE NOCASE,
    "X_BAIRRO"  TEXT COLLATE NOCASE,
    "X_MUN"     TEXT COLLATE NOCASE,
    "UF"        TEXT COLLATE NOCASE,
    "CEP"       TEXT COLLATE NOCASE,
    "X_PAIS"    TEXT COLLATE NOCASE,
    "FONE"      TEXT COLLATE NOCASE,
    "IE"        TEXT COLLATE NOCASE
);

-- The items of the invoices.
CREATE TABLE "TIPO30" (
    "IDLINHA"  INTEGER PRIMARY KEY AUTOINCREMENT,
    "N_NF"     TEXT COLLATE NOCASE,
    "TIPO"     TEXT COLLATE NOCASE,
    "C_PROD"   TEXT COLLATE NOCASE,
    "X_PROD"   TEXT COLLATE NOCASE,
    "NCM"      TEXT COLLATE NOCASE,
    "U_COM"    TEXT COLLATE NOCASE,
    "Q_COM"    DOUBLE,
    "V_UN_COM" DOUBLE,
    "V_PROD"   DOUBLE,
    "CST"      TEXT COLLATE NOCASE,
    "P_ICMS"   TEXT COLLATE NOCASE,
    "P_IPI"    TEXT COLLATE NOCASE,
    "V_IPI"    TEXT COLLATE NOCASE
);

-- The totals of the invoices.
CREATE TABLE "TIPO40" (
    "IDLINHA" INTEGER PRIMARY KEY AUTOINCREMENT,
    "TIPO"    TEXT COLLATE NOCASE,
    "N_NF"    TEXT COLLATE NOCASE,
    "V_BC"    DOUBLE,
    "V_ICMS"  DOUBLE,
    "V_BCST"  DOUBLE,
    "V_ST"    DOUBLE,
    "V_PROD"  DOUBLE,
    "V_FRETE" DOUBLE,
    "V_SEG"   DOUBLE,
    "V_DESC"  TEXT COLLATE NOCASE,
    "V_IPI"   DOUBLE,
    "V_OUTRO" DOUBLE,
    "V_NF"    DOUBLE,
    "V_SERV"  DOUBLE,
    "P_ISS"   SMALLINT,
    "V_ISS"   DOUBLE
);

-- The transport of the invoices.
CREATE TABLE "TIPO50" (
    "IDLINHA"   INTEGER PRIMARY KEY AUTOINCREMENT,
    "TIPO"      TEXT COLLATE NOCASE,
    "MOD_FRETE" TEXT COLLATE NOCASE,
    "X_NOME"    TEXT COLLATE NOCASE,
    "N_NF"      TEXT COLLATE NOCASE,
    "CNPJ_CPF"  TEXT COLLATE NOCASE,
    "X_ENDER"   TEXT COLLATE NOCASE,
    "X_MUN"     TEXT COLLATE NOCASE,
    "UF"        TEXT COLLATE NOCASE,
    "PLACA"     TEXT COLLATE NOCASE,
    "UF_PL"     TEXT COLLATE NOCASE,
    "IE"        TEXT COLLATE NOCASE,
    "Q_VOL"     SMALLINT,
    "ESP"       TEXT COLLATE NOCASE,
    "MARCA"     TEXT COLLATE NOCASE,
    "N_VOL"     TEXT COLLATE NOCASE,
    "PESO_L"    SMALLINT,
    "PESO_B"    SMALLINT
);

-- The additional texts of the invoices.
CREATE TABLE "TIPO60" (
    "IDLINHA"    INTEGER PRIMARY KEY AUTOINCREMENT,
    "TIPO"       TEXT COLLATE NOCASE,
    "N_NF"       TEXT COLLATE NOCASE,
    "FATURA"     TEXT COLLATE NOCASE,
    "INF_AD_FIS" TEXT COLLATE NOCASE,
    "INF_CPL"    TEXT COLLATE NOCASE
);

-- Trailer: how many records of each kind.
CREATE TABLE "TIPO90" (
    "IDLINHA"  INTEGER PRIMARY KEY AUTOINCREMENT,
    "TIPO"     TEXT COLLATE NOCASE,
    "Q_REG_20" INTEGER,
    "Q_REG_30" INTEGER,
    "Q_REG_40" INTEGER,
    "Q_REG_50" INTEGER,
    "Q_REG_60" INTEGER
);
