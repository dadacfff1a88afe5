using korvo.BaseLogic;
using korvo.Logic.QLN;
using Vineyard.Client.Frontend;
using Vineyard.Client.Profile;

namespace Vineyard.Client.Online;

/// <summary>The small signs that tell what kind of lobby one is.</summary>
static class LobbyMarks
{
    public const float Size = 17, Gap = 3;
    /// <summary>The last option of the expansion has no mark.</summary>
    const int MarkedOptions = 3;

    /// <summary>Fills a row with them.</summary>
    public static void ShowMarks(this SceneObject row, CompactLobby lobby)
    {
        var options = (lobby.GameSettings as QLNAdditionalData)?.LorvaneOptions ?? [];
        (bool Shown, string Icon, Words Meaning)[] marks =
        [
            (!lobby.OpenForPublic,                      "lock",  Term("Lobby/Private")),
            (ProfileRepo.Instance.IsFriend(lobby.Host), "heart", Term("Lobby/FriendHosts")),
            (lobby.FastMode,                            "speed", Term("Lobby/FastMode")),
            .. options.Take(MarkedOptions).Select((on, i) => (on, CustomGameSettingsManager.OptionIcons[i], CustomGameSettingsManager.OptionName(i))),
        ];
        row.DestroyAllChildren();
        foreach (var (_, icon, meaning) in marks.Where(mark => mark.Shown))
            row.AddIcon(icon, icon, Palette.TextSoft).Sized(Size, Size).WithTooltip(meaning).CatchesPointer = true;
    }

    public static Words Kind(this CompactLobby lobby) => Term($"GameTypes/{lobby.GameType}");

    /// <summary>What is only offered or kept for somebody is written slanted.</summary>
    public static Words Slanted(this Words words, bool slanted) => slanted ? Markup("<i>") + words + Markup("</i>") : words;
}
