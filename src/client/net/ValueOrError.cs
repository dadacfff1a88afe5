using System.Diagnostics.CodeAnalysis;

namespace Vineyard.Client.Network;

/// <summary>What came of a call that brings nothing: success, or a text that says why not.</summary>
public readonly record struct SuccessOrError(string? Error)
{
    public static SuccessOrError Success => default;

    [MemberNotNullWhen(true, nameof(Error))]
    public bool IsError => Error != null;

    public static SuccessOrError Fail(string error) => new(error);
}

/// <summary>What is known of a call that has failed.</summary>
public enum CallFate
{
    /// <summary>It went out, and no answer came. The server may have obeyed it.</summary>
    Unknown,
    /// <summary>It never left this device.</summary>
    NotSent,
    /// <summary>The server has answered and said no. The error is its own sentence.</summary>
    Refused,
    /// <summary>The server has obeyed. Its answer has things in it that this program doesn't know, so the server must be newer.</summary>
    Unreadable,
}

/// <summary>What came of a call: its value, or a text that says why there is none.</summary>
public readonly struct ValueOrError<T>
{
    readonly T value;

    ValueOrError(T value, string? error, CallFate fate) => (this.value, Error, Fate) = (value, error, fate);

    public string? Error { get; }
    /// <summary>Says something only of an error.</summary>
    public CallFate Fate { get; }

    [MemberNotNullWhen(true, nameof(Error))]
    public bool IsError => Error != null;

    /// <summary>Where there is none, it throws the error as a <see cref="ServerException"/>.</summary>
    public T Value => IsError ? throw new ServerException(Error, Fate) : value;

    [SuppressMessage("Design", "CA1000", Justification = "The value's type can't be inferred from an error")]
    public static ValueOrError<T> Fail(string error, CallFate fate = default) => new(default!, error, fate);

    public static implicit operator ValueOrError<T>(T value) => new(value, null, default);
}

/// <summary>A call has failed. The player may read the message.</summary>
public sealed class ServerException(string message, CallFate fate = default) : Exception(message)
{
    public CallFate Fate => fate;
}
