using System.Net;

namespace Vellicor.LocalServer.Tests;

/// <summary>Sends forms to the page of a main server, in the same packed form as the game. They can contain anything.</summary>
sealed class FormClient(string page) : IDisposable
{
    readonly HttpClient client = new();

    /// <summary>Sends a save that consists of a player record and heroes.</summary>
    /// <param name="delay">The server gets the body of the request when this task has ended.</param>
    /// <param name="goods">The purchases and claims whose goods the save contains.</param>
    /// <param name="server">The server of the account within the main server.</param>
    public Task<(HttpStatusCode Status, string Text)> Save(UserSaveDataOrgClass player, string heroes = "[]", Task? delay = null, SavedGoodsClass? goods = null, int server = 0)
    {
        var save = new SaveDataClass();
        foreach (var part in typeof(SaveDataClass).GetFields())
            part.SetValue(save, "");
        save._userSaveData = Json.Write(player);
        save._userCharacterData = heroes;
        save._restorePurchaseData = goods is null ? "" : Json.Write(goods);
        FormUrlEncodedContent form = CreateForm([.. GetFields(Api.SaveUserData, save.ToJson(), server), ("UserNo", $"{player.no}")]);
        return Send(delay is null ? form : new DelayedContent(form, delay));
    }

    /// <summary>Loads the player record of the first account, or creates the account.</summary>
    public async Task<UserSaveDataOrgClass> Load()
    {
        var save = await Get<SaveDataClass>(Api.LoadUserData);
        return Json.Read<UserSaveDataOrgClass>(save._userSaveData!);
    }

    /// <summary>The answer to a request of the first account that has to succeed.</summary>
    /// <param name="data">The record that belongs to the mode, in JSON.</param>
    public async Task<T> Get<T>(Api mode, string data = "{}") where T : notnull => Json.Read<T>((await GetText(mode, data)).ToUnZip());

    /// <summary>The text of the answer to a request that has to succeed.</summary>
    public async Task<string> GetText(Api mode, string data = "{}")
    {
        var (status, text) = await Send(GetFields(mode, data));
        Assert.Equal(HttpStatusCode.OK, status);
        return text;
    }

    public Task<(HttpStatusCode Status, string Text)> Send(params (string Name, string Value)[] fields) => Send(CreateForm(fields));

    /// <summary>Sends a request with a key by which the server knows it if it comes again.</summary>
    public Task<(HttpStatusCode Status, string Text)> SendWithKey(string idempotencyKey, Api mode, string data = "{}") =>
        Send(CreateForm(GetFields(mode, data)), idempotencyKey);

    async Task<(HttpStatusCode, string)> Send(HttpContent form, string? idempotencyKey = null)
    {
        using var request = new HttpRequestMessage(HttpMethod.Post, page) { Content = form };
        if (idempotencyKey is not null)
            request.Headers.Add(IWeb.KeyHeader, idempotencyKey);
        using HttpResponseMessage answer = await client.SendAsync(request);
        return (answer.StatusCode, await answer.Content.ReadAsStringAsync());
    }

    static (string, string)[] GetFields(Api mode, string data, int server = 0) =>
        [("Mode", $"{(int)mode}"), ("Server", $"{server}"), ("Slot", "0"), ("Data", data)];

    static FormUrlEncodedContent CreateForm(params (string Name, string Value)[] fields) =>
        new(fields.Select(field => new KeyValuePair<string, string>(field.Name, field.Value.ToZip())));

    public void Dispose() => client.Dispose();

    /// <summary>A form whose headers are sent at once, but whose body only follows when a task has ended.</summary>
    sealed class DelayedContent : HttpContent
    {
        readonly HttpContent form;
        readonly Task delay;

        public DelayedContent(HttpContent form, Task delay)
        {
            this.form = form;
            this.delay = delay;
            Headers.ContentType = form.Headers.ContentType;
        }

        protected override async Task SerializeToStreamAsync(Stream stream, TransportContext? context)
        {
            await stream.FlushAsync();
            await delay;
            await form.CopyToAsync(stream);
        }

        /// <summary>Without a length, the client sends the form in chunks and doesn't wait for the whole of it.</summary>
        protected override bool TryComputeLength(out long length)
        {
            length = 0;
            return false;
        }
    }
}
