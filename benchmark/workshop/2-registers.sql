-- The workshop, 50,000 customers, 300 suppliers, 12 mechanics, 5 salespeople, 2,000 services (S0001) and 30,000 parts
-- (P00001), with the small registers.

INSERT INTO "REGISTRO" ("FILIAL", "NOME", "FANTA", "CNPJ", "IE", "ENDERECO", "NUMERO", "BAIRRO", "CIDADE", "UF", "CEP",
                        "CODIBGE", "FONE1", "ULTNF", "TIPO")
VALUES (1, 'OFICINA MODELO LTDA', 'OFICINA MODELO', '11222333000181', '110042490114', 'AVENIDA PAULISTA', '1000',
        'BELA VISTA', 'SÃO PAULO', 'SP', '01310100', '3550308', '1133334444', 40000, 'S');

-- A CPF is nine digits and two check digits.
CREATE TEMP TABLE "CPFS" ("I" INTEGER PRIMARY KEY, "CPF" TEXT);
INSERT INTO "CPFS" SELECT "I", printf('%09d', "I" * 7368787 % 999999937) FROM "NUMBERS" WHERE "I" <= 50000;
UPDATE "CPFS" SET "CPF" = "CPF" || ((SELECT sum(substr("CPF", place."I", 1) * (length("CPF") + 2 - place."I"))
                                     FROM "NUMBERS" AS place WHERE place."I" <= length("CPF")) * 10 % 11 % 10);
UPDATE "CPFS" SET "CPF" = "CPF" || ((SELECT sum(substr("CPF", place."I", 1) * (length("CPF") + 2 - place."I"))
                                     FROM "NUMBERS" AS place WHERE place."I" <= length("CPF")) * 10 % 11 % 10);

INSERT INTO "CLIENTES" ("NOME", "PESSOA", "CPF", "TIPO", "TIPOC", "NIVEL", "NASC", "TELEFONE", "EMAIL", "CEP", "ENDERECO",
                        "NUMERO", "BAIRRO", "CIDADE", "UF", "CODIBGE", "OBS", "BLOQUEIO", "CONTRATO")
SELECT first."WORD" || ' ' || middle."WORD" || ' ' || last."WORD", 'Física', cpf."CPF",
       'PARTICULAR', 3, 1 + "I" % 3, date('1950-01-01', ("I" * 7919 % 20000) || ' days'),
       printf('(11) 9%04d-%04d', "I" * 31 % 10000, "I" * 7919 % 10000), 'cliente' || "I" || '@exemplo.com.br',
       printf('%08d', 1000000 + "I" * 97 % 9000000), street."WORD", 1 + "I" * 13 % 2500, quarter."WORD", 'SÃO PAULO', 'SP',
       '3550308', CASE WHEN "I" % 9 = 0 THEN 'LIGAR SÓ DEPOIS DAS 18H' END, 'N', 'N'
FROM "NUMBERS"
JOIN "CPFS" AS cpf USING ("I")
JOIN "WORDS" AS first ON first."LIST" = 'first' AND first."N" = "I" * 7919 % 31
JOIN "WORDS" AS middle ON middle."LIST" = 'middle' AND middle."N" = "I" * 104729 % 19
JOIN "WORDS" AS last ON last."LIST" = 'last' AND last."N" = "I" * 1299709 % 23
JOIN "WORDS" AS street ON street."LIST" = 'street' AND street."N" = "I" % 11
JOIN "WORDS" AS quarter ON quarter."LIST" = 'quarter' AND quarter."N" = "I" % 7
WHERE "I" <= 50000 ORDER BY "I";


INSERT INTO "CREDOR" ("NOME", "CPF", "FAB", "ENDERECO", "CEP", "BAIRRO", "CIDADE", "UF", "TELEFONE", "CONTATO")
SELECT 'AUTOPEÇAS ' || "NOME", "CPF", iif("CODIGO" <= 200, 'S', 'N'), "ENDERECO", "CEP", "BAIRRO", "CIDADE", "UF", "TELEFONE",
       "NOME"
FROM "CLIENTES" WHERE "CODIGO" <= 300;

