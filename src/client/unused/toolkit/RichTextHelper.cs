namespace Vineyard.Client.Toolkit;

/// <summary>Tags for coloured words in a text.</summary>
public static class RichTextHelper
{
    public const string ExitColorTag = "</color>";

    public static string ColorTag(Color color) => $"<color={color}>";
}
