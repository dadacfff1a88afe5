namespace Vineyard.Server;

/// <summary>
/// Lets nobody guess at passwords for long. Tries count by address, and by account wherever they come from, except from where its
/// owner has played lately: somebody else's guesses don't lock them out.
/// </summary>
sealed class SignIns(Store store, Accounts accounts, Tokens tokens, Allowances allowances, Settings settings)
{
    const string Guesses = "guesses";
    const int MostGuesses = 10;

    static readonly TimeSpan Period = TimeSpan.FromMinutes(30);

    /// <summary>Registrations count too; tokens that are renewed don't.</summary>
    public bool MayTry(string home) => allowances.Take(home, "sign-ins", settings.SignInsPerMinute, TimeSpan.FromMinutes(1));

    /// <summary>False when too many have tried; without an answer when the address or the password is wrong.</summary>
    public (bool Heard, IdentityServerTokenAnswer? Answer) Try(string? email, string? password, string home)
    {
        var address = Accounts.Normal(email);
        var isFamiliar = store.Count(
            $"SELECT count(*) FROM refresh_tokens JOIN accounts ON id = account WHERE email = {address} AND home = {Tokens.Digest(home)}") > 0;
        var whose = Convert.ToHexString(Tokens.Digest(address));      // what is sent may be long
        if (!MayTry(home) || !isFamiliar && !allowances.Take(whose, Guesses, MostGuesses, Period))
            return (false, null);
        if (accounts.SignIn(address, password) is not { } account)
            return (true, null);

        if (!isFamiliar)
            allowances.GiveBack(whose, Guesses, MostGuesses, Period);
        return (true, tokens.Issue(account, home));
    }
}