INSERT INTO "MECANICO" ("NOME", "CSS", "CSSP", "RETORNO", "TELEFONE", "CPF", "FUNCAO", "ANIV", "ADMISSAO")
SELECT "NOME", 10, 2, 0, "TELEFONE", "CPF", 'MECÂNICO', "NASC", date('now', '-10 years')
FROM "CLIENTES" WHERE "CODIGO" BETWEEN 301 AND 312;

INSERT INTO "VENDEDOR" ("NOME", "TELEFONE", "RETORNO")
SELECT "NOME", "TELEFONE", 3 FROM "CLIENTES" WHERE "CODIGO" BETWEEN 313 AND 317;

INSERT INTO "CONVENIOS" ("NOMECON", "CIDADECON", "ESTADOCON")
SELECT 'FROTA ' || "WORD", 'SÃO PAULO', 'SP' FROM "WORDS" WHERE "LIST" = 'last';

INSERT INTO "CIAS" ("CODIGO", "NOME", "META")
SELECT "N" + 1, "WORD" || ' SEGUROS', 50000 FROM "WORDS" WHERE "LIST" = 'last';

INSERT INTO "LINHA" ("NOME") SELECT "WORD" FROM "WORDS" WHERE "LIST" = 'line';
INSERT INTO "CUSTOS" ("XCONTA") SELECT "WORD" FROM "WORDS" WHERE "LIST" = 'centre';
INSERT INTO "XANCOS" ("XCONTA", "XAGENC") VALUES ('CAIXA', ''), ('CONTA CORRENTE', '1234'), ('POUPANÇA', '1234');

INSERT INTO "JUROS" ("FORMA", "PAR1", "PAR2", "PAR3", "PAR4", "PAR5", "PAR6", "PAR7", "PAR8", "PAR9", "PAR10")
VALUES ('C.CRÉDITO', 2.5, 3, 3.5, 4, 4.5, 5, 5.5, 6, 6.5, 7), ('C.DÉBITO', 1.5, 0, 0, 0, 0, 0, 0, 0, 0, 0);

INSERT INTO "SERVIÇOS" ("CODIGO", "NOME", "HORAS", "NCS", "CUSTO", "VALOR", "NIVEL2", "NIVEL3", "ISS", "COMISS", "TER",
                        "ATUALIZA")
SELECT printf('S%04d', "I"), work."WORD" || ' ' || car."WORD" || ' ' || (2000 + "I" / 153), 1, '120013110', 40, 80 + "I" % 200,
       75 + "I" % 200, 70 + "I" % 200, 5, 10, 'N', date('now', -("I" % 900) || ' days')
FROM "NUMBERS"
JOIN "WORDS" AS work ON work."LIST" = 'work' AND work."N" = "I" % 9
JOIN "WORDS" AS car ON car."LIST" = 'car' AND car."N" = "I" % 17
WHERE "I" <= 2000 ORDER BY "I";

INSERT INTO "PECAS" ("CODIGO", "CODFOR", "NOME", "ATIVO", "ESTOQUE", "ESTMIN", "ESTMAX", "MODELO", "MEDIDA", "LOCAL", "NCM",
                     "CODFAB", "NOMFAB", "CODLIN", "NOMLIN", "ICM", "IPI", "PRAQUISICAO", "PRCUSTO", "PRVENDA", "NV2", "NV3",
                     "COMISS")
SELECT printf('P%05d', "I"), printf('F%05d', "I"), part."WORD" || ' ' || car."WORD" || ' ' || (100 + "I" / 391), 'S',
       "I" * 7 % 40, 5, 40, car."WORD", 'PC', printf('%s%02d', char(65 + "I" % 20), "I" % 60), '87089990', maker."CODIGO",
       maker."NOME", line."CODIGO", line."NOME", 0, 0, "COST", "COST", 2 * "COST", 2 * "COST" - 1, 2 * "COST" - 2, 5
FROM (SELECT "I", (1000 + "I" * 31 % 40000) / 100.0 AS "COST" FROM "NUMBERS" WHERE "I" <= 30000)
JOIN "WORDS" AS part ON part."LIST" = 'part' AND part."N" = "I" * 7919 % 23
JOIN "WORDS" AS car ON car."LIST" = 'car' AND car."N" = "I" * 104729 % 17
JOIN "CREDOR" AS maker ON maker."CODIGO" = "I" % 200 + 1
JOIN "LINHA" AS line ON line."CODIGO" = "I" % 8 + 1
ORDER BY "I";
