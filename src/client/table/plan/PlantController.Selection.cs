using korvo.Logic.QLN;
using Vineyard.Client.Cards;
using static Vineyard.Client.Table.PlantController.InteractionMode;

namespace Vineyard.Client.Table;

// Picking fields, grapes and wines on the plan. The game's decisions have stages of their own, and leave the plan a view.
public sealed partial class PlantController
{
    public enum InteractionMode
    {
        Planting, SellBuyField, Uproot, Harvest, MakeWine, SellGrapes, DiscardGrapes, FillOrder, AgeWine, DiscardWine, SwitchVines, BuyBuilding, View,
    }

    readonly List<Token> selectedTokens = [];

    /// <summary>Says what can be picked, from the next time that the plan is drawn.</summary>
    public InteractionMode Mode { get; set; } = View;
    /// <summary>The picked field, or -1.</summary>
    public int FieldIndex { get; private set; } = -1;
    public IReadOnlyList<Token> SelectedTokens => selectedTokens;

    public void SelectField(int index)
    {
        FieldIndex = index;
        UpdateUI();
    }

    /// <summary>Picks a grape or a wine, or lets it go, if the mode is one for its kind.</summary>
    public void SelectToken(Token token)
    {
        if (!Takes(token))
            return;
        if (!selectedTokens.Remove(token))
            selectedTokens.Add(token);
        UpdateUI();
    }

    bool Takes(Token token) => token.IsWine ? Mode is FillOrder or AgeWine or DiscardWine : Mode is MakeWine or SellGrapes or DiscardGrapes;

    bool Takes(Player player, int field) => Mode switch
    {
        Planting     => player.FieldsAvailable[field],
        Harvest      => player.FieldsAvailable[field] && !player.FieldsHarvestedThisYear[field] && player.FieldsVine[field].Count > 0,
        SellBuyField => player.FieldsAvailable[field] || player.Lira >= ActionController.FieldValue(field),
        _            => false,
    };

    void ForgetSelection()
    {
        (Mode, FieldIndex) = (View, -1);
        selectedTokens.Clear();
    }

    void ShowSelection(Player player)
    {
        Parts.Picks.DestroyAllChildren();
        if (Mode == View)
            return;
        foreach (var field in Enumerable.Range(0, player.FieldsAvailable.Length).Where(field => Takes(player, field)))
            Offer($"Field{field}", Mat.Find($"Land/Field{field}")!, Radius.Panel, field == FieldIndex, () => SelectField(field));
        foreach (var token in Token.All.Where(token => Takes(token) && token.IsWith(player)))
            Offer(token.Name, Mat.Find($"{token.Icon} {token.Value}")!, Radius.Pill, selectedTokens.Contains(token), () => SelectToken(token));

        void Offer(string name, SceneObject thing, float radius, bool picked, Action pick)
        {
            var frame = Parts.Picks.AddShape(name, Color.Clear).Centred(thing.Width, thing.Height);
            (frame.Radius, frame.Line, frame.LineWidth) = (radius, Palette.Chosen, picked ? Stroke.ChosenLarge : Stroke.Chosen);
            frame.Object.Position = new(thing.Centre, 0);
            frame.OnClick(pick).Object.Add(new FocusRing { Radius = radius });
        }
    }
}
