using System.Net.Sockets;
using System.Security.Cryptography;
using Microsoft.Data.Sqlite;
using Microsoft.Extensions.DependencyInjection;
using Microsoft.Extensions.Hosting;
using Vineyard.Server;

if (args.Contains("--help"))
{
    Console.WriteLine(CommandLine.Help);
    return 0;
}
if (CommandLine.Mistake(args) is { } mistake)
{
    Console.Error.WriteLine(mistake);
    return 2;
}

try
{
    await using var app = GameServer.Build(args, TimeProvider.System);
    await app.StartAsync();
    Console.WriteLine($"Listening on {string.Join(" and ", app.Urls)}");
    Console.WriteLine($"Data in {app.Services.GetRequiredService<Settings>().Data}");
    await app.WaitForShutdownAsync();
    return 0;
}
catch (Exception exception) when (exception
    is IOException or UnauthorizedAccessException or SocketException or CryptographicException or SqliteException or InvalidOperationException)
{
    Console.Error.WriteLine($"The server can't start. {(exception is SocketException ? "It can't listen there: " : "")}{exception.Message}");
    return 1;
}
