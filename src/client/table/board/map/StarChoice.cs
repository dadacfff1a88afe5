namespace Vineyard.Client.Table;

/// <summary>Where a star is to go, and where it comes from when the player has none left. -1 is no region.</summary>
public sealed record StarChoice(bool Moves, int From = -1, int To = -1)
{
    public bool Complete => To >= 0 && (From >= 0 || !Moves);

    /// <param name="hasStar">Whether the player has a star in a region.</param>
    public StarChoice After(int clicked, Func<int, bool> hasStar)
    {
        if (clicked == From)
            return this with { From = -1 };
        if (clicked == To)
            return this with { To = -1 };
        if (!Moves || From >= 0)
            return this with { To = clicked };
        if (hasStar(clicked))
            return this with { From = clicked };
        if (To < 0)
            return this with { To = clicked };
        return hasStar(To) ? this with { From = To, To = clicked } : this;
    }
}
