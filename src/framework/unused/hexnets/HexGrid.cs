namespace korvo.BaseLogic.AI;

/// <summary>Which hexes of a board touch each other. A hex is known by its column and row in one number.</summary>
static class HexGrid
{
    public const int OffGrid = -1;

    // The six sides, of which each faces the third after it, and the hex itself.
    static readonly (int Row, int Column)[] EvenRow = [(-1, 0), (0, 1), (1, 0), (1, -1), (0, -1), (-1, -1), (0, 0)];
    static readonly (int Row, int Column)[] OddRow  = [(-1, 1), (0, 1), (1, 1), (1, 0), (0, -1), (-1, 0), (0, 0)];
    static readonly (int Row, int Column)[] Slanted = [(1, -1), (1, 0), (0, 1), (-1, 1), (-1, 0), (0, -1), (0, 0)];

    /// <summary>By hex, its neighbours in the order of the sides and the hex itself.</summary>
    public static int[][] Neighbours(int width, int height, bool slanted) =>
    [
        .. from row in Enumerable.Range(0, height)
           from column in Enumerable.Range(0, width)
           select (slanted ? Slanted : row % 2 == 0 ? EvenRow : OddRow)
               .Select(side => IndexOf(row + side.Row, column + side.Column, width, height)).ToArray()
    ];

    /// <summary>The same seen from the other end: the hexes that have this one at each side.</summary>
    public static int[][] Opposite(int[][] neighbours) =>
        [.. neighbours.Select(sides => (int[])[.. sides[3..6], .. sides[..3], sides[6]])];

    static int IndexOf(int row, int column, int width, int height) =>
        row >= 0 && row < height && column >= 0 && column < width ? column + row * width : OffGrid;
}
