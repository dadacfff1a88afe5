using Microsoft.AspNetCore.Builder;
using Microsoft.AspNetCore.Http;
using Microsoft.Extensions.FileProviders;
using Newtonsoft.Json;

namespace Vineyard.Server;

/// <summary>Pictures that don't ship with the game: whatever the operator has put into "assets" and "profilepics" of the folder.</summary>
static class Pictures
{
    const string Assets = "assets/";

    public static void MapPictures(this WebApplication app, string folder)
    {
        Directory.CreateDirectory(Path.Combine(folder, Assets));
        Directory.CreateDirectory(Path.Combine(folder, "profilepics"));

        // The provider finds nothing outside its folder.
        var files = new PhysicalFileProvider(folder);
        app.UseStaticFiles(new StaticFileOptions { FileProvider = files });
        app.MapMethods($"/{Assets}getallmodified.php", ["GET", "POST"], (HttpRequest request) => Modified(request, files));
    }

    /// <summary>Which of the files that a client lists, each with the time of its copy, are newer here.</summary>
    static async Task<IResult> Modified(HttpRequest request, PhysicalFileProvider files)
    {
        const string Field = "timeStamps";
        var listing = (await Forms.Read(request))?[Field] ?? request.Query[Field];
        try
        {
            var newer = from copy in JsonHelper.Deserialize<List<(string? Path, DateTime Time)>>(listing.ToString()) ?? []
                        where copy.Path?.StartsWith(Assets, StringComparison.Ordinal) == true
                        where files.GetFileInfo(copy.Path!) is { Exists: true } file && file.LastModified.UtcDateTime > copy.Time.ToUniversalTime()
                        select copy.Path![Assets.Length..];
            return TypedResults.Bytes(StringArrayRecord([.. newer]));
        }
        catch (Exception exception) when (exception is JsonException or ArgumentException)
        {
            return TypedResults.BadRequest();
        }
    }

    /// <summary>One array of strings in the published MS-NRBF format.</summary>
    static byte[] StringArrayRecord(List<string> strings)
    {
        const byte Header = 0, Text = 6, End = 11, StringArray = 17;
        using var bytes = new MemoryStream();
        using var writer = new BinaryWriter(bytes);
        Record(Header, 1, -1, 1, 0);
        Record(StringArray, 1, strings.Count);
        foreach (var (index, text) in strings.Index())
        {
            Record(Text, index + 2);
            writer.Write(text);
        }
        Record(End);
        return bytes.ToArray();

        void Record(byte kind, params int[] numbers)
        {
            writer.Write(kind);
            Array.ForEach(numbers, writer.Write);
        }
    }
}
