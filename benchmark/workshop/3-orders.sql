-- 400,000 orders of five lines on 60,000 vehicles, 55 a day up to today. 1 to 200,000 are archived. Of the others, those
-- up to 399,500 are closed, those up to 399,800 open, the rest budgets. A code that ends in 7 is a counter sale.

CREATE TEMP TABLE "CARS" ("I" INTEGER PRIMARY KEY, "PLACA", "CHASSIS", "VEICULO", "ANOMOD", "COR", "CLIENTE", "NOME", "FONE",
                          "NIVEL");
INSERT INTO "CARS"
SELECT "I", printf('%s%d%s%02d', char(65 + "I" % 26, 65 + "I" / 26 % 26, 65 + "I" / 676 % 26), "I" % 10,
                   char(65 + "I" / 17576), "I" % 100),
       printf('9BWZZZ377VT%06d', "I"), car."WORD", printf('%d/%d', 2000 + "I" % 24, 2001 + "I" % 24), colour."WORD",
       customer."CODIGO", customer."NOME", customer."TELEFONE", customer."NIVEL"
FROM "NUMBERS"
JOIN "CLIENTES" AS customer ON customer."CODIGO" = ("I" - 1) % 50000 + 1
JOIN "WORDS" AS car ON car."LIST" = 'car' AND car."N" = "I" * 104729 % 17
JOIN "WORDS" AS colour ON colour."LIST" = 'colour' AND colour."N" = "I" % 7
WHERE "I" <= 60000;

-- An order has two services and three parts; a counter sale has five parts.
CREATE TEMP VIEW "LINES" AS
SELECT orders."I" AS "CODIGO", item."I" AS "ITEM", iif(part."CODIGO" IS NULL, 'S', 'P') AS "TIPO",
       coalesce(part."CODIGO", work."CODIGO") AS "CODDESC", coalesce(part."NOME", work."NOME") AS "DESCRICAO", 1 AS "QTD",
       coalesce(part."PRVENDA", work."VALOR") AS "VLRUNI", coalesce(part."PRVENDA", work."VALOR") AS "VLRTOT",
       coalesce(part."PRCUSTO", work."CUSTO") AS "CUSUNI", coalesce(part."PRCUSTO", work."CUSTO") AS "CUSTOT",
       0 AS "ISS", 0 AS "ICM", 0 AS "IPI", 5 AS "COMISS", iif(orders."I" % 10 = 7, 0, worker."CODIGO") AS "CODMEC",
       iif(orders."I" % 10 = 7, ' ', worker."NOME") AS "NOMMEC", 'N' AS "TER", coalesce(part."NCM", work."NCS") AS "NCM",
       '5102' AS "CFOP"
FROM "NUMBERS" AS orders
CROSS JOIN "MECANICO" AS worker ON worker."CODIGO" = orders."I" % 12 + 1
CROSS JOIN "NUMBERS" AS item ON item."I" <= 5
CROSS JOIN "SERVIÇOS" AS work ON work."IDLINHA" = (orders."I" * 5 + item."I") * 7919 % 1999 + 1
LEFT JOIN "PECAS" AS part ON part."IDLINHA" = iif(item."I" > 2 OR orders."I" % 10 = 7,
                                                  (orders."I" * 5 + item."I") * 7919 % 29989 + 1, NULL);

INSERT INTO "ITEMOSM" ("CODIGO", "ITEM", "TIPO", "CODDESC", "DESCRICAO", "QTD", "VLRUNI", "VLRTOT", "CUSUNI", "CUSTOT", "ISS",
                       "ICM", "IPI", "COMISS", "CODMEC", "NOMMEC", "TER", "NCM", "CFOP")
SELECT * FROM "LINES" WHERE "CODIGO" <= 200000;
INSERT INTO "ITEMOS" ("CODIGO", "ITEM", "TIPO", "CODDESC", "DESCRICAO", "QTD", "VLRUNI", "VLRTOT", "CUSUNI", "CUSTOT", "ISS",
                      "ICM", "IPI", "COMISS", "CODMEC", "NOMMEC", "TER", "NCM", "CFOP")
SELECT * FROM "LINES" WHERE "CODIGO" > 200000;

-- Every fourth order is paid in two instalments, a month apart.
INSERT INTO "OS" ("CODIGO", "OS", "GENERO", "TIPO", "COTACAO", "ABERTURA", "FECHAMENTO", "CLIENTE", "NOMECLIENTE", "NIVEL",
                  "CODMEC", "MECANICO", "PLACA", "CHASSIS", "VEICULO", "ANOMOD", "COR", "KM", "ENTRADA", "EAS", "QUEIXA2",
                  "BLOQ", "HORAS", "VLRMAO", "VLRPECAS", "CUSMAO", "CUSPECAS", "CUSTO", "ISS", "ICM", "IPI", "FRANQUIA", "TOTAL",
                  "FORMA", "PARCELAS", "DAT1", "VLR1", "STA1", "DAT2", "VLR2", "STA2")
