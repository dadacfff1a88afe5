using System.Globalization;
using System.Reflection;

namespace korvo.BaseLogic.AI;

// Weights as text: numbers between commas, by layer and by the cell they come from, which has a line of its own.
partial class NeuralNet
{
    public void loadWeights(Assembly? resourceSource, string path, bool loadFromEmbedded)
    {
        using var stream = loadFromEmbedded
            ? resourceSource!.GetManifestResourceStream(path) ?? throw new FileNotFoundException($"{path} not found as embedded ressource.")
            : new FileStream(path, FileMode.Open, FileAccess.Read, FileShare.ReadWrite);
        using var reader = new StreamReader(stream);

        var numbers = new List<float>();
        while (reader.ReadLine() is { } line)
            ReadNumbers(line, numbers);

        var next = 0;
        foreach (var layer in weights)
            foreach (var row in layer)
                for (var k = 0; k < row.value.Length; k++)
                    row.value[k] = numbers[next++];
    }

    /// <summary>Appends a line's numbers. Commas at its end are ignored.</summary>
    internal static void ReadNumbers(ReadOnlySpan<char> line, List<float> numbers)
    {
        line = line.TrimEnd(',');
        foreach (var part in line.Split(','))
            numbers.Add(float.Parse(line[part], NumberStyles.Float, CultureInfo.InvariantCulture));
    }

    public void saveWeights(string path) =>
        File.WriteAllLines(path, weights.SelectMany(layer => layer).Select(row => WriteNumbers(row.value)));

    internal static string WriteNumbers(IEnumerable<float> numbers) =>
        string.Join(',', numbers.Select(number => number.ToString(CultureInfo.InvariantCulture)));
}
