/*
 * Writes the help and checks the arguments, both from the writable properties of Settings, so that
 * an option added there is known here at once. Program asks for both before it builds the server.
 */
using System.ComponentModel;
using System.Net;
using System.Reflection;

namespace Vineyard.Server;

/// <summary>The command line, as far as it can be wrong: the configuration itself would pass over a misspelt name in silence.</summary>
static class CommandLine
{
    static readonly PropertyInfo[] Known = [.. typeof(Settings).GetProperties().Where(setting => setting.CanWrite)];

    public static string Help => $"""
        The server of Vineyard. Each option can also stand in the environment, under the same name.

          --urls                   where it listens: http://127.0.0.1:50000, if nothing else is said
        {string.Join('\n', Known.Select(setting =>
            $"  --{setting.Name,-22} {setting.GetCustomAttribute<DescriptionAttribute>()?.Description} ({setting.GetValue(new Settings())})"))}

        Names with a colon, such as --Kestrel:Certificates:Default:Path, go to the web server.
        """;

    /// <summary>A sentence on the first mistake, if there is one.</summary>
    public static string? Mistake(string[] args)
    {
        for (var index = 0; index < args.Length; index++)
        {
            if (!args[index].StartsWith("--", StringComparison.Ordinal))
                return $"\"{args[index]}\" is no option. See --help.";
            // "--Data=a=b" splits only at the first sign, into Data and "a=b". Without a sign the
            // next argument is the value, and the index moves past it, so it isn't taken for an
            // option itself. At the end of the list the value is null.
            var (name, value) = args[index][2..].Split('=', 2) is [var before, var after] ? (before, after) : (args[index][2..], args.ElementAtOrDefault(++index));
            var setting = Array.Find(Known, known => known.Name.Equals(name, StringComparison.OrdinalIgnoreCase));
            // Names with a colon pass unchecked here, but they still need a value.
            if (setting == null && !name.Contains(':') && !name.Equals("urls", StringComparison.OrdinalIgnoreCase))
                return $"There is no option --{name}. See --help.";
            if (value == null)
                return $"--{name} needs a value.";
            // Only the form counts: -5 passes, 1.5 doesn't.
            if (setting?.PropertyType == typeof(int) && !int.TryParse(value, out _))
                return $"--{name} needs a number, and \"{value}\" is none.";
            if (setting?.PropertyType == typeof(bool) && !bool.TryParse(value, out _))
                return $"--{name} needs true or false.";
            if (setting?.Name == nameof(Settings.Proxies) && !value.Split(',').All(address => IPAddress.TryParse(address.Trim(), out _)))
                return $"--{name} needs addresses such as 10.0.0.1, with commas between.";
        }
        return null;
    }
}
