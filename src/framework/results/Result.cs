namespace korvo.BaseLogic;

/// <summary>An operation that succeeded, or failed with a text.</summary>
public class Result
{
    public bool Success { get; private set; }
    public string Error { get; private set; }
    public bool Failure => !Success;

    protected Result(bool success, string error)
    {
        Success = success;
        Error = error;
    }

    public static Result Ok() => new(true, "");
    public static Result Fail(string message) => new(false, message);
    public static Result<T> Ok<T>(T value) => new(value, true, "");
    public static Result<T> Fail<T>(string message) => new(default!, false, message);

    /// <summary>The first failure, or a success when there is none.</summary>
    public static Result Combine(params Result[] results) => Array.Find(results, result => result.Failure) ?? Ok();
}

/// <summary>A result that carries a value when it succeeded.</summary>
public class Result<T> : Result
{
    readonly T _value;

    public T Value => _value;

    protected internal Result(T value, bool success, string error) : base(success, error) => _value = value;
}
