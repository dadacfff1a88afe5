using System.Net.NetworkInformation;

namespace BelmoraNet.Utils;

/// <summary>Finds out whether the web can be reached, before the player is sent there.</summary>
public static class WebChecker
{
    /// <summary>Somebody has pressed a button and looks at it.</summary>
    static readonly TimeSpan Patience = TimeSpan.FromSeconds(5);

    public static bool IsNetworkReachable => CoreApplication.Running.Host.HasNetwork?.Invoke()
        ?? (Uri.TryCreate(DefaultTarget, UriKind.Absolute, out var home) && home.IsLoopback || NetworkInterface.GetIsNetworkAvailable());

    // The publisher's own host: nobody else needs to hear that somebody plays.
    static string DefaultTarget => CoreApplication.Running.NetworkParameters?.GetApiBaseUrl() ?? "";

    /// <summary>A routine that fetches a page, and then calls one of the two actions.</summary>
    public static IEnumerator<Wait> WebRequest(Action? success, Action? error = null, string? targetURL = null) =>
        WebRequest(Doing(success), Doing(error), targetURL);

    /// <summary>A routine that fetches a page, and then goes on as one of the two routines.</summary>
    public static IEnumerator<Wait> WebRequest(IEnumerator<Wait>? success, IEnumerator<Wait>? error, string? targetURL = null)
    {
        var then = error;
        if (IsNetworkReachable)
        {
            var fetch = WebCall.Fetch(targetURL ?? DefaultTarget, Patience);
            while (!fetch.IsCompleted)
                yield return Wait.Frame;
            // The host needs no page at its root: that it answers is enough.
            if (targetURL == null ? fetch.Result.Arrived : fetch.Result.Succeeded)
                then = success;
        }
        while (then?.MoveNext() == true)
            yield return then.Current;
    }

    static IEnumerator<Wait> Doing(Action? action)
    {
        action?.Invoke();
        yield break;
    }
}
