/*
 * Gathers a bug report from the program, the device and the current game, and sends it to the
 * server. TryUploadLog is the guarded way in: it checks that a server can be reached, gets the
 * player signed in, then calls UploadLog, which sends what Compose has put together. Both give
 * failures back as text in a SuccessOrError.
 */
using System.Globalization;
using System.Runtime.InteropServices;
using korvo.BaseLogic;
using korvo.BaseLogic.korvoMessaging.Signals;
using korvo.Logic.QLN;
using Vineyard.Client.Identity;
using Vineyard.Client.Menus;
using Vineyard.Client.Network;
using Vineyard.Client.Session;

namespace Vineyard.Client.Frontend;

/// <summary>What a report holds, and its way to the server.</summary>
public static class BugReports
{
    public static Task<bool> ServerAnswers() => Web.Answers(Net.Options.Value.ApiSettings.CoreHub, CancellationToken.None);

    /// <summary>Has the player sign in first, if they agree to that.</summary>
    public static async Task<SuccessOrError> TryUploadLog(string description)
    {
        var identity = korvoIdentityManager.Instance;
        // The server is asked only when there is no connection already, which saves the wait for a
        // player who is online.
        if (!SRManager.IsOnline && !await ServerAnswers())
            return SuccessOrError.Fail(LoginErrors.NoServer);
        if (!identity.CheckAccessTokenValid())
        {
            // Comes up only without a valid access token. A refusal is returned as a failure, like
            // a failed sign-in, and nothing is sent.
            if (!await YesNoActionPanelManager.Instance.Show(Term("Report/AskUpload")))
                return SuccessOrError.Fail("User cancel");
            try
            {
                // A cancelled sign-in and a ServerException become a failure with an explanation.
                // Other exceptions go on to the caller.
                await identity.SignIn();
            }
            catch (Exception e) when (e is OperationCanceledException or ServerException)
            {
                return SuccessOrError.Fail(Refusals.Explain(e).ToString());
            }
        }
        return await UploadLog(description);
    }

    /// <summary>The error is for the player to read.</summary>
    public static async Task<SuccessOrError> UploadLog(string description) =>
        await Net.Diagnostics.ReportBug(Compose(description)) is { IsError: true } failed
            ? SuccessOrError.Fail(Refusals.Explain(failed).ToString()) : SuccessOrError.Success;

    static ReportBugSignal Compose(string description)
    {
        // The versions in the report are numbers that all builds of a release share.
        Db.LogAlways($"A report is made by version {ParameterHolder.Version}{ParameterHolder.Commit}");
        var screen = Stage.Current.Screen;
        // Db.Entries is read after the version was logged above, so the report's log holds that
        // line too. Numbers and times are written in the invariant culture, to read the same
        // whatever the device's language. The shift by 20 turns bytes into mebibytes:
        // 8,589,934,592 becomes 8192.
        var report = new ReportBugSignal
        {
            GameId           = LPManager.Instance.CurrentGameID,
            BugReport        = description,
            Log              = Db.Entries,
            PlayerPrefs      = new(MenuManager.GetAllPreferences()),
            Prefix           = korvoIdentityManager.Instance.GamePrefix,
            Version          = LPManager.CurrentBundleVersion.ToString(CultureInfo.InvariantCulture),
            BuildTimeStamp   = ParameterHolder.BuildTime.ToString("s", CultureInfo.InvariantCulture),
            BaseLogicVersion = typeof(IBaseGameBase).Assembly.GetName().Version!.ToString(4),
            GameLogicVersion = typeof(Game).Assembly.GetName().Version!.ToString(4),
            DeviceType       = RuntimeInformation.RuntimeIdentifier,
            DeviceModel      = $"{RuntimeInformation.OSArchitecture}, {Environment.ProcessorCount} cores",
            OperatingSystem  = RuntimeInformation.OSDescription,
            SystemMemory     = (int)(GC.GetGCMemoryInfo().TotalAvailableMemoryBytes >> 20),
            GraphicsMemory   = Stage.Current.Window.GraphicsMemory,
            Dpi              = screen.Dpi,
            ResolutionWidth  = (int)screen.Pixels.X,
            ResolutionHeight = (int)screen.Pixels.Y,
        };

        // An online game lies on the server already.
        if (GameHolder.Instance.GetCurrentGameData() is { Data: { } game } held && (held.IsLocal || game.MetaGameInfos.GameType == GameType.Tutorial))
        {
            // These four fields are filled for a local game or a tutorial. Otherwise, also when no
            // game is held, they keep their defaults.
            report.ZippedJsonLocalGame = Packed(game);
            // The game as TurnStart holds it goes along for comparison, or null if it holds none.
            report.ZippedJsonLastStadium = TurnStart.Instance.Game is { } before ? Packed(before) : null;
            report.InitialBaseLogicVersion = game.MetaGameInfos.InitialBaseLogicVersion;
            report.InitialGameLogicVersion = game.MetaGameInfos.InitialGameLogicVersion;
        }
        return report;
    }

    static byte[] Packed(Game game) => ZipHelper.ZipText(JsonHelper.Serialize(game));
}
