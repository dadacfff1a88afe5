namespace BelmoraNet.RestApi;

/// <summary>A value, or why there is none.</summary>
public sealed record Either<T, TError>(T? Value, TError? Error) where TError : class
{
    public bool HasError => Error != null;

    public static Either<T, TError> newWithValue(T value) => new(value, null);
    public static Either<T, TError> newWithError(TError error) => new(default, error);
}

public sealed record BuilderErrors(string badField, string reason)
{
    public override string ToString() => $"'{badField}' field is badly formatted. The reason is '{reason}'";
}

/// <summary>Collects the values of a record that can't be changed afterwards.</summary>
public abstract class Builder<T>
{
    /// <summary>Null when all is well. Any list counts as a failure, even an empty one.</summary>
    public abstract IReadOnlyList<BuilderErrors>? Validate();

    public Either<T, IReadOnlyList<BuilderErrors>> Build(bool mustValidate) =>
        mustValidate && Validate() is { } errors ? new(default, errors) : new(Create(), null);

    protected abstract T Create();
}
