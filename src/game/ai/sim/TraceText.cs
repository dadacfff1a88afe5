/*
 * Builds trace text as a C# interpolated string handler: the compiler runs the constructor first
 * and the append calls only if isWanted came back true, so with verbose off the values in the
 * braces are not even evaluated.
 */
using System.Runtime.CompilerServices;
using System.Text;
using korvo.BaseLogic;

namespace korvo.Logic.QLN.AI;

/// <summary>A line for the console that is put together only when somebody reads it.</summary>
[InterpolatedStringHandler]
readonly ref struct TraceText
{
    readonly StringBuilder? text;

    public TraceText(int literalLength, int formattedCount, IComputerQuestions port, out bool isWanted)
    {
        isWanted = port.verbose;
        // Null exactly when isWanted is false; the appends are skipped then, which is why they may
        // use text! unchecked.
        text = isWanted ? new StringBuilder(literalLength + 8 * formattedCount) : null;
    }

    public static void Write(string line) => ConsoleWriter.WriteLine(line, ConsoleColor.Black, ConsoleColor.White);

    public void AppendLiteral(string value) => text!.Append(value);
    public void AppendFormatted<T>(T value) => text!.Append(value);
    /// <summary>
    /// Joined without a separator: 1, 2, 3 reads 123.
    /// </summary>
    public void AppendFormatted<T>(List<T> values) => text!.AppendJoin("", values);
    public void AppendFormatted(ActionSpaceType value) => text!.Append(ActionSpace.GetActionSpaceTypeString(value));

    public override string ToString() => text?.ToString() ?? "";
}
