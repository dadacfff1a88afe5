namespace Vineyard.Client.Cards;

/// <summary>On a card that the keys can reach: their focus shows it large, as the pointer does.</summary>
sealed class ZoomByKeys(Card card) : Component, ISelect, IDeselect
{
    bool zoomed;

    public void Select()
    {
        zoomed = InputTypeHelper.UsesKeys;
        if (zoomed)
            card.Zoom(true);
    }

    public void Deselect()
    {
        if (zoomed)
            card.Zoom(false);
        zoomed = false;
    }

    protected override void Tick()
    {
        if (!InputTypeHelper.UsesKeys)
            Deselect();
    }
}
