using korvo.BaseLogic;
using korvo.Logic.QLN;

namespace Vineyard.Dev;

// The ways through the menus: into a new game, back into one that was left, and out of one that has ended.
partial class Sitting
{
    // SKELETON: through the menus
    void StartGame()
    {
        List<PlayerIdNamePic> seats = [.. Enumerable.Range(0, setup.Seats).Select(seat => new PlayerIdNamePic
            { Id = new(seat + 1, 0, 0, new byte[8]), Name = seat < setup.People ? $"Guest {seat}" : ParameterHolder.Instance.AINames[0] + " (easy)" })];
        Messages.DisplayStartGame(true, GameType.Local, [.. seats.Skip(setup.People).Select(seat => seat.Id)], seats, [.. seats.Take(setup.People).Select(seat => seat.Id)],
            new(setup.Seed, 1, 0, new byte[8]), 0, new QLNAdditionalData
            {
                RandomSeed = setup.Seed, Brambling = setup.AdvancedParents, LorvaneOptions = [setup.Extended, setup.SpecialWorkers, setup.StructureCards, false],
            });
    }

    void Resume() => throw new Fault(FaultKind.Stuck, $"No way back yet at {Now}");

    void LeaveEndedGame()
    {
        host.Run(5);
        Keep("End");
    }
}
