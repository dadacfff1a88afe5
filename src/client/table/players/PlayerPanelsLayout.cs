namespace Vineyard.Client.Table;

public static class PlayerPanelsLayout
{
    /// <summary>The row of seats, and the own panel in its column. Both parents are as large as the screen.</summary>
    public static PlayerInfoController AddPlayerPanels(this IElement rivals, IElement column)
    {
        var (row, own) = (rivals.Object.Add("Players").Fill(), column.Object.Add("OwnPanel").Fill());
        foreach (var area in new[] { row, own })
            area.Add(new KeyboardPanel { Open = true, Priority = -2 });
        var over = row.In(Layer.Warnings).Add("Wings").Fill();
        over.Add(new CanvasGroup { BlocksPointer = false });
        var yard = own.Add("Foot");
        return row.Add(new PlayerInfoController
        {
            Yard = yard,
            Row = (row, row.In(Layer.Table).Add("Mover").Fill()),
            Column = own,
            Wing = over.Add("Wing").Fill().Add<Wing>(),
            Unfolded = over.Add("Unfolded").Fill().Add<UnfoldedStructure>(),
        });
    }
}
