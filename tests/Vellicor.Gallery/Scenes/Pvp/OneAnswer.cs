namespace Vellicor.Gallery;

/// <summary>Answers one kind of question, and is silent on all others.</summary>
sealed class OneAnswer(string mode, string answer) : IWeb
{
    /// <summary>The next such question is answered.</summary>
    public static void Give<T>(eServerAPIType mode, T record) =>
        World.Current.SetService<IWeb>(new OneAnswer(((int)mode).ToString().ToZip(), Json.Write(record).ToZip()));

    public WebCall Get(Uri address) => new();

    public WebCall Post(Uri address, IReadOnlyList<KeyValuePair<string, string>> form, string? key)
    {
        var call = new WebCall();
        if (form.Any(field => field.Value == mode))
            call.Complete(error: null, answer);
        return call;
    }
}
