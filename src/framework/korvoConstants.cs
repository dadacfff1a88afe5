namespace korvo.BaseLogic;

/// <summary>What the server and the clients of all the games agree on.</summary>
public static class korvoConstants
{
    /// <summary>Partner id of accounts linked from Steam.</summary>
    public const int BelmoraPartnerSteam = 12;

    /// <summary>Partner id of the framework's own accounts.</summary>
    public const int BelmoraPartnerQuillbend = 22;

    public const string korvoHeaderPrefix = "korvo";

    /// <summary>The server refuses a client that doesn't hold a game as the record has it. That must be built anew.</summary>
    public const string GameHasMovedOn = "The game has moved on meanwhile.";

    public static int OnlineReportInSeconds { get; } = 30;
    public static int StandardMatchMakerId { get; } = 1;
    public static int FastMatchMakerId { get; } = -1;
    public static int CustomGameMatchMakerId { get; } = 999;
    public static int MaxFriends { get; } = 75;
    public static int MaxOpenGames { get; } = 50;
    /// <summary>A list of games holds so many that have ended; older ones are asked for.</summary>
    public static int EndedGamesAtOnce { get; } = 100;

    /// <summary>How old a player's last online report may be for them to count as online in the fast queue.</summary>
    public static int OnlineTHForFastQueueInSeconds { get; } = 40;

    public static int OnlineTHForAccountUpdatesInMinutes { get; } = 3;
    public static Prefixes GamePrefixes { get; } = new();

    public static string HTTPVersionHeader(string game) => $"{korvoHeaderPrefix}-{game}version";

    /// <summary>The header in which every request carries the framework's version.</summary>
    public static string HTTPkorvoVersionHeader() => $"{korvoHeaderPrefix}-version";

    /// <summary>Tells the games apart on their common server.</summary>
    public sealed class Prefixes
    {
        public const string HOJ = "hoj";
        public const string RUM = "rum";
        public const string TEK = "tek";
        public const string WOZ = "woz";
        public const string FIB = "fib";
        public const string NAQ = "naq";
        public const string JEP = "jep";
        public const string MEV = "mev";
        public const string WUK = "wuk";
        public const string LOY = "loy";
        public const string QLN = "qln";
        public const string ZEB = "zeb";
        public const string KIR = "kir";
        public const string YUL = "yul";
        public const string POV = "pov";

        public IReadOnlyList<string> AllGamePrefixes { get; } =
            [HOJ, RUM, TEK, WOZ, FIB, NAQ, JEP, MEV, WUK, LOY, QLN, ZEB, KIR, YUL, POV];
    }
}
