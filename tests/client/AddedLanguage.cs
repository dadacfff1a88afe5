/*
 * Copies the client's text files into the player's folder, adds the new language there and only
 * then points Localization.Folder at the copy, so the shared originals stay unchanged.
 */
namespace Vineyard.Client.Tests;

/// <summary>One more language, for the client of this test alone.</summary>
static class AddedLanguage
{
    public static void Write(string language, string texts)
    {
        var own = Directory.CreateDirectory(Path.Combine(UserData.Folder, "texts")).FullName;
        foreach (var file in Directory.GetFiles(Localization.Folder))
            File.Copy(file, Path.Combine(own, Path.GetFileName(file)));
        File.WriteAllText(Path.Combine(own, language + ".json"), texts);
        Localization.Folder = own;
    }
}
