namespace BelmoraDigital.CrossPromo.Plugin.Manager;

/// <summary>The place for a service that takes analytics items. This one drops them; a program that has such a service derives from it.</summary>
public class OutsideAnalytics
{
    public static OutsideAnalytics? Instance { get; set; }

    public bool logging { get; set; }

    public virtual void init(string apiKey) { }
    public virtual void logEvent(string metricName, Table values) { }
}

/// <summary>What such a service would like to know beside the items. The showcase fills in the category, where there is one of these.</summary>
public class OutsideAnalyticsManager
{
    public static OutsideAnalyticsManager? Instance { get; set; }

    public string? crosspromo_product_id { get; set; }
    public string? crosspromo_product_name { get; set; }
    public string? crosspromo_category { get; set; }
    public bool Bootsent { get; set; }

    public virtual void SendEvent(object item) { }
}
