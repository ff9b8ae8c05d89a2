/*
 * Turns a text into the bars and spaces of Code 128 and paints them. code128() first picks sign
 * values, switching between set B for single characters and set C for pairs of digits, then adds
 * the check sign and looks up the widths. drawBarCode() scales these to the area and draws nothing
 * for a text that cannot be coded.
 */
#include "platform/reports/barcode.h"

#include <QPainter>

#include <algorithm>

namespace
{

// The widths of the 106 signs, three bars and three spaces each.
constexpr const char *signs[] = {
    "212222", "222122", "222221", "121223", "121322", "131222", "122213", "122312", "132212", "221213",
    "221312", "231212", "112232", "122132", "122231", "113222", "123122", "123221", "223211", "221132",
    "221231", "213212", "223112", "312131", "311222", "321122", "321221", "312212", "322112", "322211",
    "212123", "212321", "232121", "111323", "131123", "131321", "112313", "132113", "132311", "211313",
    "231113", "231311", "112133", "112331", "132131", "113123", "113321", "133121", "313121", "211331",
    "231131", "213113", "213311", "213131", "311123", "311321", "331121", "312113", "312311", "332111",
    "314111", "221411", "431111", "111224", "111422", "121124", "121421", "141122", "141221", "112214",
    "112412", "122114", "122411", "142112", "142211", "241211", "221114", "413111", "241112", "134111",
    "111242", "121142", "121241", "114212", "124112", "124211", "411212", "421112", "421211", "212141",
    "214121", "412121", "111143", "111341", "131141", "114113", "114311", "411113", "411311", "113141",
    "114131", "311141", "411131", "211412", "211214", "211232"};
constexpr const char *stop = "2331112";
constexpr int toSetC = 99, toSetB = 100, startB = 104, startC = 105;

// How many digits stand from here on.
qsizetype digitsAt(const QByteArray &text, qsizetype at)
{
    qsizetype end = at;
    while (end < text.size() && text[end] >= '0' && text[end] <= '9')
        ++end;
    return end - at;
}

} // namespace

QByteArray code128(const QString &text)
{
    const QByteArray bytes = text.toUtf8();
    // Bytes of accented letters fail one of the two tests whether char is signed or not.
    if (bytes.isEmpty() ||
        std::any_of(bytes.begin(), bytes.end(), [](char sign) { return sign < ' ' || sign > '~'; }))
        return {};

    // Set C packs two digits into one sign, which pays from four digits on.
    QList<int> values;
    bool inPairs = digitsAt(bytes, 0) >= 4;
    values.append(inPairs ? startC : startB);
    // 1234AB gives 105, 12, 34, 100, 33, 34: start in C, two pairs, change to B, two letters. An
    // odd run inside a text, as in A12345, writes its first digit in B, so that the rest can go in
    // pairs.
    for (qsizetype at = 0; at < bytes.size();) {
        const qsizetype digits = digitsAt(bytes, at);
        if (inPairs && digits >= 2) {
            values.append((bytes[at] - '0') * 10 + bytes[at + 1] - '0');
            at += 2;
        } else if (inPairs) {
            values.append(toSetB);
            inPairs = false;
        } else if (digits >= 4 && digits % 2 == 0) {
            values.append(toSetC);
            inPairs = true;
        } else {
            values.append(bytes[at++] - ' ');
        }
    }
    // Each value counts times its place, and the start sign once: for 1234AB the sum is 787 and
    // the check sign 66.
    int check = values[0];
    for (qsizetype i = 1; i < values.size(); ++i)
        check += int(i) * values[i];
    values.append(check % 103);

    QByteArray widths;
    for (const int value : values)
        widths += signs[value];
    return widths + stop;
}

void drawBarCode(QPainter &painter, const QRectF &area, const QString &text)
{
    const QByteArray widths = code128(text);
    if (widths.isEmpty())
        return;
    constexpr int quiet = 10; // modules of empty paper that scanners need on either side
    int modules = 2 * quiet;
    for (const char width : widths)
        modules += width - '0';
    // Bars of more than half a millimetre only waste paper.
    const double module = std::min(area.width() / modules, 50.0);
    // Centres the code: 100 modules of 50 in an area of 8000 leave 1500 on each side, and the
    // first bar begins 500 further in.
    double x = area.left() + (area.width() - module * modules) / 2 + quiet * module;
    for (qsizetype i = 0; i < widths.size(); ++i) {
        const double width = (widths[i] - '0') * module;
        // Signs have six widths and begin with a bar, so even places are bars throughout.
        if (i % 2 == 0)
            painter.fillRect(QRectF(x, area.top(), width, area.height()), Qt::black);
        x += width;
    }
}
