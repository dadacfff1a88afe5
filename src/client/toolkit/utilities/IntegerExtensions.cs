/*
 * Writes whole numbers as Roman numerals by greedily subtracting the values of a fixed table.
 */
using System.Text;

namespace Vineyard.Client.Toolkit;

public static class IntegerExtensions
{
    /// <summary>
    /// Must stay in descending order with pairs such as CM included, or 900 would become DCCCC.
    /// </summary>
    static readonly (int Value, string Sign)[] Signs =
    [
        (1000, "M"), (900, "CM"), (500, "D"), (400, "CD"), (100, "C"), (90, "XC"), (50, "L"), (40, "XL"), (10, "X"), (9, "IX"), (5, "V"), (4, "IV"), (1, "I"),
    ];

    /// <summary>The number in Roman numerals; nothing for 0.</summary>
    public static string ToRoman(this int number)
    {
        if (number is < 0 or > 3999)
            throw new ArgumentOutOfRangeException(nameof(number), "insert value between 1 and 3999");
        var text = new StringBuilder();
        // 1994 gives M, CM, XC, IV, leaving 0.
        foreach (var (value, sign) in Signs)
            for (; number >= value; number -= value)
                text.Append(sign);
        return text.ToString();
    }
}
