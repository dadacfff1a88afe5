/*
 * Reads, writes and removes a user's named texts for one game. Getting and setting share
 * GameDataEndpoint, which turns the reply into a dictionary; removal returns none and only borrows
 * the module name.
 */
using System.Text;
using System.Text.Json;

namespace BelmoraNet.RestApi;

/// <summary>Brings the named texts that the publisher keeps for one user and one game. A value that is no text comes as null.</summary>
public abstract class GameDataEndpoint(OAuthGate gate, NetworkParameters network, bool mustUsePrivateScope, string game)
    : Endpoint<Dictionary<string, string?>>(gate, network, mustUsePrivateScope)
{
    internal const string Module = ".User.GameData";

    /// <summary>
    /// Looks up the game's name as a property under data, with exact case; GetProperty throws if
    /// either is missing. The entries "a": "x" and "n": 5 give "x" for a and null for n. A repeated
    /// name makes ToDictionary throw.
    /// </summary>
    protected override Dictionary<string, string?> ProcessResponse(string body) =>
        Wire.Read<JsonElement>(body).GetProperty("data").GetProperty(game).EnumerateObject()
            .ToDictionary(entry => entry.Name, entry => entry.Value.ValueKind == JsonValueKind.String ? entry.Value.GetString() : null);
}

public sealed class GetGameDataEndpoint : GameDataEndpoint
{
    public GetGameDataEndpoint(OAuthGate gate, NetworkParameters network, string game, int userId) : base(gate, network, Public, game) =>
        Get(Module, $"/main/v1/user/{userId}/data/{Given(game)}");

    public GetGameDataEndpoint(OAuthGate gate, NetworkParameters network, string game) : base(gate, network, Private, game) =>
        Get(Module, $"/main/v1/user/me/data/{Given(game)}");
}

public sealed class SetGameDataEndpoint : GameDataEndpoint
{
    /// <summary>In bytes of UTF-8.</summary>
    public const int kMaxKeyLength = 32, kMaxValueLength = 2048;

    public SetGameDataEndpoint(OAuthGate gate, NetworkParameters network, string game, IReadOnlyDictionary<string, string> keyAndValue)
        : base(gate, network, Private, game)
    {
        Post(Module, $"/main/v1/user/me/data/{Given(game)}", keyAndValue?.ToDictionary(entry => entry.Key, object? (entry) => entry.Value));
        // Has to precede the length check, which enumerates the dictionary.
        Refuse(keyAndValue is not { Count: > 0 }, "'keyAndValue' argument cannot be null or empty");
        // Counts bytes, not characters: "é" takes two, so a key may hold 16 of them but not 17.
        Refuse(keyAndValue.Any(entry => Encoding.UTF8.GetByteCount(entry.Key) > kMaxKeyLength || Encoding.UTF8.GetByteCount(entry.Value) > kMaxValueLength),
            $"'keyAndValue' argument cannot contain a key whose length is longer than {kMaxKeyLength} bytes "
            + $"or a value whose length is longer than {kMaxValueLength} bytes");
    }
}

public sealed class RemoveGameDataEndpoint : Endpoint
{
    readonly string[] keys;

    public RemoveGameDataEndpoint(OAuthGate gate, NetworkParameters network, string game, string[] keys) : base(gate, network, Private)
    {
        // No table is passed, as the body is a bare array, which _SetRequestParameters supplies.
        Delete(GameDataEndpoint.Module, $"/main/v1/user/me/data/{Given(game)}", null);
        Refuse(keys is null or [], "'keys' argument cannot be null or empty");
        // The caller's own array is kept, so changes made to it before it is read show in the
        // request.
        this.keys = keys;
    }

    protected override object _SetRequestParameters() => keys;
}
