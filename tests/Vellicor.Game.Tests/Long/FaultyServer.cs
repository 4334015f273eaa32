using System.Text.Json;

namespace Vellicor.Game.Tests;

/// <summary>What is wrong with an answer. Only after <see cref="Refused"/>, the server hasn't done what it was asked for.</summary>
enum eAnswerFault
{
    /// <summary>The answer comes after some seconds, when the player has gone to another screen already.</summary>
    Late,
    /// <summary>The game never gets the answer.</summary>
    Never,
    /// <summary>The game gets a web page instead of the answer, for example the sign-in page of a hotel's network.</summary>
    WebPage,
    /// <summary>The server answers with an error, and does nothing.</summary>
    Refused,
    /// <summary>The second half of the answer is missing.</summary>
    Truncated,
    Empty,
    /// <summary>The answer is packed correctly, but contains broken JSON.</summary>
    Malformed,
    /// <summary>The answer is a record in which every member has a wrong type.</summary>
    WrongTypes,
    /// <summary>The answer is a record without any members.</summary>
    EmptyRecord,
}

/// <summary>A server that answers one kind of request wrongly until it is told to answer correctly.</summary>
sealed class FaultyServer(IWeb server) : IWeb
{
    readonly List<(WebCall Call, WebCall Answer)> lateAnswers = [];
    eServerAPIType? mode;
    eAnswerFault? fault;

    /// <summary>The number of requests of the chosen kind since <see cref="SetFault"/> was last called.</summary>
    public int RequestCount { get; private set; }

    /// <summary>From now on, the server does what this kind of request asks for, but the game can't read the answer.</summary>
    public static FaultyServer LoseAnswersTo(eServerAPIType mode)
    {
        var server = new FaultyServer(World.Current.GetService<IWeb>());
        World.Current.SetService<IWeb>(server);
        server.SetFault(mode, eAnswerFault.WebPage);
        return server;
    }

    /// <summary>From now on, all answers are correct.</summary>
    public void Repair() => SetFault(mode: null, fault: null);

    /// <param name="mode">The kind of request that is answered wrongly and counted.</param>
    /// <param name="fault">What is wrong with the answers. Null if they are correct.</param>
    public void SetFault(eServerAPIType? mode, eAnswerFault? fault)
    {
        this.mode = mode;
        this.fault = fault;
        RequestCount = 0;
    }

    public WebCall Get(Uri address) => server.Get(address);

    public WebCall Post(Uri address, IReadOnlyList<KeyValuePair<string, string>> form, string? key)
    {
        if (GetMode(form) != mode)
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
            lateAnswers.Add((call, answer));
        else
            World.Current.RunInNextFrame(() => CompleteWrongly(call, answer));
        return call;
    }

    /// <summary>Delivers all answers that were late or would never have come.</summary>
    public void DeliverLateAnswers()
    {
        foreach (var (call, answer) in lateAnswers)
            call.Complete(answer.Error, answer.ResponseText);
        lateAnswers.Clear();
    }

    void CompleteWrongly(WebCall call, WebCall answer)
    {
        bool isError = answer.Error is not null;
        call.Complete(answer.Error, isError ? answer.ResponseText : GetWrongText(answer.ResponseText));
    }

    string GetWrongText(string text) => fault switch
    {
        eAnswerFault.WebPage => "<html>Please sign in to the network.</html>",
        eAnswerFault.Truncated => text[..(text.Length / 2)],
        eAnswerFault.Empty => "",
        eAnswerFault.Malformed => """{"list":[{"no":""".ToZip(),
        eAnswerFault.WrongTypes => ChangeTypes(text.StartsWith('{') ? text : text.ToUnZip()),
        _ => "{}".ToZip(),
    };

    /// <summary>Replaces each list in a record by a number, and every other value by a list.</summary>
    static string ChangeTypes(string recordText)
    {
        using var record = JsonDocument.Parse(recordText);
        IEnumerable<string> members = record.RootElement.EnumerateObject().Select(member =>
        {
            string wrongValue = member.Value.ValueKind == JsonValueKind.Array ? "7" : "[7]";
            return $"\"{member.Name}\":{wrongValue}";
        });
        return $"{{{string.Join(',', members)}}}".ToZip();
    }

    /// <summary>The kind of a request, which stands in its form: three kinds by their names, all others by their packed numbers.</summary>
    static eServerAPIType GetMode(IReadOnlyList<KeyValuePair<string, string>> form) => form.FirstOrDefault(field => field.Key == "Mode").Value switch
    {
        null => eServerAPIType.GetMainServerURL,
        "GetServerListV5" => eServerAPIType.GetServerList,
        "GetInitServerTime" => eServerAPIType.GetInitServerTime,
        var packedNumber => (eServerAPIType)int.Parse(packedNumber.ToUnZip()),
    };
}
