using korvo.Logic.QLN;
using Vineyard.Client.Cards;

namespace Vineyard.Client.Table;

/// <summary>One parent: the portrait, the name on its ribbon, and what the player inherits from them.</summary>
public sealed class ParentSide : Component
{
    IReadOnlyList<Choosable> choices = [];
    Action<int>? chosen;

    public required qvPanelTweener Panel { get; init; }
    public required qvPanelTweener Ribbon { get; init; }
    public required qvPanelTweener Gifts { get; init; }
    /// <summary>The small portrait of the other candidate.</summary>
    public required Button Switch { get; init; }
    public required (Image Large, Image Small) Portraits { private get; init; }
    public required (Text Role, Text Name) Labels { private get; init; }

    /// <param name="child">Whose parent it is, where that needs saying.</param>
    public void Fill(ParentCardType parent, ParentCardType? other, string? child, bool own)
    {
        var isMama = parent < ParentCardType.P_Sorvin;
        Portraits.Large.Picture = TemplateHolder.GetParentSprite(parent);
        if (other is { } candidate)
            Portraits.Small.Picture = TemplateHolder.GetParentSprite(candidate);
        var role = Term(isMama ? "Parents/Mama" : "Parents/Papa");
        (Labels.Role.Words, Labels.Name.Words) = (child == null ? role : Term("Parents/Of", role, child), Term(parent.ToString()));

        Gifts.Object.DestroyAllChildren();
        var gifts = GameComponentController.CreateParentCard(parent).StartupActions;
        choices = isMama ? Gifts.Object.AddMamaGifts(gifts, own) : Gifts.Object.AddPapaGifts(gifts, own);
        foreach (var (gift, plate) in choices.Index())
            plate.Clicked += () => Choose(gift);
        Offer(null);
    }

    /// <summary>Lets the player choose between the gifts, or no longer.</summary>
    public void Offer(Action<int>? choose)
    {
        chosen = choose;
        MarkGift(-1);
    }

    /// <summary>Does nothing unless the gifts are offered.</summary>
    public void Choose(int gift) => chosen?.Invoke(gift);

    public void MarkGift(int gift)
    {
        foreach (var (i, plate) in choices.Index())
            (plate.Mark, plate.Interactable) = (i == gift ? Mark.Chosen : chosen != null ? Mark.May : Mark.Plain, chosen != null);
    }

    /// <summary>What was taken stays marked while it fades.</summary>
    public void Close()
    {
        chosen = null;
        foreach (var plate in choices)
            plate.Interactable = false;
        Switch.Hidden();
        Panel.Exit();
        Ribbon.Exit();
        Gifts.Exit();
    }
}