SELECT "CODE", iif("CODE" <= 399800, ltrim(strftime('%m%Y', "DAY"), '0') || "CODE", NULL), 'O',
       iif("SALE", 'VENDA BALCÃO', 'VENDA OS'), "DAY", iif("CODE" <= 399800, "DAY", NULL), "CLOSED",
       coalesce(car."CLIENTE", 0), coalesce(car."NOME", 'CONSUMIDOR'), coalesce(car."NIVEL", 1),
       coalesce(seller."CODIGO", worker."CODIGO"), coalesce(seller."NOME", worker."NOME"), car."PLACA", car."CHASSIS",
       car."VEICULO", car."ANOMOD", car."COR", iif("SALE", NULL, "CODE" / 2), "DAY", '08:30',
       iif("SALE", 'VENDA BALCÃO', 'BARULHO AO FREAR; VERIFICAR ÓLEO'), 'N', "HOURS", "WORK", "SUM" - "WORK", 40 * "HOURS",
       "COST" - 40 * "HOURS", "COST", 0, 0, 0, 0, "SUM", pay."WORD", iif("CLOSED" IS NULL, NULL, 1 + "TWICE"),
       "CLOSED", iif("CLOSED" IS NULL, NULL, round("SUM" - "TWICE" * 50, 2)), iif("CLOSED" IS NULL, NULL, '1'),
       iif("TWICE", date("CLOSED", '1 month'), NULL), iif("TWICE", 50, NULL),
       iif("TWICE", iif(date("CLOSED", '1 month') < date('now'), '1', '0'), NULL)
FROM (SELECT "CODIGO" AS "CODE", "CODIGO" % 10 = 7 AND "CODIGO" <= 399800 AS "SALE",
             "CODIGO" % 4 = 0 AND "CODIGO" <= 399500 AS "TWICE",
             date('now', (("CODIGO" - 400000) / 55) || ' days') AS "DAY",
             iif("CODIGO" <= 399500, date('now', (("CODIGO" - 400000) / 55 + "CODIGO" % 6) || ' days'), NULL) AS "CLOSED",
             "HOURS", "WORK", "SUM", "COST"
      FROM (SELECT "CODIGO", sum("TIPO" = 'S' COLLATE BINARY) AS "HOURS", sum("VLRTOT" * ("TIPO" = 'S' COLLATE BINARY)) AS "WORK",
                   round(sum("VLRTOT"), 2) AS "SUM", round(sum("CUSTOT"), 2) AS "COST"
            FROM (SELECT "CODIGO", "TIPO", "VLRTOT", "CUSTOT" FROM "ITEMOSM"
                  UNION ALL SELECT "CODIGO", "TIPO", "VLRTOT", "CUSTOT" FROM "ITEMOS") GROUP BY "CODIGO"))
JOIN "MECANICO" AS worker ON worker."CODIGO" = "CODE" % 12 + 1
LEFT JOIN "VENDEDOR" AS seller ON seller."CODIGO" = iif("SALE", "CODE" / 10 % 5 + 1, NULL)
LEFT JOIN "CARS" AS car ON car."I" = iif("SALE", NULL, "CODE" * 7919 % 59999 + 1)
LEFT JOIN "WORDS" AS pay ON pay."LIST" = 'pay' AND pay."N" = iif("CLOSED" IS NULL, NULL, "CODE" % 5);

INSERT INTO "OSM" SELECT * FROM "OS" WHERE "CODIGO" <= 200000;
DELETE FROM "OS" WHERE "CODIGO" <= 200000;

-- The log lines, receivables and warranties that the orders at work left behind.
INSERT INTO "LOGUI" ("CLIENTE", "NOME", "REMARKS", "DATALOGUI", "HORALOGUI", "LIQUI")
SELECT "CODIGO", "NOMECLIENTE", 'INCLUSÂO DE ORÇAMENTO', strftime('%d/%m/%Y', "COTACAO"), "EAS", 'S' FROM "OS";

INSERT INTO "CTASPAGAR" ("TIPO", "BANCO", "VENCIMENTO", "PAGAMENTO", "CREDOR", "NOMECREDOR", "CENTRO", "NOMECENTRO", "CONTA",
                         "FATURA", "DESCRICAO", "PARCELA", "VALORR", "DOLAR", "VALORU", "FORMA")
