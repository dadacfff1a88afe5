using Microsoft.AspNetCore.Http;

namespace Vineyard.Server;

static class Forms
{
    /// <summary>The request's form; none if it has none, or a damaged one.</summary>
    public static async Task<IFormCollection?> Read(HttpRequest request)
    {
        try
        {
            return request.HasFormContentType ? await request.ReadFormAsync() : null;
        }
        catch (Exception exception) when (exception is InvalidDataException or IOException)
        {
            return null;
        }
    }
}
