using korvo.BaseLogic.korvoMessaging.Signals;
using korvo.BaseLogic.PlayEvents;

namespace Vineyard.Client.Online;

/// <summary>The form for a new tournament. Only the two counters and who may see it reach the server.</summary>
public sealed class TournamentForm : Component
{
    const int Fewest = 2, Most = 128;

    public required Counter MinPlayersCounter { get; init; }
    public required Counter MaxPlayersCounter { get; init; }
    public required Dropdown PlayersPerGameDropdown { private get; init; }
    public required Toggle OpenForPublicToggle { private get; init; }

    public int PlayersPerGame => PlayersPerGameDropdown.Value + 2;

    public CreateKoTournamentSignal Wish => new()
    {
        Prefix              = ParameterHolder.Instance.Prefix,
        Name                = Preferences.ProfileName.Value,
        MinPlayers          = MinPlayersCounter.Value,
        MaxPlayers          = MaxPlayersCounter.Value,
        PlayGroupAccessMode = OpenForPublicToggle.On ? PlayGroupAccessMode.Public : PlayGroupAccessMode.Friends,
    };

    /// <summary>A count just above a power of the players in a game goes on to the next power, one just below falls to the power before.</summary>
    public static int GetNextCounterValue(int value, int players)
    {
        // In double precision the logarithm of a power misses the whole number: 243 would count as just below 3 to the 5th.
        var power = (float)Math.Log(value, players);
        if (Math.Abs(power) > 3.0518509e-05f)
            power = power % 1 < 0.5f ? MathF.Ceiling(power) : MathF.Floor(power);
        return (int)MathF.Round(MathF.Pow(players, power));
    }

    public void Clear()
    {
        foreach (var list in Object.AllBelow<Dropdown>())
            list.Value = 0;
        foreach (var toggle in Object.AllBelow<Switch>())
            toggle.On = false;
        foreach (var (counter, value) in new[] { (MinPlayersCounter, 4), (MaxPlayersCounter, 64) })
        {
            (counter.MinValue, counter.MaxValue) = (Fewest, Most);
            counter.SetValueWithoutNotify(value);
        }
        UpdatePlayerCounters();
    }

    /// <summary>Snaps both counts, and keeps each from passing the other.</summary>
    public void UpdatePlayerCounters()
    {
        MinPlayersCounter.Validate();
        MaxPlayersCounter.Validate();
        (MinPlayersCounter.MaxValue, MaxPlayersCounter.MinValue) = (MaxPlayersCounter.Value, MinPlayersCounter.Value);
        MinPlayersCounter.UpdateValue();
        MaxPlayersCounter.UpdateValue();
    }

    protected override void Wake()
    {
        PlayersPerGameDropdown.Changed += _ => UpdatePlayerCounters();
        foreach (var counter in new[] { MinPlayersCounter, MaxPlayersCounter })
        {
            // Three is also one below four, so the way up from two needs a longer step.
            counter.ValidateValue = wanted => GetNextCounterValue(counter.Value == 2 && wanted == 3 ? 4 : wanted, PlayersPerGame);
            counter.OnValueChanged += _ => UpdatePlayerCounters();
        }
    }
}