SELECT 'C', 'B', iif("I" = 1, "DAT1", "DAT2"), iif("I" = 1, "DAT1", iif("STA2" = '1', "DAT2", NULL)), "CLIENTE", "NOMECLIENTE",
       iif("PLACA" IS NULL, 8, 0), 'RECEBIMENTO DE CLIENTES', '1', "OS",
       coalesce('REF.: PLACA: ' || "PLACA" || ' - VEÍCULO: ' || "VEICULO" || ' - ', '') || 'PARC.: ' || "I", "I",
       iif("I" = 1, "VLR1", "VLR2"), 1, iif("I" = 1, "VLR1", "VLR2"), "FORMA"
FROM "OS" CROSS JOIN "NUMBERS" ON "I" <= "PARCELAS" WHERE "FECHAMENTO" IS NOT NULL;

INSERT INTO "GARANTIAS" ("NUMSERIE", "CODCLIENTE", "NOMCLIENTE", "CODPECA", "NOMPECA", "MODPECA", "DESPECA", "DE", "ATE",
                         "OCORRENCIA")
SELECT 'OS' || "CODIGO", "CLIENTE", "NOMECLIENTE", 'CJ1', 'CONJUNTO DE SERVIÇOS DA OS', 'PEÇAS POSSUEM GARANTIAS ESPECÍFICAS',
       'PEÇAS IMPORTADAS NECESSITAM DE 4ª VIA', "ABERTURA", date("FECHAMENTO", '1 month'),
       "VEICULO" || ' PLACA: ' || "PLACA"
FROM "OS" WHERE "FECHAMENTO" IS NOT NULL;

-- One order in five has an invoice (1 to 39,900), another one a fiscal receipt.
INSERT INTO "NF" ("NUMERO", "EMISSAO", "VENCTO", "NATUREZA", "CFOP", "CODCLI", "NOMCLI", "OS", "CONTA", "PLACA", "VALORTOTAL",
                  "BASEICM", "VALORICM", "VALORIPI", "NOMS1", "QTS1", "VALORUS1", "VALORTS1", "NOMS2", "QTS2", "VALORUS2",
                  "VALORTS2", "PEC1", "NOME1", "QTD1", "VALORU1", "VALORT1", "PEC2", "NOME2", "QTD2", "VALORU2", "VALORT2",
                  "PEC3", "NOME3", "QTD3", "VALORU3", "VALORT3")
SELECT "OS"."CODIGO" / 5 - 40000, "FECHAMENTO", "DAT1", 'VENDA', '5102', "CLIENTE", "NOMECLIENTE", "OS", '1', "PLACA", "TOTAL",
       "TOTAL", 0, 0, a."DESCRICAO", 1, a."VLRUNI", a."VLRTOT", b."DESCRICAO", 1, b."VLRUNI", b."VLRTOT",
       c."CODDESC", c."DESCRICAO", 1, c."VLRUNI", c."VLRTOT", d."CODDESC", d."DESCRICAO", 1, d."VLRUNI", d."VLRTOT",
       e."CODDESC", e."DESCRICAO", 1, e."VLRUNI", e."VLRTOT"
FROM "OS"
CROSS JOIN "ITEMOS" AS a ON a."IDLINHA" = ("OS"."CODIGO" - 200001) * 5 + 1
CROSS JOIN "ITEMOS" AS b ON b."IDLINHA" = ("OS"."CODIGO" - 200001) * 5 + 2
CROSS JOIN "ITEMOS" AS c ON c."IDLINHA" = ("OS"."CODIGO" - 200001) * 5 + 3
CROSS JOIN "ITEMOS" AS d ON d."IDLINHA" = ("OS"."CODIGO" - 200001) * 5 + 4
CROSS JOIN "ITEMOS" AS e ON e."IDLINHA" = ("OS"."CODIGO" - 200001) * 5 + 5
WHERE "OS"."CODIGO" % 5 = 0 AND "FECHAMENTO" IS NOT NULL;

INSERT INTO "NF" ("NUMERO", "EMISSAO", "NATUREZA", "CFOP", "CODCLI", "NOMCLI", "OS", "PLACA", "ESPECIE", "TXA", "VALORFRETE",
                  "VALORSEGURO", "VALOROUTRAS", "VALORTOTAL", "BASEICM", "VALORICM", "VALORIPI")
SELECT 'CF' || "CODIGO", "FECHAMENTO", 'VENDA', '0', "CLIENTE", "NOMECLIENTE", "OS", 'AC', 'AVULSO', 'CUPOM FISCAL', 0, 0, 0,
       "TOTAL", 0, 0, 0
FROM "OS" WHERE "CODIGO" % 5 = 2 AND "FECHAMENTO" IS NOT NULL;
