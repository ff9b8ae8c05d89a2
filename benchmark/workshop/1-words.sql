-- The words that the other files pick from: a row's number times a prime, modulo the length of a list, picks a word. So
-- every fill makes the same rows, but for the dates, which count back from today.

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
    "pay":     ["DINHEIRO", "C.CRÉDITO", "C.DÉBITO", "CHEQUES", "BOLETO BANCÁRIO"],
    "line":    ["MOTOR", "FREIOS", "SUSPENSÃO", "ELÉTRICA", "FILTROS", "LUBRIFICANTES", "PNEUS", "FUNILARIA"],
    "centre":  ["ALUGUEL", "ENERGIA", "FOLHA DE PAGAMENTO", "SEGUROS", "IMPOSTOS", "TELEFONE", "FERRAMENTAS"]
}') AS lists, json_each(lists.value) AS words;

CREATE TEMP TABLE "NUMBERS" ("I" INTEGER PRIMARY KEY);
INSERT INTO "NUMBERS" WITH RECURSIVE "N"("I") AS (SELECT 1 UNION ALL SELECT "I" + 1 FROM "N" WHERE "I" < 400000)
    SELECT "I" FROM "N";
