/*
 * Pins down which input slot of the value net holds which fact of a position. Describe runs
 * Slots.getPlayerInputs and yields an array per seat, and Set turns a stretch of such an array
 * into short text. Small arrangements are compared with texts in the code; a full position from
 * RichPosition, with the board's inputs added, is compared with a stored file per number of seats.
 */
using System.Globalization;
using korvo.Logic.QLN.AI;
using static korvo.Logic.QLN.SpecificCardType;

namespace korvo.Logic.QLN.Tests;

/// <summary>The weights of the value net fit one layout only, and nothing else tells when a slot has moved.</summary>
public class SlotTests
{
    static float[][] Describe(RulesFixture position, int deciding = 0)
    {
        var shape = new ValueNetShape(position.Game.Players.Count, position.Game.LorvaneOptions);
        float[][] seats = [.. position.Game.Players.Select(_ => new float[shape.PlayerInputs])];
        Slots.getPlayerInputs(position.Game, position[deciding].Id, seats);
        return seats;
    }

    /// <summary>
    /// Lists the slots from first to last, both included, that are not zero. A value of 1 shows as
    /// the bare slot number, others as slot=value, with a decimal point whatever the language of
    /// the machine.
    /// </summary>
    static string Set(float[] slots, int first, int last) =>
        string.Join(' ', Enumerable.Range(first, last - first + 1).Where(slot => slots[slot] != 0)
            .Select(slot => slots[slot] == 1 ? $"{slot}" : string.Create(CultureInfo.InvariantCulture, $"{slot}={slots[slot]}")));

    /// <summary>
    /// A row holds the arrangement, the first and last slot to read and the expected text. 3 lira
    /// mark slot 3, but 12, 17 and 50 all mark slot 12, and slot 13 tells them apart with -1, 0 and
    /// 5. As Set leaves out zeros, 17 lira show as 12 alone.
    /// </summary>
    public static TheoryData<Action<RulesFixture>, int, int, string> Examples => new()
    {
        { position => position[0].Lira = 3, 0, 13, "3 13=-1" },
        { position => position[0].Lira = 12, 0, 13, "12 13=-1" },
        { position => position[0].Lira = 17, 0, 13, "12" },
        { position => position[0].Lira = 50, 0, 13, "12 13=5" },
        { position => position[0].CardHand = [.. Enumerable.Repeat(S_Patron, 12)], 158, 183, "168 183=12" },
        { position => { position[0].FieldsAvailable[1] = false; position[0].FieldsVine[0] = [V_Merlot]; }, 40, 98, "41 46 49 53=-1 54 61=-1 62 69=-1 70 77=-1 78 85=-1 86 93=-1 96" },
        { position => { position[0].Score = -5; position[1].Score = -3; }, 322, 333, "324 333=-1" },
        { position => position.Game.WakeUpChart[1] = Guid.Empty, 311, 320, "311 319 320" },
    };

    [Theory]
    [MemberData(nameof(Examples))]
    public void ASeatIsDescribedSlotBySlot(Action<RulesFixture> arrange, int first, int last, string expected)
    {
        // Spring, because one row empties a place on the wake-up chart, which is an error in the
        // fixture's usual phase. The fields are made available before arrange runs, so that a row
        // can still close one.
        var position = new RulesFixture(phase: GamePhase.SpringPhase);
        position.Game.StartPlayer = position[0].Id;
        position[0].FieldsAvailable.AsSpan().Fill(true);
        arrange(position);

        Assert.Equal(expected, Set(Describe(position)[0], first, last));
    }

    [Fact]
    public void OfTwoSeatsOneIsFirstAndOneLast() =>
        Assert.Equal(["319 320", "319=-1 320=-1"], Describe(new RulesFixture()).Select(seat => Set(seat, 319, 320)));

    [Fact]
    public void AStructureWithoutAnActionMarksNoWorker()
    {
        var position = new RulesFixture(options: [LorvaneOptions.ExtendedBoard, LorvaneOptions.StructureCards]);
        // The worker stands at index 4 like the silo, so it would show in the text if the encoding
        // gave this card a worker.
        position[0].StructureCards[4] = (StructureCard)position.Game.AllCards[(int)T_Silo];
        (position[0].StructureWorkers[4], position[0].Stars) = (position.Give(0, WorkerType.Normal), 6);

        Assert.Equal("452 455 497", Set(Describe(position)[0], 379, 497));
    }

    [Fact]
    public void NobodyIsOffTheChartOnceWorkersArePlaced()
    {
        var position = new RulesFixture();
        position.Game.WakeUpChart[1] = Guid.Empty;

        Assert.Equal("Why am I not on the chart?", Assert.Throws<InvalidOperationException>(() => Describe(position)).Message);
    }

