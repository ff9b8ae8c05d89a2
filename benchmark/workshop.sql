-- Ten years of a workshop: 50,000 customers, 30,000 parts, 200,000 orders with 1,000,000 lines. Every run makes
-- the same rows: a number times a prime, by the length of a list, picks the words.

CREATE TEMP TABLE "WORDS" ("LIST" TEXT, "N" INTEGER, "WORD" TEXT, PRIMARY KEY ("LIST", "N")) WITHOUT ROWID;
INSERT INTO "WORDS" SELECT lists.key, words.key, words.value FROM json_each('{
    "first":   ["ANA", "JOSÉ", "MARIA", "JOÃO", "ANTÔNIO", "FRANCISCA", "CARLOS", "PAULO", "MÁRCIA", "PEDRO", "LUCAS",
                "ADRIANA", "LUIZ", "MARCOS", "JULIANA", "GABRIEL", "PATRÍCIA", "RAFAEL", "FERNANDA", "SÉRGIO", "ALINE",
                "MARCELO", "SANDRA", "BRUNO", "CAMILA", "EDUARDO", "AMANDA", "FÁBIO", "JÉSSICA", "RODRIGO", "BEATRIZ"],
    "middle":  ["DE SOUZA", "DA SILVA", "DOS SANTOS", "PEREIRA", "DE OLIVEIRA", "FERREIRA", "ALVES", "GOMES", "RIBEIRO",
                "MARTINS", "DE CARVALHO", "LOPES", "SOARES", "BARBOSA", "VIEIRA", "ROCHA", "DIAS", "NUNES", "MOREIRA"],
    "last":    ["SILVA", "SANTOS", "OLIVEIRA", "LIMA", "ARAÚJO", "COSTA", "ALMEIDA", "NASCIMENTO", "D''ÁVILA", "MELO",
                "CARDOSO", "TEIXEIRA", "CAVALCANTI", "MONTEIRO", "MOURA", "FREITAS", "BATISTA", "CAMPOS", "MACHADO",
                "FARIAS", "GONÇALVES", "PINTO", "REIS"],
    "street":  ["RUA DAS FLORES", "AVENIDA BRASIL", "RUA SETE DE SETEMBRO", "RUA XV DE NOVEMBRO", "AVENIDA GETÚLIO VARGAS",
                "RUA TIRADENTES", "RUA SÃO JOSÉ", "RUA DUQUE DE CAXIAS", "AVENIDA SANTOS DUMONT", "RUA RUI BARBOSA",
                "TRAVESSA DA PAZ"],
    "quarter": ["CENTRO", "JARDIM AMÉRICA", "VILA NOVA", "BOA VISTA", "SÃO FRANCISCO", "INDUSTRIAL", "SANTA LUZIA"],
    "part":    ["FILTRO DE ÓLEO", "FILTRO DE AR", "PASTILHA DE FREIO", "DISCO DE FREIO", "AMORTECEDOR DIANTEIRO",
                "AMORTECEDOR TRASEIRO", "VELA DE IGNIÇÃO", "CORREIA DENTADA", "BOMBA D''ÁGUA", "KIT DE EMBREAGEM",
                "BATERIA 60AH", "PNEU 175/70 R13", "ÓLEO 5W30 1L", "LÂMPADA H4", "PALHETA DO LIMPADOR", "ROLAMENTO DA RODA",
                "JUNTA DO CABEÇOTE", "SENSOR DE OXIGÊNIO", "RADIADOR", "ALTERNADOR", "BIELETA", "PIVÔ DA SUSPENSÃO",
                "COXIM DO MOTOR"],
    "work":    ["TROCA DE ÓLEO", "ALINHAMENTO E BALANCEAMENTO", "REVISÃO DOS FREIOS", "TROCA DA CORREIA DENTADA",
                "LIMPEZA DE BICOS", "DIAGNÓSTICO ELETRÔNICO", "PINTURA DO PARA-CHOQUE", "TROCA DA EMBREAGEM",
                "CARGA DE GÁS DO AR"],
    "car":     ["GOL 1.0", "UNO MILLE", "PALIO 1.4", "CORSA SEDAN", "FIESTA 1.6", "CELTA", "CIVIC LXS", "COROLLA XEI",
                "HB20", "ONIX LT", "SANDERO", "STRADA", "KA", "FOX 1.6", "HILUX", "SAVEIRO", "C3"],
    "colour":  ["PRATA", "PRETO", "BRANCO", "CINZA", "VERMELHO", "AZUL", "VERDE"],
    "worker":  ["MÁRIO", "TIÃO", "WAGNER", "JOÃO CARLOS", "NILSON"],
    "pay":     ["DINHEIRO", "CARTÃO DE CRÉDITO", "PIX", "CHEQUE", "BOLETO"]
}') AS lists, json_each(lists.value) AS words;

