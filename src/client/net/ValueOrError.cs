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

    ValueOrError(T value, string? error) => (this.value, Error) = (value, error);

    public string? Error { get; }

    [MemberNotNullWhen(true, nameof(Error))]
    public bool IsError => Error != null;

    /// <summary>Where there is none, it throws the error as a <see cref="ServerException"/>.</summary>
    public T Value => IsError ? throw new ServerException(Error) : value;

    [SuppressMessage("Design", "CA1000", Justification = "The value's type can't be inferred from an error")]
    public static ValueOrError<T> Fail(string error) => new(default!, error);

    public static implicit operator ValueOrError<T>(T value) => new(value, null);
}

/// <summary>A call has failed. The player may read the message.</summary>
public sealed class ServerException(string message) : Exception(message);
