/*
 * Sets both console colours and then writes, the line version adding a line break and passing on
 * to the other; the colours stay set for whatever is written next.
 */
namespace korvo.BaseLogic;

/// <summary>Writes coloured text to the console.</summary>
public static class ConsoleWriter
{
    public static void WriteLine(string text, ConsoleColor backgroundColor, ConsoleColor foregroundColor) =>
        Write(text + Environment.NewLine, backgroundColor, foregroundColor);

    public static void Write(string text, ConsoleColor backgroundColor, ConsoleColor foregroundColor)
    {
        Console.BackgroundColor = backgroundColor;
        Console.ForegroundColor = foregroundColor;
        Console.Write(text);
    }
}
