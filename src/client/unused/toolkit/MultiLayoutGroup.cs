namespace Vineyard.Client.Toolkit;

/// <summary>Children in a row that goes on in the next one where it is full, or in columns.</summary>
public sealed class MultiLayoutGroup(bool columns = false) : LayoutGroup
{
    protected override Vector2 ContentSize
    {
        get
        {
            var size = Vector2.Zero;
            foreach (var (member, place) in Arranged())
                size = Vector2.Max(size, place + Turned(member.Size));
            return Turned(size);
        }
    }

    protected override void Place(Vector2 start, Vector2 room)
    {
        foreach (var (member, place) in Arranged().ToList())
        {
            var at = start + Turned(place);
            Put(member, at.X, at.Y);
        }
    }

    /// <summary>The members with their places, X along the row and Y across it.</summary>
    IEnumerable<(SceneObject Member, Vector2 Place)> Arranged()
    {
        var room = Turned(Object.Size - new Vector2(MarginLeft + MarginRight, MarginTop + MarginBottom)).X;
        var spacing = Turned(Spacings);
        var (at, height) = (Vector2.Zero, 0f);
        foreach (var member in Members)
        {
            var size = Turned(member.Size);
            if (at.X > 0 && at.X + size.X > room)
            {
                at = new(0, at.Y + height + spacing.Y);
                height = 0;
            }
            yield return (member, at);
            at.X += size.X + spacing.X;
            height = Math.Max(height, size.Y);
        }
    }

    Vector2 Turned(Vector2 v) => columns ? new(v.Y, v.X) : v;
}
