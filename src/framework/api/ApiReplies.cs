namespace korvo.BaseLogic;

/// <summary>The base of all replies. An error that isn't empty tells why the server refused the command.</summary>
public class EmptyApiReply
{
    public string? Error { get; set; }

    public EmptyApiReply() { }
    public EmptyApiReply(Exception exception) => Error = exception.Message;
}

// These replies keep a failure's whole trace. That is for a developer's eyes: to players, send a sentence.

public class GuidApiReply : EmptyApiReply
{
    public Guid Guid { get; set; }

    public GuidApiReply() { }
    public GuidApiReply(Guid id) => Guid = id;
    public GuidApiReply(Exception exception) => Error = exception.ToString();
}

public class MergeKeySetReply : EmptyApiReply
{
    public AccountMergeKeySet? AccountMergeKeySet { get; set; }

    public MergeKeySetReply() { }
    public MergeKeySetReply(AccountMergeKeySet keySet) => AccountMergeKeySet = keySet;
    public MergeKeySetReply(Exception exception) => Error = exception.ToString();
}

public class ResetPasswordApiReply : EmptyApiReply
{
    public bool Done { get; set; }
    public string? ResetPasswordError { get; set; }

    public ResetPasswordApiReply() { }
    public ResetPasswordApiReply(Exception exception) => Error = exception.ToString();
}

public class RegisterNewUserWithMailReply : EmptyApiReply
{
    public string? UserPrincipalName { get; set; }
    public string? Password { get; set; }
    public string? DisplayName { get; set; }
    public string? Message { get; set; }

    public RegisterNewUserWithMailReply() { }
    public RegisterNewUserWithMailReply(Exception exception) => Message = exception.ToString();

    public RegisterNewUserWithMailReply(string userPrincipalName, string password, string displayName) =>
        (UserPrincipalName, Password, DisplayName) = (userPrincipalName, password, displayName);
}

/// <summary>What the sender of a first-generation command hands to its caller.</summary>
public class ApiReplyWrapper<T>
{
    public T? Reply { get; set; }

    /// <summary>The server's refusal, or why it couldn't be reached.</summary>
    public string? ClientError { get; set; }

    public string? ServerError { get; set; }
    public string? ErrorVNext { get; set; }
}