CREATE TEMP TABLE "NUMBERS" ("I" INTEGER PRIMARY KEY);
INSERT INTO "NUMBERS" WITH RECURSIVE "N"("I") AS (SELECT 1 UNION ALL SELECT "I" + 1 FROM "N" WHERE "I" < 1000000)
    SELECT "I" FROM "N";

INSERT INTO "REGISTRO" ("FILIAL", "NOME", "FANTA", "CIDADE", "UF", "CODIBGE", "TIPO")
VALUES (1, 'OFICINA MODELO LTDA', 'OFICINA MODELO', 'SÃO PAULO', 'SP', '3550308', 'S');

INSERT INTO "CLIENTES" ("NOME", "PESSOA", "CPF", "TIPO", "TIPOC", "NIVEL", "NASC", "TELEFONE", "EMAIL", "CEP", "ENDERECO",
                        "NUMERO", "BAIRRO", "CIDADE", "UF", "CODIBGE", "OBS", "BLOQUEIO", "CONTRATO")
SELECT first."WORD" || ' ' || middle."WORD" || ' ' || last."WORD", 'Física', printf('%011d', "I" * 7368787 % 99999999999),
       'PARTICULAR', 3, 1 + "I" % 3, date('1950-01-01', ("I" * 7919 % 20000) || ' days'),
       printf('(11) 9%04d-%04d', "I" * 31 % 10000, "I" * 7919 % 10000), 'cliente' || "I" || '@exemplo.com.br',
       printf('%08d', 1000000 + "I" * 97 % 9000000), street."WORD", 1 + "I" * 13 % 2500, quarter."WORD", 'SÃO PAULO', 'SP',
       '3550308', CASE WHEN "I" % 9 = 0 THEN 'LIGAR SÓ DEPOIS DAS 18H' END, 'N', 'N'
FROM "NUMBERS"
JOIN "WORDS" AS first ON first."LIST" = 'first' AND first."N" = "I" * 7919 % 31
JOIN "WORDS" AS middle ON middle."LIST" = 'middle' AND middle."N" = "I" * 104729 % 19
JOIN "WORDS" AS last ON last."LIST" = 'last' AND last."N" = "I" * 1299709 % 23
JOIN "WORDS" AS street ON street."LIST" = 'street' AND street."N" = "I" % 11
JOIN "WORDS" AS quarter ON quarter."LIST" = 'quarter' AND quarter."N" = "I" % 7
WHERE "I" <= 50000 ORDER BY "I";

INSERT INTO "PECAS" ("CODIGO", "CODFOR", "NOME", "ATIVO", "ESTOQUE", "ESTMIN", "ESTMAX", "MODELO", "MEDIDA", "LOCAL", "NCM",
                     "PRCUSTO", "PRVENDA", "COMISS")
SELECT printf('P%05d', "I"), '0', part."WORD" || ' ' || car."WORD", 'S', "I" * 7 % 40, 5, 40, car."WORD", 'PC',
       printf('%s%02d', char(65 + "I" % 20), "I" % 60), '87089990', 10 + "I" * 31 % 40000 / 100.0, 20 + "I" * 31 % 40000 / 50.0, 5
FROM "NUMBERS"
JOIN "WORDS" AS part ON part."LIST" = 'part' AND part."N" = "I" * 7919 % 23
JOIN "WORDS" AS car ON car."LIST" = 'car' AND car."N" = "I" * 104729 % 17
WHERE "I" <= 30000 ORDER BY "I";

