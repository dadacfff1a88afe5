using System.Globalization;

namespace Vineyard.Scene;

/// <summary>
/// Something to be read: a <see cref="Term"/> of ours, which follows the language, or a <see cref="Literal"/> of somebody else's, which is
/// never looked up and never markup. No string becomes one by itself. The default says nothing.
/// </summary>
public readonly struct Words : IEquatable<Words>
{
    enum Kind { Literal, Term, Markup, Joined, Written }

    readonly Kind kind;
    readonly string? text;
    readonly Words[]? parts;
    readonly Func<string>? write;

    Words(Kind kind, string? text, Words[]? parts = null, Func<string>? write = null) =>
        (this.kind, this.text, this.parts, this.write) = (kind, text, parts, write);

    /// <summary>The name of the term, if this is one.</summary>
    public string? TermName => kind == Kind.Term ? text : null;

    public bool IsEmpty => kind switch
    {
        Kind.Joined => parts!.Length == 0,
        Kind.Written => false,
        _ => string.IsNullOrEmpty(text),
    };

    /// <summary>The text in the player's language with its tags. What came from literals is escaped.</summary>
    public string Tagged => kind switch
    {
        Kind.Literal => RichText.Escape(text ?? ""),
        Kind.Markup => text!,
        Kind.Written => RichText.Escape(write!()),
        Kind.Joined when text!.Length == 0 => string.Concat(parts!.Select(part => part.Tagged)),
        Kind.Joined => string.Join(RichText.Escape(text!), parts!.Select(part => Apart(part.Tagged))),
        _ when parts!.Length == 0 => Text.Localize(text!),
        _ => string.Format(CultureInfo.InvariantCulture, Text.Localize(text!), [.. parts.Select(object (part) => Apart(part.Tagged))]),
    };

    internal bool IsLiteral => kind == Kind.Literal;

    /// <summary>A text of the program, with values in the places of {0}, {1} ... A value that isn't <see cref="Words"/> itself is a literal.</summary>
    public static Words Term(string term, params object?[] values) =>
        new(Kind.Term, term, [.. values.Select(value => value as Words? ?? Literal(Convert.ToString(value, CultureInfo.InvariantCulture)))]);

    /// <summary>What a player or a server wrote, or a few signs: shown as it stands.</summary>
    public static Words Literal(string? text) => new(Kind.Literal, text);

    /// <summary>Tags that the program has put together itself. Never for what came from outside.</summary>
    public static Words Markup(string tagged) => new(Kind.Markup, tagged);

    /// <summary>What each language writes in its own way, such as a date. It is asked again when the language changes.</summary>
    public static Words Written(Func<string> write) => new(Kind.Written, null, write: write);

    public static Words Join(string between, params IEnumerable<Words> parts) => new(Kind.Joined, between, [.. parts.Where(part => !part.IsEmpty)]);

    public static implicit operator Words(int number) => Literal(number.ToString(CultureInfo.InvariantCulture));
    public static Words operator +(Words first, Words second) => Join("", first, second);
    public static bool operator ==(Words first, Words second) => first.Equals(second);
    public static bool operator !=(Words first, Words second) => !first.Equals(second);

    public bool Equals(Words other) => kind == other.kind && (text ?? "") == (other.text ?? "") && write == other.write && parts.AsSpan().SequenceEqual(other.parts);
    public override bool Equals(object? obj) => obj is Words other && Equals(other);
    public override int GetHashCode() => HashCode.Combine(kind, text ?? "");

    /// <summary>The letters alone, without tags.</summary>
    public override string ToString() => IsLiteral ? text ?? "" :
        string.Concat(RichText.Parse(Tagged, new(), 1).SelectMany(run => run.Text).Where(letter => letter is not (Bidi.FirstStrongIsolate or Bidi.PopDirectionalIsolate)));

    static string Apart(string tagged) => Bidi.MayRunLeft(tagged) ? $"{Bidi.FirstStrongIsolate}{tagged}{Bidi.PopDirectionalIsolate}" : tagged;
}
