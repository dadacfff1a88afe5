/*
 * Checks how texts on a headless stage of 400 by 300 are measured, cut, shortened and drawn. xUnit
 * builds the class anew for each case, so every case has a host of its own and Dispose ends it.
 * Texts come onto the stage through Add, and the tests then read their sizes and flags or the
 * drawn pixels.
 */
using static Vineyard.Scene.Words;

namespace Vineyard.Scene.Tests;

public sealed class WordsTests : IDisposable
{
    readonly Headless host = new(400, 300);

    public void Dispose() => host.Dispose();

    [Theory]
    [InlineData("<size=60>Marta")]
    [InlineData("<<lt>b><sprite=1>{0}")]
    public void WhatOthersWroteIsNeverMarkup(string name)
    {
        // The second text carries the name as an argument beside an empty bold pair, so both must
        // be equally wide. Tags read out of the name would change its width.
        var (alone, within) = (Add(Literal(name)), Add(Term("<b></b>{0}", name)));
        Assert.Equal(name, within.Words.ToString());
        Assert.Equal(alone.PreferredSize.X, within.PreferredSize.X, 1.5f);
        Assert.Equal(alone.WidthOf(name), alone.PreferredSize.X, 1.5f);
    }

    [Theory]
    [InlineData("Marta", false, false)]
    [InlineData("Maximiliana-Theodora", false, true)]
    [InlineData("one two three four five six seven", true, true)]
    [InlineData("one two three", true, false)]
    public void ATextWithoutRoomIsCutUnlessItMayBeShortened(string content, bool wraps, bool tooLong)
    {
        var text = Add(Literal(content)).At(0, 0, 60, 32);
        text.Wraps = wraps;
        Assert.Equal(tooLong, text.IsCut);
        text.Ellipsis = true;
        Assert.Equal((false, tooLong), (text.IsCut, text.IsShortened));
        // Once the letters may shrink, even the long contents fit into 60 by 32, so neither flag
        // stays set.
        text.SmallestSize = 3;
        Assert.Equal((false, false), (text.IsCut, text.IsShortened));
    }

    // With a time that grows faster than the length, these take hours.
    [Theory]
    [InlineData('w')]
    [InlineData('<')]
    public void AHugeWordIsBrokenIntoLines(char letter) =>
        Assert.InRange(Add(Markup(new string(letter, 300_000) + ">")).Measure(200).X, 180, 210);

    [Theory]
    [InlineData("葡萄")]
    [InlineData("عنب")]
    [InlineData("🍇")]
    [InlineData("\U000F0123")]
    public void LettersThatOurFontLacksAreSeen(string content)
    {
        host.Stage.Background = Color.White;
        Add(Literal(content)).Fill().FontSize = 60;
        using var picture = host.Step().Draw();
        // The background is white, so dark pixels can only come from the letters.
        Assert.True(picture.Pixels.Count(pixel => pixel.Red < 100) > 10);
    }

    Text Add(Words words) => host.Stage.Content.AddText("Text").With(text => text.Words = words);
}
