using Microsoft.Data.Sqlite;
using Microsoft.Extensions.DependencyInjection;
using Microsoft.Extensions.Hosting;
using Vineyard.Server;

try
{
    await using var app = GameServer.Build(args, TimeProvider.System);
    await app.StartAsync();
    Console.WriteLine($"Listening on {string.Join(" and ", app.Urls)}");
    Console.WriteLine($"Data in {app.Services.GetRequiredService<Settings>().Data}");
    await app.WaitForShutdownAsync();
    return 0;
}
catch (Exception exception) when (exception is IOException or UnauthorizedAccessException or SqliteException)
{
    Console.Error.WriteLine($"The server can't start. Is another one running? {exception.Message}");
    return 1;
}
