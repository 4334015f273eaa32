namespace Vellicor.Gallery;

/// <summary>Stands in for the server. Answers all requests of one kind with the same record, and never answers any others.</summary>
sealed class OneAnswer(string mode, string answer) : IWeb
{
    /// <summary>From now on, requests of this kind get this record as their answer.</summary>
    public static void Give<T>(eServerAPIType mode, T record)
    {
        string sentMode = ((int)mode).ToString().ToZip();
        string answer = Json.Write(record).ToZip();
        World.Current.SetService<IWeb>(new OneAnswer(sentMode, answer));
    }

    public WebCall Get(Uri address) => new();

    public WebCall Post(Uri address, IReadOnlyList<KeyValuePair<string, string>> form, string? key)
    {
        var call = new WebCall();
        if (form.Any(field => field.Value == mode))
            call.Complete(error: null, answer);
        return call;
    }
}
