/*
 * Wraps single values, pairs and lists so that simple calls need no signal class of their own.
 * Since the types say nothing about meaning, sender and receiver have to agree on it for each
 * operation, and changing one of these classes affects whatever operations use it. Values are
 * stored unchecked.
 */
namespace korvo.BaseLogic.korvoMessaging.Signals;

// Requests and replies that carry a value or two. The operation says what they mean.

public class EmptySignal : korvoBaseSignal<EmptySignal>;

public class GuidSignal : korvoBaseSignal<GuidSignal>
{
    /// <summary>
    /// Shares its name with its type. C# resolves this by context, so the assignment in the
    /// constructor sets the property.
    /// </summary>
    public Guid Guid { get; set; }

    public GuidSignal() { }
    public GuidSignal(Guid id) => Guid = id;
}

public class StringSignal : korvoBaseSignal<StringSignal>
{
    public string? String { get; set; }

    public StringSignal() { }
    public StringSignal(string? text) => String = text;
}

public class BoolSignal : korvoBaseSignal<BoolSignal>
{
    public bool Value { get; set; }

    public BoolSignal() { }
    public BoolSignal(bool value) => Value = value;
}

public class IntegerSignal : korvoBaseSignal<IntegerSignal>
{
    /// <summary>
    /// A long, while GuidIntegerSignal carries an int: a value above 2147483647 fits here but not
    /// there.
    /// </summary>
    public long Integer { get; set; }

    public IntegerSignal() { }
    public IntegerSignal(long number) => Integer = number;
}

public class DoubleStringSignal : korvoBaseSignal<DoubleStringSignal>
{
    public string? Value1 { get; set; }
    public string? Value2 { get; set; }

    public DoubleStringSignal() { }
    public DoubleStringSignal(string? first, string? second) => (Value1, Value2) = (first, second);
}

public class IsSuccessSignal : korvoBaseSignal<IsSuccessSignal>
{
    public bool Done { get; set; }
    public string? ErrorCode { get; set; }

    public IsSuccessSignal() { }
    /// <summary>
    /// Leaves ErrorCode null. To report a failure with its reason, set the code in an object
    /// initializer as well.
    /// </summary>
    public IsSuccessSignal(bool value) => Done = value;
}

public class GuidBoolSignal : korvoBaseSignal<GuidBoolSignal>
{
    public Guid Guid { get; set; }
    public bool Boolean { get; set; }

    public GuidBoolSignal() { }
    public GuidBoolSignal(Guid id, bool boolean) => (Guid, Boolean) = (id, boolean);
}

public class GuidIntegerSignal : korvoBaseSignal<GuidIntegerSignal>
{
    public Guid Guid { get; set; }
    /// <summary>
    /// An int, narrower than the long of IntegerSignal.
    /// </summary>
    public int Integer { get; set; }

    public GuidIntegerSignal() { }
    public GuidIntegerSignal(Guid id, int integer) => (Guid, Integer) = (id, integer);
}

public class GuidStringSignal : korvoBaseSignal<GuidStringSignal>
{
    public Guid Guid { get; set; }
    public string? Text { get; set; }

    public GuidStringSignal() { }
    public GuidStringSignal(Guid id, string? text) => (Guid, Text) = (id, text);
}

public class GuidAndPrefixSignal : korvoBaseSignal<GuidAndPrefixSignal>
{
    /// <summary>
    /// Named for an account, unlike the neutral Guid of the other pairs, so it isn't
    /// interchangeable with them by property name.
    /// </summary>
    public Guid AccountId { get; set; }
    public string? Prefix { get; set; }

    public GuidAndPrefixSignal() { }
    public GuidAndPrefixSignal(Guid id, string? prefix) => (AccountId, Prefix) = (id, prefix);
}

public class ListSignal<T> : korvoBaseSignal<ListSignal<T>>
{
    /// <summary>
    /// Null until set, which a reader has to tell apart from an empty list.
    /// </summary>
    public List<T>? Values { get; set; }

    public ListSignal() { }
    public ListSignal(List<T>? values) => Values = values;
}
