namespace korvo.Logic.QLN;

/// <summary>What a card is and does. A game keeps one record for each card id; piles, hands and fields hold ids.</summary>
public class Card
{
    public CardType CardType { get; set; }
    public SpecificCardType SpecificCardType { get; set; }

    public bool IsOfType(CardType type) =>
        type == CardType.Any || type == CardType ||
        type == CardType.AnyVisitor && CardType is CardType.SummerVisitorCard or CardType.WinterVisitorCard;
}

public sealed class VineCard : Card
{
    public int Red { get; set; }
    public int White { get; set; }
    public bool Trellis { get; set; }
    public bool Irrigation { get; set; }

    public int GetTotalValue() => SpecificCardType == SpecificCardType.V_Unknown
        ? throw new InvalidOperationException("Shouldn't be calling with unknown")
        : Red + White;
}

/// <summary>An order asks for one wine of at least the value of each entry.</summary>
public sealed class OrderCard : Card
{
    public List<int> Red { get; set; } = null!;
    public List<int> White { get; set; } = null!;
    public List<int> Blush { get; set; } = null!;
    public List<int> Sparkling { get; set; } = null!;
    public int Score { get; set; }
    public int ResidualPayment { get; set; }
}

public sealed class StructureCard : Card
{
    public QLNActionBase? ActionWithWorker { get; set; }
    public QLNActionBase? ActionWhenPlaced { get; set; }
    public QLNActionBase? ActionWhenDestroyed { get; set; }
    public QLNActionBase? ResidualAction { get; set; }
    public int Cost { get; set; }
}

public sealed class VisitorCard : Card
{
    public QLNActionBase Action { get; set; } = null!;
}

/// <summary>A mama or papa card. These are built on demand and stand in no card table.</summary>
public sealed class ParentCard
{
    public ParentCardType ParentCardType { get; set; }
    public List<QLNActionBase> StartupActions { get; set; } = null!;
}
