/*
 * Runs the server from the command line until it is told to stop. Help and mistakes are answered
 * before anything is built; then the server is built and started, and its addresses and data
 * folder are printed. The exit code is 0 after help or an orderly end, 2 for a mistake in the
 * arguments and 1 for the failures caught below.
 */
using System.Net.NetworkInformation;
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
    // Started apart from the waiting, because Urls has the real addresses only afterwards, such as
    // the port chosen for a port of 0.
    await app.StartAsync();
    Console.WriteLine($"Listening on {string.Join(" and ", app.Urls)}");
    // With the default loopback address AtHome yields nothing, and the line is left out.
    if (string.Join(" or ", app.Urls.SelectMany(AtHome)) is { Length: > 0 } doors)
        Console.WriteLine($"Others in the house find it at {doors}");
    Console.WriteLine($"Data in {app.Services.GetRequiredService<Settings>().Data}");
    await app.WaitForShutdownAsync();
    return 0;
}
catch (Exception exception) when (exception
    is IOException or UnauthorizedAccessException or SocketException or CryptographicException or SqliteException or InvalidOperationException
        or FormatException or ArgumentOutOfRangeException)
{
    Console.Error.WriteLine($"The server can't start. {(exception is SocketException ? "It can't listen there: " : "")}{exception.Message}");
    return 1;
}

// A server that listens everywhere is found at each address of its machine. The house's network has a way out, those of virtual machines have none.
static IEnumerable<string> AtHome(string url) => new Uri(url) is { Scheme: "http", Host: "0.0.0.0" or "[::]", Port: var port }
    ? from card in Cards()
      let network = card.GetIPProperties()
      where card.OperationalStatus == OperationalStatus.Up && network.GatewayAddresses.Count > 0
      from own in network.UnicastAddresses
      where own.Address.AddressFamily == AddressFamily.InterNetwork && HomeNetwork.Has(own.Address)
      select $"http://{own.Address}:{port}"
    : [];

// An empty list when the system won't tell, so that a mere hint doesn't keep the server from
// running.
static NetworkInterface[] Cards()
{
    try
    {
        return NetworkInterface.GetAllNetworkInterfaces();
    }
    catch (NetworkInformationException)     // a service may be kept from asking
    {
        return [];
    }
}
