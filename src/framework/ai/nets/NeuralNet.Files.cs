using System.Globalization;
using System.Reflection;

namespace korvo.BaseLogic.AI;

// Weights as text: numbers between commas, by layer and by the cell they come from, which has a line of its own.
partial class NeuralNet
{
    public void loadWeights(Assembly? resourceSource, string path, bool loadFromEmbedded)
    {
        var numbers = ReadNumbers(path, loadFromEmbedded, resourceSource);
        var next = 0;
        foreach (var layer in weights)
            foreach (var row in layer)
                for (var k = 0; k < row.value.Length; k++)
                    row.value[k] = numbers[next++];
    }

    /// <summary>All numbers of a weight file, or of one that is packed into an assembly.</summary>
    internal static List<float> ReadNumbers(string path, bool loadFromEmbedded, Assembly? resourceSource)
    {
        using var stream = loadFromEmbedded
            ? resourceSource!.GetManifestResourceStream(path) ?? throw new FileNotFoundException($"{path} not found as embedded ressource.")
            : new FileStream(path, FileMode.Open, FileAccess.Read, FileShare.ReadWrite);
        using var reader = new StreamReader(stream);

        var numbers = new List<float>();
        while (reader.ReadLine() is { } line)
            ReadNumbers(line, numbers);
        return numbers;
    }

    // Commas at the end of a line are ignored.
    static void ReadNumbers(ReadOnlySpan<char> line, List<float> numbers)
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
