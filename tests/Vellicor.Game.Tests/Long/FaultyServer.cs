using System.Text.Json;

namespace Vellicor.Game.Tests;

/// <summary>How an answer goes wrong. Only a refusal keeps the server from doing what it was asked.</summary>
enum eAnswerFault
{
    /// <summary>It comes after five seconds, when the player has gone on already.</summary>
    Late,
    /// <summary>Nothing comes at all.</summary>
    Never,
    /// <summary>Something on the way has put a page of its own in the answer's place.</summary>
    WebPage,
    Refused,
    Truncated,
    Empty,
    Malformed,
    /// <summary>A record in which every member is of another type.</summary>
    WrongTypes,
    /// <summary>A record without a single member.</summary>
    EmptyRecord,
}

/// <summary>A server that answers one kind of request badly, as long as it is told to.</summary>
sealed class FaultyServer(IWeb server) : IWeb
{
    readonly List<(WebCall Call, WebCall Answer)> underWay = [];
    eServerAPIType? mode;
    eAnswerFault? fault;

    /// <summary>How often this was asked since it was broken or mended.</summary>
    public int RequestCount { get; private set; }

    /// <param name="fault">Null when all is well.</param>
    public void SetFault(eServerAPIType? mode, eAnswerFault? fault) => (this.mode, this.fault, RequestCount) = (mode, fault, 0);

    public WebCall Get(Uri address) => server.Get(address);

    public WebCall Post(Uri address, IReadOnlyList<KeyValuePair<string, string>> form, string? key)
    {
        if (ModeOf(form) != mode)
            return server.Post(address, form, key);
        RequestCount++;
        if (fault is null)
            return server.Post(address, form, key);
        var call = new WebCall();
        if (fault == eAnswerFault.Refused)
        {
            World.Current.RunInNextFrame(() => call.Complete("409", "No."));
            return call;
        }
        WebCall answer = server.Post(address, form, key);
        if (fault is eAnswerFault.Late or eAnswerFault.Never)
            underWay.Add((call, answer));
        else
            World.Current.RunInNextFrame(() => call.Complete(answer.Error, answer.Error is null ? Spoil(answer.ResponseText) : answer.ResponseText));
        return call;
    }

    /// <summary>What was late arrives now.</summary>
    public void DeliverLateAnswers()
    {
        foreach (var (call, answer) in underWay)
            call.Complete(answer.Error, answer.ResponseText);
        underWay.Clear();
    }

    string Spoil(string text) => fault switch
    {
        eAnswerFault.WebPage => "<html>Please sign in to the network.</html>",
        eAnswerFault.Truncated => text[..(text.Length / 2)],
        eAnswerFault.Empty => "",
        eAnswerFault.Malformed => """{"list":[{"no":""".ToZip(),
        eAnswerFault.WrongTypes => OtherTypes(text.StartsWith('{') ? text : text.ToUnZip()),
        _ => "{}".ToZip(),
    };

    /// <summary>A number for a list, and a list for everything else.</summary>
    static string OtherTypes(string text)
    {
        using var record = JsonDocument.Parse(text);
        return $"{{{string.Join(',', record.RootElement.EnumerateObject().Select(member => $"\"{member.Name}\":{(member.Value.ValueKind == JsonValueKind.Array ? "7" : "[7]")}"))}}}".ToZip();
    }

    static eServerAPIType ModeOf(IReadOnlyList<KeyValuePair<string, string>> form) => form.FirstOrDefault(field => field.Key == "Mode").Value switch
    {
        null => eServerAPIType.GetMainServerURL,
        "GetServerListV5" => eServerAPIType.GetServerList,
        "GetInitServerTime" => eServerAPIType.GetInitServerTime,
        var packed => (eServerAPIType)int.Parse(packed.ToUnZip()),
    };
}
