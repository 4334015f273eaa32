/*
 * Builds save, load and free-form requests, packs each field value and posts them over real HTTP
 * to the page given to the constructor. Save and Load put the game's records into fields, while
 * Post and Repeat take whatever fields a test passes. They all end in the private Post, which
 * returns the status and the raw text. HeldContent lets a test keep a save half sent until a task
 * of its own ends.
 */
using System.Net;

namespace Vellicor.LocalServer.Tests;

/// <summary>Posts packed forms to a game page, good and bad ones.</summary>
sealed class Forms(string page) : IDisposable
{
    readonly HttpClient browser = new();

    /// <summary>Uploads a save with this player in it, as the game does.</summary>
    /// <param name="held">The body only follows when this has ended.</param>
    /// <param name="goods">Of which purchases and claims it holds the goods.</param>
    public Task<(HttpStatusCode Status, string Text)> Save(UserSaveDataOrgClass player, string heroes = "[]", Task? held = null, SavedGoodsClass? goods = null, int server = 0)
    {
        var save = new SaveDataClass();
        // A field left out would be null in the JSON, so each starts as an empty text.
        foreach (var part in typeof(SaveDataClass).GetFields())
            part.SetValue(save, "");
        (save._userSaveData, save._userCharacterData, save._restorePurchaseData) = (Json.Write(player), heroes, goods is null ? "" : Json.Write(goods));
        FormUrlEncodedContent form = Form(("Mode", "6"), ("Server", $"{server}"), ("Slot", "0"), ("UserNo", $"{player.no}"), ("Data", save.ToJson()));
        return Post(held is null ? form : new HeldContent(form, held));
    }

    public async Task<UserSaveDataOrgClass> Load()
    {
        var (_, text) = await Post(("Mode", "5"), ("Request", ""), ("Server", "0"), ("Slot", "0"), ("Data", "{}"));
        // The answer is packed JSON, and the player record within it is JSON in a text field,
        // hence two reads.
        return Json.Read<UserSaveDataOrgClass>(Json.Read<SaveDataClass>(text.ToUnZip())._userSaveData!);
    }

    public Task<(HttpStatusCode Status, string Text)> Post(params (string Name, string Value)[] fields) => Post(Form(fields));

    /// <summary>With the key by which the server knows it again.</summary>
    public Task<(HttpStatusCode Status, string Text)> Repeat(string key, params (string Name, string Value)[] fields) => Post(Form(fields), key);

    async Task<(HttpStatusCode, string)> Post(HttpContent form, string? key = null)
    {
        using var request = new HttpRequestMessage(HttpMethod.Post, page) { Content = form };
        if (key is not null)
            request.Headers.Add(IWeb.KeyHeader, key);
        using HttpResponseMessage answer = await browser.SendAsync(request);
        // An error status doesn't throw here, so tests can check refusals too.
        return (answer.StatusCode, await answer.Content.ReadAsStringAsync());
    }

    static FormUrlEncodedContent Form(params (string Name, string Value)[] fields) =>
        new(fields.Select(field => new KeyValuePair<string, string>(field.Name, field.Value.ToZip())));

    sealed class HeldContent : HttpContent
    {
        readonly HttpContent form;
        readonly Task held;

        public HeldContent(HttpContent form, Task held)
        {
            (this.form, this.held) = (form, held);
            // Headers aren't taken over from the wrapped form, and without this type the server
            // couldn't tell that the body is a form.
            Headers.ContentType = form.Headers.ContentType;
        }

        protected override async Task SerializeToStreamAsync(Stream stream, TransportContext? context)
        {
            // Pushes the headers out first, so that the server can begin with the request while
            // the body is held.
            await stream.FlushAsync();
            await held;
            await form.CopyToAsync(stream);
        }

        /// <summary>
        /// With no known length, the body goes out without a Content-Length header.
        /// </summary>
        protected override bool TryComputeLength(out long length)
        {
            length = 0;
            return false;
        }
    }

    public void Dispose() => browser.Dispose();
}
