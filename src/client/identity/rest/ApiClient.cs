using System.Net.Http.Headers;
using korvo.BaseLogic;
using Newtonsoft.Json;
using Vineyard.Client.Network;

namespace Vineyard.Client.Identity;

/// <summary>Why a call of the account API has failed.</summary>
public sealed class ProblemDetails
{
    /// <summary>0 when there was no reply.</summary>
    public int Status { get; set; }
    /// <summary>One line for the player.</summary>
    public string Title { get; set; } = "";
    public string? Details { get; set; }
    public Dictionary<string, object?> Extensions { get; } = [];
}

/// <summary>Sends commands to the account API. What goes wrong out there comes back as a problem, never as an exception.</summary>
public sealed class ApiClient(Options<ConnectionOptions> options)
{
    public async Task<(TReply? Reply, ProblemDetails? Problem)> Call<TReply>(IkorvoApiCommandV2 command, CancellationToken cancellation) where TReply : class
    {
        var method = command.HttpVerb switch
        {
            HttpVerb.GET => HttpMethod.Get,
            HttpVerb.POST => HttpMethod.Post,
            HttpVerb.PUT => HttpMethod.Put,
            _ => throw new ArgumentException("Unknown httpmethod: " + command.HttpVerb),
        };
        try
        {
            using var request = new HttpRequestMessage(method, options.Value.IdentitySettings.AccountApi + command.Command);
            var body = method == HttpMethod.Get ? "" : JsonHelper.Serialize(command);
            request.Content = new StringContent(body, new MediaTypeHeaderValue("application/json", "UTF-8"));
            var reply = await Web.Send(request, cancellation);
            if (!reply.IsSuccess)
                return (null, ProblemIn(reply));
            return (JsonHelper.Deserialize<TReply>(reply.Text) ?? throw new JsonException("The reply is empty."), null);
        }
        catch (Exception e)
        {
            Db.LogWarning($"{command.Command}: {e.GetType().Name}");        // its message may quote the body
            return (null, new() { Title = LoginErrors.Readable(e.Message) });
        }
    }

    public static ProblemDetails ProblemIn(WebReply reply)
    {
        var plain = new ProblemDetails { Status = (int)reply.Status, Title = Term("Errors/ServerStatus", (int)reply.Status).ToString() };
        try
        {
            if (JsonConvert.DeserializeObject<ProblemDetails>(reply.Text) is not { Title.Length: > 0 } problem)
                return plain;
            problem.Title = Localization.Said(Refusals.Shorten(problem.Title)).ToString();
            return problem;
        }
        catch (JsonException)
        {
            return plain;
        }
    }
}
