using korvo.Logic.QLN;
using korvo.Logic.QLN.AI;

namespace Vineyard.Dev;

/// <summary>An input of a net that isn't zero. Most are.</summary>
readonly record struct Input(int Slot, float Value);

/// <summary>A position as the value net reads it. Values by seat are centred: they sum to zero.</summary>
/// <param name="Corrections">What Hard adds to the net's outputs.</param>
/// <param name="Leads">Points above the mean of all seats.</param>
/// <param name="Year">The first one is 1.</param>
sealed record Position(Input[][] Seats, Input[] Board, float[] Corrections, float[] Leads, int Year)
{
    /// <summary>Describes positions of one shape, one at a time.</summary>
    public sealed class Reader(ValueNetShape shape)
    {
        readonly float[][] seats = [.. Enumerable.Range(0, shape.Seats).Select(_ => new float[shape.PlayerInputs])];
        readonly float[] board = new float[shape.OtherInputs];

        public Position Read(Game game, Guid mover)
        {
            Slots.getPlayerInputs(game, mover, seats);
            Slots.getOtherInputs(game, board);
            var corrections = new float[shape.Seats];
            LeafEvaluation.Correct(game, DifficultyLevel.Hard, corrections);
            LeafEvaluation.Centre(corrections);
            float[] leads = [.. game.Players.Values.Select(player => player.Score)];
            LeafEvaluation.Centre(leads);
            return new(Array.ConvertAll(seats, NonZeroes), NonZeroes(board), corrections, leads, game.CurrentRoundIndex + 1);
        }

        static Input[] NonZeroes(float[] slots)
        {
            Span<Input> inputs = stackalloc Input[slots.Length];
            var count = 0;
            for (var slot = 0; slot < slots.Length; slot++)
                if (slots[slot] != 0)
                    inputs[count++] = new(slot, slots[slot]);
            return inputs[..count].ToArray();
        }
    }
}

/// <summary>What the net alone should say of a position.</summary>
readonly record struct Lesson(Position Position, float[] Target);
