using Vineyard.Client.Cards;
using Vineyard.Client.Session;

namespace Vineyard.Client.Table;

/// <summary>A row of the large chart: a post with its rooster, and the sign that tells what it pays. Both are one button.</summary>
public sealed class WakeUpRow : Component
{
    Guid chooser;

    public required Choosable Button { get; init; }
    public required Image Rooster { get; init; }
    public required Image NextRooster { private get; init; }
    /// <summary>The chooser's own rooster, floating over the post that is pointed at.</summary>
    public required Image Ghost { private get; init; }
    public required Shape Post { private get; init; }
    public required SceneObject Lock { private get; init; }
    public required SceneObject Name { private get; init; }
    public required Glimmer Pulse { get; init; }

    /// <param name="holder">Who has the row, if anybody.</param>
    /// <param name="next">Who has it next year, where that is shown beside.</param>
    /// <param name="chooser">Who may take a free row now, if anybody.</param>
    /// <param name="closed">Nobody may choose this row.</param>
    public void Show(Guid holder, Guid next, Guid chooser, bool closed)
    {
        var (taken, choosing) = (holder != Guid.Empty, chooser != Guid.Empty);
        this.chooser = chooser;
        Button.Mark = !choosing ? Mark.Plain : taken || closed ? Mark.Shut : Mark.May;
        Pulse.Enabled = Button.Interactable;
        Rooster.Faded(1).ShowRooster(holder);
        NextRooster.ShowRooster(next);
        Lock.Active = closed && !taken;
        Post.Fill = Lock.Active ? Palette.Stone : Palette.TimberFill;
        Name.DestroyAllChildren();
        if (taken)
            WakeUpLayout.AddHolder(Name, ShownGame.Current.Players[holder].ShortName(), locked: choosing);
        ShowGhost();
    }

    protected override void Wake() => Button.StateChanged += _ => ShowGhost();

    void ShowGhost() => Ghost.ShowRooster(Button.State is WidgetState.Normal or WidgetState.Disabled ? Guid.Empty : chooser);
}
