using korvo.Logic.QLN;
using Vineyard.Client.Session;
using static Vineyard.Client.Cards.Pieces;

namespace Vineyard.Client.Cards;

/// <summary>The sheet on which a decision plays: the head says what is asked, the scene what can be chosen, the deal what it costs and gives.</summary>
public sealed class DecisionStage : Component
{
    public const float Width = 613.3f, HeadHeight = 36, SceneHeight = 276, DealHeight = 60;
    const float Margin = 14, Arrow = 32;

    Promise? rising;

    public required qvPanelTweener Tweener { get; init; }
    /// <summary>As wide as the stage and <see cref="SceneHeight"/> high. It belongs to the decision.</summary>
    public required SceneObject Scene { get; init; }
    /// <summary>The right end of the head, for a widget that stays.</summary>
    public required SceneObject Corner { get; init; }
    internal Image Land { get; init; } = null!;
    internal SceneObject Title { get; init; } = null!;
    internal SceneObject Right { get; init; } = null!;
    internal SceneObject Foot { get; init; } = null!;

    public Ground Ground { private get; set; }

    /// <summary>It is on the screen, or on its way there.</summary>
    public bool Shown { get; private set; }

    /// <summary>It takes no click before it stands: that may have been meant for what lay here until now.</summary>
    public Promise Enter()
    {
        Shown = true;
        OnSizeChanged();
        if (rising is { IsFulfilled: false })
            return rising;
        var risen = Tweener.Entered();
        // Who waited until it had left goes on here, and may have sent it away again.
        if (!Shown)
            return Exit();
        rising = risen;
        Lock();
        risen.Done(() =>
        {
            if (rising == risen)
                Object.GetOrAdd<CanvasGroup>().Interactable = true;
        });
        return risen;
    }

    /// <summary>Nothing on it can be pressed from this moment.</summary>
    public Promise Exit()
    {
        Shown = false;
        rising = null;
        Lock();
        return Tweener.Left();
    }

    /// <summary>It stays, but nothing on it can be pressed until it enters again.</summary>
    public void Lock() => Object.GetOrAdd<CanvasGroup>().Interactable = false;

    /// <summary>Says what is asked, and empties the right end of the head.</summary>
    public void Head(string icon, Words title)
    {
        Title.DestroyAllChildren();
        Title.AddIcon("Icon", icon).CentredAt(24, 18.5f, 26, 26);
        var line = Title.AddLine("Title", title, Lettering.DecisionTitle, 43, 18.5f, 380);
        if (line.IsShortened)
            line.In(Lettering.PlateName).At(43, 3, 430, 31).Wraps = true;       // what an offer brings may take two lines
        Aside();
    }

    /// <summary>The right end of the head: a count, a tag.</summary>
    public void Aside(params IEnumerable<Piece?> pieces)
    {
        Right.DestroyAllChildren();
        Right.AddPieces("Pieces", Width - 14, 18.5f, Align.End, 6, pieces);
    }

    /// <summary>Hangs a player's awning on the head: what follows is that player's move, and is only shown.</summary>
    public void ShowMover(Player player)
    {
        Right.DestroyAllChildren();
        DecisionStageLayout.AddMover(Right, player);
    }

    /// <summary>What the player gives and gains. A side without things shows a question mark.</summary>
    public void Deal(IEnumerable<Piece?> give, IEnumerable<Piece?> gain, Words from = default, Words to = default)
    {
        var middle = Give(give, from, Palette.Ink2);
        Foot.AddLine("To", to.IsEmpty ? Term("Decision/YouGain") : to, Lettering.PlateLabel, middle + Arrow, 11.5f, 200, color: Palette.TextSoft);
        Foot.AddPieces("Gain", middle + Arrow, 37, Align.Start, 14, gain.OfType<Piece>().DefaultIfEmpty(Open())).FitInto(Width - middle - Arrow - Margin);
    }

    /// <summary>A deal that is no good yet: the reason stands in place of the gain.</summary>
    public void NoDeal(IEnumerable<Piece?> give, Piece why, Words from = default)
    {
        var middle = Give(give, from, Palette.Line);
        Foot.AddPieces("Why", middle + Arrow, 37, Align.Start, 4, why).FitInto(Width - middle - Arrow - Margin);
    }

    /// <summary>One row in the middle of the foot, in place of a deal.</summary>
    public void Note(params IEnumerable<Piece?> pieces)
    {
        Foot.DestroyAllChildren();
        Foot.AddPieces("Note", Width / 2, DealHeight / 2, Align.Middle, 10, pieces).FitInto(Width - 2 * Margin);
    }

    /// <summary>The foot of a decision that needs no confirming.</summary>
    public void OneClick() => Note(Said(OneClickDecides, Lettering.Option, Palette.TextSoft));

    /// <summary>
    /// In a lesson it doesn't: there a stage is only looked at. And where nothing else is asked, the sun has the last word.
    /// </summary>
    public static Words OneClickDecides => Term(
        ShownGame.Current.MetaGameInfos?.GameType == korvo.BaseLogic.GameType.Tutorial ? "Tutorial/OneClick"
        : !Preferences.AutoConfirm.On && ShownGame.Running is { RoundDescription: not null } game && ActionController.IsLastQuestion(game) ? "Decision/ThenTheSun"
        : "Decision/OneClick");

    protected override void OnSizeChanged() => DecisionStageLayout.Cut(Land, Ground, Object.Width);

    // While it fades it is one picture: its parts don't shine through each other, and a frame costs one stamp.
    protected override void EndOfFrame() => Object.GetOrAdd<DrawnOnce>().Enabled = Object.Get<CanvasGroup>()?.Opacity < 1;

    float Give(IEnumerable<Piece?> give, Words from, Color arrow)
    {
        var middle = Width / 2 - 46;
        Foot.DestroyAllChildren();
        Foot.AddLine("From", from.IsEmpty ? Term("Decision/YouGive") : from, Lettering.PlateLabel, middle - Arrow, 11.5f, 200, Align.End, Palette.TextSoft);
        var things = give.OfType<Piece>().DefaultIfEmpty(Open()).ToList();
        Foot.AddPieces("Give", middle - Arrow, 37, Align.End, things.Count > 6 ? 215f / things.Count - 29 : 8, things)      // many close up
            .FitInto(middle - Arrow - Margin);
        Foot.AddStroke("Arrow", $"M{middle - 12} 37h22m-7 -8l9 8l-9 8", arrow, 3.4f);
        return middle;
    }
}