    // After a change that is meant, the file takes the text that the failure shows.
    [Theory]
    [InlineData(2)]
    [InlineData(3, LorvaneOptions.SpecialWorkers, LorvaneOptions.StructureCards)]
    [InlineData(4, LorvaneOptions.ExtendedBoard, LorvaneOptions.SpecialWorkers, LorvaneOptions.StructureCards)]
    public void PositionsStayEncodedAsTheWeightsKnowThem(int seats, params LorvaneOptions[] options)
    {
        var position = RichPosition(seats, options);
        var board = new float[new ValueNetShape(seats, position.Game.LorvaneOptions).OtherInputs];
        Slots.getOtherInputs(position.Game, board);
        // One line per seat and a last one for the board's inputs. Seat 1 decides here, while the
        // hand of known cards belongs to seat 0.
        var encoded = string.Join('\n', [.. Describe(position, deciding: 1).Select(seat => Set(seat, 0, seat.Length - 1)), Set(board, 0, board.Length - 1)]);

        var file = Path.Combine(AppContext.BaseDirectory, "ai", "positions", $"{seats}-seats.txt");
        // The lines have to be parted by line feeds alone, as the text is compared as it stands.
        // It is also the message of the failure, so it can be copied into the file.
        Assert.True(File.ReadAllText(file).TrimEnd() == encoded, encoded);
    }

    /// <summary>A winter in which seats own a bit of everything.</summary>
    static RulesFixture RichPosition(int seats, LorvaneOptions[] options)
    {
        // Null also tells the code below that special workers are out of play. Another value in
        // this method can change the stored texts, which then need renewing.
        var workers = options.Contains(LorvaneOptions.SpecialWorkers) ? new[] { WorkerType.Messenger, WorkerType.Soldato } : null;
        var position = new RulesFixture(seats, GamePhase.WinterPhase, options, workers);
        var game = position.Game;
        (game.CurrentRoundIndex, game.StartPlayer) = (3, position[1].Id);

        var rich = position[0];
        (rich.Score, rich.Lira, rich.ResidualPayment, rich.WorkersPerTurn, rich.HasPassed) = (9, 5, 2, 4, true);
        rich.Buildings[(int)StructureType.Trellis] = rich.Buildings[(int)StructureType.MediumCellar] = true;
        rich.FieldsVine = [[V_Syrah, V_Pinot], [], [V_Chardonnay, V_Unknown]];
        rich.FieldsHarvestedThisYear[0] = true;
        rich.RedGrapes[2] = rich.WhiteGrapes[3] = rich.RedWines[5] = rich.WhiteWines[1] = rich.BlushWines[4] = rich.SparklingWines[7] = true;
        rich.CardHand = [S_Patron, W_Judge, V_Merlot, O_5R_2S_1R];
        rich.NewCards[CardType.OrderCard] = [O_Unknown];

        var poor = position[1];
        (poor.Score, poor.YokeWorker, poor.WindmillUsed, poor.TastingRoomUsed) = (-1, position.Give(1, WorkerType.Normal), true, true);
        poor.FieldsAvailable[0] = false;
        poor.CardHand = [V_Unknown, V_Unknown, S_Unknown, O_Unknown, W_Unknown];

        Worker Standing(int seat, WorkerType type, bool waiting = false) =>
            new() { Owner = position[seat].Id, WorkerType = type, ToBeActivatedMessenger = waiting };
        game.ActionSpaces[7].WorkerFields[0] = Standing(0, WorkerType.Normal);
        game.ActionSpaces[^2].WorkerFields[0] = Standing(1, WorkerType.Grande);
        // What follows needs a third seat and the structure cards; both cases that play with
        // special workers have them.
        if (workers == null)
            return position;

        game.ActionSpaces[^3].WorkerFields[0] = Standing(0, WorkerType.Soldato);
        game.ActionSpaces[^3].WorkerFields[1] = Standing(1, WorkerType.Messenger, waiting: true);
        position.Give(2, WorkerType.Messenger);
        (position[2].SpecialWorkers[0], rich.SpecialWorkers[1]) = (true, true);
        rich.StructureCards[0] = (StructureCard)game.AllCards[(int)T_Mixer];
        rich.StructureCards[3] = (StructureCard)game.AllCards[(int)T_Silo];
        rich.StructureWorkers[0] = rich.StructureWorkers[5] = Standing(0, WorkerType.Normal);
        rich.CardHand.AddRange([T_Inn, T_Unknown]);
        if (game.HasOption(LorvaneOptions.ExtendedBoard))
        {
            // Region 1 is shared, two stars to one, while region 6 holds a star of seat 1 alone,
            // so both situations are encoded.
            game.PassedPlayersWakeUpChart[2] = rich.Id;
            (rich.Stars, game.StarsInRegions[1][rich.Id], game.StarsInRegions[1][poor.Id], game.StarsInRegions[6][poor.Id]) = (4, 2, 1, 1);
        }
        return position;
    }
}