-- Five lines for each order: two works and three parts.
INSERT INTO "ITEMOS" ("CODIGO", "ITEM", "TIPO", "CODDESC", "DESCRICAO", "QTD", "VLRUNI", "VLRTOT", "CUSUNI", "CUSTOT", "ISS",
                      "ICM", "COMISS", "CODMEC", "NOMMEC", "NCM", "CFOP")
SELECT ("I" - 1) / 5 + 1, ("I" - 1) % 5 + 1, CASE WHEN part."CODIGO" IS NULL THEN 'S' ELSE 'P' END,
       coalesce(part."CODIGO", 'S' || work."N"), coalesce(part."NOME", work."WORD"), 1, coalesce(part."PRVENDA", 120),
       coalesce(part."PRVENDA", 120), coalesce(part."PRCUSTO", 0), coalesce(part."PRCUSTO", 0), 0, 0, 5, worker."N" + 1,
       worker."WORD", part."NCM", '5102'
FROM "NUMBERS"
JOIN "WORDS" AS work ON work."LIST" = 'work' AND work."N" = "I" * 7919 % 9
JOIN "WORDS" AS worker ON worker."LIST" = 'worker' AND worker."N" = "I" / 5 % 5
LEFT JOIN "PECAS" AS part ON "I" % 5 > 1 AND part."IDLINHA" = "I" * 7919 % 30000 + 1
ORDER BY "I";

INSERT INTO "OS" ("CODIGO", "OS", "GENERO", "TIPO", "COTACAO", "ABERTURA", "FECHAMENTO", "CLIENTE", "NOMECLIENTE",
                  "FONECLIENTE", "NIVEL", "CODMEC", "MECANICO", "PLACA", "VEICULO", "ANOMOD", "COR", "KM", "ENTRADA", "EAS",
                  "QUEIXA2", "VLRMAO", "VLRPECAS", "CUSPECAS", "TOTAL", "FORMA", "PARCELAS", "DAT1", "VLR1", "STA1")
SELECT "I", strftime('%m%Y', "DAY") || "I", 'O', 'VENDA OS', "DAY", "DAY", date("DAY", ("I" % 6) || ' days'),
       customer."CODIGO", customer."NOME", customer."TELEFONE", customer."NIVEL", worker."N" + 1, worker."WORD",
       printf('%s%d%s%02d', char(65 + "I" % 26, 65 + "I" / 26 % 26, 65 + "I" / 676 % 26), "I" % 10, char(65 + "I" % 9),
              "I" % 100),
       car."WORD", 2000 + "I" % 24, colour."WORD", "I" * 7919 % 250000, "DAY", '08:30', 'BARULHO AO FREAR; VERIFICAR ÓLEO',
       sums."WORK", sums."PARTS", sums."COST", sums."WORK" + sums."PARTS", pay."WORD", 1, "DAY",
       sums."WORK" + sums."PARTS", CASE WHEN "I" > 199000 THEN '0' ELSE '1' END
FROM (SELECT "I", date('2016-01-04', ("I" / 55) || ' days') AS "DAY" FROM "NUMBERS" WHERE "I" <= 200000)
JOIN (SELECT "CODIGO", sum("VLRTOT" * ("TIPO" = 'S')) AS "WORK", sum("VLRTOT" * ("TIPO" = 'P')) AS "PARTS",
             sum("CUSTOT") AS "COST" FROM "ITEMOS" GROUP BY "CODIGO") AS sums ON sums."CODIGO" = "I"
JOIN "CLIENTES" AS customer ON customer."CODIGO" = "I" * 7919 % 50000 + 1
JOIN "WORDS" AS worker ON worker."LIST" = 'worker' AND worker."N" = "I" % 5
JOIN "WORDS" AS car ON car."LIST" = 'car' AND car."N" = "I" * 104729 % 17
JOIN "WORDS" AS colour ON colour."LIST" = 'colour' AND colour."N" = "I" % 7
JOIN "WORDS" AS pay ON pay."LIST" = 'pay' AND pay."N" = "I" % 5
ORDER BY "I";
