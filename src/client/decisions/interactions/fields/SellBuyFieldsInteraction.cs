/*
 * Lets a player sell a field or buy one back, and shows such a trade when it has been made.
 * Whether a press means buying or selling follows from who has the field: UpdateFields reads
 * FieldsAvailable for the chosen field and sets the deal and the button to match. LookOf decides
 * which fields can be chosen and what is written on them.
 */
using korvo.Logic.QLN;
using Vineyard.Client.Cards;
using Vineyard.Client.Table;
using static Vineyard.Client.Cards.Pieces;

namespace Vineyard.Client.Decisions;

/// <summary>Selling an empty field, or buying one back.</summary>
public sealed class SellBuyFieldsInteraction : Interaction<SellBuyFieldsInteraction>
{
    /// <summary>
    /// The chosen field, or -1 for none; pressing it again returns to -1.
    /// </summary>
    int fieldIndex;

    public required FieldStrip Fields { private get; init; }

    public void Setup()
    {
        fieldIndex = -1;
        Pose("field", "Actions/S_SellFieldOnly");
        UpdateFields();
        DimBoard();
    }

    public void SelectField(int index)
    {
        fieldIndex = index == fieldIndex ? -1 : index;
        UpdateFields();
        Answering.LeadToTheSun();
    }

    public Promise AnimateBuySellField(Guid playerId, int fieldId, bool bought) => Animate(playerId, new("field", "Actions/S_SellFieldOnly")
    {
        Draw = () =>
        {
            Player.FieldsAvailable[fieldId] = false;        // the sign is needed either way: it comes, or it goes
            Fields.Show(Player, _ => new());
            // The sign starts in the state before the trade and fades to the other: out when the
            // field is bought, in when it is sold. Store then writes the true ownership over the
            // value set for drawing.
            Fields.Part(fieldId, "Sold").Faded(bought ? 1 : 0);
            Tell(bought ? "Decision/Buys" : "Decision/Sells", Field(fieldId), Price(fieldId));
        },
        Changes = [() => GameScope.Tween(Step).Opacity(Fields.Part(fieldId, "Sold"), bought ? 0 : 1)],
        Store = () => Player.FieldsAvailable[fieldId] = bought,
    });

    protected override void Listen() => Fields.Pressed += SelectField;

    static Piece Field(int field) => Thing(Icon("field"), FieldStrip.NameOf(field));
    static Piece Price(int field) => CoinsThing(ActionController.FieldValue(field));

    void UpdateFields()
    {
        var buying = fieldIndex >= 0 && !Player.FieldsAvailable[fieldIndex];
        Fields.Show(Player, LookOf);
        // When buying, the price already stands on the giving side, so it is added back to the
        // foreseen coins. A change of -5 for a field that costs 5 leaves no coins among the gains.
        var change = fieldIndex < 0 ? default : ForeseeNumber(new BuySellFieldsAction(), fieldIndex);
        if (fieldIndex < 0)
            View.Deal([], []);
        else if (buying)
            View.Deal([Price(fieldIndex)], [Field(fieldIndex), .. Gains(change with { Coins = change.Coins + ActionController.FieldValue(fieldIndex) })]);
        else
            View.Deal([Field(fieldIndex)], Gains(change));
        Arm(fieldIndex >= 0, buying ? "Decision/DoBuy" : "Decision/DoSell", DoBuySell);
    }

    void DoBuySell() => Answer(fieldIndex);

    FieldLook LookOf(int field)
    {
        var (price, owned) = (ActionController.FieldValue(field), Player.FieldsAvailable[field]);
        // A structure or a vine rules out the trade before the price is looked at.
        if (FieldStrip.IsCovered(Player, field))
            return new(Mark.Shut) { Why = FieldStrip.WhyBarren(Player, field), WhyAtFoot = true };
        if (Player.FieldsVine[field].Count > 0)
            return new(Mark.Shut) { Why = Tag(Term("Field/HasVines"), Tone.Shut), WhyAtFoot = true };
        var offer = Beside(4, Said(Term(owned ? "Field/SellFor" : "Field/BuyFor")), Coin(price, 27));
        // Selling needs no coins. Buying a field of 5 with 3 coins is shut, and the tag says that
        // 2 are missing.
        return owned || Player.Lira >= price
            ? new(field == fieldIndex ? Mark.Chosen : Mark.May) { Foot = offer }
            : new(Mark.Shut) { Foot = offer, Why = Tag(Term("Cards/TooExpensive", price - Player.Lira), Tone.Shut) };
    }
}
