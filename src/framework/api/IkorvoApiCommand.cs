namespace korvo.BaseLogic;

/// <summary>A command of the first generation: posted as JSON to the service's address, "/" and its path.</summary>
public abstract class IkorvoApiCommand
{
    protected const string Account = "services/korvoAccount/";
    protected const string Services = "services/korvoServices/";
    protected const string Undefined = "Undefined";

    [korvoJsonIgnore]
    public abstract string Command { get; }

    public Guid GameId { get; set; }
}

/// <summary>A command of the second generation: sent with its own verb to the account API's address and its path.</summary>
public interface IkorvoApiCommandV2
{
    HttpVerb HttpVerb { get; }
    string Command { get; }
}

public enum HttpVerb { GET = 0, POST = 1, PUT = 2 }

/// <summary>Marks what a body can do without. <see cref="JsonHelper"/> writes it all the same.</summary>
[AttributeUsage(AttributeTargets.Property)]
public sealed class korvoJsonIgnoreAttribute : Attribute;
