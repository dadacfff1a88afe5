namespace korvo.Logic.QLN;

partial class Player
{
    /// <summary>Orders the players at the end: points, then lira, then wines, then grapes. The order of the terms decides the last digits.</summary>
    public double ScorePlayer()
    {
        var value = Score + Lira * 0.01;
        for (var v = 1; v <= 9; v++)
        {
            if (RedWines[v])
                value += v * 0.0001;
            if (WhiteWines[v])
                value += v * 0.0001;
            if (BlushWines[v])
                value += v * 0.0001;
            if (SparklingWines[v])
                value += v * 0.0001;
            if (RedGrapes[v])
                value += v * 0.000001;
            if (WhiteGrapes[v])
                value += v * 0.000001;
        }
        return value;
    }

    public int TotalFieldValue(Game game, int fieldId, bool ignoreUnkown)
    {
        if (!ignoreUnkown)
            return TotalFieldColorValue(game, fieldId, CrushedType.Red) + TotalFieldColorValue(game, fieldId, CrushedType.White);

        var total = 0;
        foreach (var card in FieldsVine[fieldId])
            if (card != SpecificCardType.V_Unknown)
                total += ((VineCard)game.AllCards[(int)card]).GetTotalValue();
        return total;
    }

    /// <summary>The red or white value of a field. In a computer player's copy hidden vines count by an estimate.</summary>
    public int TotalFieldColorValue(Game game, int fieldId, CrushedType crushedType)
    {
        var hidden = 0;
        var total = 0;
        foreach (var card in FieldsVine[fieldId])
        {
            if (card == SpecificCardType.V_Unknown)
            {
                hidden++;
                continue;
            }
            var vine = (VineCard)game.AllCards[(int)card];
            total += crushedType == CrushedType.Red ? vine.Red : vine.White;
        }
        return hidden == 0 ? total : total + HiddenColorValue(game, fieldId, hidden, crushedType);
    }

    // An odd estimate gives its last point to red when the half is even, else to white.
    int HiddenColorValue(Game game, int fieldId, int hidden, CrushedType crushedType)
    {
        var estimate = EstimateHiddenVines(game, fieldId, hidden);
        var half = estimate / 2;
        var redGetsRest = half % 2 == 0;
        return half + (estimate % 2 == 1 && redGetsRest == (crushedType == CrushedType.Red) ? 1 : 0);
    }

    // A vine is worth up to 1, 2 with a trellis, 3 with irrigation, 4 with both, and the field holds only so much.
    int EstimateHiddenVines(Game game, int fieldId, int hidden)
    {
        var supports = (Buildings[(int)StructureType.Trellis] ? 1 : 0) + (Buildings[(int)StructureType.Irrigation] ? 2 : 0);
        var room = fieldId + 5 - TotalFieldValue(game, fieldId, ignoreUnkown: true);
        return Math.Max(hidden, Math.Min(hidden * (1 + supports), room));
    }

    /// <summary>The highest free place for a wine that isn't above the value; 0 when there is none.</summary>
    public int HighestRoomForWineUpToValue(WineType wineType, int value)
    {
        if (wineType is < WineType.Red or > WineType.Sparkling)
            return 0;
        var track = Wines(wineType);
        var lowest = wineType switch { WineType.Sparkling => 7, WineType.Blush => 4, _ => 1 };
        for (var v = value; v >= lowest; v--)
            if (!track[v])
                return v;
        return 0;
    }

    /// <summary>How many fields repeat the red value of an earlier one, and the same for white.</summary>
    public int TotalDuplicatedColorValues(Game game) =>
        DuplicatedValues(game, CrushedType.Red) + DuplicatedValues(game, CrushedType.White);

    int DuplicatedValues(Game game, CrushedType color)
    {
        var first = TotalFieldColorValue(game, 0, color);
        var second = TotalFieldColorValue(game, 1, color);
        var third = TotalFieldColorValue(game, 2, color);
        return (second > 0 && second == first ? 1 : 0) + (third > 0 && (third == first || third == second) ? 1 : 0);
    }

    public int DifferentVineTypesInField(int fieldId)
    {
        var vines = FieldsVine[fieldId];
        var kinds = 0;
        for (var i = 0; i < vines.Count; i++)
            if (vines.IndexOf(vines[i]) == i)
                kinds++;
        return kinds;
    }

    public bool HasWine(WineType type, int value) => Wines(type)[value];

    /// <summary>The track of one kind of wine.</summary>
    public bool[] Wines(WineType type) => type switch
    {
        WineType.Red       => RedWines,
        WineType.White     => WhiteWines,
        WineType.Blush     => BlushWines,
        WineType.Sparkling => SparklingWines,
        _ => throw new RuleException("Unknown wine type"),
    };

    public bool HasCrushed(CrushedType type, int value) => type switch
    {
        CrushedType.Red => RedGrapes[value],
        CrushedType.White => WhiteGrapes[value],
        _ => throw new RuleException("Unknown crushed type"),
    };

    public bool HasAnyWine()
    {
        for (var v = 1; v <= 9; v++)
            if (RedWines[v] || WhiteWines[v] || BlushWines[v] || SparklingWines[v])
                return true;
        return false;
    }

    public int TotalWines()
    {
        var total = 0;
        for (var v = 1; v <= 9; v++)
        {
            if (RedWines[v])
                total++;
            if (WhiteWines[v])
                total++;
            if (v >= 4 && BlushWines[v])
                total++;
            if (v >= 7 && SparklingWines[v])
                total++;
        }
        return total;
    }

    public bool HasStructureCard(SpecificCardType structure)
    {
        foreach (var card in StructureCards)
            if (card?.SpecificCardType == structure)
                return true;
        return false;
    }

    /// <summary>A structure card goes to one of its own two places or on an owned field without vines.</summary>
    public bool HasRoomForStructureCard() => FirstRoomForStructureCard() >= 0;

    /// <summary>-1 for none.</summary>
    public int FirstRoomForStructureCard()
    {
        for (var place = 0; place < StructureCards.Length; place++)
            if (StructureCards[place] == null && (place < 2 || FieldsAvailable[place - 2] && FieldsVine[place - 2].Count == 0))
                return place;
        return -1;
    }

    /// <summary>The worker that a view places by default: a normal one, else a special one, else the grande worker. -1 for none.</summary>
    public int GetSuggestedWorkerIndex()
    {
        var normal = AvailableWorkers.FindIndex(worker => worker.WorkerType == WorkerType.Normal);
        if (normal >= 0)
            return normal;
        var special = AvailableWorkers.FindIndex(worker => worker.WorkerType != WorkerType.Grande);
        return special >= 0 || AvailableWorkers.Count == 0 ? special : 0;
    }
}
