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

/// <summary>What came of a call: its value, or a text that says why there is none.</summary>
public readonly struct ValueOrError<T>
{
    readonly T value;

    ValueOrError(T value, string? error, bool refused) => (this.value, Error, Refused) = (value, error, refused);

    public string? Error { get; }

    /// <summary>The server has said no, and the error is its own sentence. After any other error it may have obeyed all the same.</summary>
    public bool Refused { get; }

    [MemberNotNullWhen(true, nameof(Error))]
    public bool IsError => Error != null;

    /// <summary>Where there is none, it throws the error as a <see cref="ServerException"/>.</summary>
    public T Value => IsError ? throw new ServerException(Error) { Refused = Refused } : value;

    [SuppressMessage("Design", "CA1000", Justification = "The value's type can't be inferred from an error")]
    public static ValueOrError<T> Fail(string error, bool refused = false) => new(default!, error, refused);

    public static implicit operator ValueOrError<T>(T value) => new(value, null, false);
}

/// <summary>A call has failed. <see cref="Refusals"/> has the words for the player.</summary>
public sealed class ServerException(string message) : Exception(message)
{
    /// <summary>The message is a sentence for the player: the server has said no.</summary>
    public bool Refused { get; init; }
}
