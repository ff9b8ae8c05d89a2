-- 20,000 requisitions of three parts, all but the last hundred delivered and owed to their supplier; 10,000 quotations;
-- the running costs.

INSERT INTO "REQUISICAO" ("REQUISICAO", "CODCRE", "NOMCRE", "FATURA", "VALOR", "DATREQ", "DATESP", "DATENT", "VENCIMENTO",
                          "CODPEC1", "NOMPEC1", "QTD1", "VLU1", "VLT1", "CODPEC2", "NOMPEC2", "QTD2", "VLU2", "VLT2",
                          "CODPEC3", "NOMPEC3", "QTD3", "VLU3", "VLT3")
SELECT "I", a."CODFAB", a."NOMFAB", 'NF' || "I", round(10 * (a."PRCUSTO" + b."PRCUSTO" + c."PRCUSTO"), 2), "DAY",
       date("DAY", '5 days'), iif("I" <= 19900, date("DAY", '5 days'), NULL), date("DAY", '35 days'),
       a."CODIGO", a."NOME", 10, a."PRCUSTO", round(10 * a."PRCUSTO", 2),
       b."CODIGO", b."NOME", 10, b."PRCUSTO", round(10 * b."PRCUSTO", 2),
       c."CODIGO", c."NOME", 10, c."PRCUSTO", round(10 * c."PRCUSTO", 2)
FROM (SELECT "I", date('now', (("I" - 20000) * 2 / 11) || ' days') AS "DAY" FROM "NUMBERS" WHERE "I" <= 20000)
CROSS JOIN "PECAS" AS a ON a."IDLINHA" = ("I" * 7919 + 0) % 30000 + 1
CROSS JOIN "PECAS" AS b ON b."IDLINHA" = ("I" * 7919 + 200) % 30000 + 1
CROSS JOIN "PECAS" AS c ON c."IDLINHA" = ("I" * 7919 + 400) % 30000 + 1
ORDER BY "I";

UPDATE "PECAS" SET ("PULT", "DULT", "IULT", "FULT") = ("VLU1", "DATENT", "INDICE", "NOMCRE"),
                   ("PMAX", "DMAX", "IMAX", "FMAX") = ("VLU1", "DATENT", "INDICE", "NOMCRE"),
                   ("PMIN", "DMIN", "IMIN", "FMIN") = ("VLU1", "DATENT", "INDICE", "NOMCRE")
FROM "REQUISICAO" WHERE "IDLINHA" = substr("CODPEC1", 2) + 0 AND "DATENT" IS NOT NULL;

INSERT INTO "CTASPAGAR" ("TIPO", "BANCO", "VENCIMENTO", "PAGAMENTO", "CREDOR", "NOMECREDOR", "CENTRO", "NOMECENTRO", "CONTA",
                         "FATURA", "DESCRICAO", "PARCELA", "VALORR", "DOLAR", "VALORU")
SELECT 'D', 'P', "VENCIMENTO", iif("VENCIMENTO" < date('now'), "VENCIMENTO", NULL), "CODCRE", "NOMCRE", 4,
       'PAGTO DE PEÇAS/SERVIÇOS', '1', "FATURA", 'REQUISIÇÃO ' || "REQUISICAO", 1, -"VALOR", 1, -"VALOR"
FROM "REQUISICAO" WHERE "DATENT" IS NOT NULL;

INSERT INTO "CTASPAGAR" ("TIPO", "BANCO", "VENCIMENTO", "PAGAMENTO", "CREDOR", "NOMECREDOR", "CENTRO", "NOMECENTRO", "CONTA",
                         "DESCRICAO", "PARCELA", "PARCELAS", "VALORR", "DOLAR", "VALORU", "FORMA", "CHEQUE")
SELECT 'D', 'P', "DAY", iif("DAY" < date('now'), "DAY", NULL), "CODIGO", "NOME", "XCONPG", "XCONTA", '2', "XCONTA", 1, 1,
       -(200 + "I" * 31 % 3000), 1, 200 + "I" * 31 % 3000, 'CHEQUES', 100000 + "I"
FROM (SELECT "I", date('now', (("I" - 7200) / 2) || ' days') AS "DAY" FROM "NUMBERS" WHERE "I" <= 7300)
CROSS JOIN "CREDOR" ON "CODIGO" = 201 + "I" % 100
CROSS JOIN "CUSTOS" ON "XCONPG" = "I" % 7 + 9;

INSERT INTO "COTACAO" ("DATCOT", "CODIGO", "NOMEPEC", "MODELO", "NOMLIN", "PRVENDA", "COTCRE1", "COTNRE1", "COTPRE1", "COTDAT1",
                       "COTCRE2", "COTNRE2", "COTPRE2", "COTDAT2")
SELECT "DATREQ", part."CODIGO", part."NOME", "MODELO", "NOMLIN", "PRVENDA", "CODCRE", "NOMCRE", "VLU1", "DATESP",
       other."CODIGO", other."NOME", "VLU1" + 3, "DATESP"
FROM "REQUISICAO"
CROSS JOIN "PECAS" AS part ON part."IDLINHA" = substr("CODPEC1", 2) + 0
CROSS JOIN "CREDOR" AS other ON other."CODIGO" = "CODCRE" % 200 + 1
WHERE "INDICE" % 2 = 0;
