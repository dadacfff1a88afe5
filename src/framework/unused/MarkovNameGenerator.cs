namespace korvo.BaseLogic;

/// <summary>Invents names whose letters follow each other as they do in a list of samples.</summary>
public class MarkovNameGenerator
{
    const int MaxTries = 1000;

    static readonly string[] _names =
    [
        "Sith", "Ssenasten", "Ssilenrg", "Slarellra", "Corle", "Feniys", "Corenzon", "Bessen", "Ssenellrg", "Fenyn",
        "Fenellen", "Ssle", "Selthrg", "Siyen", "Kelus", "Inthalast", "Bessislzon", "Nenyrast", "Senra", "Issisin",
        "Thenyn", "Ssilathen", "Issen", "Svisys", "Synle", "Nenithra", "Kelin", "Ssilus", "Coriyra", "Sle", "Sathast",
        "Corast", "Slarenrg", "Neneusin", "Coryn", "Ssofle", "Svisenens", "Ythenith", "Ssast", "Ssenzon", "Slartysys",
        "Srrtysra", "Corithys", "Fenastast", "Senen", "Sthenesith", "Kelastrg", "Estast", "Ythastys", "Issithith",
        "Sven", "Senynith", "Sthenithith", "Senast", "Seniyen", "Svith", "Ssenast", "Ssenyn", "Thenathys", "Issynast",
        "Svrg", "Ssthys", "Senle", "Stheneusen", "Ssilyn", "Ithesus", "Senys", "Srren", "Sviyast", "Sthenin",
        "Corelthith", "Sus", "Bessyrrlens", "Sen", "Kelynin", "Thenin", "Ssthen", "Sen", "Senen", "Issin", "Senith",
        "Inthynzon", "Sthenesens", "Ythle", "Ytheusens", "Svtysrg", "Estzon", "Sthenzon", "Bessith", "Sasten", "Ssthyn",
        "Sthenkale", "Besszon", "Corynle", "Syrrlys", "Svisast", "Ithalens", "Sithus", "Synle", "Issen", "Ythellyn",
        "Ssalen", "Corith", "Nenenith", "Sselthith", "Slarelle", "Kelith", "Ssens", "Svisastyn", "Sythast", "Thenast",
        "Ssilen", "Fenellen", "Sra", "Ythiyn", "Inthalin", "Ithyn", "Fenofus", "Slarathen",
    ];

    static readonly MarkovNameGenerator instance = new(_names, 2, 6);

    readonly List<string> _samples = [];
    readonly Dictionary<string, List<char>> _chains = [];
    readonly int _order;
    readonly int _minLength;
    readonly Random _rnd = new();

    /// <summary>A generator trained on built-in samples.</summary>
    public static MarkovNameGenerator Instance => instance;

    /// <param name="sampleNames">Names to learn from; each may hold several, separated by commas.</param>
    /// <param name="order">How many letters decide on the next one.</param>
    /// <param name="minLength">The length of the shortest name.</param>
    public MarkovNameGenerator(IEnumerable<string> sampleNames, int order, int minLength)
    {
        _order = Math.Max(order, 1);
        _minLength = Math.Max(minLength, 1);

        foreach (var sample in sampleNames.SelectMany(names => names.Split(',')).Select(name => name.Trim().ToUpperInvariant()))
            if (sample.Length > _order)
                Learn(sample);
    }

    /// <summary>A new name on every read. Names may repeat.</summary>
    public string NextName
    {
        get
        {
            for (var i = 0; i < MaxTries && _samples.Count > 0; i++)
                if (Invent() is var name && name.Length >= _minLength)
                    return name;
            throw new InvalidOperationException("The samples don't lead to a name of the wanted length");
        }
    }

    /// <summary>A letter that may follow, or '?' for none.</summary>
    public char GetLetter(string token) => _chains.TryGetValue(token, out var letters) ? letters[_rnd.Next(letters.Count)] : '?';

    /// <summary>For generators that remember their names. This one has nothing to forget.</summary>
    public virtual void Reset()
    {
    }

    void Learn(string sample)
    {
        _samples.Add(sample);
        for (var i = 0; i < sample.Length - _order; i++)
        {
            var token = sample.Substring(i, _order);
            if (!_chains.TryGetValue(token, out var letters))
                _chains.Add(token, letters = []);
            letters.Add(sample[i + _order]);
        }
    }

    string Invent()
    {
        var sample = _samples[_rnd.Next(_samples.Count)];
        var name = sample.Substring(_rnd.Next(sample.Length - _order), _order);
        while (name.Length < sample.Length && GetLetter(name[^_order..]) is var letter and not '?')
            name += letter;
        return string.Join(' ', name.Split(' ', StringSplitOptions.RemoveEmptyEntries).Select(word => word[0] + word[1..].ToLowerInvariant()));
    }
}
