/*
 * Exercises what a player can do with fields: planting, uprooting, switching, harvesting, selling
 * and buying back. Each test builds its own RulesFixture, writes seat 0's fields, hand or tracks
 * directly, then starts an action with Run and hands in the player's choice with Answer. Outcomes
 * are read from the player's state, or from the fixture's Recorder where the single payouts and
 * their order matter.
 */
using static korvo.Logic.QLN.SpecificCardType;

namespace korvo.Logic.QLN.Tests;

public class FieldActionTests
{
    [Theory]
    [InlineData(0, V_Malvasia,  true)]          // 4 + 1 of 5
    [InlineData(0, V_Syrah,     false)]
    [InlineData(1, V_Syrah,     true)]          // 4 + 2 of 6
    [InlineData(1, V_Merlot,    false)]
    [InlineData(2, V_Merlot,    true)]          // 4 + 3 of 7
    [InlineData(2, V_Chardonnay, false)]
    public void AFieldHoldsItsValueInGrapes(int field, SpecificCardType vine, bool fits)
    {
        var table = new RulesFixture();
        table[0].FieldsVine[field] = [V_CabernetSauvignon];
        table[0].CardHand = [vine];
        // Prerequisites are ignored so that no missing structure can refuse the vine; only the
        // field's value limit is left to decide.
        table.Run(0, new PlantAction { IgnorePrerequisites = true });

        if (fits)
            table.Answer(0, 0, field);
        else
            Assert.Equal("Exceeds total field value", RulesFixture.Refusal(() => table.Answer(0, 0, field)));
        // A refused vine must stay in the hand and leave the field with its one card.
        Assert.Equal(fits ? 2 : 1, table[0].FieldsVine[field].Count);
        Assert.Equal(fits ? 0 : 1, table[0].CardHand.Count);
    }

    [Fact]
    public void PlantingPaysTheKindsInAFieldThenTheValueThenTheWindmill()
    {
        var table = new RulesFixture();
        table[0].Buildings[(int)StructureType.Windmill] = true;
        table[0].FieldsVine[2] = [V_Sangiovese, V_Malvasia];
        table[0].CardHand = [V_Chardonnay, V_Malvasia];
        // The aqueduct meets the vines' structure needs, so the plain PlantAction can be used
        // without ignoring prerequisites.
        table[0].StructureCards[0] = new() { SpecificCardType = T_Aqueduct };
        var plant = new PlantAction { Agriculturist = true, Scorefor4Value = true };

        table.Run(0, plant, new PlantAction()).Answer(0, 0, 2);
        // Chardonnay makes three kinds in field 2, which pays 2; the field's value of at least 4
        // pays 1, and the windmill adds 1.
        Assert.Equal([2, 1, 1], table.Recorder.Displayed("EarnScore").Select(arguments => (int)arguments[1]!));

        table.Answer(0, 0, 0);
        Assert.Equal(4, table[0].Score);        // the windmill turns once a year
    }

    [Theory]
    [InlineData(new[] { 1, 0, 1, 1 }, false)]
    [InlineData(new[] { 1, 1, 1, 0 }, true)]
    public void UprootedVinesAreNamedByWhereTheyStood(int[] answer, bool discard)
    {
        // The answer is read as pairs of field and position. Positions refer to the field before
        // anything is removed: after taking vine 0, Syrah is still number 1, so both orders leave
        // Malvasia.
        var table = new RulesFixture();
        table[0].FieldsVine[1] = [V_Pinot, V_Syrah, V_Malvasia];

        table.Run(0, new UprootAction { Amount = 2, Discard = discard }).Answer(0, answer);
        Assert.Equal([V_Malvasia], table[0].FieldsVine[1]);
        Assert.Equal([V_Pinot, V_Syrah], (discard ? table.Game.VineDiscard : table[0].CardHand).Order());
    }

    [Fact]
    public void SwitchedVinesTakeEachOthersPlace()
    {
        var table = new RulesFixture();
        table[0].FieldsVine[0] = [V_Malvasia, V_Syrah];
        table[0].FieldsVine[2] = [V_Merlot];

        // Field 0, position 1 trades with field 2, position 0, and each vine lands at the other's
        // index.
        table.Run(0, new SwitchVinesAction()).Answer(0, 0, 1, 2, 0);
        Assert.Equal([V_Malvasia, V_Merlot], table[0].FieldsVine[0]);
        Assert.Equal([V_Syrah], table[0].FieldsVine[2]);
    }

    [Fact]
    public void AHarvestFillsBothTracksUpToNineOrTheNextFreePlace()
    {
        var table = new RulesFixture();
        // The two Cabernets and the Merlot alone give 4 + 4 + 3 = 11 red, which is capped at 9; as
        // 9 is taken, the grape drops to 8.
        table[0].FieldsVine[2] = [V_Pinot, V_CabernetSauvignon, V_CabernetSauvignon, V_Merlot];
        table[0].RedGrapes[9] = true;

        table.Run(0, new HarvestAction()).Answer(0, 2);
        Assert.Equal([CrushedType.White, CrushedType.Red], table.Recorder.Displayed("EarnCrushed").Select(arguments => (CrushedType)arguments[1]!));
        Assert.True(table[0].WhiteGrapes[1]);
        Assert.True(table[0].RedGrapes[8]);
    }

    [Fact]
    public void AFieldIsSoldAndBoughtBackAtItsValue()
    {
        var table = new RulesFixture();
        table.Run(0, new BuySellFieldsAction()).Answer(0, 2);
        Assert.Equal((7, false), (table[0].Lira, table[0].FieldsAvailable[2]));

        // The same answer now buys, because field 2 is no longer owned; the 7 lira from the sale
        // are spent again.
        table.EndTurn(0).StopAsking().Run(0, new BuySellFieldsAction()).Answer(0, 2);
        Assert.Equal((0, true), (table[0].Lira, table[0].FieldsAvailable[2]));
    }
}
