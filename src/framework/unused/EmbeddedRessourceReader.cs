using System.Reflection;

namespace korvo.BaseLogic;

public static class EmbeddedRessourceReader
{
    /// <summary>The lines of a text that is packed into an assembly, without the blank ones.</summary>
    public static string[] ReadAllLinesFromEmbeddedRessource(string path, Assembly asm)
    {
        using var stream = asm.GetManifestResourceStream(path)
            ?? throw new FileNotFoundException($"File {path} not found as embedded resource in assembly {asm.FullName}");
        using var reader = new StreamReader(stream);
        return reader.ReadToEnd().Split(['\r', '\n'], StringSplitOptions.RemoveEmptyEntries);
    }
}
