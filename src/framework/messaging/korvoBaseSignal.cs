namespace korvo.BaseLogic.korvoMessaging.Signals;

/// <summary>The envelope of a hub call's request or reply.</summary>
public interface IkorvoSignal
{
    /// <summary>Tells one call from another, where the caller cares to.</summary>
    Guid S { get; set; }

    Guid GameId { get; set; }

    /// <summary>The content of a packed signal: its JSON, wrapped. Null in an unpacked one.</summary>
    byte[]? C { get; set; }

    string? GamePrefix { get; set; }
}

/// <summary>A request or reply of the hub. It doesn't travel as itself, but packed into a fresh signal of its class.</summary>
public abstract class korvoBaseSignal<T> : IkorvoSignal
    where T : korvoBaseSignal<T>, new()
{
    public string? GamePrefix { get; set; }
    public byte[]? C { get; set; }
    public Guid S { get; set; }
    public string? Error { get; set; }
    public Guid GameId { get; set; }

    public T Pack() => Pack(JsonHelper.Serialize);

    public T Pack(Func<T, string> serialize, Action<string>? log = null)
    {
        C = null;
        var text = serialize((T)this);
        log?.Invoke($"{GetType().FullName}\n{text}");
        return new() { C = ZipHelper.ZipText(text) };
    }

    public T Unpack() => Unpack(JsonHelper.Deserialize<T>);

    public T Unpack(Func<string, T?> deserialize, Action<string>? log = null)
    {
        var text = ZipHelper.UnzipText(C!);
        log?.Invoke($"{GetType().FullName}\n{text}");
        return deserialize(text) ?? throw new InvalidDataException("The signal is empty");
    }
}
