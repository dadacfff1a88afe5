/*
 * Turns what happens in the showcase into tables of named values, for the log and for subscribers.
 * The base copies the caller's headers and adds the metric's name; the derived items write most of
 * their values into that same copy through init accessors and read them back by key. ToDictionary
 * hands out a fresh table, and there a screen item adds what it keeps outside the headers.
 */
namespace BelmoraDigital.CrossPromo.Plugin.Domain;

public enum AdTypes { Banner, Interstitial, Video }

/// <summary>Something that has happened in the showcase, with a copy of the headers that held at that moment.</summary>
public class AnalyticsItem(Table headers, string metricName)
{
    public Table Headers { get; } = new(headers) { ["metric_name"] = metricName };
    public string MetricName => Read<string>("metric_name")!;

    public virtual Table ToDictionary() => new(Headers);
    public override string ToString() => Wire.Write(Headers);

    /// <summary>
    /// A missing key and a value of another type both give the default: a time stored as an int
    /// would read as 0 through Read&lt;float&gt;.
    /// </summary>
    protected T? Read<T>(string key) => Headers.GetValueOrDefault(key) is T value ? value : default;
}

public sealed class AnalyticsAdDisplayItem(Table headers) : AnalyticsItem(headers, "ad_display")
{
    /// <summary>
    /// The table gets the name in small letters, "interstitial" for Interstitial. Read couldn't
    /// turn that back into the enum, hence the backing field.
    /// </summary>
    public AdTypes AdType   { get; init => Headers["ad_type"] = (field = value).ToString().ToLowerInvariant(); }
    public bool IsSkippable { get => Read<bool>("is_skippable"); init => Headers["is_skippable"] = value; }
    public bool IsSkipped   { get => Read<bool>("is_skipped");   init => Headers["is_skipped"] = value; }
    public float Time       { get => Read<float>("time_sec");    init => Headers["time_sec"] = value; }
}

public sealed class AnalyticsScreenDisplayItem(Table headers) : AnalyticsItem(new(headers) { ["screen_current"] = NoScreen }, "screen_display")
{
    public const string NoScreen = "not_applicable";

    public string? ScreenPrevious          { get => Read<string>("screen_previous");            init => Headers["screen_previous"] = value; }
    public string? ScreenCurrent           { get => Read<string>("screen_current");             init => Headers["screen_current"] = value; }
    public string? ScreenPreviousNavAction { get => Read<string>("screen_previous_nav_action"); init => Headers["screen_previous_nav_action"] = value; }
    public uint ScreenCount                { get => Read<uint>("screen_count");                 init => Headers["screen_count"] = value; }
    public float TimeScreenPreviousSec     { get => Read<float>("time_screen_previous_sec");    init => Headers["time_screen_previous_sec"] = value; }

    // ToString writes the headers alone, so Product, Context and ScreenCountContext show up in
    // ToDictionary but not there.
    public ShowcaseProduct? Product { get; init; }
    public string? Context { get; init; }
    public uint ScreenCountContext { get; init; }

    public override Table ToDictionary()
    {
        var table = base.ToDictionary();
        if (Product != null)
            table["product_name"] = Product.Name;
        if (Context != null)
            (table["context"], table["screen_count_context"]) = (Context, ScreenCountContext);
        return table;
    }
}
